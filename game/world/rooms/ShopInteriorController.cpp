/*
 * Puts the goods of a shop into the slots of its room and takes them out again. LoadDisplayItems()
 * empties the slots, loads every item in the shop's data and starts the timer for the next goods,
 * while ChageDisplayItem() renews a single slot. Both go through LoadDisplayObject(), which picks
 * a way to show the item by the type of shop and the purpose of the slot. Sold items get a sign
 * instead, and buyerSignList remembers the buyers' pictures so that they can be removed with it.
 */
#include "game/world/rooms/ShopInteriorController.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/tween/RotationTween.h"
#include "game/characters/looks/EquipParts.h"
#include "game/characters/looks/SetupAnimation.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/InteriorObject.h"
#include "game/world/rooms/ShopDisplay.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Npc.h"
#include "schema/wire/Shop.h"

#include <fmt/format.h>

namespace {

// Values of ShopSchedule's Display(), which tells what a slot of the furniture shop is for.
constexpr int kFloorSample = 3, kWallSample = 4, kCarpetRoll = 5;

bool IsSoldOut(const Kivra::ShopItem& item) { return item.State() == Kivra::ShopItemState::SoldOut; }

// Copies the item's state as it is now. A later sale does not show here until the slot is loaded
// again. An existing component is reused, since a mannequin or a slot can be tagged many times.
void TagGoods(engine::SceneObject* goods, const Kivra::ShopItem& item, StorageType storageType) {
  auto* display = GOHelper::GetOrAddComponent<ShopDisplay>(goods);
  display->slotNo = item.SlotNo();
  display->refId = item.ItemRef();
  display->storageType = storageType;
  display->sellingState = item.State();
  display->buyerId = item.BuyerId();
}

// The identity is built from the item, not from the slot, so two slots with the same item share
// one. ShopDisplay::slotNo tells them apart.
void OfferGoods(engine::SceneObject* goods, const Kivra::ShopItem& item, StorageType storageType) {
  GOHelper::GetOrAddComponent<TraitTouchable>(goods);
  GOHelper::GetOrAddComponent<Identity>(goods)->Set(InstanceID(IdentifierType::Display, item.ItemRef()),
                                                    item.ItemRef());
  TagGoods(goods, item, storageType);
}

// Makes the goods a child of the slot and clears their own offset and turn, so they stand just as
// the slot does. Returns nullptr if the model cannot be spawned.
engine::SceneObject* PutOnSlot(engine::SceneObject& slot, E_BUNDLE_TYPE archive, int number, std::string_view name) {
  engine::SceneObject* goods = ResourceHelper::SpawnPrefab(archive, number, name, &slot);
  if (!goods) return nullptr;
  goods->SetLocalPosition({});
  goods->SetLocalAngles({});
  return goods;
}

// Shows an accessory for the back. It keeps turning.
engine::SceneObject* ShowAccessory(engine::SceneObject& slot, const Kivra::Blueprint::Equipment& design) {
  engine::SceneObject* goods = PutOnSlot(slot, E_BUNDLE_TYPE::CharacterEquipment, design.BundleNumber(), design.Name());
  if (!goods) return nullptr;
  // Replaces the zero position from PutOnSlot() and lifts the accessory half a unit above the
  // slot.
  goods->SetLocalPosition({0, 0.5f, 0});
  // The design sets the size on display: a rate of 0.5 shows it at half size.
  goods->SetLocalScale(engine::Vector3(1, 1, 1) * design.DpRate());
  GOHelper::GetOrAddComponent<engine::BoxCollider>(goods);
  goods->SetLayer(LayerDef::touchable);
  auto* turn = engine::TweenComponent::Begin<engine::RotationTween>(goods, 5);
  turn->style = engine::TweenComponent::Style::Loop;
  // A full circle about y ends in the pose where it began, so the loop has no visible jump. The
  // -90 about z is the same at both ends and stays fixed.
  turn->from = {0, 0, -90};
  turn->to = {0, 360, -90};
  return goods;
}

}  // namespace

// Returns nullptr if the building is unknown or is not a shop.
std::shared_ptr<ShopData> ShopInteriorController::Shop() const {
  return std::dynamic_pointer_cast<ShopData>(GetOrNull(DataManager::Instance().Buildings, Data->BuildingId));
}

engine::SceneObject* ShopInteriorController::Slots() const {
  return interiorObject ? GOHelper::FindChild(GetSceneObject(), "SocketDisplay") : nullptr;
}

// The goods go first, because the base class destroys the model and clears interiorObject, after
// which Slots() finds nothing.
void ShopInteriorController::OnFree() {
  UnloadDisplayItems();
  InteriorController::OnFree();
}

void ShopInteriorController::PlayFxDP() {
  if (interiorObject) interiorObject->ChangeFxChange();
}

void ShopInteriorController::LoadDisplayItems() {
  auto shop = Shop();
  if (!shop || !interiorObject) return;
  // Clears what an earlier call put up, so that goods do not pile up in a slot.
  UnloadDisplayItems();
  for (const auto& item : shop->DpItems) LoadDisplayObject(*item);
  interiorObject->SetShopItemStatus(shop->DpExpireAt, static_cast<std::int32_t>(shop->BuildingId.No()));
}

// Clears the slots if the model is there, but removes the pictures in any case. RemoveBuyer()
// takes its entry out of the map, so the loop comes to an end.
void ShopInteriorController::UnloadDisplayItems() {
  if (engine::SceneObject* slots = Slots()) {
    for (Slot* slot : slots->Children()) UnloadDisplayObject(*slot);
  }
  while (!buyerSignList.empty()) RemoveBuyer(buyerSignList.begin()->first);
}

// Empties the slot and removes the buyer's picture before it looks for the new item. If the shop
// lists none with this number, the slot stays empty.
void ShopInteriorController::ChageDisplayItem(std::int32_t slotNo) {
  if (!Slots()) return;
  if (Slot* slot = Slots()->Find(std::to_string(slotNo))) UnloadDisplayObject(*slot);
  RemoveBuyer(slotNo);
  auto shop = Shop();
  if (!shop) return;
  for (const auto& item : shop->DpItems) {
    if (item->SlotNo() == slotNo) LoadDisplayObject(*item);
  }
}

// Sorts the children by name. "Character" and "Frame" belong to the slot and are kept for the next
// item, and the mannequin just loses its clothes. Whatever else is there was put up for the old
// item and is destroyed.
void ShopInteriorController::UnloadDisplayObject(Slot& slot) {
  for (engine::SceneObject* child : slot.Children()) {
    if (child->Name() == "Character") {
      if (auto* mannequin = child->GetComponent<EquipParts>()) mannequin->UnLoad();
      // The mannequin is invisible without clothes. It must not catch the touches on what stands in the slot next.
      if (auto* body = child->GetComponent<engine::Collider>()) body->SetEnabled(false);
    } else if (child->Name() != "Frame") {
      child->SetActive(false);
      child->Destroy();
    }
  }
}

void ShopInteriorController::RemoveBuyer(std::int32_t slotNo) {
  // Yields an empty entry for a slot without a picture, so the call does no harm there. The
  // picture itself may also be gone already, hence the second check.
  auto entry = buyerSignList.extract(slotNo);
  if (entry && entry.mapped()) entry.mapped()->Destroy();
}

void ShopInteriorController::LoadDisplayObject(const Kivra::ShopItem& dpItem) {
  if (!Slots()) return;
  // Slots are found by name, as the plain decimal number: item slot 7 goes to the child "7".
  Slot* slot = Slots()->Find(std::to_string(dpItem.SlotNo()));
  if (!slot) return DCon::LogWarning(fmt::format("Cannot find slot {}", dpItem.SlotNo()));
  auto schedule = Designs().ShopSchedule->Item(dpItem.SlotNo());
  if (!schedule || !Data->BuildingInteriorRef) return;
  // The type of shop is tested first, so the schedule's Display() matters just for the other
  // shops. There, 3 and 4 lead to a framed sample, 5 to a rolled carpet, and other values to plain
  // furniture.
  if (Data->BuildingInteriorRef->ShopType() == Kivra::Blueprint::ShopType::EquipmentShop) {
    LoadDisplayEquipment(*slot, dpItem);
  } else if (schedule->Display() == kFloorSample || schedule->Display() == kWallSample) {
    LoadDisplayFurnitureMaterial(*slot, dpItem);
  } else {
    LoadDisplayFurniture(*slot, dpItem, schedule->Display() == kCarpetRoll);
  }
}

// Returns the sign, or nullptr if it cannot be spawned. The old picture has to go first, because
// the assignment to buyerSignList below would overwrite the reference needed to destroy it.
engine::SceneObject* ShopInteriorController::PutUpSign(Slot& slot, const Kivra::ShopItem& dpItem) {
  RemoveBuyer(dpItem.SlotNo());
  engine::SceneObject* sign = PutOnSlot(slot, E_BUNDLE_TYPE::Prop, 0, "SoldOutA01");
  // A picture needs both a sign to hang over and a known buyer. With a BuyerId of 0 the sign
  // stands alone.
  if (auto* buyer = sign && dpItem.BuyerId() != 0 ? UIPropProfile::Spawn() : nullptr) {
    buyer->SetData(dpItem.BuyerId(), sign, 1.5f, false, 0, false, false);
    buyerSignList[dpItem.SlotNo()] = buyer->object;
  }
  return sign;
}

void ShopInteriorController::LoadDisplayFurniture(Slot& slot, const Kivra::ShopItem& dpItem, bool carpetType) {
  auto design = Designs().Furniture->Item(dpItem.ItemRef());
  if (!design) return;
  // The carpet suffix wins over the design's own flag. A design named "Rug" gives "Rug_Goods" for
  // a carpet slot, else "Rug_dp" if DpPrefab() is set, else "Rug".
  std::string model = design->Name() + (carpetType ? "_Goods" : design->DpPrefab() ? "_dp" : "");
  engine::SceneObject* goods = IsSoldOut(dpItem)
                                   ? PutUpSign(slot, dpItem)
                                   : PutOnSlot(slot, E_BUNDLE_TYPE::Furniture, design->BundleNumber(), model);
  if (!goods) return;
  ResourceHelper::AddTouchIndoorAnim(goods);
  // Applies to the sign as well, so a sold item can still be touched and carries its state and
  // buyer.
  OfferGoods(goods, dpItem, StorageType::Furniture);
  goods->SetLayer(LayerDef::touchable);
}

// Shows a material instead of a model. The frame stays in the slot and gets the sample as its
// picture, or is hidden behind a sign once the item is sold.
void ShopInteriorController::LoadDisplayFurnitureMaterial(Slot& slot, const Kivra::ShopItem& dpItem) {
  auto design = Designs().Furniture->Item(dpItem.ItemRef());
  if (!design) return;
  engine::SceneObject* frame = slot.Find("Frame");
  if (IsSoldOut(dpItem)) {
    engine::SceneObject* sign = PutUpSign(slot, dpItem);
    if (!sign) return;
    ResourceHelper::AddTouchIndoorAnim(sign);
    TagGoods(sign, dpItem, StorageType::Furniture);
  } else if (auto* picture = frame ? frame->GetComponent<engine::MeshRenderer>() : nullptr) {
    auto sample = ResourceHelper::Load<engine::Material>(E_BUNDLE_TYPE::Furniture, design->BundleNumber(),
                                                         design->Name() + "_Goods");
    if (sample) picture->SetSharedMaterial(sample);
  }
  // The slot takes the touch here, not the frame, because the frame is switched off while the item
  // is sold.
  OfferGoods(&slot, dpItem, StorageType::Furniture);
  // Also turns the frame back on when an unsold item follows a sold one.
  if (frame) frame->SetActive(!IsSoldOut(dpItem));
}

void ShopInteriorController::LoadDisplayEquipment(Slot& slot, const Kivra::ShopItem& dpItem) {
  // An item number of 0 means that there is nothing to show.
  if (dpItem.ItemRef() == 0) return;
  engine::SceneObject* goods = nullptr;
  if (IsSoldOut(dpItem)) {
    goods = PutUpSign(slot, dpItem);
  } else {
    auto* mannequin = slot.GetComponentInChildren<EquipParts>();
    auto design = Designs().Equipment->Item(dpItem.ItemRef());
    if (!mannequin || !design) return;
    // An accessory for the back is shown on its own, without the mannequin. Other equipment is
    // worn by it.
    if (EquipmentExtensionMethods::GetSocket(*design) == EquipmentSocket::BodyAcc) {
      goods = ShowAccessory(slot, *design);
    } else {
      SetEquipmentPart(*mannequin, *design);
      goods = mannequin->object;
      // Undoes the switch-off in UnloadDisplayObject(), now that there are clothes to touch again.
      if (auto* body = goods->GetComponent<engine::Collider>()) body->SetEnabled(true);
    }
  }
  if (!goods) return;
  ResourceHelper::AddTouchIndoorAnim(goods);
  OfferGoods(goods, dpItem, StorageType::Equipment);
  slot.SetLayer(LayerDef::collision_touchable);
}

// Dresses the mannequin from scratch: it sets the looks, adds a basic body, face and hair, adds
// the item, loads the result and strikes a pose. Load() has to wait until the parts and settings
// are complete.
void ShopInteriorController::SetEquipmentPart(EquipParts& equipParts, const Kivra::Blueprint::Equipment& equipmentRef) {
  using Kivra::Blueprint::Gender;
  using namespace GameConfig::Contents;
  constexpr std::int32_t kWomansBasics[] = {PartFemaleBodyRefId, PartFemaleFaceRefId, PartFemaleHairRefId};
  constexpr std::int32_t kMansBasics[] = {PartMaleBodyRefId, PartMaleFaceRefId, PartMaleHairRefId};
  const auto& player = *Me().Appearence;
  // Clothes for both genders are shown on a mannequin of the player's own gender.
  Gender gender = equipmentRef.Gender() == Gender::Both ? player.Gender : equipmentRef.Gender();
  equipParts.prefabBone = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, -1, "Bone_human");
  equipParts.partParent = equipParts.object->Find("DRT");
  equipParts.hairColorRefID = player.HairColorRefID;
  equipParts.skinColorRefID = 1;
  equipParts.gender = gender;

  // Removes everything that the mannequin showed before.
  equipParts.datas.clear();
  // These come from the item worn before. Without the reset, a hat after a robe would keep the
  // grade and rarity of the robe.
  equipParts.linkedHairType = 0;
  equipParts.clothGrade = {};
  equipParts.rarity = 1;
  for (std::int32_t basic : gender == Gender::Female ? kWomansBasics : kMansBasics) {
    if (auto part = Designs().Equipment->Item(basic)) equipParts.SetData(*part);
  }
  EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(equipmentRef);
  if (socket == EquipmentSocket::HeadAcc) equipParts.linkedHairType = equipmentRef.LinkedHairType();
  if (socket == EquipmentSocket::Body) {
    equipParts.clothGrade = equipmentRef.Grade();
    equipParts.rarity = equipmentRef.Rarity();
  }
  // An item for another socket adds nothing, and the mannequin shows just its basic parts.
  if (socket == EquipmentSocket::HeadAcc || socket == EquipmentSocket::Body) equipParts.SetData(equipmentRef);
  equipParts.Load();

  auto* pose = equipParts.GetComponent<SetupAnimation>();
  engine::SceneObject* bones = equipParts.object->Find("DRT/BONES");
  // The clothes are loaded by now, so a mannequin without these parts is still dressed but gets no
  // pose.
  if (!pose || !bones) return;
  pose->animation = GOHelper::GetOrAddComponent<engine::Animation>(bones);
  // The prefix follows the gender and the number is drawn at random: a woman with a draw of 2 gets
  // "w_pose2".
  pose->playClip = fmt::format("{}_pose{}", gender == Gender::Male ? "m" : "w", engine::RandomRange(1, 4));
  auto poses = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, -1, "AnimSet_human_pose");
  auto* clips = poses ? poses->Root().GetComponent<engine::Animation>() : nullptr;
  // The clip is borrowed from a shared set of poses and must be added to the mannequin's own
  // animation before ResetPlay() can use it.
  if (auto* clip = clips ? clips->State(pose->playClip) : nullptr) pose->animation->AddClip(clip->Clip(), clip->Name());
  pose->ResetPlay();
}
