#pragma once

#include "engine/math/Color.h"

#include <cstdint>

// Rows of the design tables that the code refers to by their numbers, and constants that belong to them. All folders of
// the game can include this file, so each number has only one name. Constants marked "not in use" have no effect.
namespace GameConfig::Contents {

// What people and mannequins wear if they have nothing else on that part of the body.
inline constexpr int PartMaleHairRefId = 10000;
inline constexpr int PartMaleBodyRefId = 10001;
inline constexpr int PartMaleFaceRefId = 10002;
inline constexpr int PartFemaleHairRefId = 10003;
inline constexpr int PartFemaleBodyRefId = 10004;
inline constexpr int PartFemaleFaceRefId = 10005;

inline constexpr int NpcRefID_HairDesigner = 1371;
inline constexpr int NpcRefID_CraftShop = 1372;  // not in use
// One of the townsfolk, who is shown as the buyer of stall goods that no player has bought.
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
// Seeds, each with the number of its crop: the star crop of the home land, the star crop of the other lands, and the
// golden seed, which depends on the weather.
inline constexpr int ItemRefID_StarCrop = 50100;
inline constexpr int ItemRefID_LandStarCrop = 50101;
inline constexpr int ItemRefID_GoldenSeed = 50102;

// The three kinds of stardust: normal, special and blue. In the rose shops the same tickets are pink roses, rosebuds
// and red roses.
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

// TownRefID_Default is the home land, which every town has.
inline constexpr int TownRefID_Default = 1;
inline constexpr int TownRefID_LemurGame = 2;
inline constexpr int CreatureRefID_LemurGame = 1;
inline constexpr int FaqGroupID_LemurGame = 291;
// The town that one of the townsfolk owns. Players' towns have the number of their owner, this town has -1.
inline constexpr int NpcTownOwnerRefID = 2007;
inline constexpr int NpcTownOwnerLevel = 60;
inline constexpr std::int64_t NpcTownID = -1;

inline constexpr float LODDistance_CowEye = 25;      // not in use
inline constexpr float LODDistance_SheepEye = 35;    // not in use
inline constexpr float PondFishingTimeInSec = 5;     // not in use
inline constexpr float GuildRaceScrollRatio = 0.5f;  // not in use

inline engine::Color FishColorInWater = engine::Color::FromBytes(0, 50, 120, 160);
inline engine::Color FishColorInAir = engine::Color::FromBytes(160, 160, 160);
inline engine::Color FishColorInAquarium = engine::Color::FromBytes(160, 160, 160);

}  // namespace GameConfig::Contents
