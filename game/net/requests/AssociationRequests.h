#pragma once

#include <cstdint>

// The player's guild. (The beginning of it.)
namespace NetworkHelper {

// Asks for the guild's barn as it is now.
void SeedAssociationStorage();
// Asks who wants to join the guild.
void SendAssociationApplyRecordReq(std::int32_t associationId);

}  // namespace NetworkHelper
