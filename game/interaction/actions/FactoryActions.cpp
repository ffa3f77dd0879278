/*
 * Handles a tap on a factory, whose Run() picks one of three outcomes. A finished factory opens
 * its screen, one whose time is over is completed through a request, and any other shows its
 * construction. In somebody else's town a tap only plays the touch effect.
 */
#include "game/interaction/actions/FactoryActions.h"

#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/production/FactoryData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/Guard.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/wire/Factory.h"

namespace {

void OpenFactory(engine::SceneObject* target, std::int64_t factoryID) {
  ActionHelper::PlayTouchVFX(target);
  // Without a controller for this factory there is nothing to open, and the past-due check is not
  // even made. The camera turns only after the screen has been opened.
  if (!FactoryManager::Instance().Ctrls.Find(factoryID) || WidgetManager::Instance().CheckNFLPastDue()) return;
  FactoryWidget::Open(factoryID);
  if (auto camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(target);
}

void CompleteFactory(engine::SceneObject* target, const std::shared_ptr<FactoryData>& factory) {
  // The lock keeps a second tap from sending the request again while the first is pending; that
  // tap merely deselects the factory.
  if (!factory->TryLock()) return UIManager::Instance().DeselectTarget(target);
  ActionHelper::PlayTouchVFX(target);
  factory->BuildState = FactoryBuildState::COMPLETECLICKED;
  // The callback carries the guard for the lock taken above and releases it when it runs.
  NetworkHelper::SendFactoryComplete(factory->FactoryID, [lock = NetworkHelper::Guard(factory)] { lock.Release(); });
}

}  // namespace

ActionState FactoryActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Factory));
}

void FactoryActionSelect::Run() {
  engine::SceneObject* target = context->target();
  if (!target) return;
  if (!DataManager::Instance().IsInMyTown()) return ActionHelper::PlayTouchVFX(target);
  auto factory = GetOrNull(DataManager::Instance().Factories, context->identity()->ID().id);
  if (!factory) return;
  if (factory->FactoryState == Kivra::FactoryState::Normal) return OpenFactory(target, factory->FactoryID);
  // Strictly earlier: at the very moment of BuildAt the factory still counts as under
  // construction.
  if (factory->BuildAt < ServerNow()) return CompleteFactory(target, factory);
  ActionHelper::SelectConstruction(target, factory->BuildAt);
}
