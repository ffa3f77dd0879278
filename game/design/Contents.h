#pragma once

#include "engine/math/Color.h"

#include <cstdint>

// Rows of the design tables that the code knows by their numbers, and what belongs to them. All rooms can read them
// here, so no number needs a second name. Whoever changes what is "not in use" changes nothing.
namespace GameConfig::Contents {

// What people and mannequins wear who wear nothing else.
inline constexpr int PartMaleHairRefId = 10000;
inline constexpr int PartMaleBodyRefId = 10001;
inline constexpr int PartMaleFaceRefId = 10002;
inline constexpr int PartFemaleHairRefId = 10003;
inline constexpr int PartFemaleBodyRefId = 10004;
inline constexpr int PartFemaleFaceRefId = 10005;

inline constexpr int NpcRefID_HairDesigner = 1371;
inline constexpr int NpcRefID_CraftShop = 1372;  // not in use
// Buys at the stalls what no player wants.
inline constexpr int NpcRefID_Tent = 2004;

inline constexpr int ItemRefID_ChickenFeed = 20119;
inline constexpr int ItemRefID_CowFeed = 20122;
inline constexpr int ItemRefID_PigFeed = 20257;
inline constexpr int ItemRefID_Clamhoe = 21001;
inline constexpr int ItemRefID_Ax = 21002;
inline constexpr int ItemRefID_Stick = 21014;
inline constexpr int ItemRefID_Fishrod = 21015;
inline constexpr int ItemRefID_Pot = 21016;
inline constexpr int ItemRefID_PondFishingrod = 21017;
inline constexpr int ItemRefID_Saw = 21018;
inline constexpr int ItemRefID_Trowel = 21019;
inline constexpr int ItemRefID_Message = 22001;
inline constexpr int ItemRefID_Slingshot = 22002;
inline constexpr int ItemRefID_Pickaxe = 22003;
// Seeds, and the crops that grow from them: that of the home town, that of the lands, and the one that goes by the
// weather.
inline constexpr int ItemRefID_StarCrop = 50100;
inline constexpr int ItemRefID_LandStarCrop = 50101;
inline constexpr int ItemRefID_GoldenSeed = 50102;

// Stardust: the usual, the special and the blue. The shops of roses take it for pink roses, buds and red roses.
inline constexpr int TicketRefID_LuckyPowder = 7000;
inline constexpr int TicketRefID_SpecialLuckyPowder = 7001;
inline constexpr int TicketRefID_RoseCoin = 7002;

inline constexpr int PropRefID_Farm = 1009;
inline constexpr int ShellfishRefID = 1000;
inline constexpr int PosyRefID = 66666;        // not in use
inline constexpr int PosyAdvertRefID = 66667;  // not in use
inline constexpr int LetterRefID = 77777;
inline constexpr int LetterAdvertRefID = 77778;
inline constexpr int PackageRefID = 88888;
inline constexpr int PackageAdvertRefID = 88889;  // not in use
inline constexpr int DailyGiftRefID = 99999;
inline constexpr int CloverRefID = 1900011;  // not in use

// The home town, which everybody has.
inline constexpr int TownRefID_Default = 1;
inline constexpr int TownRefID_LemurGame = 2;
inline constexpr int CreatureRefID_LemurGame = 1;
inline constexpr int FaqGroupID_LemurGame = 291;
// The town of one who does not play. Towns have the numbers of their owners.
inline constexpr int NpcTownOwnerRefID = 2007;
inline constexpr int NpcTownOwnerLevel = 60;
inline constexpr std::int64_t NpcTownID = -1;

// From further away the eyes are not drawn.
inline constexpr float LODDistance_CowEye = 25;      // not in use
inline constexpr float LODDistance_SheepEye = 35;    // not in use
inline constexpr float PondFishingTimeInSec = 5;     // not in use
inline constexpr float GuildRaceScrollRatio = 0.5f;  // not in use

inline engine::Color FishColorInWater = engine::Color::FromBytes(0, 50, 120, 160);
inline engine::Color FishColorInAir = engine::Color::FromBytes(160, 160, 160);
inline engine::Color FishColorInAquarium = engine::Color::FromBytes(160, 160, 160);

}  // namespace GameConfig::Contents
