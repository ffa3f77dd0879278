/*
 * Leads the player from town into their house, has them set a wardrobe from storage into the room
 * and leads them out again. Play runs Enter, Furnish and Leave in that order and reads the game's
 * state before each, so a stage whose result is already there is skipped. FindSpace picks the cell
 * that Furnish marks and recommends, and Furnish leaves the hidden exit in exit_ for Leave. The
 * guiding lambdas run over and over and look up screens and buttons afresh.
 */
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/interaction/ActionButtonID.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"
#include "game/npc/agents/AgentData.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/placing/MoveIndoorWidget.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <utility>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// The player puts a wardrobe into the bare room.
class T_House final : public Lesson {
 public:
  T_House() : Lesson(Places::Fixture::House, {0, -6}) {}

  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Pierre);
    LookAtPlayer();
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz), friendly = Take(NpcRefID_Pierre);
    co_yield WaitUntilFree();
    co_yield WaitUntilIdle();
    // A wardrobe already standing in the room, or none in storage, leaves nothing to teach, and
    // the lesson skips to leaving and the closing talk.
    if (IsNeedSetCloset() && HasCloset()) {
      if (DataManager::Instance().IsOutdoor()) co_yield Enter(friendly);
      if (auto space = FindSpace()) co_yield Furnish(friendly, *space);
    }
    // Stands outside the block above so that a player who was indoors from the start is led out
    // too.
    if (!DataManager::Instance().IsOutdoor()) co_yield Leave();
    co_yield Talk(wizard, "g08_cloth_end");
    SendHome(*wizard);
    SendHome(*friendly);
    co_yield WaitFor(friendly);
    co_yield WaitForSeconds(1);
    co_yield Close();
  }

 private:
  static bool IsNeedSetCloset() {
    const auto& house = DataManager::Instance().MyHouse;
    if (!house || !house->InteriorData) return true;
    return std::ranges::none_of(house->InteriorData->DecoList,
                                [](const auto& piece) { return piece->ItemRef() == ClosetRefID; });
  }
  // Returns a free place for the wardrobe, crosswise only if it fits lengthwise nowhere. The search begins at the
  // walls, because the player stands in the middle of the room.
  static std::optional<GridPos> FindSpace() {
    auto design = Designs().Furniture->Item(ClosetRefID);
    int width = static_cast<int>(design->Area()->X()), depth = static_cast<int>(design->Area()->Y());
    constexpr int kReach = 16;  // cells from the middle of the largest room to its edge
    // The first pass tries the design's own orientation over the whole range, the second swaps the
    // sides. A piece of 2 by 1 is tried as 2 across and 1 along, then as 1 across and 2 along.
    for (auto [across, along] : {std::pair(width, depth), std::pair(depth, width)}) {
      for (int x = -kReach; x < kReach; x++) {
        for (int y = -kReach; y < kReach; y++) {
          GridRect cells{x, x + across - 1, y, y + along - 1};
          float height = 0;
          if (GridSystem::Instance().IsPlaceableIndoor(cells, design->Area()->Z(), height)) return GridPos(x, y);
        }
      }
    }
    return std::nullopt;
  }
  static bool HasCloset() { return Me().Furniture->FindItemByRefID(ClosetRefID) > 0; }
  // Whether the player is out of doors or indoors as asked, or already on the way through the door.
  static bool HasChangedSides(bool isOutdoor) {
    // The transition states do not tell the direction, which is why Enter settles afterwards and
    // asks IsOutdoor() again.
    UIState state = UIManager::Instance().GetCurrentState();
    return DataManager::Instance().IsOutdoor() == isOutdoor || state == UIState::TransitionPre ||
           state == UIState::Transition;
  }
  static Routine Settle() {
    co_yield WaitUntil([] { return UIManager::Instance().IsBasicState(); });
  }

  // Repeats the way to the door until the game reports the player indoors, since the player can
  // close the menu or turn away. The talk is held once, before the loop.
  engine::Routine Enter(Agent friendly) {
    co_yield Talk(friendly, "g8_house_enter");
    co_yield WaitForSeconds(1);
    auto findHouse = [] {
      auto house = BuildingManager::Instance().FindHouse();
      return house ? house->GetSceneObject() : nullptr;
    };
    while (DataManager::Instance().IsOutdoor()) {
      co_yield LeadTo(findHouse, [] { return IsShown(TargetActionWidget::kID) || HasChangedSides(false); });
      auto point = [] {
        auto* menu = WidgetManager::Instance().Get<TargetActionWidget>(TargetActionWidget::kID);
        SceneObject* enter = menu && menu->IsExpanded() ? menu->GetButton(ActionButtonID::BuildingEnter) : nullptr;
        if (enter) Gate(*enter);
      };
      co_yield Guide(point, [] { return !IsShown(TargetActionWidget::kID); });
      CutsceneUITrigger::ClearExclusiveTouchTarget(true);
      // The player may still be walking to the door, or may have closed the menu.
      co_yield WaitUntil([hasStood = HasStood()] { return HasChangedSides(false) || hasStood(); });
      // Without this wait the loop condition could be read in the middle of the transition and
      // start another pass.
      co_yield Settle();
    }
  }

  engine::Routine Furnish(Agent friendly, GridPos space) {
    // Kept in the member because Leave needs the same warp after this routine has ended.
    exit_ = HideIndoorWarp();
    co_yield WaitForSeconds(1);
    co_yield Talk(friendly, "g8_set_bed", false);
    ShowShopButton();
    UIManager::Instance().SetTabIndex(UITabs::Furniture, PlaceIndoorWidget::TabFurniture);
    // An empty object at the chosen cell gives the demonstrating hand something to move to. The
    // grid's y becomes the world's z: cell (-3, 5) lies at (-3, 0, 5).
    engine::Ref<SceneObject> spot = SceneObject::New("Spot");
    spot->SetPosition({static_cast<float>(space.gridX), 0, static_cast<float>(space.gridY)});
    Undo removeSpot([spot] {
      if (spot) spot->Destroy();
    });
    co_yield Guide([=, this] { GuideThroughFurniture(space, spot); },
                   [] { return !IsNeedSetCloset() || !HasCloset(); });
    StopAnim();
    HideWidgets();
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    // Resets the interface state only; the player remains in the room until Leave.
    co_yield BackToTown();
    co_yield WaitForSeconds(1);
    co_yield Talk(friendly, "g8_lay_down_bed", false);
    co_yield WaitForSeconds(1);
  }

  // Runs on each turn of Guide and picks the one button that leads on from the open screen: the
  // shop button, then the catalogue's tab, then the button that sets the piece down. After that it
  // either runs the hand or, while the piece is held, recommends the place.
  void GuideThroughFurniture(GridPos space, engine::Ref<SceneObject> spot) {
    UIManager& ui = UIManager::Instance();
    bool isPlacing = ui.GetCurrentState() == UIState::PlaceIndoor, isReady = false;
    if (IsShown(PlaceIndoorWidget::kID)) {
      isReady = Part(PlaceIndoorWidget::kID, "Child/Tabs/0/On").IsActive();
      if (!isReady) Gate(Part(PlaceIndoorWidget::kID, "Child/Tabs/0"));
    } else if (IsShown(MoveIndoorWidget::kID)) {
      if (showHudShopButton) HideWidgets();
      GateToPlace(MoveIndoorWidget::kID);
    } else if (isPlacing) {
      CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    } else if (MainHUDWidget* hud = MainHUDWidget::Find()) {
      if (!showHudShopButton) ShowShopButton();
      Gate(*hud->GetHomeDecoTarget());
    }

    if (isReady && !isPlacing && !ui.IsItemDragging() && IsExpanded(PlaceIndoorWidget::kID)) {
      return ShowWardrobe(spot);
    }
    if (HasAnim()) StopAnim();
    auto placing = std::dynamic_pointer_cast<UIStatePlaceIndoor>(ui.GetUIStateBase());
    auto design = Designs().Furniture->Item(ClosetRefID);
    // Recommends once per placing state, as a later turn finds the position already set. In other
    // states the cast gives null.
    if (!placing || placing->HasRecommandPos() || !design) return;
    Kivra::GrSize oneCell;
    oneCell.SetWidth(1);
    oneCell.SetHeight(1);
    placing->SetRecommendPos(space, oneCell, VectorExtensions::ToEngineVector2(*design->PivotOffset()));
  }

  void ShowWardrobe(engine::Ref<SceneObject> spot) {
    auto findCard = [] {
      auto* catalogue = WidgetManager::Instance().Get<PlaceIndoorWidget>(PlaceIndoorWidget::kID);
      return catalogue ? catalogue->FindSlot(ClosetRefID) : nullptr;
    };
    // With the largest int as last pass the hand goes on until StopAnim() is called.
    Demonstrate({.Screen = std::string(PlaceIndoorWidget::kID),
                 .Button = findCard,
                 .Goals = [spot] { return std::vector{spot}; },
                 .CarriesButton = false,
                 .LastPass = std::numeric_limits<int>::max()});
  }

  engine::Routine Leave() {
    {
      Undo stopPointing(StopPointingInTown);
      auto point = [this] {
        // exit_ is empty if Furnish has not run, for example when the wardrobe was already in
        // place; the warp is then searched for.
        if (!FindPointedAt()) ShowIndoorWarp(exit_ ? exit_.Get() : SceneHelper::FindExitWarp());
      };
      co_yield Guide(point, [] { return HasChangedSides(true); });
    }
    co_yield Settle();
  }

  engine::Ref<Warp> exit_;  // the room's exit, hidden while the room is furnished
};

const TutorialScripts::Declares<T_House> declaredT_House("T_House");

}  // namespace
