#pragma once

#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The owners of the towns that the player has visited, latest first. This device stores them.
class VisitListData {
 public:
  // Loads the stored list. Further calls do nothing.
  void LoadLocalData();
  void AddItemData(const std::shared_ptr<Kivra::FriendPaperItem>& item);
  void SaveVisitLocalData() const;

  std::vector<std::shared_ptr<Kivra::FriendPaperItem>> listData;
  bool isLocalLoaded = false;
};
