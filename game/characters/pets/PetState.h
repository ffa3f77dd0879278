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

// What pets do. Each routine is the state of the pet that it is given, and is stepped only while that exists.
namespace PetState {

// A field pet's house may play along. Gives the seconds after which the next clip is due.
float PlayAnimation(PetObject& pet, const std::string& clip, float normalizedTime);

// Walks each way that its avatar has found, a moment later.
engine::Routine Follow(engine::Ref<MyPetObject> pet);
// Finds its own way to a free place near the character.
engine::Routine Follow(engine::Ref<ElfPetObject> pet, engine::Ref<CharacterBase> character);
// Its first pose and one of the others, by turns.
engine::Routine Idle(engine::Ref<FieldPetObject> pet);
engine::Routine EatFieldPet(engine::Ref<FieldPetObject> pet, std::int32_t foodRefID);
engine::Routine EatMyPet(engine::Ref<MyPetObject> pet, std::int32_t foodRefID);
engine::Routine EatElfPet(engine::Ref<ElfPetObject> pet, std::int32_t foodRefID, engine::Ref<CharacterBase> character);
// The trick with which it speeds a factory up.
engine::Routine ProductTimeSkip(engine::Ref<PetObject> pet);
engine::Routine WalkAround(engine::Ref<BrandPetObject> pet);
// Waits for the player, and until the talk is over.
engine::Routine Talk(engine::Ref<BrandPetObject> pet);

}  // namespace PetState
