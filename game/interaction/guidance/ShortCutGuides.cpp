// The functions for arrows, the catalogue and screens.

#include "game/interaction/guidance/ShortCutGuides.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/framework/locators/FingerWidget.h"
#include "game/ui/screens/events/LoginEventWidget.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDRSideMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/missions/MissionCenterWidget.h"
#include "game/ui/screens/placing/PropSelectSlot.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/ui/screens/quests/QuestSlot.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/markers/Warp.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"
#include "schema/design/Level.h"

#include <algorithm>

namespace ShortCutHelper {
namespace {

using GameConfig::Contents::TownRefID_Default;

// The two names keep the arrow over a button apart from the one over a thing in the town, so both
// can be open at once and ShowArrowOnEdit() can hide each by itself.
constexpr std::string_view kScreenArrow = "Touch Arrow Surface Widget", kTownArrow = "Touch Arrow Back Widget";
constexpr float kArrowSeconds = 3;

// The routine that points at an entry of the catalogue. Only one runs at a time.
engine::RoutineHandle catalogueArrow;

bool IsInARoom() { return !DataManager::Instance().IsOutdoor(); }

// A hidden button counts as missing here, whereas ShowArrowOnUI() rejects only nullptr. The result
// is therefore true only for a button that exists and is active.
bool PointAtButton(engine::SceneObject* button, int rotate) {
  if (!button || !button->IsActive()) return false;
  ShowArrowOnUI(button, rotate);
  return true;
}

// The old routine is stopped first, even when no new one follows, so an earlier request can't
// scroll the grid after a later one. An `itemRef` of 0 or less therefore only cancels.
void PointAtEntry(std::int32_t itemRef) {
  MainHUDWidget* hud = MainHUDWidget::Find();
  catalogueArrow.Stop();
  if (hud && itemRef > 0) catalogueArrow = hud->StartRoutine(ShowArrowOnShopMenu(itemRef));
}

// The tab and the offset are stored before the click opens the screen. The result is true even
// without a HUD.
bool OpenSocialTab(int tab) {
  UIManager::Instance().SetTabIndex(UITabs::Social, tab);
  UIManager::Instance().SetPanelOffset({});
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->OnClickFriend();
  return true;
}

// The result tells whether the mission screen was found, not whether the tab got an arrow.
// DailyMission() uses it to choose between the tab and the button that opens the screen.
bool PointAtMissionTab(std::string_view path) {
  engine::SceneObject* screen = WidgetManager::Instance().Find(MissionCenterWidget::kID);
  if (screen) PointAtButton(screen->Find(path), 0);
  return screen != nullptr;
}

}  // namespace

// The guide is told about the target before the arrow is shown, so it hears of it even if no arrow
// widget can be had. The arrow removes itself after kArrowSeconds.
void ShowArrowOnUI(engine::SceneObject* arrowTarget, int rotate) {
  if (!arrowTarget) return;
  BeginnerGuide::OnClickTarget();
  auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kScreenArrow);
  if (!arrow) return;
  arrow->SetTarget(arrowTarget)->SetDestroyAfter(kArrowSeconds);
  if (rotate == 0) return;
  // An arrow that is already open sends no further opening event to wait for, so it is turned at
  // once. Otherwise the subscription below turns it once, and EndWith() ties that subscription to
  // the arrow whose raw pointer it holds.
  if (arrow->IsExpanded()) return arrow->RotateTo(rotate);
  // A new arrow opens in the next frame and then points down, so it is turned after that.
  ObservableTriggerExtensions::OnBeginExpandAsObservable(arrow)
      .First()
      .Subscribe([arrow, rotate] { arrow->RotateTo(rotate); })
      .EndWith(arrow);
}

// The result depends on `thing` alone: without a camera nothing moves, but it is still true.
// Callers use it as their null check.
bool Focus(engine::SceneObject* thing) {
  auto& camera = GameManager::Scene->CameraController;
  if (thing && camera) camera->SetLookAtTarget(thing);
  return thing != nullptr;
}

bool FocusAndSelect(engine::SceneObject* thing) {
  if (!Focus(thing)) return false;
  UIManager::Instance().SelectTarget(thing);
  return true;
}

// The result is true as soon as the camera step has accepted `thing`, even if no arrow widget is
// available.
bool FocusAndPoint(engine::SceneObject* thing, float seconds) {
  if (!Focus(thing)) return false;
  auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kTownArrow);
  if (arrow) arrow->SetTarget(thing, 0)->SetDestroyAfter(seconds);
  return true;
}

// A dry run returns true before anything is looked up. Indoors the real call leads to the door
// first, so the player has to ask again once outside to see the button.
bool UiMultiTown(std::int32_t townRefID, bool dryRun) {
  if (dryRun) return true;
  if (IsInARoom()) return ShowArrowAtWarp(false);  // the button is only visible outdoors
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (hud) PointAtButton(hud->GetMultiTownTarget(townRefID), 0);
  return hud != nullptr;
}

// Takes the first door whose Warp has floor 0 and passes over tagged objects that have another
// floor or no Warp. A dry run still does this search, so it returns false where no such door
// exists.
bool ShowArrowAtWarp(bool dryRun) {
  for (engine::SceneObject* door : engine::Scenes::FindAllWithTag("Warp")) {
    auto* warp = door->GetComponent<Warp>();
    if (warp && warp->floor == 0) return dryRun || FocusAndPoint(door);
  }
  return false;
}

// This shows an alert at once and knows no dry run, so callers have to test `dryRun` before they
// get here. It returns true even without a HUD, as the alert has been shown.
bool PointHome() {
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_AvailableInMyTown");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) PointAtButton(hud->GetBackMyTownTarget(), 0);
  return true;
}

// The enum value is used directly as the tab index, for example Factory as 2 and Artifact as 5, so
// the order of CatalogueTab must match the tabs. Tab and offset are set before the menu is
// toggled, and the arrow routine then waits for the catalogue to become active.
void OpenCatalogue(CatalogueTab tab, std::int32_t itemRef) {
  UIManager::Instance().SetTabIndex(UITabs::Props, static_cast<int>(tab));
  UIManager::Instance().SetPanelOffset({});
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->OnToggleMenu(hud->GetFieldDecoTarget());
  PointAtEntry(itemRef);
}

// The town is checked first because the catalogue and the camera spot are of use only in the
// player's own town. Both outcomes return true.
bool OfferToPlace(CatalogueTab tab, std::int32_t itemRef) {
  if (!DataManager::Instance().IsInMyTown()) return PointHome();
  OpenCatalogue(tab, itemRef);
  MoveCameraForInstall();
  return true;
}

// Runs over several frames: it waits until the catalogue is active and its grid has entries,
// scrolls to the entry, lets a frame pass and then points at the slot. There is no time limit on
// the first wait; PointAtEntry() ends it by stopping the routine.
engine::Routine ShowArrowOnShopMenu(std::int32_t itemRef) {
  WidgetManager& widgets = WidgetManager::Instance();
  while (!widgets.IsActive(PropSelectWidget::kID)) co_yield nullptr;
  // The catalogue can be closed during any of the waits below, so the reference is tested again
  // after each one before it is used.
  engine::Ref<PropSelectWidget> catalogue = widgets.Get<PropSelectWidget>();
  while (catalogue && catalogue->uiGrid->Items().empty()) co_yield nullptr;
  if (!catalogue) co_return;

  const auto& entries = catalogue->uiGrid->Items();
  auto place = std::ranges::find_if(entries,
                                    [itemRef](const auto& entry) {
                                      // Entries of another type, or without data, are skipped. If
                                      // nothing matches, `place` equals the number of entries and
                                      // the grid stays at its start.
                                      auto* prop = dynamic_cast<const PropCellData*>(entry.get());
                                      return prop && prop->Data && prop->Data->refId == itemRef;
                                    }) -
               entries.begin();
  catalogue->uiGrid->ResetPosition();
  // Scrolls to two places before the entry so that it isn't at the very edge: entry 7 gives
  // position 5, and entry 1 gives -1, which is raised to 0.
  if (place < std::ssize(entries)) catalogue->uiGrid->SetPosition(std::max(static_cast<int>(place) - 2, 0));
  co_yield nullptr;

  // The frame that has just passed lets the grid fill its slots for the new position. Without a
  // slot for the item, the routine ends and shows no arrow.
  engine::SceneObject* slot = catalogue ? catalogue->FindSlot(itemRef) : nullptr;
  auto* arrow = slot ? widgets.Show<ArrowWidget>(kScreenArrow) : nullptr;
  if (!arrow) co_return;
  arrow->SetTarget(slot);
  co_yield engine::WaitForSeconds(kArrowSeconds);
  widgets.Hide(kScreenArrow);
}

// The spot is a point on the ground plane, so its `y` becomes the `z` of the scene and the height
// is 0. Without ground or camera, the view stays where it is.
void MoveCameraForInstall() {
  Ground* ground = GameManager::Scene->GetGround();
  auto& camera = GameManager::Scene->CameraController;
  if (!ground || !camera) return;
  camera->SetLookAtTarget(engine::Vector3{ground->positionForInstallGuide.x, 0, ground->positionForInstallGuide.y});
}

// Indoors this leads to the door, while UiTree(), UiRanch() and UiFacility() return false there.
// Outdoors a dry run is true without a look at the town, since OfferToPlace() returns true in
// either case.
bool UiFactory(std::int32_t factoryRefID, bool dryRun) {
  if (IsInARoom()) return ShowArrowAtWarp(dryRun);
  return dryRun || OfferToPlace(CatalogueTab::Factory, factoryRefID);
}

bool UiTree(std::int32_t treeRefID, bool dryRun) {
  return !IsInARoom() && (dryRun || OfferToPlace(CatalogueTab::FarmAndTree, treeRefID));
}

bool UiRanch(std::int32_t ranchRefID) { return !IsInARoom() && OfferToPlace(CatalogueTab::Ranch, ranchRefID); }

bool UiFacility(std::int32_t facilityRefID) {
  return !IsInARoom() && OfferToPlace(CatalogueTab::Facility, facilityRefID);
}

// Points to the first aquarium design in the table. With an empty table the 0 opens the catalogue
// without an arrow.
bool UiAquarium() {
  if (IsInARoom()) return ShowArrowAtWarp(false);
  const auto& designs = Designs().Aquarium->Records();
  return OfferToPlace(CatalogueTab::Building, designs.empty() ? 0 : designs.begin()->first);
}

// Does the work of OfferToPlace() in its own way: it also sets the inner tab and enters the
// placing state directly instead of toggling the HUD menu. Both tabs are set before the state
// changes.
bool UiArtifact(std::int32_t artifactRefID) {
  if (IsInARoom()) return false;
  if (!DataManager::Instance().IsInMyTown()) return PointHome();
  UIManager& ui = UIManager::Instance();
  ui.SetTabIndex(UITabs::Props, static_cast<int>(CatalogueTab::Artifact));
  ui.SetTabIndex(UITabs::FieldProps, 0);
  ui.ChangeState(std::make_shared<UIStatePlaceOutdoorReady>());
  MoveCameraForInstall();
  PointAtEntry(artifactRefID);
  return true;
}

// Guides through three steps while the player acts: the edit button, the facility once editing has
// begun, and the finger once something is selected. It ends after the last step, when the facility
// is gone, or when the player has spent 15 seconds outside the edit state.
engine::Routine ShowArrowOnEdit(engine::Ref<engine::SceneObject> facilityObj) {
  constexpr float kPatience = 15;
  WidgetManager& widgets = WidgetManager::Instance();
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (!hud) co_return;
  if (auto* arrow = widgets.Show<ArrowWidget>(kScreenArrow)) {
    arrow->SetTarget(hud->GetEditTarget())->SetDestroyAfter(kArrowSeconds);
  }
  // An open menu would cover the edit button.
  if (hud->IsSubMenuActive()) hud->ToggleMenu(HudMenuType::MenuBar);

  // Only frames outside the edit state add to `waited`. If the player needs 10 seconds to press
  // the button, the first edit frame sets the count back to 0, and leaving the edit state later
  // allows a full 15 seconds again.
  bool isStepShown = false;
  for (float waited = 0; waited < kPatience && facilityObj;) {
    auto* editing = dynamic_cast<UIStatePlaceOutdoorSelect*>(UIManager::Instance().GetUIStateBase().get());
    if (!editing) {
      waited += engine::Clock::DeltaTime();
    } else {
      widgets.Hide(kScreenArrow);
      // Once `targetCtrl` refers to a living object, the arrow over the facility makes way for the
      // finger and the routine is done.
      if (!editing->targetCtrl.expired()) {
        widgets.Hide(kTownArrow);
        NextEditSelectStep(facilityObj.Get());
        co_return;
      }
      // std::exchange() returns the old value, so the arrow appears and the count restarts only on
      // the first edit frame, not on each one.
      if (!std::exchange(isStepShown, true)) {
        NextEditStep(facilityObj.Get());
        waited = 0;
      }
    }
    co_yield nullptr;
  }
}

void NextEditStep(engine::SceneObject* facilityObj) { FocusAndPoint(facilityObj, 6.5f); }

// The mode and the target are set even if the finger was already showing, so a finger left from an
// earlier call moves to this facility.
void NextEditSelectStep(engine::SceneObject* facilityObj) {
  constexpr std::string_view kFinger = "Finger Widget";
  WidgetManager& widgets = WidgetManager::Instance();
  if (!Focus(facilityObj)) return;
  if (!widgets.IsActive(kFinger)) widgets.Show(kFinger);
  if (auto* finger = widgets.Get<FingerWidget>(kFinger)) {
    finger->dragMode = true;
    finger->target = facilityObj;
  }
}

bool UiSocial() { return OpenSocialTab(0); }
bool UiSocialHelp() { return OpenSocialTab(4); }
bool UiSocialHand() { return OpenSocialTab(1); }

bool UiChat() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (hud) ShowArrowOnUI(hud->GetRSideMenu()->GetChattingTarget(), 90);
  return hud != nullptr;
}

// Works only while the quest screen exists and its main slot is active. The argument is ignored.
bool UiQuest(bool) {
  auto* list = WidgetManager::Instance().Get<QuestWidget>();
  return list && list->mainQuestSlot && PointAtButton(list->mainQuestSlot->object, 0);
}

// The land is checked before the room because UiMultiTown() deals with being indoors itself. The
// pond button is pointed at only outdoors on the default land.
bool UiPond() {
  if (DataManager::Instance().Town->TownRefID != TownRefID_Default) return UiMultiTown(TownRefID_Default, false);
  if (IsInARoom()) return ShowArrowAtWarp(false);
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (hud) PointAtButton(hud->GetTopMenu()->GetPondFishingTarget(), 180);
  return hud != nullptr;
}

bool UiEvent() {
  LoginEventWidget::Open(PayEventType::None);
  return true;
}

bool ShowAD() {
  if (DataManager::Instance().Town->TownRefID != TownRefID_Default) return UiMultiTown(TownRefID_Default, false);
  if (IsInARoom()) return ShowArrowAtWarp(false);
  NewAllShopWidget::Open(NewAllShopWidget::kAdvertPage);
  return true;
}

bool UIFAQ(std::int32_t) {
  constexpr std::int32_t kAboutQuests = 3012;
  FAQWidget::Open(kAboutQuests);
  return true;
}

// If the mission screen is open, its tab gets the arrow. Otherwise a player below the required
// level gets an alert, but the arrow at the menu button follows in both cases.
bool DailyMission() {
  if (PointAtMissionTab("Child/Tabs/1")) return true;
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::MissionCenter);
  if (Me().Level < level) {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "DragonBoat_Level_Limit");
  }
  MainHUDWidget* hud = MainHUDWidget::Find();
  return hud && PointAtButton(hud->GetTopMenu()->GetMissionCenterTarget(), 180);
}

// Unlike DailyMission(), this has no way to lead to the screen, so it returns false while the
// screen isn't there.
bool MissionInviteFriend() { return PointAtMissionTab("Child/Tabs/2"); }

}  // namespace ShortCutHelper
