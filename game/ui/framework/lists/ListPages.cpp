/*
 * Derives the next page from the number of entries that have arrived, and keeps at most one
 * request under way. AskNext opens a request, and Take or Fail closes it.
 */
#include "game/ui/framework/lists/ListPages.h"

#include "engine/routine/Routine.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"

#include <algorithm>
#include <utility>

void ListPages::Begin(int pageSize, Ask ask) {
  ask_ = std::move(ask);
  pageSize_ = std::max(pageSize, 1);
  page_ = seen_ = promised_ = 0;
  hasMore_ = true;
  // AskNext does nothing while a request is running; EndsOldQuery then starts the new query later.
  isOld_ = isAsking_;
  AskNext();
}

void ListPages::AskNext() {
  if (!ask_ || !hasMore_ || isAsking_) return;
  // With pages of 50 and 100 entries seen, this is page 3. After a removal it is 99 / 50 + 1 = 2,
  // so page 2 is loaded again for the entry that moved up into it.
  int before = std::exchange(page_, seen_ / pageSize_ + 1);
  promised_ = page_ * pageSize_;
  isAsking_ = true;  // first, because the answer may arrive during the call
  if (ask_(page_)) return;
  isAsking_ = false;
  page_ = before;
}

bool ListPages::Take(int pageCount) {
  // isAsking_ is cleared first, because EndsOldQuery may call AskNext.
  if (!std::exchange(isAsking_, false) || EndsOldQuery()) return false;
  seen_ = promised_;
  hasMore_ = page_ < pageCount;
  return true;
}

void ListPages::Fail() {
  if (std::exchange(isAsking_, false)) EndsOldQuery();
}

bool ListPages::EndsOldQuery() {
  if (!std::exchange(isOld_, false)) return false;
  AskNext();
  return true;
}

void ListPages::Remove() {
  seen_ = std::max(seen_ - 1, 0);
  promised_ = std::max(promised_ - 1, 0);
}

engine::Routine ListPages::Watch(engine::Ref<UIReuseGrid> grid, Core::Action<> onEnd) {
  constexpr float kPause = 0.1f;
  while (grid) {
    UIReuseScrollView& view = *grid->m_ReuseScrollView;
    engine::Bounds rows = view.ContentBounds();
    bool isBeyond = view.GetPanel()->ConstrainOffset(rows.Min().XY(), rows.Max().XY()).y < 0;
    if (isBeyond && view.CanMoveVertically()) onEnd();
    co_yield engine::WaitForSeconds(kPause);
  }
}
