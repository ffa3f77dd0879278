/*
 * Gives the player a close view of a tank in the aquarium room. Entering clears the screen down to
 * an exit button, hides the room's effects and turns on the camera for the state's habitat;
 * leaving takes these steps back.
 */
#include "game/interaction/games/UIStateWaterTank.h"

#include "game/core/GameManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/rooms/AquariumInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Fish.h"

static constexpr std::string_view kLeaveTankButton = "Exit Mode Button";

// Shows or hides the room's marks and particles, which would be in front of the glass in the close view.
static void ShowRoomEffects(bool shown) {
  if (GameManager::Scene && GameManager::Scene->FXGroup) GameManager::Scene->FXGroup->SetActive(shown);
}

// Covers both habitats, whichever tank is in view. It runs on entering as well as on leaving, so
// neither relies on the other having done it.
static void PutFishFoodAway(AquariumInteriorController& room) {
  room.UpdateFeed(Kivra::Blueprint::FishHabitat::River);
  room.UpdateFeed(Kivra::Blueprint::FishHabitat::Sea);
}

void UIStateWaterTank::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
  WidgetManager::Instance().Show(kLeaveTankButton);
  ShowRoomEffects(false);
  // Without an aquarium room there is no camera to switch, and only the widgets and effects
  // change.
  if (auto room = InteriorManager::Instance().Find<AquariumInteriorController>()) {
    room->ActiveCamera(habitat);
    PutFishFoodAway(*room);
  }
}

void UIStateWaterTank::Leave() {
  WidgetManager::Instance().Hide(kLeaveTankButton);
  ShowRoomEffects(true);
  if (auto room = InteriorManager::Instance().Find<AquariumInteriorController>()) {
    room->DeactiveCamera();
    PutFishFoodAway(*room);
  }
  UIStateBase::Leave();
}
