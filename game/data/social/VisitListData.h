#pragma once

#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Whose towns the player has been to, the last one first. This device remembers them.
class VisitListData {
 public:
  // Once.
  void LoadLocalData();
  void AddItemData(const std::shared_ptr<Kivra::FriendPaperItem>& item);
  void SaveVisitLocalData() const;

  std::vector<std::shared_ptr<Kivra::FriendPaperItem>> listData;
  bool isLocalLoaded = false;
};
