#pragma once

#include "game/ui/framework/lists/ListPages.h"
#include "game/ui/framework/lists/UIReuseGrid.h"

#include <cstddef>
#include <string>
#include <vector>

// Looks for guilds by their name, fifty at a time. A screen has one of its own; what has been found so far is in
// AssoicationData, and only one page is on its way at a time, whoever has asked for it.
class GuildSearch final {
 public:
  // A new search. An empty name finds all of them.
  void Begin(std::string name);
  void AskNext() { pages_.AskNext(); }
  // Guilds have come. False when they are those of another search: they are forgotten then.
  bool Take();
  // Rows for all that were found, but for so many that are listed already.
  static std::vector<UIReuseGrid::Item> RowsBeyond(std::size_t listed);
  // None will come. False when another search has waited for this one and begins now.
  bool Fail();

 private:
  // The first page may have had to wait for that of a screen that has closed.
  void AskAfterOthers();

  ListPages pages_;
};
