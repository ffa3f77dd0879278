/*
 * Lets a creature visit the prop. Play() spawns it at the prop's position, sets its clips and
 * hands it over to the Stay() state, which ends the visit through Stop(). The controller is held
 * in `ctrl` until RemoveCreature() destroys it, either on Stop() or when the prop is freed.
 */
#include "game/world/play/effects/TraitPropFXCreature.h"

#include "engine/scene/Declare.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<TraitPropFXCreature, TraitPropFX> declaredTraitPropFXCreature(
    "TraitPropFXCreature", [](auto& type) {
      type.Field("modelName", &TraitPropFXCreature::modelName);
      type.Field("animSetName", &TraitPropFXCreature::animSetName);
      type.Field("clipStart", &TraitPropFXCreature::clipStart);
      type.Field("clipEnd", &TraitPropFXCreature::clipEnd);
      type.Field("clipIdles", &TraitPropFXCreature::clipIdles);
    });

void TraitPropFXCreature::Play() {
  TraitPropFX::Play();
  if (!ctrl) ctrl = CreatureManager::Instance().New();
  ctrl->Spawn(0, modelName, animSetName, true, MathFunctions::GetLogicPosByPhysicPos(object->Position()));
  // Without an object there is nothing to animate, and Stop() also removes the controller that was
  // just made.
  if (!ctrl->Object) return Stop();
  ctrl->Object->SetAngle(object->Angles().y);
  ctrl->Object->ForceUpdatePhysics();
  for (std::size_t i = 0; i < clipIdles.size(); ++i) {
    i == 0 ? ctrl->SetAnimIdle(clipIdles[i], true) : ctrl->SetAnimExtraIdle(clipIdles[i]);
  }
  ctrl->PlayAnimation(clipStart);
  ctrl->ChangeState(Stay(this, ctrl, clipEnd), 0);
}

// The state is static and holds its own references: the shared pointer keeps the controller alive
// while it waits, and the effect is tested before use.
engine::Routine TraitPropFXCreature::Stay(engine::Ref<TraitPropFXCreature> effect,
                                          std::shared_ptr<CreatureController> creature, std::string clipEnd) {
  constexpr double kShortestStay = 15;
  co_yield StateWaitForSeconds(kShortestStay);
  while (creature->Object && creature->Object->IdleIndex() != 0) co_yield nullptr;
  // Comes only once the creature is back at idle index 0, so that another idle clip is not cut
  // short.
  float length = creature->PlayAnimation(clipEnd);
  creature->SetAnimIdle("", false);
  co_yield StateWaitForSeconds(length);
  if (effect) effect->Stop();
}

void TraitPropFXCreature::Stop() {
  TraitPropFX::Stop();
  GiveUpTurn();
  RemoveCreature();
}

void TraitPropFXCreature::OnFreePool() {
  RemoveCreature();
  TraitPropFX::OnFreePool();
}

void TraitPropFXCreature::ShowOutdoors() {
  if (ctrl) ctrl->ResetPhysics();
}

void TraitPropFXCreature::RemoveCreature() {
  // `ctrl` is emptied first, so a second call finds null and does nothing.
  if (auto creature = std::exchange(ctrl, nullptr)) CreatureManager::Instance().Destroy(creature->ID());
}
