/*
 * Links an animal from the server to its design and works out its state anew on each call. As the
 * state is not stored, it follows the server time and the resident's level by itself.
 */
#include "game/data/town/AnimalData.h"

#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Animal.h"
#include "schema/wire/Animal.h"

AnimalData::AnimalData(const Kivra::Animal& animal)
    : InstanceID{IdentifierType::Animal, animal.AnimalNo()},
      AnimalRef(Designs().Animal->Item(animal.AnimalRef())),
      CreatedAt(animal.CreatedAt()) {}

AnimalData::AnimalState AnimalData::State() const {
  if (CreatedAt > ServerNow()) return AnimalState::NotYet;
  const auto& resident = DataManager::Instance().Resident;
  // Without a resident or a design, the animal is not there yet.
  bool isReached = resident && AnimalRef && resident->Level >= AnimalRef->LevLimit();
  return isReached ? AnimalState::Normal : AnimalState::NotYet;
}
