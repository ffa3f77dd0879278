/*
 * Handles touches inside the aquarium: on a tank, on the tool and on a feed tin. The touched tank
 * or tin is compared with the room's current sea object, and river is the fallback. A tank touch
 * enters or leaves the tank state, the tool opens the aquarium screen, and feeding either sends a
 * request or shows the tank instead.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/actions/AquariumActions.h"
#include "game/interaction/games/UIStateWaterTank.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/aquarium/AquariumWidget.h"
#include "game/world/rooms/AquariumInteriorController.h"
#include "game/world/rooms/IndoorAquarium.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Fish.h"

using Kivra::Blueprint::FishHabitat;

void AquariumTankActionSelect::Touch(engine::SceneObject* target) {
  UIManager& ui = UIManager::Instance();
  ui.DeselectObject();
  // A touch during the tank state leaves it. Without this early return the touch would enter the
  // state anew.
  if (ui.GetCurrentState() == UIState::WaterTank) return ui.ChangeToBasicState();
  auto* room = target->GetComponentInParent<IndoorAquarium>();
  auto* sea = room ? room->GetCurrentCollider(FishHabitat::Sea) : nullptr;
  ui.ChangeState(
      std::make_shared<UIStateWaterTank>(sea && sea->object == target ? FishHabitat::Sea : FishHabitat::River));
}

void AquariumToolActionSelect::Touch(engine::SceneObject* target) {
  ActionHelper::PlayTouchVFX(target);
  UIManager::Instance().ChangeToGUIView<AquariumWidget>(
      [](AquariumWidget& view) { view.activeHabitat = FishHabitat::River; });
}

void AquariumTankActionFeed::Run() {
  UIManager::Instance().DeselectObject();
  const auto& food = Me().AquariumFeed;
  // A missing feed entry is treated like a count of 0, and nothing is sent.
  if (!food || food->AquariumFishFeedCount() == 0)
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_FishFeedCountMax");

  engine::SceneObject* tin = context ? context->target() : nullptr;
  auto* room = tin ? tin->GetComponentInParent<IndoorAquarium>() : nullptr;
  auto interior = InteriorManager::Instance().Find<AquariumInteriorController>();
  if (!room || !interior) return;
  FishHabitat habitat = room->GetCurrentFeed(FishHabitat::Sea) == tin ? FishHabitat::Sea : FishHabitat::River;
  const AquariumInteriorData& aquarium = *interior->Data;
  const auto& tank = habitat == FishHabitat::Sea ? aquarium.SeaFishTank : aquarium.RiverFishTank;
  // A tank that already has a helper, or a habitat without fish, is shown instead of fed. Missing
  // tank data counts as having no helper, so then the fish list alone decides.
  if ((tank && tank->HelperId() != 0) || !FindBy(aquarium.FishList, &Kivra::Fish::Habitat, habitat))
    return UIManager::Instance().ChangeState(std::make_shared<UIStateWaterTank>(habitat));
  // The animation is optional; the request goes out without it, too.
  if (engine::Animation* flakes = room->GetCurrentAnim(habitat)) flakes->Play();
  NetworkHelper::SendAquariumFishFeed(habitat);
}
