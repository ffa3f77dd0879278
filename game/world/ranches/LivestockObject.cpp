/*
 * Runs the model of a ranch animal: its state, its walks, its powder effects and its outline. The
 * time at which the product is ready decides the state, and a timer queues an update for when that
 * time has passed. Calls made before the model is loaded only store their values, and the setup of
 * the model applies them. While the animal produces, a routine sends it from place to place, and
 * the idle and walking states do the moving.
 */
#include "game/world/ranches/LivestockObject.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/foundation/ServerTime.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/effects/UsePowderEffect.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/AnimalEye.h"
#include "game/world/ranches/LivestockKinds.h"
#include "game/world/ranches/LivestockStates.h"
#include "game/world/ranches/RanchColliders.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Lucky.h"

#include <fmt/format.h>

static const engine::Declares<LivestockObject, ModelHolder> declaredLivestockObject("LivestockObject");

void LivestockObject::Awake() {
  stateManager = std::make_shared<LivestockStateManager>(this);
  AnimalHolder::Awake();
}

void LivestockObject::Start() {
  AnimalHolder::Start();
  // InitShadow scales the shadow by this size, so the size must be set first.
  SetShadowSize(Kind().shadowSize);
  InitShadow();
}

void LivestockObject::SetResourceInfo(int bundle, std::int32_t livestockRefID, std::string resName, std::string bones,
                                      float walk, float run, std::int32_t ranch) {
  bundleNumber = bundle;
  modelID = livestockRefID;
  modelName = std::move(resName);
  boneName = std::move(bones);
  walkSpeed = walk;
  runSpeed = run;
  ranchNo = ranch;
}

void LivestockObject::OnSetupModel() {
  // The animation comes first, because the state chosen next starts a clip when it begins.
  // UpdateState and UpdateLuckyPowder do nothing without a model, so what was set earlier takes
  // effect here.
  SetupAnimation(Model()->Find("Model"), bundleNumber);
  UpdateState(false);
  UpdateLuckyPowder();
  Queue().Resume();
  ProximityCollider::AttachTo<LivestockCollider>(object);
  stencil = GOHelper::GetOrAddComponent<ElementStencil>(Model());
  // Starts a fresh model without an outline.
  HideSelectElement();
}

void LivestockObject::OnFreeModel() {
  // Also empties the list of effects. Otherwise the next model's effects would count as already on
  // and would never be switched on. The stencil is dropped last, because hiding the outline needs
  // it.
  HidePowder();
  HideSelectElement();
  stencil = nullptr;
}

void LivestockObject::SetLivestockState(engine::DateTime time) {
  produceAt = time;
  ClearTimeCheck();
  // Adds a millisecond, because at `produceAt` itself the animal still counts as producing.
  if (produceAt >= ServerNow()) {
    TimeTrigger().Run(produceAt.AddSeconds(0.001), [this] { EnqueueUpdateState(false); });
  }
}

void LivestockObject::UpdateState(bool forced) {
  if (!IsLoaded()) return;
  // Lets a plodding animal finish its harvest clip. The harvest state itself ends with a forced
  // update, which gets past this line.
  if (Kind().plods && !forced && GetCurrentState() == E_LIVESTOCK_STATE::HARVEST) return;

  // The default time means that nothing is being produced, so the animal is hungry. With a product
  // due at 12:00:00.000, the animal is still idle at that moment and has its product at
  // 12:00:00.001.
  if (produceAt == engine::DateTime()) {
    StopWander();
    ChangeState(std::make_shared<LivestockStateHungry>(), forced);
  } else if (produceAt >= ServerNow()) {
    ChangeState(std::make_shared<LivestockStateIdle>(), forced);
    // Must follow the change of state, because the routine ends as soon as it finds the animal in
    // a state such as HUNGRY or HARVEST.
    StartWander(Wander());
  } else {
    StopWander();
    ChangeState(std::make_shared<LivestockStateProduced>(), forced);
  }
}

void LivestockObject::OnGather() { EnqueueChangeState(std::make_shared<LivestockStateHarvest>(), false); }

// Sends an idle animal to a new place again and again, until it is stopped or the animal leaves
// the states IDLE, WALK and RUN. After it has set out, the next pass finds it walking and looks
// again each second.
engine::Routine LivestockObject::Wander() {
  using enum E_LIVESTOCK_STATE;
  while (!stopCoroutine) {
    E_LIVESTOCK_STATE state = GetCurrentState();
    if (state != IDLE && state != WALK && state != RUN) break;
    if (state == IDLE && !Kind().plods) co_yield engine::WaitForSeconds(engine::RandomRange(1, 3));
    // The routine may have been stopped during the pause.
    if (stopCoroutine) break;
    // The state is read again, because the animal may have become hungry or got its product during
    // the pause.
    bool hasSetOut = state == IDLE && GetCurrentState() == IDLE && SetOut();
    // Without this wait the loop would spin without a break when the ranch offers no other place
    // or the animal is still on its way.
    if (!hasSetOut || GetCurrentState() == IDLE) co_yield engine::WaitForSeconds(1);
  }
}

bool LivestockObject::SetOut() {
  auto ranch = RanchManager::Instance().Ctrls.Find(ranchNo);
  if (!ranch || !identity()) return false;
  // Getting the current position back means that there is nowhere to go.
  engine::Vector2 goal = ranch->GetEmptyGridPos(identity()->ID(), true, currentPosition);
  if (goal == currentPosition) return false;
  UpdateTargetPosition(goal);
  ChangeState(std::make_shared<LivestockStateWalk>(), false);
  return true;
}

void LivestockObject::SetEye(int eyeIndex) {
  if (auto* eye = IsLoaded() ? Model()->GetComponent<AnimalEye>() : nullptr) eye->SetEye(eyeIndex);
}

int LivestockObject::GetEye() const {
  auto* eye = IsLoaded() ? Model()->GetComponent<AnimalEye>() : nullptr;
  return eye ? eye->eyeIndex : 0;
}

void LivestockObject::InitShadow() {
  engine::SceneObject* shadow = UpdateShadow();
  if (!shadow) return;
  // The shadow is an upright picture that has been laid down, so its length is its local y.
  shadow->SetLocalScale({shadowSize.x, shadowSize.y, 1});
  shadow->SetLocalPosition({0, 0.09f, 0});
}

void LivestockObject::SetLuckyPowder(std::int32_t powder, std::int32_t count) {
  luckyPowder = powder;
  luckyPowderCount = count;
}

void LivestockObject::UpdateLuckyPowder() {
  engine::SceneObject* effects = IsLoaded() ? Model()->Find("powder_effect") : nullptr;
  if (!effects) return;
  // No powder is left, so the effects that are still on go out together.
  if (luckyPowderCount <= 0 && !powderEffect.empty()) return HidePowder();
  for (const auto& step : LuckLvData::LuckyPowderEffect) {
    // Effects add up: every step whose minimum is reached is switched on. With minimums of 1 and
    // 5, a count of 3 shows the first and a count of 5 shows both.
    if (step->Min() > luckyPowderCount) continue;
    std::string name = fmt::format("Powder_effect_{}", step->Effects());
    engine::SceneObject* effect = effects->Find(name);
    // emplace() fails for a name that is already listed, so a running effect is not switched on
    // again.
    if (effect && powderEffect.emplace(name, effect).second) effect->SetActive(true);
  }
}

void LivestockObject::HidePowder() {
  for (const auto& [name, effect] : std::exchange(powderEffect, {})) {
    if (effect) effect->SetActive(false);
  }
}

void LivestockObject::PlayUsePowderEffect() {
  if (auto* puff = IsLoaded() ? Model()->GetComponentInChildren<UsePowderEffect>() : nullptr) puff->Play();
}

void LivestockObject::ShowSelectElement() {
  if (!stencil || stencil->IsEnabled()) return;
  stencil->UpdateOutlineColor({1, 1, 1, 1});
  stencil->SetEnabled(true);
}

void LivestockObject::HideSelectElement() {
  if (stencil) stencil->SetEnabled(false);
}
