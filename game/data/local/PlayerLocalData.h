#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Data that this device stores in its preferences for the player, such as settings, counters, and when something was
// last looked at. If a preference is missing or cannot be read, Get() returns the default value that the caller passes.
// Do not store secrets here.
class PlayerLocalData {
 public:
  // Names of the preferences that belong to the title screen: the last player, and the developers' wallet and server.
  static constexpr std::string_view kSavedUserID = "FrontendSceneMain_SAVE_USERID_KEY";
  static constexpr std::string_view kWalletAddress = "Simulate_Wallet_Address";
  static constexpr std::string_view kServerAddress = "Cumstom_Server_Address";

  // Each value is stored under the name of its key.
  enum class Key {
    ABHash,
    AssetUpdateSeqNo,
    Dev_EntryMetaUrl,
    Dev_ExternalID,
    Timestamp_SnapshotLog,
    Timestamp_LevelUp,
    Timestamp_Tree,
    Timestamp_FieldDeco,
    Timestamp_ShopUpdate,
    Timestamp_MailBoxMenuOpen,
    Timestamp_FameComment,
    Timestamp_EventConfirm,
    Timestamp_OfferwallGuide,
    Timestamp_FactorySkillAlert,
    AvatarLoc_InMyTown,
    AvatarLoc_TownRef,
    AvatarLoc_BuildingType,
    AvatarLoc_BuildingID,
    AvatarLoc_Position,
    AvatarLoc_Angle,
    List_NewBodyCloth,
    List_NewHeadAcc,
    List_NewBodyAcc,
    List_VisitTown,
    Setting_Quality,
    Setting_Music,
    Setting_FXSound,
    Setting_AllPush,
    Setting_Locale,
    Setting_DiaDoubleTouch,
    Setting_ShowPosyRain,
    Setting_ShowPosyLineNoti,
    Setting_HideWeatherEffect,
    Setting_AsyncLoading,
    Setting_ScreenResolutionMode,
    Setting_ScreenWidth,
    ChatLastLog_Global,
    ChatLastLog_Town,
    ChatLastLog_Guild,
    Setting_Notification,
    Chance_BarnCount,
    Chance_SiloCount,
    Chance_SiteCount,
    Chance_HouseCount,
    Get_BlockTicket_First,
    EventPopup_Time,
    LevelGuidePopup_Level,
    Chance_FacilityCount,
    External_Login_UserCancel,
    Last_Guild_Level,
    Skip_LemurGameGuide,
    Temp_UserID,
    Lesson_SecondsWaited
  };
  static std::string_view NameOf(Key key);

  bool Contains(Key key) const;
  std::int32_t Get(Key key, std::int32_t defaultValue) const;
  std::int64_t Get(Key key, std::int64_t defaultValue) const;
  float Get(Key key, float defaultValue) const;
  bool Get(Key key, bool defaultValue) const;
  std::string Get(Key key, std::string_view defaultValue = {}) const;
  std::string Get(Key key, const char* defaultValue) const { return Get(key, std::string_view(defaultValue)); }
  engine::Vector2 Get(Key key, engine::Vector2 defaultValue) const;
  engine::Vector3 Get(Key key, const engine::Vector3& defaultValue) const;
  // Returns DateTime::MinValue() if no time is stored.
  engine::DateTime GetTime(Key key);
  // T is std::int32_t or std::string.
  template <class T>
  std::vector<T> GetList(Key key) const;

  // The setters change the value in memory. Save() writes it to the device, and so does the regular end of the
  // application.
  void Set(Key key, std::int32_t value);
  void Set(Key key, std::int64_t value);
  void Set(Key key, float value);
  void Set(Key key, bool value);
  void Set(Key key, std::string_view value);
  void Set(Key key, const char* value) { Set(key, std::string_view(value)); }
  void Set(Key key, engine::Vector2 value);
  void Set(Key key, const engine::Vector3& value);
  void Set(Key key, engine::DateTime value);
  template <class T>
  void SetList(Key key, const std::vector<T>& list);
  void Delete(Key key);

  // Flags with names that are made at run time, such as those of the notifications that can be switched off.
  bool Get(std::string_view name, bool defaultValue) const;
  void Set(std::string_view name, bool value);
  void Delete(std::string_view name);

  // The version of a downloaded asset archive.
  std::string GetAssetBundleHash(std::string_view archive) const;
  void SetAssetBundleHash(std::string_view archive, std::string_view hash);

  engine::DateTime GetShopUpdateTime(std::string_view shopID) const;
  void SetShopUpdateTime(std::string_view shopID, engine::DateTime time);

  // The time at which the player first looked at an event. For a repeated event, the end of the last period in which
  // they looked at it.
  engine::DateTime GetEventConfirmTime(std::string_view eventID) const;
  void SetEventConfirmTime(std::string_view eventID, engine::DateTime time);
  void DeleteEventConfirm();

  void SetNewProp(const std::map<Key, std::int32_t>& counts);

  // Deletes the notification settings and the times at which events were seen. With deleteAll, deletes everything
  // except what belongs to the device: the consent to the privacy policy, the wallet and the developers' addresses.
  void DeleteUserData(bool deleteAll);
  // Called when a guest has linked an account. `wasLinked` tells whether the account had been used for playing before;
  // the guest's data is then deleted.
  void SetLinkUserData(bool wasLinked);
  void Save();

 private:
  std::map<Key, engine::DateTime> timeValues;
};
