// What the buttons of the HUD do.
#include "engine/physics/Collider2D.h"
#include "engine/widgets/Sprite.h"
#include "game/console/ConsoleManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/events/EventData.h"
#include "game/data/local/HostSaveData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/fishing/UIStateFishingResult.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelect.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateBirdsEyeView.h"
#include "game/interaction/states/UIStateJoystick.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/MissionRequests.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/collections/AchieveWidget.h"
#include "game/ui/screens/collections/CategoryWidget.h"
#include "game/ui/screens/draws/GachaWidget.h"
#include "game/ui/screens/events/LoginEventWidget.h"
#include "game/ui/screens/events/NewLoginEventWidget.h"
#include "game/ui/screens/fame/FameInfoWidget.h"
#include "game/ui/screens/farm/MultiCollectWidget.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "game/ui/screens/guild/contests/ActivityWidget.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDLSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDRSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/invitation/InvitationCodeWidget.h"
#include "game/ui/screens/lands/TownWidget.h"
#include "game/ui/screens/luck/InterstellarWidget.h"
#include "game/ui/screens/luck/LuckyLvWidget.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"
#include "game/ui/screens/missions/MissionCenterWidget.h"
#include "game/ui/screens/news/AnnouncementWidget.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/ui/screens/people/FriendRecommendWidget.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "game/ui/screens/pets/PetListWidget.h"
#include "game/ui/screens/post/MailBoxWidget.h"
#include "game/ui/screens/quests/LevelUpWidget.h"
#include "game/ui/screens/roses/RoseInfoWidget.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "game/ui/screens/settings/SurveyWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "game/ui/screens/tips/HudtipEnergy.h"
#include "game/ui/screens/tips/PostTips.h"
#include "game/ui/screens/wheels/RouletteWidget.h"
#include "schema/design/DailyMission.h"
#include "schema/design/Level.h"
#include "schema/design/Ticket.h"
#include "schema/design/Town.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Town.h"

#include <algorithm>

using engine::SceneObject;
using HUDSupport::OpenView;
using HUDSupport::ShowWidget;
using Kivra::Blueprint::MultiCollectType;

namespace {

// Distance of a tip to the right of its slot.
constexpr float xGap = 200;
// Seconds for which a button that has opened a shop is disabled.
constexpr double kBuyButtonRest = 0.5;

UIManager& UI() { return UIManager::Instance(); }

// Conditions under which buttons react.
bool IsWalkingAbout() { return UI().GetCurrentState() == UIState::Normal; }
bool MayOpen() { return UI().HudCanOpenUI(); }
bool MayOpenInTutorial() { return UI().HudCanOpenUIWithTutotial(); }
bool MayOpenOutsideTutorial() { return MayOpen() && !UI().IsTutorialMode(); }
// The strictest of these conditions: it also refuses while another tip of the HUD is open, so that
// two tips don't overlap.
bool MayShowSlotTip() { return MayOpenOutsideTutorial() && !UI().IsActiveHudTips(); }

// Builds the new state from the arguments and hands it to the UIManager. The arguments are copied,
// so a literal nullptr arrives as std::nullptr_t and still converts to the pointer type that the
// constructor expects.
template <class State, class... Arguments>
void ChangeTo(Arguments... arguments) {
  UI().ChangeState(std::make_shared<State>(arguments...));
}

// Shows a tip where its own layout puts it. Unlike ShowSlotTip, it makes no separate test for the
// tutorial.
void ShowCounterTip(std::string_view tipID) {
  if (MayOpen() && !UI().IsActiveHudTips()) ShowWidget(tipID);
}

// Shows a tip beside the slot that was clicked. The pointer is null both when the tip is refused
// and when the widget can't be shown, and then nothing is moved.
void ShowSlotTip(std::string_view tipID, const SceneObject* slot) {
  WidgetBase* tip = MayShowSlotTip() ? ShowWidget(tipID) : nullptr;
  // Only the horizontal place follows the slot: a slot at x = -500 puts the tip at x = -300, with
  // y and z at 0.
  if (tip) tip->object->SetLocalPosition({GUIUtil::UIWorldToUIScreenPoint(slot->Position()).x + xGap, 0, 0});
}

// Opens the shop on its event page. The initializer sets the flag only when it is asked for, so a
// normal opening leaves the page as it is, and a shop without that page is left alone too.
void OpenShopFrontPage(bool isShowInitial) {
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [isShowInitial](NewAllShopWidget& shop) {
    NewLoginEventWidget* page = isShowInitial ? shop.GetEventPage() : nullptr;
    if (page) page->isShowInitial = true;
  });
}

// Looks for one thing that is ready and stops at the first. Farms and factories elsewhere are
// passed over by comparing their TownRefID with that of the town the player is in, so a ripe field
// in another town doesn't count.
bool HasSomethingToCollect(MultiCollectType type) {
  DataManager& data = DataManager::Instance();
  // std::invoke accepts both kinds of test used below: a lambda for the farms, and a pointer to a
  // member function for the factories.
  auto anyHere = [&data](auto& things, auto isReady) {
    for (auto& [id, thing] : things) {
      if (thing->TownRefID == data.Town->TownRefID && std::invoke(isReady, *thing)) return true;
    }
    return false;
  };
  auto isRipe = [](const FarmData& plot) { return plot.HasCrop() && plot.CanHarvest(); };
  return type == MultiCollectType::FarmCrop ? anyHere(data.Farms, isRipe)
                                            : anyHere(data.Factories, &FactoryData::HasCompleteProduct);
}

// Opens the screen that collects everything of one type, or tells the player why it can't. The
// checks go from the cheapest to the one that walks through the farms or factories, and a full
// storage is reported even if nothing is ready.
void OpenMultiCollect(MultiCollectType type, const SceneObject* button) {
  if (!MayShowSlotTip()) return;
  // The gauge drawn on the button is what is read here, not the storage itself, so the answer is
  // as current as the last update of the button.
  if (button->At<engine::Sprite>("FG")->fillAmount >= 1) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_StorageFull");
  } else if (!HasSomethingToCollect(type)) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_NoCollectableItem");
  } else {
    // The type is captured by value, because the initializer may run after this function has
    // returned.
    OpenView<MultiCollectWidget>([type](auto& view) { view.collectType = type; });
  }
}

// Returns whether some line of a daily mission still waits for the player to use the chat. This
// spares the server a message that would change nothing.
bool IsChatMissionOpen(const MissionCenterData& missions) {
  for (auto& [group, mission] : missions.Missions) {
    for (auto& line : mission->LineList()) {
      auto design = Designs().DailyMissionLine->Item(line->DailyMissionLineRef());
      // A line without a design row is skipped. With a goal of 3, an opened line at 2 still
      // counts, and one at 3 does not.
      if (design && design->Action() == Kivra::Blueprint::DailyMissionAction::ChatChannel &&
          line->LineState() == Kivra::DailyMissionLineState::Opened && line->LineValue() < design->GoalValue()) {
        return true;
      }
    }
  }
  return false;
}

}  // namespace

// Finds out which menu was clicked by comparing the object with the known buttons. The menu bar is
// compared first so that it still opens while the decorating effects are on; the two decorating
// menus don't react then, and an unknown object is ignored.
void MainHUDWidget::OnToggleMenu(SceneObject* menu) {
  if (menu == GetMenuBarTarget()) return ToggleMenu(HudMenuType::MenuBar);
  if (IsDecoFXMode()) return;
  if (menu == GetHomeDecoTarget()) return ToggleMenu(HudMenuType::HomeDeco);
  if (menu != GetFieldDecoTarget()) return;

  DataManager& data = DataManager::Instance();
  // In the player's own town, land that is past due brings up an alert in place of the menu.
  // Elsewhere the check is skipped.
  if (data.IsInMyTown() && PackingManager::Instance().CheckNFTPastDue(PackType::Land, data.Town->TownRefID)) {
    return WidgetManager::Instance().AlerPastDue(data.Town->TownRefID);
  }
  ToggleMenu(HudMenuType::FieldDeco);
}

void MainHUDWidget::OnToggleSocialSlots() {
  // A slot tip is placed once, when it opens, and doesn't follow its slot, so tips are closed
  // before the slots change.
  UI().HideHudTips();
  hudLSideMenu->Toggle();
}

// -- Decorating, fishing, clothes and the camera.

void MainHUDWidget::OnClickPlaceMode() {
  // The past due check runs only if the screen may open at all, because || stops at the first true
  // operand.
  if (!MayOpenOutsideTutorial() || WidgetManager::Instance().CheckNFLPastDue()) return;
  if (DataManager::Instance().IsOutdoor()) {
    ChangeTo<UIStatePlaceOutdoorSelect>(nullptr, true);
  } else {
    ChangeTo<UIStatePlaceIndoorSelect>(nullptr, true, false);
  }
}

void MainHUDWidget::OnClickKeepnet() {
  if (!MayOpenOutsideTutorial()) return;
  auto& keepnet = Me().Keepnet;
  // An empty keepnet has no front element to read, so a default fish stands in for it and the
  // result screen opens with default values.
  auto fish = keepnet.empty() ? std::make_shared<Kivra::FishKeepnet>() : keepnet.front();
  ChangeTo<UIStateFishingResult>(fish->FishRef(), fish->FishGrade(), fish->FishSize());
}

void MainHUDWidget::OnClickCostume() {
  if (MayOpenInTutorial()) ChangeTo<UIStateMyCostume>();
}

void MainHUDWidget::OnClickCompass() {
  if (IsWalkingAbout()) ChangeTo<UIStateBirdsEyeView>();
}

// Works as a switch: it enters the joystick state from the normal one and leaves it again on the
// next click. In other states the click is ignored.
void MainHUDWidget::OnClickJoystick() {
  if (IsWalkingAbout()) {
    ChangeTo<UIStateJoystick>();
  } else if (UI().GetCurrentState() == UIState::Joystick) {
    UI().ChangeToBasicState();
  }
}

// -- Other places.

void MainHUDWidget::OnClickBackToMyTown() {
  if (!IsDecoFXMode() && IsWalkingAbout()) SceneHelper::LeaveTown(Me().HomeTownID, false);
}

// Travels to the part of the town whose number the slot object carries. The number has to belong
// to an opened page or to a land of this town; a slot that is still locked does nothing.
void MainHUDWidget::OnClickMultiTown(SceneObject* slot) {
  std::int32_t townRefID = GUIUtil::NumberOf(*slot);
  auto town = DataManager::Instance().Town;
  bool isOpen = std::ranges::any_of(town->OpenedTownRefs, [=](auto& page) { return page->ID() == townRefID; }) ||
                std::ranges::any_of(town->TownLands, [=](auto& land) { return land->TownRef() == townRefID; });
  if (isOpen) SceneHelper::LeaveTown(town->ID, townRefID);
}

void MainHUDWidget::OnClickAddMultiTown() { OpenView(TownWidget::kID); }
void MainHUDWidget::OnToggleMultiTownMenu() { OpenView(TownWidget::kID); }

// -- Shops.

void MainHUDWidget::OnClickOPenShop() {
  if (IsWalkingAbout()) OpenShopFrontPage(false);
}

void MainHUDWidget::OnClickInitialShop() {
  if (IsWalkingAbout()) OpenShopFrontPage(true);
}

void MainHUDWidget::OnClickAddHeart(engine::Collider2D* button) {
  OpenShopAt(button, [] { UI().ShowHeartShopWidget(); });
}

void MainHUDWidget::OnClickAddCoin(engine::Collider2D* button) {
  OpenShopAt(button, [] { UI().ShowCoinShopWidget(); });
}

void MainHUDWidget::OnClickAddCrystal(engine::Collider2D* button) {
  // The CBT flag switches this button off entirely, while hearts and coins can still be bought.
  if (!GameManager::EntryMeta->CBT) OpenShopAt(button, [] { UI().ShowDiamondShopWidget(); });
}

// Common path of the three buttons that sell something. The selection is dropped before the shop
// opens, and the button rests afterwards, so a refused click doesn't disable it.
void MainHUDWidget::OpenShopAt(engine::Collider2D* button, const Core::Action<>& open) {
  if (!MayOpen()) return;
  UI().DeselectObject();
  open();
  StartRoutine(OpenBuyBtn(button));
}

// Disables the button for half a second, so that a quick second tap doesn't open the shop again.
// The routine outlives the call that started it, so it holds a Ref and tests it once more after
// the pause, when the button may be gone.
engine::Routine MainHUDWidget::OpenBuyBtn(engine::Ref<engine::Collider2D> button) {
  if (button) button->SetEnabled(false);
  co_yield engine::WaitForSeconds(kBuyButtonRest);
  if (button) button->SetEnabled(true);
}

void MainHUDWidget::OnClickBillingBox() {
  if (IsWalkingAbout() && !UI().IsTutorialMode()) UI().ShowStockBoxWidget();
}

void MainHUDWidget::OnClickGacha() {
  if (MayOpen()) GachaWidget::Open();
}

void MainHUDWidget::OnClickRoulette() {
  if (!MayOpen()) return;
  // The wheel opens only when the server has answered. The check is created before the request is
  // sent, so that it can tell whether the player has moved on in the meantime; a late answer then
  // opens nothing.
  NetworkHelper::SendRouletteStatusCheckReq([isStillHere = UI().StillHere()] {
    if (isStillHere()) RouletteWidget::Open();
  });
}

void MainHUDWidget::OnClickInterstellar() {
  if (!MayOpen()) return;
  OpenView(InterstellarWidget::kID);
  NetworkHelper::SendVipRead();
}

// -- The player, and other players.

void MainHUDWidget::OnClickProfile() {
  auto resident = DataManager::Instance().Resident;
  // There is no profile to show in the town of the NPCs, or before the resident is loaded.
  if (!MayOpenInTutorial() || HUDSupport::IsInNpcTown() || !resident) return;
  UI().ShowAvatarInfo(resident->ID);
}

void MainHUDWidget::OnClickLevel() {
  if (!MayOpen()) return;
  // Adding 1 gives an int, which is cast back to the 16-bit key of the table. Level 12 looks up
  // row 13; at the highest level there is no next row, and nothing opens.
  auto next = static_cast<std::int16_t>(Me().Level + 1);
  if (!Designs().UserLevel->Item(next)) return;
  OpenView<LevelUpWidget>([next](LevelUpWidget& view) {
    view.viewType = LevelUpWidget::VIEW_TYPE::LEVEL_PREVIEW;
    view.level = next;
  });
}

void MainHUDWidget::OnClickChatting() {
  // The chat also opens during pond fishing, when HudCanOpenUI may refuse other screens. The
  // tutorial blocks it in both cases.
  if (UI().IsTutorialMode() || !(MayOpen() || UI().GetCurrentState() == UIState::PondFishing)) return;
  // The tab has to be chosen before the chat is shown, so that it opens on the tab with the new
  // messages.
  if (hudRSideMenu->GetChattingTarget()->At("NewT")->IsActiveSelf()) UI().SetTabIndex(UITabs::Chat, 1);
  // If the chat didn't appear, the time of the last visit stays as it was and no mission progress
  // is reported.
  if (!ShowWidget(ChatWidget::kID)) return;
  hudRSideMenu->UpdateLastChatTime();
  hudRSideMenu->UpdateNewChatIcon();
  SendDailyMissionAction();
  Guild().SyncApplyData();
}

// Reports the use of the chat for a daily mission, provided that the player is at home, has the
// level for missions and has such a mission open.
void MainHUDWidget::SendDailyMissionAction() {
  if (!DataManager::Instance().IsInMyTown()) return;
  if (!HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::MissionCenter)) return;
  auto missions = Me().MissionData;
  // TryLock comes last, because a lock taken before a failed test would not be released here.
  // While the lock is held, a second click sends no second report.
  if (!IsChatMissionOpen(*missions) || !missions->TryLock()) return;
  NetworkHelper::SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction::ChatChannel)->Unlock(missions);
}

void MainHUDWidget::OnClickEmotion() {
  if (MayOpenOutsideTutorial()) ShowWidget(EmotionWidget::kID);
}

void MainHUDWidget::OnClickFriend() {
  if (MayOpenInTutorial()) FriendWidget::Open();
}

void MainHUDWidget::OnClickMailBox() {
  if (!MayOpenOutsideTutorial()) return;
  // The time of the visit is taken from the server's clock, so a wrong clock on the device doesn't
  // distort later comparisons.
  DataManager::Instance().Local->Set(PlayerLocalData::Key::Timestamp_MailBoxMenuOpen, ServerNow());
  MailBoxWidget::Open();
}

void MainHUDWidget::OnClickSnsInvite() { FriendRecommendWidget::Open(true, FriendRecommendWidget::SNS_TAB); }

void MainHUDWidget::OpenInvitationCodeWidget() {
  if (MayOpenOutsideTutorial()) OpenView(InvitationCodeWidget::kID);
}

void MainHUDWidget::OnClickOpenAllianceRank() {
  // Without a guild there is no ranking to show, so the click is ignored.
  if (!MayOpenInTutorial() || !Guild().IsJoinAssoiac()) return;
  ActivityWidget::Open(ActivityWidget::CurrentIndex);
}

void MainHUDWidget::OnClickFameInfo() {
  if (IsWalkingAbout()) ShowWidget(FameInfoWidget::kID);
}

// -- What the player owns.

void MainHUDWidget::OnClickStorage() {
  if (MayOpenOutsideTutorial()) OpenView<StorageWidget>([](auto& view) { view.hideTab = false; });
}

void MainHUDWidget::OnClickCollection() {
  if (!MayOpenInTutorial()) return;
  OpenView(CategoryWidget::kID);
  // Opening the collection counts as having seen what is new in it, so the saved flag is cleared.
  // A refused click returns earlier and keeps it.
  HostSaveDataManager::Instance().HostSaveData()->SetHasNewCollection(false);
}

void MainHUDWidget::OnClickPack() {
  if (!MayOpen()) return;
  OpenView(PackingWidget::kID);
  NetworkHelper::GetContractInfoReq();
}

void MainHUDWidget::OnClickPet() {
  // Tests the state directly rather than through HudCanOpenUI, so that the list also opens while
  // the joystick is in use.
  if (UI().IsBasicState() || UI().GetCurrentState() == UIState::Joystick) OpenView(PetListWidget::kID);
}

void MainHUDWidget::OnClickMaster() {
  if (MayOpenInTutorial()) OpenView(MasterListWidget::kID);
}

void MainHUDWidget::OnClickMasterCollect() {
  if (MayOpen()) OpenView(MasterWorkBagWidget::kID);
}

// The target passed here is more than the place of the click: OpenMultiCollect reads the storage
// gauge from its FG sprite.
void MainHUDWidget::OnClickFactoryCollect() {
  OpenMultiCollect(MultiCollectType::FactoryProduct, hudLSideMenu->GetFactoryCollectTarget());
}

void MainHUDWidget::OnClickFarmCollect() {
  OpenMultiCollect(MultiCollectType::FarmCrop, hudLSideMenu->GetFarmCollectTarget());
}

// -- Events and contests.

void MainHUDWidget::OnClickRanking() {
  if (!MayOpenOutsideTutorial()) return;
  // The same menu also serves the shop, so the initializer has to say which entries it shows.
  // SetShowWindowID takes an int, hence the cast, which gives 1 for Rank.
  OpenView<FirstOrdSelecWidget>([](FirstOrdSelecWidget& view) {
    view.SetShowWindowID(static_cast<int>(FirstOrdSelecWidget::FirstLevelEnum::Rank));
  });
}

void MainHUDWidget::OnClickLoginEvent() {
  if (MayOpenOutsideTutorial()) LoginEventWidget::Open(PayEventType::Attendance);
}

void MainHUDWidget::OnClickMissionCenter() {
  if (MayOpenOutsideTutorial()) OpenView(MissionCenterWidget::kID);
}

void MainHUDWidget::OnClickPondFishing() {
  if (!MayOpenOutsideTutorial()) return;
  // The tab is set in the initializer, so the screen starts on the current contest.
  OpenView<PondFishingWidget>([](PondFishingWidget& view) { view.startTab = PondFishingWidget::kCurrentContest; });
}

void MainHUDWidget::OnClickAchieve() {
  if (MayOpen()) OpenView(AchieveWidget::kID);
}

void MainHUDWidget::OnClickRoseInfo() {
  if (MayOpen()) OpenView(RoseInfoWidget::kID);
}

void MainHUDWidget::OnClickOpenLuckyLv() {
  if (MayOpen()) OpenView(LuckyLvWidget::kID);
}

// -- The game itself.

void MainHUDWidget::OnClickSetting() { OpenView(SettingWidget::kID); }

void MainHUDWidget::OnClickAnnouncement() { ShowWidget(AnnouncementWidget::kID); }

// The survey can end while its button is still on the screen. The player is then told so, and the
// button is hidden so that it can't be clicked again.
void MainHUDWidget::OnClickSurvey() {
  if (Me().IsSupportedSurvey()) {
    OpenView(SurveyWidget::kID);
  } else {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Survey_Expired");
    hudSubMenu->HideSurveyButton();
  }
}

// Opens the console, or closes it if it is open already.
void MainHUDWidget::OnclickHack() {
  ConsoleManager& console = ConsoleManager::Instance();
  console.IsOpened() ? console.Close() : console.Open();
}

// -- Tips.

void MainHUDWidget::OnClickFieldPoint() { ShowCounterTip("Hudtip Field Point"); }
void MainHUDWidget::OnClickProsperityPoint() { ShowCounterTip("Hudtip Prosperity Point"); }
void MainHUDWidget::OnClickInteriorPoint() { ShowCounterTip("Hudtip Interior Point"); }
void MainHUDWidget::OnClickEmerald() { ShowCounterTip("Hudtip Emerald"); }
void MainHUDWidget::OnClickEnergy() { ShowCounterTip(HudtipEnergy::kID); }

// The target is looked up before ShowSlotTip decides, so hudLSideMenu has to exist even when the
// tip is refused.
void MainHUDWidget::OnClickDailyGift() { ShowSlotTip(HudtipDailyGift::kID, hudLSideMenu->GetDailyGiftTarget()); }
void MainHUDWidget::OnClickWatering() { ShowSlotTip("Hudtip Watering", hudLSideMenu->GetWaterTarget()); }
void MainHUDWidget::OnClickLetter() { ShowSlotTip(HudtipLetter::kID, hudLSideMenu->GetLetterTarget()); }
void MainHUDWidget::OnClickFeed() { ShowSlotTip("Hudtip Fish Feed", hudLSideMenu->GetFeedTarget()); }
void MainHUDWidget::OnClickPackage() { ShowSlotTip(HudtipPackage::kID, hudLSideMenu->GetPackageTarget()); }
void MainHUDWidget::OnClickDayBox() { ShowSlotTip("Hudtip DayBox", hudLSideMenu->GetBoxTarget()); }
void MainHUDWidget::OnClicTreeFertilize() { ShowSlotTip("Hudtip Tree Fertilize", hudLSideMenu->GetFertilizeTarget()); }
void MainHUDWidget::OnClicPetCare() { ShowSlotTip("Hudtip Pet Care", hudLSideMenu->GetPetCareTarget()); }
void MainHUDWidget::OnClickLemurGame() { ShowSlotTip("Hudtip Lemur Game", hudLSideMenu->GetLemurGameTarget()); }

void MainHUDWidget::OnClickArtifactMixer() {
  ShowSlotTip("Hudtip Artifact Mixer", hudLSideMenu->GetArtifactMixerTarget());
}
