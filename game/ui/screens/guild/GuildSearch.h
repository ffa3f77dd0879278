#pragma once

#include "game/ui/framework/lists/ListPages.h"
#include "game/ui/framework/lists/UIReuseGrid.h"

#include <cstddef>
#include <string>
#include <vector>

// Searches guilds by name, in pages of fifty. Each screen has a search of its own. The results are in AssoicationData,
// and only one page is requested at a time, even if two screens search.
class GuildSearch final {
 public:
  // Starts a new search. An empty name finds all guilds.
  void Begin(std::string name);
  void AskNext() { pages_.AskNext(); }
  // Call this when guilds have been received. Drops them and returns false if they belong to another search.
  bool Take();
  // Returns rows for all guilds that were found, except the first `listed` ones.
  static std::vector<UIReuseGrid::Item> RowsBeyond(std::size_t listed);
  // Call this when a request has failed. Returns false if this search was waiting for that request and has now sent its
  // own.
  bool Fail();

 private:
  // Requests the first page, if that had to wait for the answer to another search.
  void AskAfterOthers();

  ListPages pages_;
};
