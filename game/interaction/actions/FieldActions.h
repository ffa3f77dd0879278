/*
 * Binds the outdoor work to the kinds of object it applies to. Each class passes its base a button
 * ID and the identifier types it serves, and has nothing but this constructor. Farms, trees and
 * ranches have several actions each, which differ only in their button ID, so the type alone does
 * not settle which one a tap gets. The class passes itself as template argument, which lets the
 * base create objects of exactly that class.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The work on fields, on trees, with animals and at the water. (The beginning of it.)

class FarmActionHarvestCrop final : public TargetActionBaseWithNew<FarmActionHarvestCrop> {
 public:
  FarmActionHarvestCrop() : TargetActionBaseWithNew(ActionButtonID::FarmHarvest, {IdentifierType::Farm}) {}
};

class FarmActionWaterCrop final : public TargetActionBaseWithNew<FarmActionWaterCrop> {
 public:
  FarmActionWaterCrop() : TargetActionBaseWithNew(ActionButtonID::FarmWater, {IdentifierType::Farm}) {}
};

class FarmActionSelect final : public TargetActionBaseWithNew<FarmActionSelect> {
 public:
  // Names the same type as harvesting and watering, so it competes with them for each tapped plot.
  FarmActionSelect() : TargetActionBaseWithNew(ActionButtonID::FarmSelect, {IdentifierType::Farm}) {}
};

// Four actions name the type Tree: harvesting, cutting, planting and selecting. In the default
// list they stand in this order, with selecting last.
class TreeActionHarvest final : public TargetActionBaseWithNew<TreeActionHarvest> {
 public:
  TreeActionHarvest() : TargetActionBaseWithNew(ActionButtonID::TreeHarvest, {IdentifierType::Tree}) {}
};

class TreeActionCut final : public TargetActionBaseWithNew<TreeActionCut> {
 public:
  TreeActionCut() : TargetActionBaseWithNew(ActionButtonID::TreeCut, {IdentifierType::Tree}) {}
};

class TreeActionPlant final : public TargetActionBaseWithNew<TreeActionPlant> {
 public:
  TreeActionPlant() : TargetActionBaseWithNew(ActionButtonID::TreePlant, {IdentifierType::Tree}) {}
};

class TreeActionSelect final : public TargetActionBaseWithNew<TreeActionSelect> {
 public:
  TreeActionSelect() : TargetActionBaseWithNew(ActionButtonID::TreeSelect, {IdentifierType::Tree}) {}
};

class RanchActionFeed final : public TargetActionBaseWithNew<RanchActionFeed> {
 public:
  RanchActionFeed() : TargetActionBaseWithNew(ActionButtonID::RanchFeed, {IdentifierType::Ranch}) {}
};

class RanchActionGather final : public TargetActionBaseWithNew<RanchActionGather> {
 public:
  // Feeding and gathering share the type Ranch; feeding comes first in the default list.
  RanchActionGather() : TargetActionBaseWithNew(ActionButtonID::RanchGather, {IdentifierType::Ranch}) {}
};

class RanchActionSelect final : public TargetActionBaseWithNew<RanchActionSelect> {
 public:
  RanchActionSelect() : TargetActionBaseWithNew(ActionButtonID::RanchSelect, {IdentifierType::Ranch}) {}
};

class PetActionSelect final : public TargetActionBaseWithNew<PetActionSelect> {
 public:
  // The only action here with more than one type: field pets, the player's pets and elf pets all
  // lead to the same button. A further kind of pet needs its type added to this list.
  PetActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::PetSelect,
                                {IdentifierType::FieldPet, IdentifierType::MyPet, IdentifierType::ElfPet}) {}
};

class ShellfishGather final : public TargetActionBaseWithNew<ShellfishGather> {
 public:
  ShellfishGather() : TargetActionBaseWithNew(ActionButtonID::WildShellfishGather, {IdentifierType::Shellfish}) {}
};

class WildAnimalSelect final : public TargetActionBaseWithNew<WildAnimalSelect> {
 public:
  WildAnimalSelect() : TargetActionBaseWithNew(ActionButtonID::WildAnimalSelect, {IdentifierType::Animal}) {}
};

class PondActionSelect final : public TargetActionBaseWithNew<PondActionSelect> {
 public:
  PondActionSelect() : TargetActionBaseWithNew(ActionButtonID::PondSelect, {IdentifierType::Pond}) {}
};
