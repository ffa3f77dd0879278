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
// to the phone. What the device keeps is stored at each touch. The player's preferences and the town's time of day go
// to the server when the screen is left, whichever way that is.
class SettingWidget final : public PopupBaseType1 {
 public:
  using PreferenceType = Kivra::Blueprint::AvatarPreferenceType;
  using BlockList = std::vector<std::shared_ptr<Kivra::BlockAvatar>>;

  static constexpr std::string_view kID = "Setting Widget";

  void Start() override;
  void Hide() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  // Each once. Whoever is about to cut the line does it before that.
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
  // The game chooses the quality by itself.
  void OnClickToggleQuality(std::string /*index*/) {}
  void OnClickLocale(engine::Ref<engine::SceneObject> row);

  // -- Notifications.
  void OnClickTogglePushAllow();
  void OnClickToggleLocal(std::int32_t localPushID, bool value);
  void OnClickToggleServer(PreferenceType type, bool value);
  // The operators' own word cannot be switched off.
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
  // The platforms' own sign-ins, of which there is nothing but the wait.
  void OnClickGoogle() { WaitPanelStart(true); }
  void OnClickGameCenter() { WaitPanelStart(true); }
  void OnClickAppleId() { WaitPanelStart(true); }
  void OnClickFacebook() {}
  // Both end all that the screen has put off.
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
  // Who holds the title long enough is told all about the running game.
  void OnPressTitle();
  void OnReleaseTitle();

  // -- Blocked players.
  void OnGetBanAvatarList(const std::optional<BlockList>& list);
  void RemoveBlockAvatarItem(std::int64_t avatarID);

  // Tabs and pages are named by their numbers.
  engine::Ref<engine::SceneObject> tabs, views;
  engine::Ref<engine::SceneObject> settingView, notiView, supportView, banListView, banListGrid;
  std::shared_ptr<engine::Template> notiSlotPrefab, bannedSlotPrefab;
  // Each is named after its language.
  std::vector<engine::Ref<engine::SceneObject>> languageList;
  // The switch has its looks for on and for off as children. The rows stand in the order of PushItemNotice.
  engine::Ref<engine::SceneObject> NotiMasterSwitch, NotiLittleGrid;
  engine::Ref<land::AccountView> accountView;
  engine::Ref<land::AccountModel> accountModel;
  bool isThailandVersion = false;  // has one language only
  int startTab = 1;
  int currentTab = 0;

 private:
  using Preferences = engine::OrderedMap<PreferenceType, bool>;
  using PushItems = std::vector<Kivra::PushItemNotice>;

  // The avatar's own.
  static const Preferences& SavedPreferences();
  static bool IsSaved(PreferenceType type, bool value);

  void ShowOptions();
  // False when nothing has changed.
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
  Preferences changedPreferences;            // not sent yet
  bool NofiTag = true;                       // the rows of the last tab are being set, not touched
  std::optional<BlockList> blockAvatarList;  // nothing until the server has told
  double pressTitleAt = 0;
};
