/*
 * Sorts the sheets of a book into two stacks and derives their depth, lock and visibility from the
 * order. OpenPage() and ResetPageDepth() collect the sheets from the children; UpdatePageDepth()
 * then splits, sorts, stacks and activates them. A turning sheet calls back: it has itself raised
 * to topDepth, reports its movement through OnTurningPage(), and asks for UpdatePageDepth() when
 * it comes to rest.
 */
#include "game/ui/framework/components/paging/TPageOrganizer.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/components/paging/TPageView.h"

#include <algorithm>
#include <cstdlib>
#include <functional>

using PageSides = TPageView::PageSides;

static const engine::Declares<TPageOrganizer> declaredTPageOrganizer("TPageOrganizer", [](auto& type) {
  type.Field("topDepth", &TPageOrganizer::topDepth);
  type.Operation("TurnNextPage", &TPageOrganizer::TurnNextPage);
});

// A name that does not begin with a number counts as 0.
static int NumberOf(const engine::Ref<TPageView>& page) { return std::atoi(page->object->Name().c_str()); }

void TPageOrganizer::CollectPages() {
  pages.clear();
  for (TPageView* page : object->GetComponentsInChildren<TPageView>(true)) {
    page->organizer = this;
    pages.emplace_back(page);
  }
}

void TPageOrganizer::Clear() {
  for (auto& page : pages) {
    if (page) page->object->Destroy();
  }
  pages.clear();
  frontSides.clear();
  backSides.clear();
}

void TPageOrganizer::OpenPage(int index) {
  CollectPages();
  for (int i = 0; i < static_cast<int>(pages.size()); i++) {
    // The order among the children decides here, not the names.
    pages[static_cast<std::size_t>(i)]->SetSide(i < index ? PageSides::Back : PageSides::Front);
  }
  UpdatePageDepth();
}

void TPageOrganizer::ResetPageDepth() {
  CollectPages();
  UpdatePageDepth();
}

void TPageOrganizer::UpdatePageDepth() {
  // Sheets that have been destroyed must go first, because the lines below use each sheet without
  // a test.
  std::erase_if(pages, [](auto& page) { return !page; });
  frontSides.clear();
  backSides.clear();
  for (auto& page : pages) (page->pageSide == PageSides::Front ? frontSides : backSides).push_back(page);
  // The lowest number lies on top at the right and the highest at the left. With sheets 1 to 5 and
  // two of them turned, the right stack is 3, 4, 5 and the left one 2, 1.
  std::ranges::stable_sort(frontSides, std::less(), NumberOf);
  std::ranges::stable_sort(backSides, std::greater(), NumberOf);
  StackPages(frontSides);
  StackPages(backSides);
  UpdatePageActivation();
}

void TPageOrganizer::StackPages(const Pages& side) const {
  int depth = topDepth;
  for (auto& page : side) {
    depth--;
    if (page->Angle() != 0) continue;  // the sheet is turning
    page->panel->depth = depth;
    // With a topDepth of 10 the sheets get 9, 8, 7 and so on, and only the one at 9 can be turned.
    page->LockPageTurn(depth < topDepth - 1);
  }
}

void TPageOrganizer::UpdatePageActivation() {
  ActivatePages(frontSides);
  ActivatePages(backSides);
}

void TPageOrganizer::ActivatePages(const Pages& side) const {
  bool isTop = true;
  for (auto& page : side) {
    // A turning sheet lies at topDepth and is passed over. It stays visible, and the sheet below
    // it counts as the top one.
    if (!page || page->panel->depth >= topDepth) continue;
    page->object->SetActive(isTop);
    if (isTop) page->panel->Redraw();
    isTop = false;
  }
}

int TPageOrganizer::GetTopFrontPageIndex() const {
  if (frontSides.empty()) return 0;
  return static_cast<int>(std::ranges::find(pages, frontSides.back()) - pages.begin()) / 2;
}

TPageView* TPageOrganizer::GetTurningPage() const {
  for (auto& page : pages) {
    if (page && page->object->IsActiveSelf() && page->Angle() > 0) return page.Get();
  }
  return nullptr;
}

void TPageOrganizer::OnTurningPage(TPageView* page) {
  if (onTurningPage) onTurningPage(page);
}

void TPageOrganizer::TurnNextPage() {
  if (frontSides.empty() || !frontSides.front()) return;
  // Shows the next sheet, which becomes visible under the turning one.
  if (frontSides.size() > 1 && frontSides[1]) frontSides[1]->object->SetActive(true);
  frontSides.front()->TurnAutomatically();
}
