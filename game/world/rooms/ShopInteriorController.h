#pragma once

#include "game/world/rooms/BuildingInteriorController.h"

#include <map>

class EquipParts;
class ShopData;

// The inside of a shop. Its goods stand in numbered slots: as they are, in a frame or on a mannequin. Goods that are
// sold are replaced with a sign, with the picture of the buyer over it.
class ShopInteriorController final : public BuildingInteriorController<ShopInteriorData> {
 public:
  using BuildingInteriorController::BuildingInteriorController;

  void LoadDisplayItems();
  void ChageDisplayItem(std::int32_t slotNo);
  void UnloadDisplayItems();
  // Plays the sparkle for new goods.
  void PlayFxDP();

  void OnFree() override;

 private:
  using Slot = engine::SceneObject;

  void OnSpawned() override { LoadDisplayItems(); }
  std::shared_ptr<ShopData> Shop() const;
  engine::SceneObject* Slots() const;

  static void UnloadDisplayObject(Slot& slot);
  void LoadDisplayObject(const Kivra::ShopItem& dpItem);
  void LoadDisplayFurniture(Slot& slot, const Kivra::ShopItem& dpItem, bool carpetType);
  void LoadDisplayFurnitureMaterial(Slot& slot, const Kivra::ShopItem& dpItem);
  void LoadDisplayEquipment(Slot& slot, const Kivra::ShopItem& dpItem);
  static void SetEquipmentPart(EquipParts& equipParts, const Kivra::Blueprint::Equipment& equipmentRef);
  engine::SceneObject* PutUpSign(Slot& slot, const Kivra::ShopItem& dpItem);
  void RemoveBuyer(std::int32_t slotNo);

  std::map<std::int32_t, engine::Ref<engine::SceneObject>> buyerSignList;  // the pictures of the buyers, by slot number
};
