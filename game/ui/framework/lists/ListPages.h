#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <functional>

class UIReuseGrid;

// A long list that comes from the server page by page, counted from 1. Each page is asked for once, the next one only
// when the player gets to the end of those before and there are more:
//
//   pages.Begin(50, [name](int page) { return AskForGuilds(name, page); });     // a new search
//   StartRoutine(ListPages::Watch(grid, [this] { pages.AskNext(); }));          // OnUpdateView
//   if (pages.Take(answer.Pages())) Append(answer.Guilds());                    // a page has come
//   pages.Fail();                                                               // refused, or lost on its way
class ListPages final {
 public:
  // Sends the request for a page, for the query that it holds; false when it could not go out.
  using Ask = std::function<bool(int page)>;

  // Asks for the first page of a new query. If one of the old query is still on its way, that one is awaited first: the
  // answers do not tell whose they are.
  void Begin(int pageSize, Ask ask);
  // The next page, if there is one and none is on its way.
  void AskNext();
  // A page has come, of so many that there are by now. False for one that nobody waits for, or of an old query: it does
  // not belong into the list.
  bool Take(int pageCount);
  // The page did not come. It can be asked for again.
  void Fail();
  // One of those listed has left the server's list too, and what came after it has moved up. The next page may hold
  // some that are listed already.
  void Remove();

  // The page that is on its way or has come last; 0 before the first.
  int Page() const { return page_; }
  bool IsAsking() const { return isAsking_; }

  // While the list is pulled beyond its last row, tells so ten times a second. For a routine of the screen.
  static engine::Routine Watch(engine::Ref<UIReuseGrid> grid, Core::Action<> onEnd);

 private:
  // True when the answer, or its failure, was that of an old query. Then the first page of the new one is asked for.
  bool EndsOldQuery();

  Ask ask_;
  int pageSize_ = 1;
  int page_ = 0;
  int seen_ = 0;      // so many of the server's list, from its start, have come
  int promised_ = 0;  // and so many when the page that is on its way has come
  bool hasMore_ = false, isAsking_ = false, isOld_ = false;
};
