#pragma once

#include "engine/reactive/Stream.h"

#include <cstdint>
#include <memory>
#include <string>

// What this device remembers of one player between two sessions: the collection has something that they have not looked
// at.
class HostSaveData {
 public:
  explicit HostSaveData(std::int64_t avatarId) : AvatarId(avatarId) {}

  bool HasNewCollection() const { return hasNewCollection_; }
  // Tells the listeners and saves, also when nothing changes.
  void SetHasNewCollection(bool value);
  static engine::Stream<bool> OnHasNewCollectionChanged;

  const std::int64_t AvatarId;

 private:
  friend class HostSaveDataManager;
  bool hasNewCollection_ = false;
};

// Keeps a file for each player who has been here.
class HostSaveDataManager {
 public:
  static HostSaveDataManager& Instance();

  // Of the player who is signed in.
  std::shared_ptr<::HostSaveData> HostSaveData();
  // Nothing when the player has no file, or one that cannot be read.
  std::shared_ptr<::HostSaveData> LoadHostSaveData(std::int64_t avatarId) const;
  void SaveHostSaveData();

 private:
  std::shared_ptr<::HostSaveData> hostSaveData_;
};
