#pragma once

#include "game/world/rooms/InteriorController.h"

#include <vector>

class HouseInterior;
class HouseInteriorData;

// The room of a house, with its coverings, partitions and furniture. While the room has no model, its coverings and
// partitions cannot be changed. Slots count from 1.
class HouseInteriorController final : public InteriorController {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  explicit HouseInteriorController(std::shared_ptr<HouseInteriorData> data);

  // Call this after the room's cells have been loaded.
  void ApplyRoomDeco();
  void InitializeWall();

  void SetWallpaper(const List<Kivra::WallPaper>& wallpapers);
  void SetWallpaperAll(std::int32_t furnitureRef);
  void SetLinoleum(const List<Kivra::Linoleum>& linoleums);
  void SetLinoleumAll(std::int32_t furnitureRef);
  // Call these only while the slots are released. With `furnitureRef` 0, the slot gets the house's own covering.
  void SetWallpaperBySlot(int slotNo, std::int32_t furnitureRef);
  void SetLinoleumBySlot(int slotNo, std::int32_t furnitureRef);

  void SetPartition(const List<Kivra::Partition>& partitions);
  engine::SceneObject* FindPartitionBySlot(int slotNo) const;
  void RemovePartitionBySlot(int slotNo);

  // While the player changes coverings or partitions, the slots are released and the way out is closed.
  void ReleaseLinoleumWallpaper();
  void CombineLinoleumWallpaper();
  void EnableWarp();
  void DisableWarp();

  HouseInterior* Room() const;

  std::int32_t RefId() const override;
  std::string ResName() const override;
  int BundleNumber() const override;

  const std::shared_ptr<HouseInteriorData> Data;
};
