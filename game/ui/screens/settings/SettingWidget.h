#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Template;
}  // namespace engine
namespace land {
class AccountModel;
class AccountView;
}  // namespace land
struct DeviceOption;

// The settings, on five tabs: account and support, options, notifications, blocked players, and what the servers send
// to the phone. Options of the device are stored at each touch. The player's preferences and the town's time of day are
// sent to the server when the screen closes for any reason.
class SettingWidget final : public PopupBaseType1 {
 public:
  using PreferenceType = Kivra::Blueprint::AvatarPreferenceType;
  using BlockList = std::vector<std::shared_ptr<Kivra::BlockAvatar>>;

  static constexpr std::string_view kID = "Setting Widget";

  void Start() override;
  void Hide() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  // Sends the choices that have not been sent yet. Call this before the connection is closed.
  void SendChoices();

  void ChangeTab(int index);
  void OnClickTab(engine::Ref<engine::SceneObject> tab);
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  // -- Options.
  void OnClickToggleMusic();
  void OnClickToggleEffect();
  void OnClickToggleDiaDoubleTouch();
  void OnClickTogglePosyRainTouch();
  void OnClickTogglePosyLineNotiTouch();
  void OnClickToggleHideWeatherEffect();
  void OnClickToggleChat();
  void OnClickToggleDayAndNight(std::string index);
  // Does nothing, because the game chooses the quality by itself.
  void OnClickToggleQuality(std::string /*index*/) {}
  void OnClickLocale(engine::Ref<engine::SceneObject> row);

  // -- Notifications.
  void OnClickTogglePushAllow();
  void OnClickToggleLocal(std::int32_t localPushID, bool value);
  void OnClickToggleServer(PreferenceType type, bool value);
  // Does nothing, because the operators' messages cannot be switched off.
  void OnClickToggleSystem(bool /*value*/) {}
  void OnCliclSetAllNoti(engine::Ref<engine::SceneObject> masterSwitch);
  void OnClikPushNotiSet(engine::Ref<engine::SceneObject> row);

  // -- The account.
  void OnClickLogout();
  void OnClickVembrikLink();
  void OnClickAccountDelete();
  void OnClickAvatarLook();
  void OnClickCreateID();
  void OnClickInputID();
  void OnClickCopy();
  void OnClickCopyAddress();
  void OnClickCopyMail();
  // The sign-ins of other platforms. They do not exist here; a touch at most shows the wait panel for a moment.
  void OnClickGoogle() { WaitPanelStart(true); }
  void OnClickGameCenter() { WaitPanelStart(true); }
  void OnClickAppleId() { WaitPanelStart(true); }
  void OnClickFacebook() {}
  // WaitPanelStart(true) and WaitPanelStop() also stop all routines of this screen.
  void WaitPanelStart(bool autoStop);
  void WaitPanelStop();

  // -- Support.
  void OnClickCommunity();
  void OnClickPrivacy();
  void OnClickTerms();
  void OnClickTrade();
  void OnClickFound();
  void OnClickCSInquire();
  void OnFAQGitBookClick();
  void OnClickFAQ();
  void OnClickCoupon();
  void OnClickOpenAnnounceWid();
  void OnClickAnnouncement();
  void OnClickDeveloperSetting();
  // Letting go of the title after 20 seconds opens a console with details of the running game.
  void OnPressTitle();
  void OnReleaseTitle();

  // -- Blocked players.
  void OnGetBanAvatarList(const std::optional<BlockList>& list);
  void RemoveBlockAvatarItem(std::int64_t avatarID);

  // Each tab and each page has its number as its name.
  engine::Ref<engine::SceneObject> tabs, views;
  engine::Ref<engine::SceneObject> settingView, notiView, supportView, banListView, banListGrid;
  std::shared_ptr<engine::Template> notiSlotPrefab, bannedSlotPrefab;
  // Each row has its language as its name.
  std::vector<engine::Ref<engine::SceneObject>> languageList;
  // The switch has one child for on and one for off. The rows of NotiLittleGrid are in the order of PushItemNotice.
  engine::Ref<engine::SceneObject> NotiMasterSwitch, NotiLittleGrid;
  engine::Ref<land::AccountView> accountView;
  engine::Ref<land::AccountModel> accountModel;
  bool isThailandVersion = false;  // whether the choice of a language is hidden
  int startTab = 1;
  int currentTab = 0;

 private:
  using Preferences = engine::OrderedMap<PreferenceType, bool>;
  using PushItems = std::vector<Kivra::PushItemNotice>;

  // The player's preferences, as the server knows them.
  static const Preferences& SavedPreferences();
  static bool IsSaved(PreferenceType type, bool value);

  void ShowOptions();
  // Stores the state of the option's box. Returns false if it has not changed.
  bool Store(const DeviceOption& option);
  void CheckLanguage(std::string_view lang);
  void ShowNewMarks();

  void FillNotifications();
  engine::Routine HideNoticeLater();
  void SetUpPushItems();
  void SetAllPushItems(bool value);
  PushItems TickedPushItems() const;
  void SavePushItems();
  engine::Routine SavePushItemsLater();
  engine::Routine HearPushItemsLater(PushItems shown);

  void HookAccount();
  void ShowSupport();
  void ShowAccount();
  void ShowBlockList();
  void DrawBlockList();
  engine::Routine StopWaitPanelLater();

  bool dirtyNewIcon = false;

  std::string selectedLang, orgLang;
  Kivra::TownDayNightState dayAndNight{}, sentDayAndNight{};
  bool pushAllAllow = true;
  Preferences changedPreferences;  // changes that were not sent yet
  Preferences sentPreferences;     // the servers may not have answered yet
  bool NofiTag = true;             // whether the boxes of the last tab are being set by the game, not by the player
  std::optional<BlockList> blockAvatarList;  // empty until the server has answered
  double pressTitleAt = 0;
};
