/*
 * Tells the base class which room model to load by reading the building's design from `Data` at
 * each call. Without a design, the ID and the bundle are 0 and the name is empty.
 */
#pragma once

#include "game/data/town/buildings/InteriorData.h"
#include "game/world/rooms/InteriorController.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"

// The room of a building that is not a house. The building's design names the room's model.
template <class KindData>
class BuildingInteriorController : public InteriorController {
 public:
  // The base class is initialised before `Data`, so `InteriorId` is read while `data` still holds
  // its object.
  explicit BuildingInteriorController(std::shared_ptr<KindData> data)
      : InteriorController(data->InteriorId), Data(std::move(data)) {}

  std::int32_t RefId() const override { return Data->BuildingInteriorRef ? Data->BuildingInteriorRef->ID() : 0; }
  std::string ResName() const override {
    return Data->BuildingInteriorRef ? Data->BuildingInteriorRef->Interior() : "";
  }
  int BundleNumber() const override {
    return Data->BuildingInteriorRef ? Data->BuildingInteriorRef->BundleNumber() : 0;
  }

  const std::shared_ptr<KindData> Data;
};

using BeautyShopInteriorController = BuildingInteriorController<BeautyShopInteriorData>;
