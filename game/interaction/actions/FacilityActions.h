#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with the places where things are made and kept. (The beginning of it.)

class DeliveryPotActionShipStuff final : public TargetActionBaseWithNew<DeliveryPotActionShipStuff> {
 public:
  DeliveryPotActionShipStuff() : TargetActionBaseWithNew(ActionButtonID::ShipStuff, {IdentifierType::DeliveryPot}) {}
};

class AquariumTankActionSelect final : public TargetActionBaseWithNew<AquariumTankActionSelect> {
 public:
  AquariumTankActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::AquariumTankSelect, {IdentifierType::AquariumTank}) {}
};

class AquariumToolActionSelect final : public TargetActionBaseWithNew<AquariumToolActionSelect> {
 public:
  AquariumToolActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::AquariumToolSelect, {IdentifierType::AquariumTool}) {}
};

class LandmarkActionSelect final : public TargetActionBaseWithNew<LandmarkActionSelect> {
 public:
  LandmarkActionSelect() : TargetActionBaseWithNew(ActionButtonID::LandmarkSelect, {IdentifierType::Landmark}) {}
};

class WarehouseActionSelect final : public TargetActionBaseWithNew<WarehouseActionSelect> {
 public:
  WarehouseActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarehouseSelect, {IdentifierType::WareHouse}) {}
};

class SiteActionSelect final : public TargetActionBaseWithNew<SiteActionSelect> {
 public:
  SiteActionSelect() : TargetActionBaseWithNew(ActionButtonID::SiteSelect, {IdentifierType::Site}) {}
};

class FactoryActionSelect final : public TargetActionBaseWithNew<FactoryActionSelect> {
 public:
  FactoryActionSelect() : TargetActionBaseWithNew(ActionButtonID::FactorySelect, {IdentifierType::Factory}) {}
};

class FacilityActionSelect final : public TargetActionBaseWithNew<FacilityActionSelect> {
 public:
  FacilityActionSelect() : TargetActionBaseWithNew(ActionButtonID::FacilitySelect, {IdentifierType::Facility}) {}
};

class SpecialtyMakerSelect final : public TargetActionBaseWithNew<SpecialtyMakerSelect> {
 public:
  SpecialtyMakerSelect()
      : TargetActionBaseWithNew(ActionButtonID::SpecialtyMakerSelect, {IdentifierType::SpecialtyMaker}) {}
};

class ArtifactMixerSelect final : public TargetActionBaseWithNew<ArtifactMixerSelect> {
 public:
  ArtifactMixerSelect() : TargetActionBaseWithNew(ActionButtonID::ArtifactMixer, {IdentifierType::ArtifactMixer}) {}
};
