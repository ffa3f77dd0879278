#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <functional>

class UIReuseGrid;

// Loads a long list from the server page by page, while the player scrolls down. The first page is 1:
//
//   pages.Begin(50, [name](int page) { return AskForGuilds(name, page); });     // a new search
//   StartRoutine(ListPages::Watch(grid, [this] { pages.AskNext(); }));          // OnUpdateView
//   if (pages.Take(answer.Pages())) Append(answer.Guilds());                    // a page has arrived
//   pages.Fail();                                                               // the request has failed
class ListPages final {
 public:
  // Requests a page of the query. Returns false if the request could not be sent.
  using Ask = std::function<bool(int page)>;

  // Requests the first page of a new query. If a page of the old query has not arrived yet, the request waits for it,
  // because an answer does not tell to which query it belongs.
  void Begin(int pageSize, Ask ask);
  // Requests the next page, unless there is none or a page is still awaited.
  void AskNext();
  // Call this when a page has arrived. `pageCount` is the current number of pages. Returns false if the page must not
  // be added to the list, because it was not requested or belongs to an old query.
  bool Take(int pageCount);
  // Call this when a request has failed. The page can then be requested again.
  void Fail();
  // Call this when a listed entry was removed from the server's list. The entries after it have moved up, so the next
  // page may contain some that are already listed.
  void Remove();

  // Returns the number of the page that was requested last, or 0 if none was.
  int Page() const { return page_; }
  bool IsAsking() const { return isAsking_; }

  // Run this routine on the screen. It calls `onEnd` repeatedly while the player pulls the list beyond its last row.
  static engine::Routine Watch(engine::Ref<UIReuseGrid> grid, Core::Action<> onEnd);

 private:
  // Returns whether the answer or failure belonged to an old query. If so, requests the first page of the new one.
  bool EndsOldQuery();

  Ask ask_;
  int pageSize_ = 1;
  int page_ = 0;
  int seen_ = 0;      // number of entries that have arrived, from the start of the server's list
  int promised_ = 0;  // value of seen_ after the awaited page has arrived
  bool hasMore_ = false, isAsking_ = false, isOld_ = false;
};
