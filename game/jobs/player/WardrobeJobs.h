#pragma once

#include "game/jobs/Changes.h"

// Jobs for the player's clothes in the bags and in the cabinet, and for the rewards for collecting.
namespace Jobs {

void ChangeClothBag(const Kivra::ClothBagChangeBase& change);
void ChangeClothCabinet(const Kivra::ClothCabinetChangeBase& change);
engine::Routine ApplyClothBagItems(Changes<Kivra::ClothBagChangeBase> changes);
engine::Routine ApplyClothCabinetItems(Changes<Kivra::ClothCabinetChangeBase> changes);
engine::Routine ApplyClothCollectionChange(Changes<Kivra::ClothCollectionChangeBase> changes);
engine::Routine ApplyFurnitureCollectionChange(Changes<Kivra::FurnitureCollectionChangeBase> changes);

}  // namespace Jobs
