#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the things that serve the whole town. (The beginning of it.)

class RouletteActionSelect final : public UnbuiltAction<RouletteActionSelect> {
 public:
  RouletteActionSelect() : UnbuiltAction(ActionButtonID::RouletteSelect, {IdentifierType::Roulette}) {}
};

class TownNameActionSelect final : public UnbuiltAction<TownNameActionSelect> {
 public:
  TownNameActionSelect() : UnbuiltAction(ActionButtonID::TownNameSelect, {IdentifierType::TownSign}) {}
};

class NamePlateActionSelect final : public UnbuiltAction<NamePlateActionSelect> {
 public:
  NamePlateActionSelect() : UnbuiltAction(ActionButtonID::NamePlateSelect, {IdentifierType::NamePlate}) {}
};

class FameStatueSelect final : public UnbuiltAction<FameStatueSelect> {
 public:
  FameStatueSelect() : UnbuiltAction(ActionButtonID::FameStatue, {IdentifierType::FameStatue}) {}
};

class AchievementSelect final : public UnbuiltAction<AchievementSelect> {
 public:
  AchievementSelect() : UnbuiltAction(ActionButtonID::Achievement, {IdentifierType::AchievementStatue}) {}
};

class MasterWorkHouseSelect final : public UnbuiltAction<MasterWorkHouseSelect> {
 public:
  MasterWorkHouseSelect() : UnbuiltAction(ActionButtonID::MasterWorkHouseSelect, {IdentifierType::MasterWorkHouse}) {}
};

class PackingSelect final : public UnbuiltAction<PackingSelect> {
 public:
  PackingSelect() : UnbuiltAction(ActionButtonID::PackingSelect, {IdentifierType::Packing}) {}
};
