/*
 * Looks for an idle avatar on the floor every half second after an entry and makes the first one
 * found dance. Enter() sets the number of tries, KeepTrying() uses them up, and OnDisable() ends
 * the search.
 */
#include "game/world/play/events/TraitPropZone.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/ActionStates.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/avatar/AvatarData.h"

static const engine::Declares<TraitPropZone> declaredTraitPropZone("TraitPropZone", [](auto& type) {
  type.Field("MaxTry", &TraitPropZone::MaxTry);
});

void TraitPropZone::Enter() {
  // An entry during a running search refills the tries instead of starting a second routine.
  tryCount = MaxTry;
  if (!trying_.IsRunning()) trying_ = StartRoutine(KeepTrying());
}

void TraitPropZone::OnDisable() {
  trying_.Stop();
  tryCount = 0;
}

engine::Routine TraitPropZone::KeepTrying() {
  // Zero still counts as a try: with MaxTry 5 there are six, the last after three seconds.
  for (; tryCount >= 0; --tryCount) {
    co_yield engine::WaitForRealSeconds(0.5);
    if (TryDance()) break;
  }
  tryCount = 0;
}

bool TraitPropZone::TryDance() {
  constexpr const char *kSet = "dance", *kClip = "dance01";
  auto* floor = GetComponent<engine::Collider>();
  if (!floor) return false;
  for (auto& [id, avatar] : AvatarManager::Instance().Avatars) {
    CharacterBase* character = avatar->Character.Get();
    if (!character || !character->IsActiveAndEnabled()) continue;
    // The ray runs from half a unit below the character's position to half a unit above it, so the
    // floor may lie slightly higher or lower.
    engine::Ray throughFeet{character->object->Position() - engine::Vector3::Up() * 0.5f, engine::Vector3::Up()};
    if (!floor->Raycast(throughFeet, 1) || character->GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE) continue;
    if (!character->HasAnimation(kSet, kClip)) character->AddAnimSet(E_BUNDLE_TYPE::CharacterAnimation, 0, kSet);
    character->ChangeState(std::make_shared<CharacterStatePlayAnim>(kSet, kClip, true));
    return true;
  }
  return false;
}
