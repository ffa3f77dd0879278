/*
 * Shows a letter as sealed or open and clears up after its fade. A read letter gets a timer for
 * its removal; the advert letter fades when asked to and has no entry in DataManager to remove.
 */
#include "game/world/finds/LetterObject.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/wire/Letter.h"

void LetterObject::SetLetterStatus(Kivra::LetterState newState, engine::DateTime willRemoveAt) {
  state = newState;
  UpdateLetterStatus();
  if (state == Kivra::LetterState::Read) DisappearAt(willRemoveAt);
}

void LetterObject::UpdateLetterStatus() {
  ShowPart("DRT/Unread", state == Kivra::LetterState::Unread);
  ShowPart("DRT/Read", state == Kivra::LetterState::Read);
}

engine::SceneObject* LetterObject::FadingPart() const { return object->Find("DRT/Read"); }

// Despawn() comes last because it can free this object, whose identity both calls need.
void LetterObject::OnDisappeared() {
  DataManager::Instance().Letters.Remove(identity()->ID().No());
  LetterManager::Instance().Despawn(identity()->ID());
}

engine::SceneObject* LetterAdvertObject::FadingPart() const { return object->Find("DRT/Read"); }

void LetterAdvertObject::OnDisappeared() { LetterManager::Instance().Despawn(identity()->ID()); }
