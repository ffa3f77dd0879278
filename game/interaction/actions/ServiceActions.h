#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with the things that serve the whole town. (The beginning of it.)

class PostBoxActionSelect final : public TargetActionBaseWithNew<PostBoxActionSelect> {
 public:
  PostBoxActionSelect() : TargetActionBaseWithNew(ActionButtonID::PostBoxSelect, {IdentifierType::PostBox}) {}
};

class OrderBoardActionSelect final : public TargetActionBaseWithNew<OrderBoardActionSelect> {
 public:
  OrderBoardActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::OrderBoardSelect,
                                {IdentifierType::HotAirBallon, IdentifierType::OrderBoard}) {}
};

class RoadShopActionSelect final : public TargetActionBaseWithNew<RoadShopActionSelect> {
 public:
  RoadShopActionSelect() : TargetActionBaseWithNew(ActionButtonID::RoadShopSelect, {IdentifierType::RoadShop}) {}
};

class RouletteActionSelect final : public TargetActionBaseWithNew<RouletteActionSelect> {
 public:
  RouletteActionSelect() : TargetActionBaseWithNew(ActionButtonID::RouletteSelect, {IdentifierType::Roulette}) {}
};

class BrokenBridgeActionSelect final : public TargetActionBaseWithNew<BrokenBridgeActionSelect> {
 public:
  BrokenBridgeActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::BrokenBridgeSelect, {IdentifierType::BrokenBridge}) {}
};

class TownNameActionSelect final : public TargetActionBaseWithNew<TownNameActionSelect> {
 public:
  TownNameActionSelect() : TargetActionBaseWithNew(ActionButtonID::TownNameSelect, {IdentifierType::TownSign}) {}
};

class NamePlateActionSelect final : public TargetActionBaseWithNew<NamePlateActionSelect> {
 public:
  NamePlateActionSelect() : TargetActionBaseWithNew(ActionButtonID::NamePlateSelect, {IdentifierType::NamePlate}) {}
};

class FameStatueSelect final : public TargetActionBaseWithNew<FameStatueSelect> {
 public:
  FameStatueSelect() : TargetActionBaseWithNew(ActionButtonID::FameStatue, {IdentifierType::FameStatue}) {}
};

class TreasureBoxSelect final : public TargetActionBaseWithNew<TreasureBoxSelect> {
 public:
  TreasureBoxSelect() : TargetActionBaseWithNew(ActionButtonID::TreasureBox, {IdentifierType::TreasureBox}) {}
};

class AchievementSelect final : public TargetActionBaseWithNew<AchievementSelect> {
 public:
  AchievementSelect() : TargetActionBaseWithNew(ActionButtonID::Achievement, {IdentifierType::AchievementStatue}) {}
};

class MasterWorkHouseSelect final : public TargetActionBaseWithNew<MasterWorkHouseSelect> {
 public:
  MasterWorkHouseSelect()
      : TargetActionBaseWithNew(ActionButtonID::MasterWorkHouseSelect, {IdentifierType::MasterWorkHouse}) {}
};

class PackingSelect final : public TargetActionBaseWithNew<PackingSelect> {
 public:
  PackingSelect() : TargetActionBaseWithNew(ActionButtonID::PackingSelect, {IdentifierType::Packing}) {}
};
