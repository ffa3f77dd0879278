#pragma once

#include <cstdint>

// The player's guild. (The beginning of it.)
namespace NetworkHelper {

// Asks for the guild's barn as it is now.
void SeedAssociationStorage();
// Asks who wants to join the guild.
void SendAssociationApplyRecordReq(std::int32_t associationId);
// Asks who has watered a plot of the guild's land.
void SendGuildFarmCropWaterRecordReq(std::int32_t farmNo, std::int32_t assId);

}  // namespace NetworkHelper
