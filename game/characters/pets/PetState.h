#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <string>

class BrandPetObject;
class CharacterBase;
class ElfPetObject;
class FieldPetObject;
class MyPetObject;
class PetObject;

// The actions of pets. Each routine is a state of the pet that is passed to it, and runs only while that pet exists.
namespace PetState {

// Plays a clip of the pet, and for a field pet also the matching one of its house. Returns the seconds until the next
// clip is due.
float PlayAnimation(PetObject& pet, const std::string& clip, float normalizedTime);

// Follows each path that the pet's avatar takes, a moment later.
engine::Routine Follow(engine::Ref<MyPetObject> pet);
// Finds its own path to a free place near the character.
engine::Routine Follow(engine::Ref<ElfPetObject> pet, engine::Ref<CharacterBase> character);
// Alternates between the pet's first pose and the others, until it comes to a pose without an end.
engine::Routine Idle(engine::Ref<FieldPetObject> pet);
engine::Routine EatFieldPet(engine::Ref<FieldPetObject> pet, std::int32_t foodRefID);
engine::Routine EatMyPet(engine::Ref<MyPetObject> pet, std::int32_t foodRefID);
engine::Routine EatElfPet(engine::Ref<ElfPetObject> pet, std::int32_t foodRefID, engine::Ref<CharacterBase> character);
// Shows the trick with which the pet speeds up a factory.
engine::Routine ProductTimeSkip(engine::Ref<PetObject> pet);
engine::Routine WalkAround(engine::Ref<BrandPetObject> pet);
// Waits until the talk with the player has begun, and then until it is over.
engine::Routine Talk(engine::Ref<BrandPetObject> pet);

}  // namespace PetState
