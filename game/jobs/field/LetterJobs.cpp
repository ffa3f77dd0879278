/*
 * Keeps the letters in DataManager and their objects in the scene in step. Both the loading and
 * the changes go through the data first: the scene functions look up their letters there, so
 * UpdateLetterData() has to run before ApplyLetter() with the same list. A separate routine places
 * an advert letter, which is spawned from a bare position and gets no entry in the data.
 */
#include "game/jobs/field/LetterJobs.h"

#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/LetterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/finds/LetterController.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/ground/Ground.h"
#include "schema/design/Level.h"
#include "schema/wire/Letter.h"

static void AddLetterData(const Kivra::Letter& letter) {
  auto data = TownObjects::AddNew(DataManager::Instance().Letters, letter.LetterNo());
  if (!data) return;
  data->Set(letter.LetterNo(), letter.TownRef(), letter.State(), letter.WillRemoveAt());
  data->SetPos(TownObjects::PlaceOf(letter));
}

void Jobs::SetLetterData(const std::vector<std::shared_ptr<Kivra::Letter>>& letterList) {
  for (const auto& letter : letterList) AddLetterData(*letter);
}

void Jobs::ApplyLetter() {
  TownObjects::ForEachShown(DataManager::Instance().Letters,
                            [](const auto& letter) { LetterManager::Instance().Spawn(letter); });
}

void Jobs::UpdateLetterData(const Changes<Kivra::LetterChangeBase>& changes) {
  auto& all = DataManager::Instance().Letters;
  for (const auto& change : changes) {
    if (const auto& add = change->LetterChangeAdd()) {
      if (add->NewLetter()) AddLetterData(*add->NewLetter());
    } else if (const auto& remove = change->LetterChangeRemove()) {
      // The scene step can still find the object afterwards, because it builds the ID from the
      // number in the change.
      all.Remove(remove->LetterNo());
    } else if (const auto& state = change->LetterChangeState()) {
      auto data = GetOrNull(all, state->LetterNo());
      // A state change for an unknown letter is dropped and does not create an entry.
      if (!data) continue;
      data->State = state->State();
      data->RemoveAt = state->WillRemoveAt();
    }
  }
}

void Jobs::ApplyLetter(const Changes<Kivra::LetterChangeBase>& changes) {
  LetterManager& shown = LetterManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->LetterChangeAdd()) {
      // Takes the entry from the data and not the record in the change. If the same list also
      // changes the state of the new letter, it is spawned with the later state.
      auto data = add->NewLetter() ? TownObjects::Shown(DataManager::Instance().Letters, add->NewLetter()->LetterNo())
                                   : nullptr;
      if (data) shown.Spawn(data);
    } else if (const auto& remove = change->LetterChangeRemove()) {
      shown.Despawn({IdentifierType::Letter, remove->LetterNo()});
    } else if (const auto& state = change->LetterChangeState()) {
      // A letter without a controller in the scene needs no refresh, since its entry was updated
      // in the first step.
      if (auto find = shown.Ctrls.Find({IdentifierType::Letter, state->LetterNo()})) find->UpdateLetterStatus();
    }
  }
}

engine::Routine Jobs::ApplyLetterChange(Changes<Kivra::LetterChangeBase> changes) {
  UpdateLetterData(changes);
  ApplyLetter(changes);
  co_return;
}

// Places the letter in the default town alone, and only for a player who has reached the level
// that the design sets. If that level is 5, a player at level 4 gets no letter and a player at
// level 5 does.
engine::Routine Jobs::PlaceAdvertLetter() {
  const DataManager& data = DataManager::Instance();
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::AdLetter);
  // The town may be null, so this has to be tested before its reference is read.
  if (!data.Town || data.Town->TownRefID != GameConfig::Contents::TownRefID_Default) co_return;
  const Ground* ground = GameManager::Scene->GetGround();
  if (!ground || Me().Level < level) co_return;
  engine::Vector2 place = ground->positionForAdvertLetter;
  // The casts cut off the fraction, so a place at (12.7, 8.2) becomes the cell (12, 8).
  LetterManager::Instance().Spawn(GridPos(static_cast<int>(place.x), static_cast<int>(place.y)));
}
