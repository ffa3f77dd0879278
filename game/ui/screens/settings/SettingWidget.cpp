/*
 * Runs the frame of the settings screen and its page of options. OnUpdateView() fills the pages,
 * and ChangeTab() shows one of them. A touched device option goes through Store() into the local
 * data and the live setting at once. Choices that belong to the server wait in changedPreferences
 * and dayAndNight until SendChoices() compares them with what was sent before and sends the
 * differences. A new language restarts the game at the title, so OnClickLocale() sends the waiting
 * choices before it asks the player.
 */
#include "game/ui/screens/settings/SettingWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/ParseNumber.h"
#include "game/net/requests/AccountRequests.h"
#include "game/services/SoundManager.h"
#include "game/text/Locale.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/news/Notice2Widget.h"
#include "game/ui/screens/settings/AccountView.h"
#include "game/ui/screens/settings/SettingSupport.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "schema/design/Avatar.h"
#include "schema/wire/Avatar.h"

using engine::SceneObject;
using engine::Toggle;

// An option that is stored on the device, with its box.
struct DeviceOption {
  // Path of the box below settingView.
  std::string_view box;
  PlayerLocalData::Key key;
  // The live value. Store() overwrites it and compares the old value with the new one to detect a
  // change.
  bool* setting;
};

namespace DeviceOptions {
using enum PlayerLocalData::Key;
namespace Now = GameConfig::CurrentSetting;
constexpr DeviceOption kMusic{"1_Sound/Grid/1/Box", Setting_Music, &Now::BackgroundMusic};
constexpr DeviceOption kEffect{"1_Sound/Grid/2/Box", Setting_FXSound, &Now::FXSound};
constexpr DeviceOption kDoubleTouch{"3_Other/Grid/1/Box", Setting_DiaDoubleTouch, &Now::DiaDoubleTouch};
constexpr DeviceOption kPosyRain{"3_Other/Grid/3/Box", Setting_ShowPosyRain, &Now::ShowPosyRain};
constexpr DeviceOption kPosyLine{"3_Other/Grid/4/Box", Setting_ShowPosyLineNoti, &Now::ShowPosyLineNoti};
constexpr DeviceOption kHideWeather{"3_Other/Grid/5/Box", Setting_HideWeatherEffect, &Now::HideWeatherEffect};
// ShowOptions() sets the boxes from this list. An option that is missing here would keep whatever
// state its box had.
constexpr DeviceOption kAll[] = {kMusic, kEffect, kDoubleTouch, kPosyRain, kPosyLine, kHideWeather};
}  // namespace DeviceOptions

// Not a DeviceOption, because this preference is kept by the server and not in the local data.
constexpr std::string_view kChatProposalBox = "3_Other/Grid/2/Box";
// Each row below this grid has the number of a TownDayNightState as its name.
constexpr std::string_view kTimesOfDay = "4_DayAndNight/Grid";
constexpr int kBlockListTab = 4, kPushItemsTab = 5;

// The names are plain strings, so renaming a member does not rename its entry here.
static const engine::Declares<SettingWidget, PopupBaseType1> declaredSettingWidget("SettingWidget", [](auto& type) {
  type.Field("tabs", &SettingWidget::tabs);
  type.Field("views", &SettingWidget::views);
  type.Field("settingView", &SettingWidget::settingView);
  type.Field("notiView", &SettingWidget::notiView);
  type.Field("supportView", &SettingWidget::supportView);
  type.Field("banListView", &SettingWidget::banListView);
  type.Field("banListGrid", &SettingWidget::banListGrid);
  type.Field("notiSlotPrefab", &SettingWidget::notiSlotPrefab);
  type.Field("bannedSlotPrefab", &SettingWidget::bannedSlotPrefab);
  type.Field("languageList", &SettingWidget::languageList);
  type.Field("NotiMasterSwitch", &SettingWidget::NotiMasterSwitch);
  type.Field("NotiLittleGrid", &SettingWidget::NotiLittleGrid);
  type.Field("accountView", &SettingWidget::accountView);
  type.Field("accountModel", &SettingWidget::accountModel);
  type.Field("isThailandVersion", &SettingWidget::isThailandVersion);
  type.Field("startTab", &SettingWidget::startTab);
  type.Operation("OnClickTab", &SettingWidget::OnClickTab);
  type.Operation("OnClickClose", &SettingWidget::OnClickClose);
  type.Operation("OnNavigateBack", &SettingWidget::OnNavigateBack);
  type.Operation("OnClickToggleMusic", &SettingWidget::OnClickToggleMusic);
  type.Operation("OnClickToggleEffect", &SettingWidget::OnClickToggleEffect);
  type.Operation("OnClickToggleDiaDoubleTouch", &SettingWidget::OnClickToggleDiaDoubleTouch);
  type.Operation("OnClickTogglePosyRainTouch", &SettingWidget::OnClickTogglePosyRainTouch);
  type.Operation("OnClickTogglePosyLineNotiTouch", &SettingWidget::OnClickTogglePosyLineNotiTouch);
  type.Operation("OnClickToggleHideWeatherEffect", &SettingWidget::OnClickToggleHideWeatherEffect);
  type.Operation("OnClickToggleChat", &SettingWidget::OnClickToggleChat);
  type.Operation("OnClickToggleDayAndNight", &SettingWidget::OnClickToggleDayAndNight);
  type.Operation("OnClickToggleQuality", &SettingWidget::OnClickToggleQuality);
  type.Operation("OnClickLocale", &SettingWidget::OnClickLocale);
  type.Operation("OnClickTogglePushAllow", &SettingWidget::OnClickTogglePushAllow);
  type.Operation("OnCliclSetAllNoti", &SettingWidget::OnCliclSetAllNoti);
  type.Operation("OnClikPushNotiSet", &SettingWidget::OnClikPushNotiSet);
  type.Operation("OnClickCreateID", &SettingWidget::OnClickCreateID);
  type.Operation("OnClickInputID", &SettingWidget::OnClickInputID);
  type.Operation("OnClickCopy", &SettingWidget::OnClickCopy);
  type.Operation("OnClickCopyAddress", &SettingWidget::OnClickCopyAddress);
  type.Operation("OnClickCopyMail", &SettingWidget::OnClickCopyMail);
  type.Operation("OnClickGoogle", &SettingWidget::OnClickGoogle);
  type.Operation("OnClickGameCenter", &SettingWidget::OnClickGameCenter);
  type.Operation("OnClickAppleId", &SettingWidget::OnClickAppleId);
  type.Operation("OnClickFacebook", &SettingWidget::OnClickFacebook);
  type.Operation("OnClickCommunity", &SettingWidget::OnClickCommunity);
  type.Operation("OnClickPrivacy", &SettingWidget::OnClickPrivacy);
  type.Operation("OnClickTerms", &SettingWidget::OnClickTerms);
  type.Operation("OnClickTrade", &SettingWidget::OnClickTrade);
  type.Operation("OnClickFound", &SettingWidget::OnClickFound);
  type.Operation("OnClickCSInquire", &SettingWidget::OnClickCSInquire);
  type.Operation("OnFAQGitBookClick", &SettingWidget::OnFAQGitBookClick);
  type.Operation("OnClickFAQ", &SettingWidget::OnClickFAQ);
  type.Operation("OnClickCoupon", &SettingWidget::OnClickCoupon);
  type.Operation("OnClickOpenAnnounceWid", &SettingWidget::OnClickOpenAnnounceWid);
  type.Operation("OnClickAnnouncement", &SettingWidget::OnClickAnnouncement);
  type.Operation("OnClickDeveloperSetting", &SettingWidget::OnClickDeveloperSetting);
  type.Operation("OnPressTitle", &SettingWidget::OnPressTitle);
  type.Operation("OnReleaseTitle", &SettingWidget::OnReleaseTitle);
});

const SettingWidget::Preferences& SettingWidget::SavedPreferences() { return Me().AvatarPreferences; }

// A preference that the server has never sent counts as off.
bool SettingWidget::IsSaved(PreferenceType type, bool value) {
  const bool* saved = SavedPreferences().Find(type);
  // Without an entry the right side is false, so IsSaved(type, false) returns true and
  // IsSaved(type, true) returns false.
  return value == (saved && *saved);
}

void SettingWidget::Start() {
  SetupViewTransform(object->At("View"));
  orgLang = Locale::Current().Lang();
  // Both start with the same value, so closing the screen without a touch sends no request.
  dayAndNight = sentDayAndNight = DataManager::Instance().Town->TownDayNightState;
  HookAccount();
  // The listener only raises the flag, and UpdateWidgetState() does the drawing. Several changes
  // before the next update therefore cost one redraw.
  Me().AnnouncementsChangedAt.Subscribe([this] { dirtyNewIcon = true; }).EndWith(this);
}

void SettingWidget::OnUpdateView() {
  ChangeTab(startTab);
  ShowOptions();
  FillNotifications();
  ShowSupport();
  ShowAccount();
  dirtyNewIcon = true;
}

void SettingWidget::UpdateWidgetState() {
  PopupBaseType1::UpdateWidgetState();
  // Clears the flag before drawing, so a change reported during ShowNewMarks() would be drawn at
  // the next update and not lost.
  if (std::exchange(dirtyNewIcon, false)) ShowNewMarks();
}

void SettingWidget::ShowNewMarks() {
  auto& me = DataManager::Instance().MyAvatar;
  for (const char* path : {"View/Tabs/1/New", "View/Views/1/Body/Support/Announcement/New"}) {
    // A path without an object is skipped. Without the player's data the marks are hidden.
    if (SceneObject* mark = object->Find(path)) mark->SetActive(me && me->IsNewAnnouncement());
  }
}

void SettingWidget::ChangeTab(int index) {
  GUIUtil::MarkChosen(*tabs, index);
  // Pages are matched by name and not by position. Index 4 shows the page named "4", hides the
  // others and then loads the blocked players. An index without a page hides all of them.
  for (SceneObject* page : views->Children()) page->SetActive(page->Name() == std::to_string(index));
  if (index == kBlockListTab) ShowBlockList();
  if (index == kPushItemsTab) SetUpPushItems();
}

void SettingWidget::OnClickTab(engine::Ref<SceneObject> tab) {
  // A tab whose name is not a number does not switch the page.
  if (TryParseNumber(tab->Name(), currentTab)) ChangeTab(currentTab);
}

void SettingWidget::OnClickClose() {
  if (!IsExpanded()) return;
  WidgetManager::Instance().Hide(Notice2Widget::kID);
  UIManager::Instance().ChangeToBasicState();
}

void SettingWidget::Hide() {
  // Must come before the base class hides the screen. Doing it here and not in OnClickClose()
  // covers closings that do not come from the button.
  SendChoices();
  PopupBaseType1::Hide();
}

void SettingWidget::SendChoices() {
  std::vector<std::shared_ptr<Kivra::AvatarPreference>> changes;
  // Empties the member before the loop. If OnClickLocale() has already sent the changes, Hide()
  // finds none left to repeat.
  for (auto& [type, value] : std::exchange(changedPreferences, {})) {
    const bool* sent = sentPreferences.Find(type);
    // Compares with the last value sent, and with the saved one only if none was sent. Example: on
    // is saved and the player sends off. If the player then chooses on before the server has
    // answered, the saved value still says on, but the last one sent says off, so on is sent as
    // well.
    if (sent ? *sent == value : IsSaved(type, value)) continue;
    sentPreferences[type] = value;
    auto& change = changes.emplace_back(std::make_shared<Kivra::AvatarPreference>());
    change->SetType(type);
    change->SetActive(value);
  }
  // All changed preferences travel in one request, and an empty list sends none.
  if (!changes.empty()) NetworkHelper::SendAvatarPreferenceUpdate(std::move(changes));
  // Marks the current choice as sent and gets the former one back. With 0 sent and 2 chosen, the
  // first call compares 2 with 0 and sends 2. The next call compares 2 with 2 and sends nothing.
  auto sent = std::exchange(sentDayAndNight, dayAndNight);
  if (dayAndNight != sent) NetworkHelper::SendTownDayNightStateChangeReq(dayAndNight);
}

// -- Options.

void SettingWidget::ShowOptions() {
  settingView->At("2_Locale")->SetActive(!isThailandVersion);
  settingView->At("4_DayAndNight")->SetActive(DataManager::Instance().IsInMyTown());  // only the owner can change it
  settingView->GetComponent<engine::Table>()->Reposition();
  // Forgets a language that was touched but not confirmed, so that the check mark and selectedLang
  // agree again.
  CheckLanguage(selectedLang = orgLang);
  for (auto& option : DeviceOptions::kAll) SettingSupport::Tick(*settingView->At<Toggle>(option.box), *option.setting);
  SettingSupport::Tick(*settingView->At<Toggle>(kChatProposalBox), IsSaved(PreferenceType::OneToOneChatPropose, true));
  for (SceneObject* row : settingView->At(kTimesOfDay)->Children()) {
    // Ticks the row whose name equals the number of the state, such as "1" for state 1. This shows
    // the player's own choice even if it has not been sent yet.
    SettingSupport::Tick(*row->At<Toggle>("Box"), row->Name() == std::to_string(static_cast<int>(dayAndNight)));
  }
}

// Also called when a ticked box is first shown. Then the value has not changed.
bool SettingWidget::Store(const DeviceOption& option) {
  // Returns false here too, so the callers skip their follow-up work when nothing was stored.
  if (!IsExpanded()) return false;
  bool value = settingView->At<Toggle>(option.box)->Value();
  DataManager::Instance().Local->Set(option.key, value);
  // Writes the live setting and returns whether it differs from before. From true to false gives
  // true, and from true to true gives false.
  return std::exchange(*option.setting, value) != value;
}

void SettingWidget::OnClickToggleMusic() {
  if (Store(DeviceOptions::kMusic)) SoundManager::Instance().ApplyBackgroundMusic();
}

void SettingWidget::OnClickToggleEffect() {
  if (Store(DeviceOptions::kEffect)) SoundManager::Instance().ApplyFXSound();
}

void SettingWidget::OnClickToggleDiaDoubleTouch() { Store(DeviceOptions::kDoubleTouch); }
void SettingWidget::OnClickTogglePosyRainTouch() { Store(DeviceOptions::kPosyRain); }
void SettingWidget::OnClickTogglePosyLineNotiTouch() { Store(DeviceOptions::kPosyLine); }

void SettingWidget::OnClickToggleHideWeatherEffect() {
  if (!Store(DeviceOptions::kHideWeather)) return;
  // The scene may have no environment controller. Then the stored setting is all that changes.
  if (auto& environment = GameManager::Scene->EnvironmentController) environment->updateNow = true;
  SoundManager::Instance().ApplyFXSound();
}

void SettingWidget::OnClickToggleChat() {
  // Takes the path of the server's notification preferences instead of Store().
  OnClickToggleServer(PreferenceType::OneToOneChatPropose, settingView->At<Toggle>(kChatProposalBox)->Value());
}

void SettingWidget::OnClickToggleDayAndNight(std::string index) {
  SceneObject* row = settingView->At(kTimesOfDay)->Find(index);
  int state = 0;
  // A row that has just lost its tick is ignored, so the ticked row decides in whatever order the
  // rows report. Touching "2" sets state 2, which stays on the device until SendChoices().
  if (row && TryParseNumber(index, state) && row->At<Toggle>("Box")->Value())
    dayAndNight = static_cast<Kivra::TownDayNightState>(state);
}

void SettingWidget::CheckLanguage(std::string_view lang) {
  // A language without a row leaves every row unchecked.
  for (auto& row : languageList) row->At("Check")->SetActive(row->Name() == lang);
}

static void RestartInLanguage(const std::string& lang) {
  auto offered = Locale::SupportedLanguages();
  // Checked before anything is stored, so an unknown language throws while the old one and the
  // connection are still in place.
  if (std::ranges::find(offered, lang, Locale::NameOf) == offered.end())
    throw std::invalid_argument("The game does not speak \"" + lang + "\"");
  SettingSupport::StoreLanguage(lang);
  SettingSupport::ReturnToTitle();
}

void SettingWidget::OnClickLocale(engine::Ref<SceneObject> row) {
  if (!IsExpanded()) return;
  std::string lang = row->Name();
  CheckLanguage(lang);
  // Touching the chosen row again asks nothing. With "a" selected, touching "b" stores "b" and
  // gets "a" back, so the question follows. A second touch gets "b" back and returns.
  if (std::exchange(selectedLang, lang) == lang) return;
  // A yes closes the connection in ReturnToTitle(), and sending from Hide() would then come too
  // late.
  SendChoices();  // before the question, as in OnClickLogout()
  // The screen may be gone when the answer comes. A yes needs only the copied language, while a no
  // changes the screen and so checks self first.
  SettingSupport::AskToChangeLanguage(lang, [self = engine::Ref<SettingWidget>(this), lang](bool isYes) {
    if (isYes) return RestartInLanguage(lang);
    // Resets selectedLang along with the check mark. Otherwise another touch on the refused
    // language would count as a repeat and ask nothing.
    if (self) self->CheckLanguage(self->selectedLang = self->orgLang);
  });
}
