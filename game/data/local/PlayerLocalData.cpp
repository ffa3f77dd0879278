/*
 * Translates typed settings into entries of the preference store and back. Small numbers and flags
 * use the store's own types, while 64-bit integers, vectors, times and lists are kept as text and
 * parsed when read. Times that belong to a key are also cached in timeValues, so they must be
 * changed and deleted through the overloads that take a Key. Times that belong to a shop or an
 * event have names made from a key and an ID. The names of the event times are collected in a
 * list, so that they can be found again for deletion.
 */
#include "game/data/local/PlayerLocalData.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/Preferences.h"
#include "game/core/GameManager.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ConvertibleString.h"
#include "game/design/ParseNumber.h"
#include "schema/design/Guide.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <array>
#include <optional>
#include <stdexcept>

using engine::DateTime;
using engine::Preferences;

namespace {

// Preferences that stay when all others are deleted: the consent to the privacy policy, the developers' addresses, and
// a wallet that an old version stored here, until it has been moved to a safe place.
constexpr std::string_view kOfTheDevice[] = {"user_wallet", "SamePrivacyPoicy_key", PlayerLocalData::kWalletAddress,
                                             PlayerLocalData::kServerAddress};

Preferences& Store() { return Preferences::Instance(); }

// Reads numbers that are separated by commas. Returns an empty optional if the text has another form.
template <std::size_t kCount>
std::optional<std::array<float, kCount>> ParseNumbers(std::string_view text) {
  std::array<float, kCount> numbers;
  for (std::size_t i = 0; i < kCount; ++i) {
    // The last number takes all the text that is left. With two numbers, "1,2,3" leaves "2,3" for
    // the second one, which is then not a number.
    std::size_t end = i + 1 < kCount ? text.find(',') : text.size();
    if (end == text.npos || !TryParseNumber(text.substr(0, end), numbers[i])) return {};
    // Removing more than the text holds would be undefined, and after the last number end + 1 is
    // past its end. For "3,45" the first pass removes two characters and leaves "45", and the
    // second removes min(3, 2) = 2.
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return numbers;
}

// Text that cannot be converted leaves `time` at its default, DateTime::MinValue(), and the entry
// is then removed. Reading can therefore change the store, even through the const getters.
DateTime ReadTime(const std::string& name) {
  DateTime time;
  try {
    time = Kivra::ConvertibleString(Store().GetString(name)).ToDateTime();
  } catch (const std::logic_error&) {
  }
  if (time == DateTime::MinValue()) Store().Remove(name);
  return time;
}

// The month comes first: 5 March 2024, 14:07:09 becomes "03/05/2024 14:07:09". Fractions of a
// second are lost, so a time that is read back can be slightly earlier than the one that was
// passed.
void WriteTime(const std::string& name, DateTime time) {
  Store().SetString(name, fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", time.Month(), time.Day(), time.Year(),
                                      time.Hour(), time.Minute(), time.Second()));
}

// No separator is added, so a caller that wants one passes it with the ID. Shop "7" gives
// "Timestamp_ShopUpdate7".
std::string With(PlayerLocalData::Key prefix, std::string_view id) {
  return std::string(PlayerLocalData::NameOf(prefix)) + std::string(id);
}

}  // namespace

// Returns the name under which the setting is stored. The compiler warns about a missing key.
std::string_view PlayerLocalData::NameOf(Key key) {
// The stored name is the spelling of the enumerator. Renaming an enumerator therefore cuts the
// link to the values that devices have already stored under the old name.
#define NAME(key) \
  case Key::key:  \
    return #key
  switch (key) {
    NAME(ABHash);
    NAME(AssetUpdateSeqNo);
    NAME(Dev_EntryMetaUrl);
    NAME(Dev_ExternalID);
    NAME(Timestamp_SnapshotLog);
    NAME(Timestamp_LevelUp);
    NAME(Timestamp_Tree);
    NAME(Timestamp_FieldDeco);
    NAME(Timestamp_ShopUpdate);
    NAME(Timestamp_MailBoxMenuOpen);
    NAME(Timestamp_FameComment);
    NAME(Timestamp_EventConfirm);
    NAME(Timestamp_OfferwallGuide);
    NAME(Timestamp_FactorySkillAlert);
    NAME(AvatarLoc_InMyTown);
    NAME(AvatarLoc_TownRef);
    NAME(AvatarLoc_BuildingType);
    NAME(AvatarLoc_BuildingID);
    NAME(AvatarLoc_Position);
    NAME(AvatarLoc_Angle);
    NAME(List_NewBodyCloth);
    NAME(List_NewHeadAcc);
    NAME(List_NewBodyAcc);
    NAME(List_VisitTown);
    NAME(Setting_Quality);
    NAME(Setting_Music);
    NAME(Setting_FXSound);
    NAME(Setting_AllPush);
    NAME(Setting_Locale);
    NAME(Setting_DiaDoubleTouch);
    NAME(Setting_ShowPosyRain);
    NAME(Setting_ShowPosyLineNoti);
    NAME(Setting_HideWeatherEffect);
    NAME(Setting_AsyncLoading);
    NAME(Setting_ScreenResolutionMode);
    NAME(Setting_ScreenWidth);
    NAME(ChatLastLog_Global);
    NAME(ChatLastLog_Town);
    NAME(ChatLastLog_Guild);
    NAME(Setting_Notification);
    NAME(Chance_BarnCount);
    NAME(Chance_SiloCount);
    NAME(Chance_SiteCount);
    NAME(Chance_HouseCount);
    NAME(Get_BlockTicket_First);
    NAME(EventPopup_Time);
    NAME(LevelGuidePopup_Level);
    NAME(Chance_FacilityCount);
    NAME(External_Login_UserCancel);
    NAME(Last_Guild_Level);
    NAME(Skip_LemurGameGuide);
    NAME(Temp_UserID);
    NAME(Lesson_SecondsWaited);
  }
  // Reached only by a number cast to Key that matches no enumerator. There is no default case
  // above, because it would silence the warning about a missing key.
  return {};
#undef NAME
}

bool PlayerLocalData::Contains(Key key) const { return Store().Has(NameOf(key)); }
std::int32_t PlayerLocalData::Get(Key key, std::int32_t defaultValue) const {
  return Store().GetInt(NameOf(key), defaultValue);
}
// The parameter serves as the output too: it is overwritten by a number that can be parsed and
// otherwise still holds the default.
std::int64_t PlayerLocalData::Get(Key key, std::int64_t defaultValue) const {
  TryParseNumber(Store().GetString(NameOf(key)), defaultValue);
  return defaultValue;
}
float PlayerLocalData::Get(Key key, float defaultValue) const { return Store().GetFloat(NameOf(key), defaultValue); }
bool PlayerLocalData::Get(Key key, bool defaultValue) const { return Get(NameOf(key), defaultValue); }
std::string PlayerLocalData::Get(Key key, std::string_view defaultValue) const {
  return Store().GetString(NameOf(key), defaultValue);
}
engine::Vector2 PlayerLocalData::Get(Key key, engine::Vector2 defaultValue) const {
  auto numbers = ParseNumbers<2>(Get(key));
  return numbers ? engine::Vector2{(*numbers)[0], (*numbers)[1]} : defaultValue;
}
engine::Vector3 PlayerLocalData::Get(Key key, const engine::Vector3& defaultValue) const {
  auto numbers = ParseNumbers<3>(Get(key));
  return numbers ? engine::Vector3{(*numbers)[0], (*numbers)[1], (*numbers)[2]} : defaultValue;
}

// Parses each key at most once. try_emplace() adds DateTime::MinValue() for a new key, and this
// result is remembered even if nothing is stored, so a later change made directly in the store
// goes unnoticed until the cache entry is erased.
DateTime PlayerLocalData::GetTime(Key key) {
  auto [known, isNew] = timeValues.try_emplace(key);
  if (!isNew) return known->second;
  std::string text = Get(key);
  std::int64_t ticks = 0;
  if (TryParseNumber(text, ticks) && ticks >= 0 && ticks <= DateTime::kMaxTicks) {
    known->second = DateTime(ticks);
  } else if (!text.empty()) {
    // Removed from the store directly, because Delete(key) would also erase the cache entry that
    // `known` points to, and the return below would then use an invalid iterator.
    Store().Remove(NameOf(key));
  }
  return known->second;
}

// Lists are stored as JSON in Base64.
template <class T>
std::vector<T> PlayerLocalData::GetList(Key key) const {
  // With exceptions switched off, broken JSON yields a discarded value, which is not an array and
  // so gives an empty list. An array with elements of the wrong type still throws in get(), hence
  // the catch below.
  auto json = nlohmann::json::parse(engine::Hash::FromBase64(Get(key)).value_or(""), nullptr, false);
  try {
    return json.is_array() ? json.get<std::vector<T>>() : std::vector<T>();
  } catch (const nlohmann::json::type_error&) {
    return {};
  }
}

template <class T>
void PlayerLocalData::SetList(Key key, const std::vector<T>& list) {
  using Error = nlohmann::json::error_handler_t;
  // Error::replace puts a replacement character in place of invalid UTF-8. By default dump() would
  // throw on such a string.
  Set(key, engine::Hash::ToBase64(nlohmann::json(list).dump(-1, ' ', false, Error::replace)));
}

// The templates are defined in this source file, so other files can link only the types that are
// instantiated here.
template std::vector<std::int32_t> PlayerLocalData::GetList(Key key) const;
template std::vector<std::string> PlayerLocalData::GetList(Key key) const;
template void PlayerLocalData::SetList(Key key, const std::vector<std::int32_t>& list);
template void PlayerLocalData::SetList(Key key, const std::vector<std::string>& list);

void PlayerLocalData::Set(Key key, std::int32_t value) { Store().SetInt(NameOf(key), value); }
// Stored as text, unlike the 32-bit overload. A key has to be read with the same integer type with
// which it was written.
void PlayerLocalData::Set(Key key, std::int64_t value) { Store().SetString(NameOf(key), std::to_string(value)); }
void PlayerLocalData::Set(Key key, float value) { Store().SetFloat(NameOf(key), value); }
void PlayerLocalData::Set(Key key, bool value) { Set(NameOf(key), value); }
void PlayerLocalData::Set(Key key, std::string_view value) { Store().SetString(NameOf(key), value); }
// {1.5, 2.25} is stored as "1.5,2.25", the form that ParseNumbers() splits at the comma.
void PlayerLocalData::Set(Key key, engine::Vector2 value) { Set(key, fmt::format("{},{}", value.x, value.y)); }
void PlayerLocalData::Set(Key key, const engine::Vector3& value) {
  Set(key, fmt::format("{},{},{}", value.x, value.y, value.z));
}
// Updates cache and store together, or GetTime() would go on returning the old time. The store
// gets the ticks as a number, not the date text of WriteTime().
void PlayerLocalData::Set(Key key, DateTime value) {
  timeValues[key] = value;
  Set(key, value.Ticks);
}
void PlayerLocalData::Delete(Key key) {
  timeValues.erase(key);
  Delete(NameOf(key));
}

bool PlayerLocalData::Get(std::string_view name, bool defaultValue) const {
  return Store().GetBool(name, defaultValue);
}
void PlayerLocalData::Set(std::string_view name, bool value) { Store().SetBool(name, value); }
void PlayerLocalData::Delete(std::string_view name) { Store().Remove(name); }

std::string PlayerLocalData::GetAssetBundleHash(std::string_view archive) const {
  return Store().GetString(With(Key::ABHash, "_") + std::string(archive));
}
void PlayerLocalData::SetAssetBundleHash(std::string_view archive, std::string_view hash) {
  Store().SetString(With(Key::ABHash, "_") + std::string(archive), hash);
}

DateTime PlayerLocalData::GetShopUpdateTime(std::string_view shopID) const {
  return ReadTime(With(Key::Timestamp_ShopUpdate, shopID));
}
void PlayerLocalData::SetShopUpdateTime(std::string_view shopID, DateTime time) {
  WriteTime(With(Key::Timestamp_ShopUpdate, shopID), time);
}

DateTime PlayerLocalData::GetEventConfirmTime(std::string_view eventID) const {
  return ReadTime(With(Key::Timestamp_EventConfirm, eventID));
}

// The list under the plain key holds complete names, prefix included, so DeleteEventConfirm() can
// pass them on as they are. An event that is confirmed again gets a new time but no second list
// entry.
void PlayerLocalData::SetEventConfirmTime(std::string_view eventID, DateTime time) {
  std::string name = With(Key::Timestamp_EventConfirm, eventID);
  WriteTime(name, time);
  auto names = GetList<std::string>(Key::Timestamp_EventConfirm);
  if (std::ranges::find(names, name) != names.end()) return;
  names.push_back(name);
  SetList(Key::Timestamp_EventConfirm, names);
}

// The list goes last, because it is what tells which names to delete.
void PlayerLocalData::DeleteEventConfirm() {
  for (const std::string& name : GetList<std::string>(Key::Timestamp_EventConfirm)) Delete(name);
  Delete(Key::Timestamp_EventConfirm);
}

void PlayerLocalData::SetNewProp(const std::map<Key, std::int32_t>& counts) {
  for (auto& [key, count] : counts) Set(key, count);
}

// The cache is cleared as a whole because the deletions by name below do not touch it. Times that
// stay in the store are simply parsed again on the next GetTime().
void PlayerLocalData::DeleteUserData(bool deleteAll) {
  timeValues.clear();
  DeleteEventConfirm();
  // The conditional yields a vector of its own, so deleting entries does not disturb the loop.
  // Without deleteAll it is empty.
  for (const std::string& name : deleteAll ? Store().Keys() : std::vector<std::string>()) {
    if (std::ranges::find(kOfTheDevice, name) == std::end(kOfTheDevice)) Delete(name);
  }
  for (auto& [id, push] : Designs().LocalPush->Records()) Delete(push->Name());
}

// GameManager::Account must be set. The user ID is written after the deletion because kSavedUserID
// is not among the names in kOfTheDevice, so a deletion of everything would take it along.
void PlayerLocalData::SetLinkUserData(bool wasLinked) {
  wasLinked ? DataManager::Instance().DeleteSavedUserData(true) : Delete(Key::Temp_UserID);
  Store().SetString(kSavedUserID, std::to_string(GameManager::Account->UserID()));
  Save();
}

void PlayerLocalData::Save() { Store().Save(); }
