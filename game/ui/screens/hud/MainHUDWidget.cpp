/*
 * Turns flags and events into redraws of the HUD's parts. Flags in HudNews are polled by Update()
 * once a frame, which either redraws everything through UpdateView() or passes single flags on to
 * the part concerned. UpdateView() picks one of four layouts by the kind of town and then
 * refreshes what the layouts share. World events reach OnMessage(), which raises such flags and
 * also halts Update() while the scene changes. Awake() must have found the parts before the other
 * methods run, because they use them without a check. Landed rewards and the countdown of the
 * guilds' round do not go through the flags.
 */
#include "game/ui/screens/hud/MainHUDWidget.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/physics/Collider2D.h"
#include "engine/platform/files/Preferences.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/VipData.h"
#include "game/data/events/ActivityData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/services/rewards/Landing.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TAnchor.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/parts/MainHUDEventMenu.h"
#include "game/ui/screens/hud/parts/MainHUDLSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDMoney.h"
#include "game/ui/screens/hud/parts/MainHUDMultiTownMenu.h"
#include "game/ui/screens/hud/parts/MainHUDRSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDStats.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/invitation/InvitationCodeButton.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "schema/design/Level.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Equipment.h"

using engine::SceneObject;
using Kivra::Blueprint::PermitActionType;

// The strings are plain data. Renaming a member breaks the pointer beside it at compile time but
// not the string, so whatever looks up a name still depends on the spelling here, including odd
// ones such as OnClicTreeFertilize.
static const engine::Declares<MainHUDWidget, WidgetBase> declaredMainHUDWidget("MainHUDWidget", [](auto& type) {
  type.Field("profile", &MainHUDWidget::profile);
  type.Field("residentProfile", &MainHUDWidget::residentProfile);
  type.Field("iconObj", &MainHUDWidget::iconObj);
  type.Field("_allianceRankBtn", &MainHUDWidget::_allianceRankBtn);
  type.Field("_allianceRankCDLab", &MainHUDWidget::_allianceRankCDLab);
  type.Field("_rouletteObj", &MainHUDWidget::_rouletteObj);
  type.Field("_invitationCodeBtn", &MainHUDWidget::_invitationCodeBtn);
  type.Field("_invitationCodeParentGrid", &MainHUDWidget::_invitationCodeParentGrid);
  type.Operation("OnToggleMenu", &MainHUDWidget::OnToggleMenu);
  type.Operation("OnToggleSocialSlots", &MainHUDWidget::OnToggleSocialSlots);
  type.Operation("OnToggleMultiTownMenu", &MainHUDWidget::OnToggleMultiTownMenu);
  type.Operation("OnClickOPenShop", &MainHUDWidget::OnClickOPenShop);
  type.Operation("OnClickInitialShop", &MainHUDWidget::OnClickInitialShop);
  type.Operation("OnClickPlaceMode", &MainHUDWidget::OnClickPlaceMode);
  type.Operation("OnClickProfile", &MainHUDWidget::OnClickProfile);
  type.Operation("OnClickPack", &MainHUDWidget::OnClickPack);
  type.Operation("OnClickLevel", &MainHUDWidget::OnClickLevel);
  type.Operation("OnClickChatting", &MainHUDWidget::OnClickChatting);
  type.Operation("OnClickEmotion", &MainHUDWidget::OnClickEmotion);
  type.Operation("OnClickSetting", &MainHUDWidget::OnClickSetting);
  type.Operation("OnClickSurvey", &MainHUDWidget::OnClickSurvey);
  type.Operation("OnClickRanking", &MainHUDWidget::OnClickRanking);
  type.Operation("OnClickLoginEvent", &MainHUDWidget::OnClickLoginEvent);
  type.Operation("OnClickMissionCenter", &MainHUDWidget::OnClickMissionCenter);
  type.Operation("OnClickKeepnet", &MainHUDWidget::OnClickKeepnet);
  type.Operation("OnClickPet", &MainHUDWidget::OnClickPet);
  type.Operation("OnClickPondFishing", &MainHUDWidget::OnClickPondFishing);
  type.Operation("OnClickBillingBox", &MainHUDWidget::OnClickBillingBox);
  type.Operation("OnClickBackToMyTown", &MainHUDWidget::OnClickBackToMyTown);
  type.Operation("OnClickMailBox", &MainHUDWidget::OnClickMailBox);
  type.Operation("OnClickFriend", &MainHUDWidget::OnClickFriend);
  type.Operation("OnClickCostume", &MainHUDWidget::OnClickCostume);
  type.Operation("OnClickCollection", &MainHUDWidget::OnClickCollection);
  type.Operation("OnClickStorage", &MainHUDWidget::OnClickStorage);
  type.Operation("OnClickAchieve", &MainHUDWidget::OnClickAchieve);
  type.Operation("OnClickRoseInfo", &MainHUDWidget::OnClickRoseInfo);
  type.Operation("OnClickFieldPoint", &MainHUDWidget::OnClickFieldPoint);
  type.Operation("OnClickProsperityPoint", &MainHUDWidget::OnClickProsperityPoint);
  type.Operation("OnClickInteriorPoint", &MainHUDWidget::OnClickInteriorPoint);
  type.Operation("OnClickEmerald", &MainHUDWidget::OnClickEmerald);
  type.Operation("OnClickEnergy", &MainHUDWidget::OnClickEnergy);
  type.Operation("OnClickAddHeart", &MainHUDWidget::OnClickAddHeart);
  type.Operation("OnClickAddCoin", &MainHUDWidget::OnClickAddCoin);
  type.Operation("OnClickAddCrystal", &MainHUDWidget::OnClickAddCrystal);
  type.Operation("OnClickCompass", &MainHUDWidget::OnClickCompass);
  type.Operation("OnClickJoystick", &MainHUDWidget::OnClickJoystick);
  type.Operation("OnClickSnsInvite", &MainHUDWidget::OnClickSnsInvite);
  type.Operation("OnClickMultiTown", &MainHUDWidget::OnClickMultiTown);
  type.Operation("OnClickAddMultiTown", &MainHUDWidget::OnClickAddMultiTown);
  type.Operation("OnClickDailyGift", &MainHUDWidget::OnClickDailyGift);
  type.Operation("OnClickWatering", &MainHUDWidget::OnClickWatering);
  type.Operation("OnClickLetter", &MainHUDWidget::OnClickLetter);
  type.Operation("OnClickFeed", &MainHUDWidget::OnClickFeed);
  type.Operation("OnClickPackage", &MainHUDWidget::OnClickPackage);
  type.Operation("OnClickDayBox", &MainHUDWidget::OnClickDayBox);
  type.Operation("OnClicTreeFertilize", &MainHUDWidget::OnClicTreeFertilize);
  type.Operation("OnClicPetCare", &MainHUDWidget::OnClicPetCare);
  type.Operation("OnClickLemurGame", &MainHUDWidget::OnClickLemurGame);
  type.Operation("OnClickArtifactMixer", &MainHUDWidget::OnClickArtifactMixer);
  type.Operation("OnClickFactoryCollect", &MainHUDWidget::OnClickFactoryCollect);
  type.Operation("OnClickFarmCollect", &MainHUDWidget::OnClickFarmCollect);
  type.Operation("OnClickMaster", &MainHUDWidget::OnClickMaster);
  type.Operation("OnClickMasterCollect", &MainHUDWidget::OnClickMasterCollect);
  type.Operation("OnClickGacha", &MainHUDWidget::OnClickGacha);
  type.Operation("OnClickRoulette", &MainHUDWidget::OnClickRoulette);
  type.Operation("OnClickOpenLuckyLv", &MainHUDWidget::OnClickOpenLuckyLv);
  type.Operation("OnClickInterstellar", &MainHUDWidget::OnClickInterstellar);
  type.Operation("OpenInvitationCodeWidget", &MainHUDWidget::OpenInvitationCodeWidget);
  type.Operation("OnClickOpenAllianceRank", &MainHUDWidget::OnClickOpenAllianceRank);
  type.Operation("OnClickAnnouncement", &MainHUDWidget::OnClickAnnouncement);
  type.Operation("OnClickFameInfo", &MainHUDWidget::OnClickFameInfo);
  type.Operation("OnclickHack", &MainHUDWidget::OnclickHack);
  type.Operation("OnClickPropStore", &MainHUDWidget::OnClickPropStore);
  type.Operation("OnClickPlug", &MainHUDWidget::OnClickPlug);
  type.Operation("OnClickFacebook", &MainHUDWidget::OnClickFacebook);
});

namespace {

// Used for growing and for shrinking, so a mark takes equally long in both directions.
constexpr float kMarkSeconds = 0.3f;
constexpr float kPortraitSize = 90;
// Yaw of the camera at which the needle points up.
constexpr float kCompassNorth = 145;
// HasAnyEvent() tests for a level above this one: level 5 shows no events, level 6 is the first
// that can.
constexpr int kLastLevelWithoutEvents = 5;

// Indexed by the two bits of a relation: none, friend, follower, both.
constexpr const char* kRelationSprites[] = {nullptr, "Main_Friend_Mark_02", "Main_Friend_Mark_03", "Main_Friend_Mark"};

// False outdoors and for a null house. Being in some interior is not enough: its ID must be that
// of the given house.
bool IsInside(const std::shared_ptr<HouseData>& house) {
  DataManager& data = DataManager::Instance();
  return !data.IsOutdoor() && house && house->InteriorId == data.GetWorldScene().InteriorID;
}

// Asks about GetHouse(), whereas UpdateHomeDecoButton() asks about MyHouse.
bool IsInTownsHouse() { return IsInside(DataManager::Instance().GetHouse()); }

// Compares only the kind of the ID, so any interior of that kind matches, whichever house it
// belongs to.
bool IsInInterior(IdentifierType kind) { return DataManager::Instance().GetWorldScene().InteriorID.idType == kind; }

// A mark hops from the moment its number grows until its button is tapped.
void SetMarkHopping(SceneObject* mark, bool hops) {
  auto* animation = mark->At<engine::Animation>("Anim");
  animation->playAutomatically = hops;
  if (hops) {
    animation->Play();
  } else {
    animation->Stop();
    // Back to the resting place, so that a hop cut off halfway does not leave the mark displaced.
    animation->object->SetLocalPosition({});
  }
}

// Shows the mark and writes its number. With "2" on the label and a count of 5 it starts hopping
// and reads 5. With "5" and a count of 3 it reads 3 and no hop is started, though one already
// running goes on. A count of 0 leaves the old text alone, which is how a mark without a number is
// shown.
void ExpandMark(SceneObject* mark, int count) {
  if (SceneObject* text = mark->Find("Anim/Text")) {
    auto* label = text->GetComponent<engine::Label>();
    int before = 0;
    // The label is the only memory of the previous count, so it must be compared before the next
    // line overwrites it. Text that is not a number starts no hop.
    if (TryParseNumber(label->text.Value(), before) && before < count) SetMarkHopping(mark, true);
    if (count > 0) label->text = ToNumberString(count);
  }
  // The mark may be shrinking at the moment.
  engine::Tweens::Cancel(mark);
  // Only a mark that was inactive starts from nothing. One that is visible, even half shrunk,
  // grows on from its present size.
  if (!mark->IsActiveSelf()) mark->SetLocalScale({});
  mark->SetActive(true);
  engine::Tweens::Scale(mark, engine::Vector3::One(), kMarkSeconds).Ease(engine::EaseType::easeOutBack);
}

// The number stays on the label while the mark is hidden. After 3, then hidden, a count of 2
// brings the mark back without starting a hop, because 3 is not below 2; a later 4 does start one.
void ShrinkMark(SceneObject* mark) {
  if (!mark->IsActiveSelf()) return;
  engine::Tweens::Cancel(mark);
  // The mark stays active until the tween has completed, so the check at the top treats a
  // shrinking mark as still shown.
  engine::Tweens::Scale(mark, {}, kMarkSeconds).Ease(engine::EaseType::easeInBack).OnComplete([mark] {
    mark->SetActive(false);
  });
}

}  // namespace

MainHUDWidget* MainHUDWidget::Find() { return WidgetManager::Instance().Get<MainHUDWidget>(); }

// The parts are looked up before the subscriptions and HideAll(), since the handlers set up here
// reach into them.
void MainHUDWidget::Awake() {
  WorldEventManager::Instance().AddEventListener(*this);
  hudStats = GetComponentInChildren<MainHUDStats>(true);
  hudMoney = GetComponentInChildren<MainHUDMoney>(true);
  hudLSideMenu = GetComponentInChildren<MainHUDLSideMenu>(true);
  hudTopMenu = GetComponentInChildren<MainHUDTopMenu>(true);
  hudRSideMenu = GetComponentInChildren<MainHUDRSideMenu>(true);
  hudSubMenu = GetComponentInChildren<MainHUDSubMenu>(true);
  hudEventMenu = GetComponentInChildren<MainHUDEventMenu>(true);
  hudMultiTownMenu = GetComponentInChildren<MainHUDMultiTownMenu>(true);
  hudLSideMenu->SetDirtyView();
  Landings.Subscribe([this](Landing place) { Sparkle(place); }).EndWith(this);
  // The first value is dropped, so only later ones slide the left edge into view.
  PondFishingData::OpenedAt.Skip(1).Subscribe([this] { ExpandL(); }).EndWith(this);
  // The anchor of each corner places it once and is then disabled, until the window changes its size.
  auto onResize = engine::InterfaceRoot::OnScreenResize().Add([this] {
    for (TAnchor* corner : object->GetComponentsInChildren<TAnchor>()) corner->SetEnabled(true);
  });
  // The handler captures this widget, and the event is static and outlives it, so the handler has
  // to be taken out again when the widget is destroyed.
  AtDestroy([onResize] { engine::InterfaceRoot::OnScreenResize().Remove(onResize); });
  HideAll();
  // Sets all three flags. The first full redraw still waits in Update() until HUDSupport has its
  // data, while UpdateVip() below runs at once and copes with a missing avatar.
  HudNews::View = dirtyPointIcon = hudEnabled = true;
  UpdateVip();
}

// Counterpart of the registration in Awake(). The stream subscriptions need nothing here, as
// EndWith() ties them to this widget.
void MainHUDWidget::OnDestroy() { WorldEventManager::Instance().RemoveEventListener(*this); }

void MainHUDWidget::Show() {
  // Sent before the regions begin to slide in, so subscribers can still prepare what is about to
  // appear.
  preShowSubject.Send();
  ExpandAll();
  _invitationCodeBtn->CheckAndShowButton();
  // Must follow the check above, which decides whether the button takes up a place in the grid.
  _invitationCodeParentGrid->Reposition();
}

// Hides without a tween and ends the countdown. SetAllianceRankCD() is what starts it again,
// called from UpdateView() or on the guild event.
void MainHUDWidget::Hide() {
  HideAll();
  _alliancerankCor.Stop();
}

// While the HUD is disabled or has no data, flags are neither read nor cleared, so changes made
// meanwhile are drawn later.
void MainHUDWidget::Update() {
  WidgetBase::Update();
  if (!hudEnabled || !HUDSupport::HasData()) return;
  // A full redraw takes up the whole frame. Of the other flags it clears only NewIcon; the rest
  // stay set and are handled in the next frame.
  if (HudNews::View) return UpdateView();
  HearNews();
  // The slots are updated before the marks, because only visible slots count for the marks.
  if (std::exchange(HudNews::SubMenu, false)) hudSubMenu->UpdateViewInPosition();
  // Only read here, because UpdateNewIconButtons() clears the flag itself and is also called by
  // UpdateView().
  if (HudNews::NewIcon) UpdateNewIconButtons();
  if (std::exchange(HudNews::MultiTown, false)) hudMultiTownMenu->UpdateViewInPosition();
}

void MainHUDWidget::HearNews() {
  if (std::exchange(HudNews::Vip, false)) UpdateVip();
  if (std::exchange(HudNews::Compass, false)) UpdateCompass();
  if (std::exchange(HudNews::Chat, false)) {
    auto* chat = WidgetManager::Instance().Get<WidgetBaseEx>(ChatWidget::kID);
    // The flag is used up even if there is no chat widget or it is expanded; the icon is then left
    // as it is.
    if (chat && !chat->IsExpanded()) hudRSideMenu->UpdateNewChatIcon();
  }
  if (std::exchange(HudNews::StockBox, false)) UpdateStockBox();
  if (std::exchange(HudNews::PaymentFirst, false)) hudTopMenu->UpdatePaymentFirst();
  if (std::exchange(HudNews::HotBanner, false)) hudTopMenu->UpdateHotBanner();
  if (std::exchange(HudNews::FameRanking, false)) UpdateNewFameRanking(true);
}

// An equity counts only if it exists and its ID is not -1. A missing avatar or missing VIP data
// switches the effect off.
void MainHUDWidget::UpdateVip() {
  const auto& me = DataManager::Instance().MyAvatar;
  auto equity = me && me->VipData ? me->VipData->EquityChangeBase : nullptr;
  SetVipType(equity && equity->EquityID() != -1);
}

// Returns false for each message, handled or not. Messages that are not a WorldEvent are ignored.
bool MainHUDWidget::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  if (!event) return false;
  switch (event->Type()) {
    case E_WORLD_EVENT::PLAYER_LEVEL_UP:
    case E_WORLD_EVENT::TOWN_FIELDPROP_CHANGED:
      SetDirtyView();
      break;
    case E_WORLD_EVENT::SCENE_CHANGED:
      SetDirtyView();
      // Lets Update() run again after SCENE_BEFORE_CHANGING stopped it, so the redraw requested
      // above happens in the new scene and not during the change.
      SetHUDComponentsEnabled(true);
      break;
    case E_WORLD_EVENT::SCENE_BEFORE_CHANGING:
      SetHUDComponentsEnabled(false);
      break;
    case E_WORLD_EVENT::TOWN_OWNER_OUTFIT_CHANGED:
      SetDirtyNewIcon();
      break;
    case E_WORLD_EVENT::ALLIANCE_RANK_CHANGR:
      SetAllianceRankCD();
      break;
    default:
      break;
  }
  return false;
}

// Besides the parts this sets hudEnabled, which gates Update(). hudMultiTownMenu is not in the
// list and keeps its state.
void MainHUDWidget::SetHUDComponentsEnabled(bool enabled) {
  MainHUDPart* parts[] = {hudStats.Get(),     hudMoney.Get(),   hudLSideMenu.Get(), hudTopMenu.Get(),
                          hudRSideMenu.Get(), hudSubMenu.Get(), hudEventMenu.Get()};
  for (MainHUDPart* part : parts) part->SetEnabled(enabled);
  hudEnabled = enabled;
}

void MainHUDWidget::UpdateView() {
  // Reset first, so that a view that cannot be drawn is not tried again every frame.
  HudNews::View = false;
  DataManager& data = DataManager::Instance();
  UpdateAvatarPic();
  hudMoney->Show();
  hudRSideMenu->Show();
  // The order decides: the player's own town is tested first, and whatever is neither that, an NPC
  // town nor a guild's land is treated as a neighbour's town.
  if (data.IsInMyTown()) {
    ShowMyTownView();
  } else if (HUDSupport::IsInNpcTown()) {
    ShowNpcTownView();
  } else if (data.IsInAllianceTown()) {
    ShowAllianceTownView();
  } else {
    ShowResidentTownView();
  }
  // The grid is laid out only after the town's view has switched its buttons on and off.
  RepositionEditButton();
  UpdateNewIconButtons();

  GetDecoFXTarget()->SetActive(false);
  UpdateCompass();
  hudSubMenu->UpdateView();
  hudMultiTownMenu->UpdateView(lbActive);
  // Makes the environment update at once after a redraw; a scene without such a controller is
  // skipped.
  if (auto& environment = GameManager::Scene->EnvironmentController) environment->updateNow = true;
  SetAllianceRankCD();
}

// The last two arguments for the stats exclude each other: (true, true, false) outdoors and (true,
// false, true) in the house. Another interior, such as an aquarium, counts as outdoors here.
void MainHUDWidget::ShowMyTownView() {
  bool isInHouse = IsInTownsHouse();
  hudStats->Show(true, !isInHouse, isInHouse);
  hudLSideMenu->ShowInMyTown(isInHouse);
  hudTopMenu->Show(HUDSupport::IsPermitted(PermitActionType::Ranking), HasAnyEvent(),
                   HUDSupport::IsPermitted(PermitActionType::MissionCenter), true);
  hudSubMenu->ShowMyTownView();
  // Tests for the kind of interior instead of reusing isInHouse, so the edit button depends on the
  // kind and not on one particular house.
  GetEditTarget()->SetActive(DataManager::Instance().IsOutdoor() || IsInInterior(IdentifierType::HouseInterior));
  UpdateFieldDecoButton(true);
  UpdateHomeDecoButton(true);
  UpdateBackMyTownButton(false);
}

// Stats and left side menu are both hidden here, unlike in a neighbour's town, where they are
// shown in reduced form.
void MainHUDWidget::ShowNpcTownView() {
  UpdateResidentInfo();
  hudStats->Hide();
  hudLSideMenu->Hide();
  hudSubMenu->ShowNpcTownView();
  ShowAwayFromHome();
}

// UpdateResidentInfo() is not called, because UpdateAvatarPic() shows the player's own profile on
// a guild's land.
void MainHUDWidget::ShowAllianceTownView() {
  hudStats->Show(true, true, false);
  hudLSideMenu->Hide();
  hudSubMenu->ShowMyTownView();
  ShowAwayFromHome();
}

void MainHUDWidget::ShowResidentTownView() {
  UpdateResidentInfo();
  hudStats->Show(false, false, IsInTownsHouse());
  hudLSideMenu->ShowInResidentTown(DataManager::Instance().IsOutdoor(), IsInInterior(IdentifierType::AquariumInterior));
  hudSubMenu->ShowResidentTownView();
  ShowAwayFromHome();
}

void MainHUDWidget::ShowAwayFromHome() {
  hudTopMenu->Show(false, false, false, false);
  GetEditTarget()->SetActive(false);
  UpdateFieldDecoButton(false);
  UpdateHomeDecoButton(false);
  UpdateBackMyTownButton(true);
}

bool MainHUDWidget::HasAnyEvent() const {
  const MyAvatarData& me = Me();
  // All conditions must hold: assets loaded, level high enough, no tutorial running, and a list of
  // events that is present and not empty. The null check has to come before the list is read.
  return ResourceHelper::IsFullAssetsLoaded() && me.Level > kLastLevelWithoutEvents &&
         !UIManager::Instance().IsTutorialMode() && me.EventData && !me.EventData->EventList.empty();
}

// Exactly one of the two profile panels is active afterwards. The VIP button, gacha and roulette
// follow isAtHome, so they are hidden on a guild's land although the player's own profile is shown
// there.
void MainHUDWidget::UpdateAvatarPic() {
  DataManager& data = DataManager::Instance();
  bool isAtHome = data.IsInMyTown();
  bool showsPlayer = isAtHome || data.IsInAllianceTown();
  profile->SetActive(showsPlayer);
  residentProfile->SetActive(!showsPlayer);

  GetVIPTarget()->SetActive(isAtHome);
  GetGachaTarget()->SetActive(isAtHome && HUDSupport::IsPermitted(PermitActionType::Gacha));
  if (_rouletteObj) _rouletteObj->SetActive(isAtHome);
  GetLuckyLvTarget()->SetActive(false);

  SceneObject* panel = (showsPlayer ? profile : residentProfile).Get();
  // Both panels need children named ProfilePic and AvatarPic, since the same code fills whichever
  // was chosen.
  panel->At("ProfilePic")->SetActive(false);
  auto* portrait = panel->At<engine::TextureWidget>("AvatarPic");
  portrait->object->SetActive(true);
  portrait->texture = UIManager::Instance().currentAvatarRT;
  portrait->SetSize({kPortraitSize, kPortraitSize});
}

void MainHUDWidget::UpdateResidentInfo() {
  DataManager& data = DataManager::Instance();
  // Without a resident or town the panel keeps the texts it had before.
  if (!data.Resident || !data.Town) return;
  auto* name = residentProfile->At<engine::Label>("TownName");
  name->text = data.Resident->Nickname;
  name->maxLines = 1;
  residentProfile->At<engine::Label>("Lv/Value")->text = std::to_string(data.Resident->Level);

  // The mask keeps the index within the four entries. A relation of 2 gives Main_Friend_Mark_03, 3
  // gives Main_Friend_Mark, and 0 gives null, which hides the sprite.
  const char* sprite = kRelationSprites[static_cast<unsigned>(data.Town->AvatarRelation.Value()) & 3];
  auto* relation = residentProfile->At<engine::Sprite>("Relation");
  relation->object->SetActive(sprite != nullptr);
  if (sprite) relation->spriteName = sprite;
}

void MainHUDWidget::UpdateCompass() {
  // Comes before the early return, so that the view button is also hidden indoors, where the
  // needle is not turned.
  UpdateViewButton();
  auto& camera = GameManager::Scene->CameraController;
  if (!camera || !DataManager::Instance().IsOutdoor()) return;
  // A yaw of 145 gives an angle of 0, 235 gives 90 and 100 gives -45.
  GetCompassTarget()->SetLocalAngles({0, 0, camera->currentSetting.yaw.value - kCompassNorth});
}

void MainHUDWidget::UpdateViewButton() {
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  GetViewButtonTarget()->SetActive(isOutdoor);
  hudTopMenu->GetJoystickTarget()->SetActive(isOutdoor);

  const GameSetting& setting = GameSetting::Instance();
  SceneObject* hack = GetHackTarget();
  hack->SetActive(setting.IsGM);
  if (!setting.IsGM) return;
  // On PRD the button remains visible as a label, but its collider is off.
  hack->GetComponent<engine::Collider2D>()->SetEnabled(!GameConfig::IsPRD());
  std::string address = engine::Preferences::Instance().GetString(PlayerLocalData::kServerAddress);
  // A stored address takes precedence; the one from the configuration is used only if none is
  // stored.
  if (address.empty()) address = GameConfig::GetEntryMetaUrl();
  hack->At<engine::Label>("Label")->text = "GM\n" + setting.GetServerNameByUrl(address);
}

void MainHUDWidget::SetVipType(bool isVip) { GetVIPTarget()->At("effect")->SetActive(isVip); }

void MainHUDWidget::UpdateNewIconButtons() {
  hudTopMenu->UpdateNewIcons();
  hudEventMenu->UpdateNewIcons();
  hudSubMenu->UpdateSettingNewIcon();
  // The result goes in as the flag and the count is 0, so the menu bar's mark appears or vanishes
  // without its text being changed.
  UpdateNewIconOnMenu(HudMenuType::MenuBar, hudSubMenu->UpdateNewIcons(), 0);
  // Cleared last, so a request raised by the calls above counts as done and does not cause another
  // round next frame.
  HudNews::NewIcon = false;
}

// Either argument is enough to show the mark: (false, 3) shows a 3, (true, 0) shows it with its
// text untouched, and (false, 0) shrinks it.
void MainHUDWidget::UpdateNewIconOnMenu(HudMenuType menuType, bool active, int newCount) {
  SceneObject* menu = GetMenu(menuType);
  if (!menu) return;
  newCount > 0 || active ? ExpandMark(menu->At("New"), newCount) : ShrinkMark(menu->At("New"));
}

void MainHUDWidget::UpdateFieldDecoButton(bool active) {
  DataManager& data = DataManager::Instance();
  // The mark is only brought up to date when the button may be shown. Without PropInfo the count
  // is 0 and the mark shrinks.
  if (active) UpdateNewIconOnMenu(HudMenuType::FieldDeco, false, data.PropInfo ? data.PropInfo->GetAllNewCount() : 0);
  GetFieldDecoTarget()->SetActive(active && data.IsOutdoor());
}

void MainHUDWidget::UpdateHomeDecoButton(bool active) {
  // IsInside() is false outdoors and the field button requires being outdoors, so the two
  // decoration buttons are never activated by the same view.
  GetHomeDecoTarget()->SetActive(active && IsInside(DataManager::Instance().MyHouse));
}

void MainHUDWidget::UpdateBackMyTownButton(bool active) { GetBackMyTownTarget()->SetActive(active); }

// Lays out the grid in the lower left corner; the target of GetEditTarget() lies in a different
// corner, under RBSafe.
void MainHUDWidget::RepositionEditButton() { object->At<engine::Grid>("LB/H/Grid")->Reposition(); }

void MainHUDWidget::UpdateNewFameRanking(bool isUpdate) { hudTopMenu->UpdateNewFameRanking(isUpdate); }
void MainHUDWidget::UpdateStockBox() { hudTopMenu->UpdateStockBox(); }
// Plays the effect on the part where a reward has landed. There is no default case, so a compiler
// that checks enum switches can point out a new Landing that is not handled.
void MainHUDWidget::Sparkle(Landing place) {
  switch (place) {
    case Landing::Exp:
      return hudStats->PlayExpFX();
    case Landing::Coin:
      return hudMoney->PlayCoinFX();
    case Landing::Crystal:
      return hudMoney->PlayCrystalFX();
    case Landing::Heart:
      return hudMoney->PlayHeartFX();
    case Landing::Emerald:
      return hudMoney->PlayEmeraldFX();
    case Landing::Storage:
      return hudSubMenu->PlayStorageFX();
    case Landing::ClothBag:
      return hudSubMenu->PlayEquipmentFX();
    case Landing::Fame:
      hudTopMenu->PlayFameFX();
      // Fame is the one landing that also refreshes icons, after its effect has been started.
      return UpdateFameIcon();
    case Landing::Nowhere:
      return;
  }
}

void MainHUDWidget::UpdateFameIcon() { hudTopMenu->UpdateFameIcons(); }

SceneObject* MainHUDWidget::GetLuckyLvTarget() const { return hudTopMenu->GetLuckyLvTarget(); }

SceneObject* MainHUDWidget::GetMultiTownTarget(std::string_view townRefID) const {
  return hudMultiTownMenu->GetTarget(townRefID);
}

SceneObject* MainHUDWidget::GetMultiTownTarget(std::int32_t townRefID) const {
  // The slots are looked up by text, so an ID of 12 is searched for as "12".
  return GetMultiTownTarget(std::to_string(townRefID));
}

// Returns nullptr for a value outside the enum, which the callers check for.
SceneObject* MainHUDWidget::GetMenu(HudMenuType menuType) const {
  switch (menuType) {
    case HudMenuType::MenuBar:
      return GetMenuBarTarget();
    case HudMenuType::FieldDeco:
      return GetFieldDecoTarget();
    case HudMenuType::HomeDeco:
      return GetHomeDecoTarget();
  }
  return nullptr;
}

// A decoration menu counts as open while its placing widget is active; an unknown value gives 0.
int MainHUDWidget::GetMenuState(HudMenuType menuType) const {
  switch (menuType) {
    case HudMenuType::MenuBar:
      return IsSubMenuActive() ? 2 : 1;
    case HudMenuType::FieldDeco:
      return WidgetManager::Instance().IsActive(PropSelectWidget::kID) ? 2 : 1;
    case HudMenuType::HomeDeco:
      return WidgetManager::Instance().IsActive(PlaceIndoorWidget::kID) ? 2 : 1;
  }
  return 0;
}

bool MainHUDWidget::IsSubMenuActive() const { return hudSubMenu->IsActive(); }

void MainHUDWidget::ToggleMenu(HudMenuType menuType) {
  if (menuType == HudMenuType::HomeDeco) {
    // For the decoration menus this only enters the placing state. No branch here leaves it again,
    // unlike the menu bar, which really toggles.
    UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorReady>());
  } else if (menuType == HudMenuType::FieldDeco) {
    UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceOutdoorReady>());
  } else if (menuType == HudMenuType::MenuBar) {
    // Opening the sub menu first closes the multi town menu, so that the two are not open
    // together. When the sub menu is about to close, the other is left alone.
    if (!hudSubMenu->IsActive() && hudMultiTownMenu->IsActive()) hudMultiTownMenu->Toggle();
    hudSubMenu->Toggle();
  }
  if (SceneObject* menu = GetMenu(menuType)) SetMarkHopping(menu->At("New"), false);
}

void MainHUDWidget::HideSocialMenu() {
  // The check makes repeated calls harmless, since a bare Toggle() would open a closed menu.
  if (hudSubMenu->IsActive()) hudSubMenu->Toggle();
}

void MainHUDWidget::SetAllianceRankCD() {
  DataManager& data = DataManager::Instance();
  // ActivityData is part of the condition because the next line dereferences it.
  bool isInGuild = data.AssoicationData && data.AssoicationData->IsJoinAssoiac() && data.ActivityData;
  auto round = isInGuild ? data.ActivityData->GetCurrRound(Kivra::ActivityType::Association) : nullptr;
  engine::DateTime now = ServerNow();
  // Stopped before any return, so that no old countdown shows the button again and two never run
  // side by side.
  _alliancerankCor.Stop();
  // Both ends belong to the round: at exactly the start or end time the countdown is still
  // started.
  if (!round || now < round->StartTime() || now > round->EndTime()) return ShowAllianceRank(false);
  _allianceRankCDLab->text = StringUtil::GetFullTimeSpanString(round->EndTime() - now);
  _alliancerankCor = StartRoutine(CountDownAlliance(round->EndTime(), round->StartTime()));
}

engine::Routine MainHUDWidget::CountDownAlliance(engine::DateTime end, engine::DateTime start) {
  // Reads the server's time on each pass instead of subtracting seconds, so a delayed pass does
  // not make the display drift. At exactly the end time it shows a remaining span of zero, and the
  // next pass leaves the loop and hides the button.
  for (auto now = ServerNow(); now <= end; now = ServerNow()) {
    // Tested on each pass, so the button also disappears if the server's time falls back before
    // the start.
    ShowAllianceRank(now >= start);
    if (now >= start) _allianceRankCDLab->text = StringUtil::GetFullTimeSpanDayOr24String(end - now);
    co_yield engine::WaitForSeconds(1);
  }
  ShowAllianceRank(false);
}

void MainHUDWidget::ShowAllianceRank(bool shown) {
  // The countdown calls this every second; without the early return the top menu would be laid out
  // again each time although nothing had changed.
  if (_allianceRankBtn->IsActiveSelf() == shown) return;
  _allianceRankBtn->SetActive(shown);
  hudTopMenu->UpdatePosition();
}
