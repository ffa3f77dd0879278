/*
 * Creates, equips, places and destroys the models of pets. The main work is in PlaceBehind, which
 * lists places around a character's back in order of preference and takes the first that has room
 * and suitable ground. PutBehind hands the result to PutAt, which sets position and height,
 * updates the physics and stops the pet. New models go into the AnimalGroup, which PlacesOfOthers
 * also searches, so pets keep their distance from each other.
 */
#include "game/characters/pets/PetModels.h"

#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/pets/ElfPetData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/traits/marks/PetTraits.h"

#include <algorithm>
#include <cmath>

namespace {

using engine::Vector2;

float GroundAt(Vector2 place) {
  return MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForMountableCollision);
}

// Whether the place is neither a wall nor water, and nearly as high as the ground where the character stands.
bool CanStandBeside(const CharacterBase& character, Vector2 place, float ground) {
  // With the character's ground at 1.0, a place at 1.2 passes and one at 1.4 does not, whether it
  // is higher or lower by that much.
  constexpr float kStep = 0.3f;
  GridPos cell(place);
  // IsWalkable wants the cell and the offset inside it, so the place is split into these two
  // parts.
  Vector2 inCell = place - MathFunctions::GetLogicPosByGridPos(cell);
  return GridSystem::Instance().IsWalkable(character.isOutdoor, cell.gridX, cell.gridY, inCell.x, inCell.y) &&
         std::abs(GroundAt(place) - ground) < kStep;
}

std::vector<Vector2> PlacesOfOthers(const PetObject& pet, const CharacterBase& character) {
  std::vector<Vector2> places;
  for (auto& group : {GameManager::Scene->AnimalGroup, GameManager::Scene->CharacterGroup}) {
    if (!group) continue;
    for (auto* other : group->GetComponentsInChildren<PhysicalObject>()) {
      // The pet and its own character must not count, or they would block the places close to
      // themselves. Objects on the other side of a door, indoors or outdoors, are not in the way
      // either.
      bool isHere = other != &pet && other != &character && other->isOutdoor == character.isOutdoor;
      if (isHere) places.push_back(other->currentPosition);
    }
  }
  return places;
}

// Returns the place one step behind the character. If it is taken or cannot be stood on, returns the nearest free place
// around the character's back.
Vector2 PlaceBehind(const PetObject& pet, const CharacterBase& character, Vector2 from) {
  constexpr float kApart = 0.9f, kWidestTurn = 120;
  constexpr int kRows = 3;
  const Vector2 back = character.CurrentDirection() * -1;
  std::vector<Vector2> places;
  for (int row = 1; row <= kRows; row++) {
    const auto distance = static_cast<float>(row);
    // The step shrinks with the distance: 60 degrees in row 1, 30 in row 2 and 20 in row 3.
    // Neighbouring places therefore stay about 1 apart in each row, just over kApart. Row 1 gives
    // 0, 60 and 120 degrees to both sides.
    for (float turn = 0; turn <= kWidestTurn; turn += 60 / distance) {
      // At turn 0 both sides give the same place. The duplicate changes nothing, since the first
      // match wins.
      for (float side : {turn, -turn}) {
        auto way = engine::Quaternion::FromAxis(engine::Vector3::Up(), side) * engine::Vector3(back.x, 0, back.y);
        places.push_back(from + Vector2{way.x, way.z} * distance);
      }
    }
  }
  const std::vector<Vector2> others = PlacesOfOthers(pet, character);
  auto hasRoom = [&](Vector2 place) {
    return std::ranges::none_of(others, [&](Vector2 other) { return engine::Distance(place, other) < kApart; });
  };
  // The ground under the character is measured once, when the lambda is made, and not again for
  // each place.
  auto hasGround = [&, ground = GroundAt(from)](Vector2 place) { return CanStandBeside(character, place, ground); };
  // The list's order is the preference: straight behind at distance 1, then further round to the
  // sides, then rows 2 and 3. Room is tested first, so the ground is measured only at places that
  // are free.
  auto best = std::ranges::find_if(places, [&](Vector2 place) { return hasRoom(place) && hasGround(place); });
  // If there is no free place, as in a crowd on a jetty, a taken one is better than one in the water.
  if (best == places.end()) best = std::ranges::find_if(places, hasGround);
  // The next choice is a free place on unsuitable ground. If even that is missing, the pet goes
  // straight behind the character, so the function has a result in any case.
  if (best == places.end()) best = std::ranges::find_if(places, hasRoom);
  return best == places.end() ? from + back : *best;
}

}  // namespace

engine::SceneObject* PetModels::Create(int bundleNumber, const std::string& name) {
  engine::SceneObject* model = name.empty() ? nullptr : ResourceHelper::CreateCreature(bundleNumber, name);
  if (model) model->SetParent(GameManager::Scene->AnimalGroup.Get());
  return model;
}

engine::SceneObject* PetModels::Create(const ElfPetData& elf) {
  engine::SceneObject* model = Create(elf.BundleNumber(), elf.ResourceName());
  return model ? model : Create(108, "CP_005_011_08");
}

void PetModels::SetUp(PetObject& pet, const ObjectController& owner, int bundleNumber, const std::string& animSetName,
                      bool autoIdle) {
  // The clips have to be set up first, because the next line takes the idle clip from them.
  pet.InitAnimation(bundleNumber, animSetName);
  pet.SetAnimIdle(pet.Clips().idleClip, autoIdle);
  pet.SetPace(1);
  GOHelper::GetOrAddComponent<Identity>(pet.object)->Set(owner.ControllerID, 0);
}

void PetModels::PutAt(PetObject& pet, engine::Vector2 place, engine::Vector2 groundAt) {
  pet.SetPosition(place);
  // The height is measured at `groundAt`, not at `place`. PutBehind passes the character's own
  // place, so the pet stands level with the character even if its place is over water. Heights
  // below 0 are raised to 0.
  pet.SetHeight(
      std::max(MathFunctions::GetRaycastHeightByLogicPos(groundAt, LayerDef::maskForMountableCollision), 0.0f));
  pet.ForceUpdatePhysics();
  pet.Stop();
}

void PetModels::PutBehind(PetObject& pet, const CharacterBase& character) {
  engine::Vector2 place = MathFunctions::GetLogicPosByPhysicPos(character.object->Position());
  // PlacesOfOthers compares this flag when another pet looks for a place, so it has to match the
  // side the pet is really on.
  pet.isOutdoor = character.isOutdoor;
  pet.SetAngle(character.currentAngle);
  PutAt(pet, PlaceBehind(pet, character, place), place);
  pet.UpdateFX();
}

void PetModels::Destroy(PetObject* pet) {
  if (!pet) return;
  pet->object->SetActive(false);  // otherwise searches would still find the pet beside the one that replaces it
  pet->object->Destroy();
}
