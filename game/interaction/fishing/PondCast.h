#pragma once

#include "engine/math/Vector.h"

class CharacterBase;
class Pond;
namespace engine {
class SceneObject;
}

// The steps before a cast at the pond. They are the same whether the player touches a spot or the character fishes
// automatically.

bool StandsAtBank(const CharacterBase& angler, const Pond& pond);
// MarkFishingSpot() creates a marker at the spot. It stays until the cast ends or the caller destroys it.
engine::SceneObject* MarkFishingSpot(const engine::Vector3& spot);
void LookAtFishingSpot(const CharacterBase& angler, const engine::Vector3& spot);
void FishAt(engine::SceneObject* marker, const engine::Vector3& fishSpawnPoint, bool isGuideMode, bool isAutoMode);
