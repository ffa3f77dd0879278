#pragma once

#include "game/data/town/buildings/InteriorData.h"

// What a house looks like inside. A floor or wall slot without a covering is bare and keeps its entry, with
// FurnitureRef 0; a partition slot without a partition has none.
class HouseInteriorData final : public InteriorData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  void Set(std::int64_t buildingGroupID, std::int32_t houseRefID, std::int32_t townRefId);

  // Add changes the slots that are named, and leaves the others as they are.
  void SetLinoleums(List<Kivra::Linoleum> linoleums) { LinoleumList.swap(linoleums); }
  void AddLinoleums(const List<Kivra::Linoleum>& linoleums);
  // The same covering in all slots that the house has.
  void SetAllLinoleumByRef(std::int32_t furnitureRef);
  void RemoveLinoleumByRef(std::int32_t furnitureRef);
  void RemoveAllLinoleums() { LinoleumList.clear(); }

  void SetWallpapers(List<Kivra::WallPaper> wallpapers) { WallpaperList.swap(wallpapers); }
  void AddWallpapers(const List<Kivra::WallPaper>& wallpapers);
  void SetAllWallpaperByRef(std::int32_t furnitureRef);
  void RemoveWallpaperByRef(std::int32_t furnitureRef);
  void RemoveAllWallpapers() { WallpaperList.clear(); }

  void SetParitions(List<Kivra::Partition> partitions) { PartitionList.swap(partitions); }
  // One with FurnitureRef 0 takes the slot's partition away.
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
