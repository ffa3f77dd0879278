/*
 * Keeps one flag for each player in a JSON file of their own and tells listeners when it is set.
 * The manager holds the data of one player at a time and swaps it when DataManager reports another
 * avatar ID. Saving fetches the data from the manager again, so a change reaches the file only if
 * it was made on the object that the manager holds.
 */
#include "game/data/local/HostSaveData.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "game/data/DataManager.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

engine::Stream<bool> HostSaveData::OnHasNewCollectionChanged;

static std::string PathOf(std::int64_t avatarId) {
  return fmt::format("{}/{}.hostsavedata", engine::Files::DataFolder(), avatarId);
}

void HostSaveData::SetHasNewCollection(bool value) {
  hasNewCollection_ = value;
  OnHasNewCollectionChanged.Send(value);
  HostSaveDataManager::Instance().SaveHostSaveData();
}

HostSaveDataManager& HostSaveDataManager::Instance() {
  static HostSaveDataManager manager;
  return manager;
}

// A player without a readable file gets a fresh object with the flag off. No file is created for
// them until the next save.
std::shared_ptr<HostSaveData> HostSaveDataManager::HostSaveData() {
  std::int64_t me = DataManager::Instance().MyAvatarID;
  if (hostSaveData_ && hostSaveData_->AvatarId == me) return hostSaveData_;
  hostSaveData_ = LoadHostSaveData(me);
  if (!hostSaveData_) hostSaveData_ = std::make_shared<::HostSaveData>(me);
  return hostSaveData_;
}

std::shared_ptr<HostSaveData> HostSaveDataManager::LoadHostSaveData(std::int64_t avatarId) const {
  std::optional<std::string> text;
  try {
    text = engine::Files::Read(PathOf(avatarId));
  } catch (const std::runtime_error& failure) {
    engine::LogWarning("{}", failure.what());
  }
  if (!text) return nullptr;
  nlohmann::json file = engine::Json::Parse(*text);
  if (!file.is_object()) {
    engine::LogWarning("{} cannot be read", PathOf(avatarId));
    return nullptr;
  }
  // The file's name tells to which player the data belongs. The number in the file is ignored.
  auto data = std::make_shared<::HostSaveData>(avatarId);
  auto flag = file.find("_hasNewCollection");
  // The type is checked first because get<bool>() throws on other types. A missing entry or one of
  // another type counts as false.
  data->hasNewCollection_ = flag != file.end() && flag->is_boolean() && flag->get<bool>();
  return data;
}

void HostSaveDataManager::SaveHostSaveData() {
  auto data = HostSaveData();
  nlohmann::ordered_json file{{"AvatarId", data->AvatarId}, {"_hasNewCollection", data->hasNewCollection_}};
  try {
    engine::Files::Write(PathOf(data->AvatarId), file.dump());
  } catch (const std::runtime_error& failure) {
    engine::LogWarning("{}", failure.what());  // not thrown, because the callers still have to apply other changes
  }
}
