#pragma once

#include "engine/math/Vector.h"
#include "game/services/rewards/Landing.h"

#include <cstdint>
#include <string_view>

// These let a reward fly in from a place on the screen, after `delay` seconds. Those with a return value return the
// effect's id, or 0 if nothing flies.
namespace Jobs {

std::int64_t SpawnStorageFX(float x, float y, float z, float delay, std::int32_t refID, std::int64_t count,
                            bool isRare);
void SpawnEquipmentFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare);
// SpawnEquipmentLongFX() is like SpawnEquipmentFX(), but flies to the storage instead of the cloth bag.
std::int64_t SpawnEquipmentLongFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                                  bool isRare);
void SpawnCabinetFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare);
void SpawnFurnitureFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare);
std::int64_t SpawnTicketFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count);
void SpawnArtifactFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare);
std::int64_t SpawnSpecialtyFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                              bool isRare);
void SpawnFameFX(float x, float y, float z, float delay, std::int32_t delta);
void SpawnFavorFX(float x, float y, float z, float delay, std::int32_t delta);
// Starts any fly-in that shows a number, such as coins.
std::int64_t SpawnAmountFX(std::string_view templateName, const engine::Vector3& position, float delay,
                           std::int64_t amount, Landing landing);

engine::Vector3 GetPosEquipt(engine::Vector2 position);

}  // namespace Jobs
