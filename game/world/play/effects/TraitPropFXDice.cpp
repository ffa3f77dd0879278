/*
 * Rolls a number and lets another effect of the same prop show it. Play() draws the number and
 * offers it to Play(int), which tries the touch effects and then the rotor, and the number goes to
 * the other players only if one of them took it. The touch effects read the number through
 * PropConditions, so it has to be set before they start.
 */
#include "game/world/play/effects/TraitPropFXDice.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/net/requests/PeerRequests.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/PropConditions.h"
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/effects/TraitPropFXRotor.h"
#include "game/world/play/events/TraitPropAnimEvents.h"

static const engine::Declares<TraitPropFXDice, TraitPropFX> declaredTraitPropFXDice("TraitPropFXDice", [](auto& type) {
  type.Field("rangeMin", &TraitPropFXDice::rangeMin);
  type.Field("rangeMax", &TraitPropFXDice::rangeMax);
  type.Field("simulateAnimEventOnLoad", &TraitPropFXDice::simulateAnimEventOnLoad);
});

namespace {

std::vector<TraitPropFXTouch*> TouchEffectsOf(const engine::SceneObject& prop) {
  std::vector<TraitPropFXTouch*> effects{prop.GetComponent<TraitPropFXAnimTouch>(),
                                         prop.GetComponent<TraitPropFXAnimSeqTouch>()};
  // GetComponent() gives null for a kind of effect that the prop does not have.
  std::erase(effects, nullptr);
  return effects;
}

}  // namespace

void TraitPropFXDice::SetDiceNumber(int number) { PropConditions::SetDice(number); }

void TraitPropFXDice::OnLoadPool() {
  globalCoordination = false;
  int faces = rangeMax - rangeMin + 1;
  // A range of 1 to 6 has 6 faces, so on day 14 the number is 1 + 14 % 6 = 3. The test keeps a
  // reversed range from dividing by 0 and gives rangeMin instead.
  SetDiceNumber(rangeMin + (faces > 0 ? engine::Clock::LocalNow().Day() % faces : 0));
  if (simulateAnimEventOnLoad.empty()) return;
  for (TraitPropFXTouch* effect : TouchEffectsOf(*object)) {
    auto* events = effect->anim ? effect->anim->GetComponent<TraitPropAnimEvents>() : nullptr;
    if (events) events->SimulateEvent(simulateAnimEventOnLoad);
  }
}

void TraitPropFXDice::Play() {
  // The upper bound is exclusive, so the + 1 lets rangeMax come up.
  int number = engine::RandomRange(rangeMin, rangeMax + 1);
  // Sending is done here and not in Play(int), so a number that is passed in directly is shown
  // without being sent on.
  if (Play(number) && GameManager::NetSync.Value() == NetSyncMode::Multi) SendToPeers(number);
}

bool TraitPropFXDice::Play(int number) {
  if (number < rangeMin || number > rangeMax) return false;
  for (TraitPropFXTouch* effect : TouchEffectsOf(*object)) {
    // A busy effect is passed over, and the variable stays as it is while no touch effect is free.
    if (effect->IsPlaying()) continue;
    SetDiceNumber(number);
    effect->Play();
    return true;
  }
  auto* rotor = GetComponent<TraitPropFXRotor>();
  if (!rotor || rotor->IsPlaying()) return false;
  rotor->Play(number);
  return true;
}

void TraitPropFXDice::Stop() {
  for (TraitPropFXTouch* effect : TouchEffectsOf(*object)) effect->Stop();
}

void TraitPropFXDice::SendToPeers(int number) const {
  const auto* identity = GetComponentInParent<Identity>();
  // Without an identity there is no ID by which the others could find the prop.
  if (!identity) return;
  const InstanceID& prop = identity->ID();
  if (prop.Type() == IdentifierType::FieldDeco) NetworkHelper::P2P::SendFieldDecoDice(0, prop.id, number);
  if (prop.Type() == IdentifierType::Furniture) NetworkHelper::P2P::SendFurnitureDice(0, prop.id, number);
  if (prop.Type() == IdentifierType::Facility) NetworkHelper::P2P::SendFacilityDice(0, prop.id, number);
}
