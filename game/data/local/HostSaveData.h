#pragma once

#include "engine/reactive/Stream.h"

#include <cstdint>
#include <memory>
#include <string>

// Data about one player that this device keeps between sessions: whether the collection has something that the player
// has not looked at.
class HostSaveData {
 public:
  explicit HostSaveData(std::int64_t avatarId) : AvatarId(avatarId) {}

  bool HasNewCollection() const { return hasNewCollection_; }
  // Notifies the listeners and saves the file, even if the value is the same.
  void SetHasNewCollection(bool value);
  static engine::Stream<bool> OnHasNewCollectionChanged;

  const std::int64_t AvatarId;

 private:
  friend class HostSaveDataManager;
  bool hasNewCollection_ = false;
};

// Keeps a file for each player on this device.
class HostSaveDataManager {
 public:
  static HostSaveDataManager& Instance();

  // Returns the data of the player who is signed in.
  std::shared_ptr<::HostSaveData> HostSaveData();
  // Returns nullptr if the player has no file or it cannot be read.
  std::shared_ptr<::HostSaveData> LoadHostSaveData(std::int64_t avatarId) const;
  void SaveHostSaveData();

 private:
  std::shared_ptr<::HostSaveData> hostSaveData_;
};
