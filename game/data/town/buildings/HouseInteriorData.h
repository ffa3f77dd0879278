#pragma once

#include "game/data/town/buildings/InteriorData.h"

// The floor coverings, wallpapers, partitions and decorations inside a house. An entry with FurnitureRef 0 is a floor
// or a wall without a covering.
class HouseInteriorData final : public InteriorData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  void Set(std::int64_t buildingGroupID, std::int32_t houseRefID, std::int32_t townRefId);

  // The Set functions replace all slots, the Add functions only the slots in the list that is passed.
  void SetLinoleums(List<Kivra::Linoleum> linoleums) { LinoleumList.swap(linoleums); }
  void AddLinoleums(const List<Kivra::Linoleum>& linoleums);
  // Puts the same covering into all floor slots of the house.
  void SetAllLinoleumByRef(std::int32_t furnitureRef);
  void RemoveLinoleumByRef(std::int32_t furnitureRef);
  void RemoveAllLinoleums() { LinoleumList.clear(); }

  void SetWallpapers(List<Kivra::WallPaper> wallpapers) { WallpaperList.swap(wallpapers); }
  void AddWallpapers(const List<Kivra::WallPaper>& wallpapers);
  void SetAllWallpaperByRef(std::int32_t furnitureRef);
  void RemoveWallpaperByRef(std::int32_t furnitureRef);
  void RemoveAllWallpapers() { WallpaperList.clear(); }

  void SetParitions(List<Kivra::Partition> partitions) { PartitionList.swap(partitions); }
  // An entry with FurnitureRef 0 removes the partition from its slot.
  void AddParitions(const List<Kivra::Partition>& partitions);
  void RemoveParitionSlot(std::int16_t slotNo);
  void RemoveParitionByRef(std::int32_t furnitureRef);
  void RemoveAllParitions() { PartitionList.clear(); }

  void SetDecoItems(List<Kivra::DecoItem> decoItems) { DecoList.swap(decoItems); }

  std::shared_ptr<Kivra::Blueprint::House> HouseRef;
  List<Kivra::Linoleum> LinoleumList;
  List<Kivra::WallPaper> WallpaperList;
  List<Kivra::Partition> PartitionList;
  List<Kivra::DecoItem> DecoList;
};
