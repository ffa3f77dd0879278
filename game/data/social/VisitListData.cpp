/*
 * Keeps the visited towns without duplicates and stores them as a JSON array in the local data.
 * LoadLocalData() has to run before SaveVisitLocalData(), because saving overwrites the stored
 * text with the current list and would otherwise lose the stored visits.
 */
#include "game/data/social/VisitListData.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Constant.h"
#include "schema/wire/Friend.h"

#include <nlohmann/json.hpp>

#include <algorithm>

using Item = std::shared_ptr<Kivra::FriendPaperItem>;
using nlohmann::ordered_json;

static auto VisitListFind(const std::vector<Item>& items, std::int64_t avatarId) {
  return std::ranges::find_if(items, [=](const Item& item) { return item->AvatarId() == avatarId; });
}

void VisitListData::LoadLocalData() {
  if (isLocalLoaded) return;
  // Set before parsing, so that unreadable text is not tried again.
  isLocalLoaded = true;
  std::string text = DataManager::Instance().Local->Get(PlayerLocalData::Key::List_VisitTown);
  // The last argument turns exceptions off. Invalid text gives a discarded value, which is not an
  // array, and the list stays as it is.
  auto towns = ordered_json::parse(text, nullptr, false);
  if (!towns.is_array()) return;
  for (const auto& town : towns) {
    if (!town.is_object()) continue;
    auto avatarId = town.find("AvatarId"), level = town.find("LevelPoint"), nickname = town.find("Nickname");
    // A damaged entry is skipped alone and the rest still load. The ID and level are required, the
    // nickname is not.
    if (avatarId == town.end() || !avatarId->is_number_integer()) continue;
    if (level == town.end() || !level->is_number_integer()) continue;
    // Entries already in the list win over stored ones with the same ID.
    if (VisitListFind(listData, avatarId->get<std::int64_t>()) != listData.end()) continue;
    auto item = std::make_shared<Kivra::FriendPaperItem>();
    item->SetAvatarId(avatarId->get<std::int64_t>());
    item->SetLevelPoint(level->get<std::int16_t>());
    if (nickname != town.end() && nickname->is_string()) item->SetNickname(nickname->get<std::string>());
    listData.push_back(std::move(item));
  }
}

void VisitListData::AddItemData(const Item& item) {
  auto former = VisitListFind(listData, item->AvatarId());
  // Erasing first moves a known player to the front: a visit to B turns A, B, C into B, A, C.
  if (former != listData.end()) listData.erase(former);
  listData.insert(listData.begin(), item);
  auto most = ConstantOf(Kivra::Blueprint::ConstantType::FriendRecentlyVisitedTownCount);
  // Drops the oldest visits at the end. A negative limit is raised to 0, since the cast would turn
  // it into a huge size.
  if (std::ssize(listData) > most) listData.resize(static_cast<std::size_t>(std::max(most, 0)));
}

void VisitListData::SaveVisitLocalData() const {
  auto towns = ordered_json::array();
  for (const Item& item : listData) {
    towns.push_back(
        {{"AvatarId", item->AvatarId()}, {"LevelPoint", item->LevelPoint()}, {"Nickname", item->Nickname()}});
  }
  // Replaces invalid characters in nicknames. Otherwise the whole list could not be saved.
  std::string text = towns.dump(-1, ' ', false, ordered_json::error_handler_t::replace);
  DataManager::Instance().Local->Set(PlayerLocalData::Key::List_VisitTown, text);
}
