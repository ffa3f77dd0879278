#pragma once

#include "game/world/rooms/InteriorController.h"

#include <vector>

class HouseInterior;
class HouseInteriorData;

// The room of a house, with its coverings, partitions and furniture. Without a model nothing happens; slots count
// from 1.
class HouseInteriorController final : public InteriorController {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  explicit HouseInteriorController(std::shared_ptr<HouseInteriorData> data);

  // Once the room's cells are loaded.
  void ApplyRoomDeco();
  void InitializeWall();

  void SetWallpaper(const List<Kivra::WallPaper>& wallpapers);
  void SetWallpaperAll(std::int32_t furnitureRef);
  void SetLinoleum(const List<Kivra::Linoleum>& linoleums);
  void SetLinoleumAll(std::int32_t furnitureRef);
  // For slots that are released. What is no covering gives the house's own.
  void SetWallpaperBySlot(int slotNo, std::int32_t furnitureRef);
  void SetLinoleumBySlot(int slotNo, std::int32_t furnitureRef);

  void SetPartition(const List<Kivra::Partition>& partitions);
  engine::SceneObject* FindPartitionBySlot(int slotNo) const;
  void RemovePartitionBySlot(int slotNo);

  // While the player changes coverings the slots lie apart, and the way out is closed.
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
