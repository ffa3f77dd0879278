/*
 * Connects the stored data of a house's room with the HouseInterior component on its model.
 * ApplyRoomDeco() lays out everything that `Data` lists, and the other methods make single
 * changes. They turn furniture references into designs and pass these on to Room(). Without a
 * model Room() is nullptr, and changes to coverings and partitions do nothing.
 */
#include "game/world/rooms/HouseInteriorController.h"

#include "engine/scene/SceneObject.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInterior.h"
#include "game/world/rooms/InteriorObject.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Interior.h"

// Tries `furnitureRef` first and then `otherwise`. With references 0 and 12, the result is design
// 12 if there is no design 0. It is nullptr if neither exists.
static std::shared_ptr<Kivra::Blueprint::Furniture> CoveringDesign(std::int32_t furnitureRef,
                                                                   std::int32_t otherwise = 0) {
  const auto& furniture = *Designs().Furniture;
  auto design = furniture.Item(furnitureRef);
  return design ? design : furniture.Item(otherwise);
}

HouseInteriorController::HouseInteriorController(std::shared_ptr<HouseInteriorData> data)
    : InteriorController(data->InteriorId), Data(std::move(data)) {}

std::int32_t HouseInteriorController::RefId() const { return Data->HouseRef ? Data->HouseRef->ID() : 0; }
std::string HouseInteriorController::ResName() const { return Data->HouseRef ? Data->HouseRef->InteriorName() : ""; }
int HouseInteriorController::BundleNumber() const {
  return Data->HouseRef ? Data->HouseRef->BundleNumberInterior() : 0;
}

// Looks the component up at each call, so no pointer outlives the model.
HouseInterior* HouseInteriorController::Room() const {
  return interiorObject ? interiorObject->GetComponent<HouseInterior>() : nullptr;
}

void HouseInteriorController::ApplyRoomDeco() {
  // Comes first so that the wall slots have their fading component when SetWallpaperSlot() marks
  // it as changed.
  InitializeWall();
  // Gives all slots the house's own covering first, because the lists need not name every slot.
  if (!Data->WallpaperList.empty()) SetWallpaper({});
  if (!Data->LinoleumList.empty()) SetLinoleum({});
  // If the list is empty, the step above was skipped and this call itself lays the house's own
  // wallpaper, so the walls are not covered twice.
  SetWallpaper(Data->WallpaperList);
  SetLinoleum(Data->LinoleumList);
  SetPartition(Data->PartitionList);
  // Does not need the room's model. A piece that already has the same number is replaced, so
  // applying the decoration again makes no duplicates.
  for (const auto& item : Data->DecoList) FurnitureManager::Instance().Spawn(*item);
}

void HouseInteriorController::InitializeWall() {
  if (Room()) Room()->InitializeWall();
}

void HouseInteriorController::SetWallpaper(const List<Kivra::WallPaper>& wallpapers) {
  if (Room()) Room()->SetWallpaper(wallpapers);
}

void HouseInteriorController::SetLinoleum(const List<Kivra::Linoleum>& linoleums) {
  if (Room()) Room()->SetLinoleum(linoleums);
}

// An unknown design changes nothing here. Only the methods for a single slot fall back on the
// house's own covering.
void HouseInteriorController::SetWallpaperAll(std::int32_t furnitureRef) {
  auto design = CoveringDesign(furnitureRef);
  if (Room() && design) Room()->SetWallpaperAll(design->BundleNumber(), design->Name(), design->ID());
}

void HouseInteriorController::SetLinoleumAll(std::int32_t furnitureRef) {
  auto design = CoveringDesign(furnitureRef);
  if (Room() && design) Room()->SetLinoleumAll(design->BundleNumber(), design->Name(), design->ID());
}

void HouseInteriorController::SetWallpaperBySlot(int slotNo, std::int32_t furnitureRef) {
  auto house = HouseInterior::GetHouseRef();
  auto design = CoveringDesign(furnitureRef, house ? house->WallPaperID() : 0);
  if (!Room() || !design) return;
  // Slot 1 is index 0, and the count continues from wall to wall. This call goes straight to the
  // slot without releasing the walls, which is why they must be released already.
  Room()->SetWallpaperSlot(slotNo - 1, HouseInterior::LoadCovering(design->BundleNumber(), design->Name()),
                           design->ID());
}

void HouseInteriorController::SetLinoleumBySlot(int slotNo, std::int32_t furnitureRef) {
  auto house = HouseInterior::GetHouseRef();
  auto design = CoveringDesign(furnitureRef, house ? house->LinoleumID() : 0);
  if (!Room() || !design) return;
  // Changes the slot of this number in every floor that has one, because floor numbers do not
  // continue from one floor to the next.
  Room()->SetLinoleumSlot(slotNo - 1, HouseInterior::LoadCovering(design->BundleNumber(), design->Name()),
                          design->ID());
}

void HouseInteriorController::SetPartition(const List<Kivra::Partition>& partitions) {
  if (Room()) Room()->SetPartition(partitions);
}

engine::SceneObject* HouseInteriorController::FindPartitionBySlot(int slotNo) const {
  return Room() ? Room()->FindPartitionBySlot(slotNo) : nullptr;
}

// Also frees the edge in the grid, so that furniture can be put across it again.
void HouseInteriorController::RemovePartitionBySlot(int slotNo) {
  if (Room()) Room()->RemovePartitionBySlot(slotNo);
}

// Until CombineLinoleumWallpaper() is called, changes to coverings leave the slots separate, even
// those made with whole lists.
void HouseInteriorController::ReleaseLinoleumWallpaper() {
  if (!Room()) return;
  Room()->ReleaseWalls();
  Room()->ReleaseFloors();
}

// Must follow ReleaseLinoleumWallpaper() when the changes are done, or the slots go on being drawn
// one by one.
void HouseInteriorController::CombineLinoleumWallpaper() {
  if (!Room()) return;
  Room()->CombineWalls();
  Room()->CombineFloors();
}

void HouseInteriorController::EnableWarp() {
  if (Room()) Room()->EnableWarp();
}

void HouseInteriorController::DisableWarp() {
  if (Room()) Room()->DisableWarp();
}
