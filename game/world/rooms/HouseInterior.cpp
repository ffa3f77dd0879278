/*
 * Dresses the room of a house with wallpaper, linoleum and partitions. Lists from the wire are
 * matched with furniture designs, whose materials or models then go to numbered slots. Walls and
 * floors are normally drawn combined, so a change to a whole list releases the slots, changes them
 * and combines them again, unless a caller has already released them. The methods for a single
 * slot do not do this themselves. Partitions are separate objects, and each also marks an edge in
 * the grid.
 */
#include "game/world/rooms/HouseInterior.h"

#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/effects/VFXTransparentWall.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/markers/Warp.h"
#include "game/world/rooms/MeshCombiner.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Interior.h"

#include <fmt/format.h>

#include <cmath>

static const engine::Declares<HouseInterior> declaredHouseInterior("HouseInterior", [](auto& type) {
  type.Field("walls", &HouseInterior::walls);
  type.Field("floors", &HouseInterior::floors);
  type.Field("partitions", &HouseInterior::partitions);
});

namespace {

// Pads to three digits: slot 7 is "007".
std::string SlotName(int slotNo) { return fmt::format("{:03}", slotNo); }

std::shared_ptr<Kivra::Blueprint::Furniture> FurnitureRow(std::int32_t refID) {
  return Designs().Furniture->Item(refID);
}

// Makes the slot touchable and gives it an identity that counts from 1: index 4 becomes number 5.
void NameSlot(engine::SceneObject* slot, IdentifierType type, int index, std::int32_t refID) {
  GOHelper::GetOrAddComponent<Identity>(slot)->Set(InstanceID(type, index + 1), refID);
  GOHelper::GetOrAddComponent<TraitTouchable>(slot);
}

// A covering whose design is unknown gets the plain one, and is skipped if there is none either.
// Slot numbers become indexes here: `SlotNo()` 3 is passed on as 2. Each entry loads its own copy
// of the material.
template <class Coverings, class SetSlot>
void LayCoverings(const Coverings& coverings, const std::shared_ptr<Kivra::Blueprint::Furniture>& plain,
                  SetSlot setSlot) {
  for (const auto& covering : coverings) {
    auto design = FurnitureRow(covering->FurnitureRef());
    if (!design) design = plain;
    if (!design) continue;
    setSlot(covering->SlotNo() - 1, HouseInterior::LoadCovering(design->BundleNumber(), design->Name()), design->ID());
  }
}

// Clears the grid mark along with the partition, or furniture could still not be put across the
// empty edge. The slot itself remains for the next partition.
void EmptyPartitionSlot(engine::SceneObject& slot) {
  HouseInterior::SetGridAttrPartition(slot, false);
  TransformExtensions::RemoveChildren(&slot);
}

}  // namespace

// The design of the interior in the current scene comes first, then that of the house in
// DataManager. The result may be nullptr, so callers must test it.
std::shared_ptr<Kivra::Blueprint::House> HouseInterior::GetHouseRef() {
  DataManager& data = DataManager::Instance();
  if (auto design = Designs().House->Item(data.GetWorldScene().InteriorRefID)) return design;
  auto house = data.GetHouse();
  return house ? house->HouseRef : nullptr;
}

std::shared_ptr<engine::Material> HouseInterior::LoadCovering(int bundleNumber, std::string_view name) {
  auto original = ResourceHelper::Load<engine::Material>(E_BUNDLE_TYPE::Furniture, bundleNumber, name);
  if (original) return std::make_shared<engine::Material>(*original);
  DCon::LogWarning(fmt::format("Cannot find covering {}", name));
  return nullptr;
}

void HouseInterior::InitializeWall() {
  for (const auto& group : walls) {
    auto* whole = group->GetComponent<VFXTransparentWall>();
    if (!whole) continue;
    for (engine::SceneObject* slot : group->object->Children()) {
      auto* piece = GOHelper::GetOrAddComponent<VFXTransparentWall>(slot);
      // The slots take the angle offset of their wall, so that they face the same way as the
      // whole.
      piece->forwardEulerOffset = whole->forwardEulerOffset;
      piece->Hide();
    }
  }
}

void HouseInterior::CombineWalls() {
  wallsReleased_ = false;
  for (const auto& group : walls) {
    group->Combine();
    // The whole wall now has the materials of its slots, which may be faded. So its own fading begins anew.
    if (auto* whole = group->GetComponent<VFXTransparentWall>()) {
      // Hide() is called only to begin the fading anew, so the wall's own `hide` is put back
      // afterwards.
      bool wasHiding = whole->hide;
      whole->Hide();
      whole->hide = wasHiding;
      whole->SetDirty();
    }
  }
}

void HouseInterior::CombineFloors() {
  floorsReleased_ = false;
  for (const auto& group : floors) group->Combine();
}

void HouseInterior::ReleaseWalls() {
  wallsReleased_ = true;
  for (const auto& group : walls) {
    group->Release();
    auto* whole = group->GetComponent<VFXTransparentWall>();
    if (!whole) continue;
    for (engine::SceneObject* slot : group->object->Children()) {
      // Passes the state of the whole wall to its slots, which are now drawn in its place.
      GOHelper::GetOrAddComponent<VFXTransparentWall>(slot)->Restore(*whole);
    }
  }
}

void HouseInterior::ReleaseFloors() {
  floorsReleased_ = true;
  for (const auto& group : floors) group->Release();
}

// Walls that are already released stay released, because the caller of ReleaseWalls() will combine
// them. Otherwise they would be combined in the middle of the player's changes.
template <class Change>
void HouseInterior::ChangeWalls(const Change& change) {
  if (wallsReleased_) return change();
  ReleaseWalls();
  change();
  CombineWalls();
}

template <class Change>
void HouseInterior::ChangeFloors(const Change& change) {
  if (floorsReleased_) return change();
  ReleaseFloors();
  change();
  CombineFloors();
}

void HouseInterior::Cover(engine::SceneObject& slot, std::shared_ptr<engine::Material> material,
                          std::string_view shade) const {
  auto* renderer = slot.GetComponent<engine::MeshRenderer>();
  if (!renderer) return;
  auto house = GetHouseRef();
  // The shade belongs to the room, not to the covering. For an object named "Room" and the shade
  // "Wall", the texture is "AO/Room_Wall_AO".
  auto occlusion =
      ResourceHelper::Load<engine::Texture>(E_BUNDLE_TYPE::Interior, house ? house->BundleNumberInterior() : -1,
                                            fmt::format("AO/{}_{}_AO", object->Name(), shade));
  renderer->SetSharedMaterial(std::move(material));
  // Must follow SetSharedMaterial(), because the texture is set on the material that the renderer
  // has by then.
  renderer->Material()->Set("_OcclusionTex", std::move(occlusion));
}

// The numbers of the slots continue from one wall to the next.
engine::SceneObject* HouseInterior::FindWallSlot(int index) const {
  // `before` counts the slots of the walls already passed. With walls of 4 and 6 slots, index 5
  // passes the first wall and gives 5 - 4 + 1 = 2, so it is "002" in the second.
  int before = 0;
  for (const auto& group : walls) {
    int count = group->object->ChildCount();
    if (index >= before + count) {
      before += count;
    } else if (engine::SceneObject* slot = group->object->Find(SlotName(index - before + 1))) {
      return slot;
    }
  }
  return nullptr;
}

void HouseInterior::SetWallpaperSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID) {
  engine::SceneObject* slot = FindWallSlot(index);
  // A covering that could not be loaded leaves the slot with its old one.
  if (!slot || !material) return;
  NameSlot(slot, IdentifierType::WallPaper, index, refID);
  Cover(*slot, std::move(material), "Wall");
  if (auto* piece = slot->GetComponent<VFXTransparentWall>()) piece->SetDirty();
}

void HouseInterior::SetWallpaperAll(int bundleNumber, std::string_view name, std::int32_t refID) {
  auto material = LoadCovering(bundleNumber, name);
  ChangeWalls([&] {
    // `index` runs on across the walls, as FindWallSlot() expects: walls of 4 and 6 slots get
    // indexes 0 to 9. All slots receive the same material.
    int index = 0;
    for (const auto& group : walls) {
      for (int left = group->object->ChildCount(); left > 0; --left) SetWallpaperSlot(index++, material, refID);
    }
  });
}

// `plain` is the house's own wallpaper. It stands in for unknown designs in the list and covers
// everything if the list is empty. With an empty list and no plain design, the walls stay as they
// are.
void HouseInterior::SetWallpaper(const List<Kivra::WallPaper>& wallpapers) {
  auto house = GetHouseRef();
  auto plain = house ? FurnitureRow(house->WallPaperID()) : nullptr;
  if (!wallpapers.empty()) {
    ChangeWalls([&] { LayCoverings(wallpapers, plain, std::bind_front(&HouseInterior::SetWallpaperSlot, this)); });
  } else if (plain) {
    SetWallpaperAll(plain->BundleNumber(), plain->Name(), plain->ID());
  }
}

// Unlike on walls, the numbers begin anew in each floor, so one index covers the slot of that
// number in every floor that has it. The material is therefore copied, not moved, into Cover().
void HouseInterior::SetLinoleumSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID) {
  for (const auto& group : floors) {
    engine::SceneObject* slot = group->object->Find(SlotName(index + 1));
    if (!slot || !material) continue;
    NameSlot(slot, IdentifierType::Linoleum, index, refID);
    Cover(*slot, material, "linoleum");
  }
}

void HouseInterior::SetLinoleumAll(int bundleNumber, std::string_view name, std::int32_t refID) {
  auto material = LoadCovering(bundleNumber, name);
  ChangeFloors([&] {
    for (const auto& group : floors) {
      // Counts by the slots of each floor, so that a floor with more slots than the others is
      // covered to its end.
      for (int index = 0; index < group->object->ChildCount(); ++index) SetLinoleumSlot(index, material, refID);
    }
  });
}

void HouseInterior::SetLinoleum(const List<Kivra::Linoleum>& linoleums) {
  auto house = GetHouseRef();
  auto plain = house ? FurnitureRow(house->LinoleumID()) : nullptr;
  if (!linoleums.empty()) {
    ChangeFloors([&] { LayCoverings(linoleums, plain, std::bind_front(&HouseInterior::SetLinoleumSlot, this)); });
  } else if (plain) {
    SetLinoleumAll(plain->BundleNumber(), plain->Name(), plain->ID());
  }
}

engine::SceneObject* HouseInterior::FindPartitionSlot(int slotNo) const {
  return partitions ? partitions->Find(SlotName(slotNo)) : nullptr;
}

void HouseInterior::SetPartition(const List<Kivra::Partition>& list) {
  if (!partitions) return;
  // Empties all slots first, so that partitions missing from the list disappear together with
  // their marks.
  for (engine::SceneObject* slot : partitions->Children()) EmptyPartitionSlot(*slot);
  for (const auto& partition : list) {
    auto design = FurnitureRow(partition->FurnitureRef());
    // Looks for the slot before a model is made, because SetPartitionSlot() would leave a model
    // without a slot unattached.
    if (!design || !FindPartitionSlot(partition->SlotNo())) continue;
    auto* made = ResourceHelper::CreateFurniture(design->BundleNumber(), design->ID(), design->Name(), nullptr);
    if (made) SetPartitionSlot(partition->SlotNo() - 1, made, design->ID());
  }
}

void HouseInterior::SetPartitionSlot(int index, engine::SceneObject* partition, std::int32_t refID) {
  engine::SceneObject* slot = FindPartitionSlot(index + 1);
  if (!slot) return;
  // Must come before the new mark is set, because it removes the mark of the same edge.
  EmptyPartitionSlot(*slot);
  SetGridAttrPartition(*slot, true);
  // The identity goes to the partition and not to its slot, so it disappears with the partition.
  // Index 2 means slot "003" and number 3.
  NameSlot(partition, IdentifierType::Partition, index, refID);
  partition->SetParent(slot, false);
  partition->SetLocalPosition({});
  partition->SetLocalAngles({});
}

engine::SceneObject* HouseInterior::FindPartitionBySlot(int slotNo) const {
  engine::SceneObject* slot = FindPartitionSlot(slotNo);
  // A slot holds its partition as its child, so an empty slot gives nullptr.
  return slot ? slot->FirstChild() : nullptr;
}

void HouseInterior::RemovePartitionBySlot(int slotNo) {
  if (engine::SceneObject* slot = FindPartitionSlot(slotNo)) EmptyPartitionSlot(*slot);
}

void HouseInterior::SetGridAttrPartition(const engine::SceneObject& slot, bool add) {
  using enum Kivra::Blueprint::Direction;
  // The slot's angle tells which way the edge runs. Other directions than these four set no mark.
  auto direction = MathFunctions::GetDirectionFromAngle(slot.LocalAngles().y);
  bool runsAlongX = direction == South || direction == North;
  if (!runsAlongX && direction != East && direction != West) return;
  const engine::Vector3& at = slot.LocalPosition();
  // A slot along x at x 2.5, z 3 marks cell 3, 3 with `PartitionR`. One across it at x 2, z 3.5
  // marks cell 2, 4 with `PartitionV`. Removing a mark computes the cell anew, so a slot must not
  // move while it is marked.
  GridPos cell(static_cast<int>(std::ceil(at.x)), static_cast<int>(runsAlongX ? std::floor(at.z) : std::ceil(at.z)));
  GridSystem::Instance().SetPartition(cell, runsAlongX ? GridOccupants::PartitionR : GridOccupants::PartitionV, add);
}

void HouseInterior::SwitchWarp(bool on) {
  // A room without a warp is left as it is.
  if (auto* warp = GetComponentInChildren<Warp>(true)) warp->object->SetActive(on);
}
