#pragma once

#include "engine/math/Vector.h"

class CharacterBase;
class Pond;
namespace engine {
class SceneObject;
}

// What leads to a cast at the pond, whether a finger chooses the spot or the character fishes by itself.

bool StandsAtBank(const CharacterBase& angler, const Pond& pond);
// Stays until the cast ends, or until whoever marked the spot gives it up.
engine::SceneObject* MarkFishingSpot(const engine::Vector3& spot);
void LookAtFishingSpot(const CharacterBase& angler, const engine::Vector3& spot);
void FishAt(engine::SceneObject* marker, const engine::Vector3& fishSpawnPoint, bool isGuideMode, bool isAutoMode);
