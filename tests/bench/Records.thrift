// The records with which Records.cpp measures the standard run-time, for comparison. They have the same ids and types as in
// schema/, but only the fields that the benchmark fills.
namespace cpp peer

struct GrPos {
  1: optional i16 X
  2: optional i16 Y
}

struct Tree {
  1: optional i32 TreeNo
  2: optional i32 TreeRef
  3: optional i32 TownRef
  4: optional GrPos Pos
  5: optional i32 State
  6: optional i64 FruitAt
  7: optional i16 RemainCount
  8: optional i64 HelperId
  9: optional i32 Element
  10: optional i32 LuckyPowder
  11: optional i32 LuckyPowderCount
}

struct Farm {
  1: optional i32 FarmNo
  2: optional i32 FarmRef
  3: optional i32 TownRef
  4: optional GrPos Pos
  5: optional i32 CropRef
  6: optional i64 GrowAt
  7: optional i64 HelperId
  8: optional i32 Element
  9: optional i32 LuckyPowder
  10: optional i32 LuckyPowderCount
  11: optional i32 SpecialLuckyPowderCount
  12: optional i32 StarProductId
  13: optional i32 EffectLevel
  14: optional i32 UseAdCount
}

struct Facility {
  1: optional i32 FacilityNo
  2: optional i32 FacilityRef
  3: optional i32 TownRef
  4: optional GrPos Pos
  5: optional i32 Direction
  6: optional i32 State
  7: optional i64 BuildAt
}

struct TownBag {
  5: optional list<Tree> TreeList
  6: optional list<Farm> FarmList
  26: optional string TownName
  36: optional list<Facility> FacilityList
  39: optional i64 TownCreatedAt
}

struct TicketItem {
  1: optional i32 TicketRef
  2: optional i32 Count
  3: optional i64 CreatedAt
}

struct Achievement {
  1: optional i32 GroupRef
  2: optional i32 AchivementRef
  3: optional i64 Value
  4: optional i32 State
}

struct AvatarBag {
  3: optional string Nickname
  8: optional i16 GameFriendCount
  19: optional list<TicketItem> TicketList
  26: optional list<Achievement> AchievementList
  45: optional bool OutfitOriginReplaced
}

struct AvatarTownLoginVisitAck {
  1: optional i32 Result
  2: optional AvatarBag Avatar
  3: optional TownBag Town
}

struct Crop {
  1: optional i32 ID
  2: optional string Name
  3: optional i32 SeedType
  4: optional bool IsNFT
  5: optional i16 CoolTime
  6: optional i16 FruitQty
  7: optional i32 Crystal
  8: optional i16 PlantVit
  9: optional i16 PlantEnergy
  10: optional i16 BattleTicketExp
  11: optional i16 QuantityConsumed
  12: optional i16 AssociationCoolTime
  13: optional i16 AssociationFruitQty
  14: optional i32 SeedOutputCorrection
  15: optional bool IsBothLand
}

struct CropTable {
  1: optional map<i32, Crop> Records
}
