#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class MeshCombiner;
namespace engine {
class Material;
}

// The room of a house. Its walls and its floor are cut into slots, "001", "002" ..., that each take a covering of their
// own, and the edges between its cells are slots for partitions. Slots are numbered from 1 and indexed from 0.
class HouseInterior final : public engine::Component {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  // The pieces of a wall fade as the whole wall does.
  void InitializeWall();

  // The slots are drawn as one, or can be touched and changed one by one.
  void CombineWalls();
  void CombineFloors();
  void ReleaseWalls();
  void ReleaseFloors();

  // A list changes the slots that it names; an empty one gives all of them the house's own covering.
  void SetWallpaper(const List<Kivra::WallPaper>& wallpapers);
  void SetWallpaperAll(int bundleNumber, std::string_view name, std::int32_t refID);
  void SetWallpaperSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID);
  void SetLinoleum(const List<Kivra::Linoleum>& linoleums);
  void SetLinoleumAll(int bundleNumber, std::string_view name, std::int32_t refID);
  void SetLinoleumSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID);

  // These, and no others.
  void SetPartition(const List<Kivra::Partition>& list);
  void SetPartitionSlot(int index, engine::SceneObject* partition, std::int32_t refID);
  engine::SceneObject* FindPartitionBySlot(int slotNo) const;
  void RemovePartitionBySlot(int slotNo);
  // Marks the edge of the cell on which the slot lies, so that no furniture is put across it.
  static void SetGridAttrPartition(const engine::SceneObject& slot, bool add);

  void EnableWarp() { SwitchWarp(true); }
  void DisableWarp() { SwitchWarp(false); }

  static std::shared_ptr<Kivra::Blueprint::House> GetHouseRef();
  // A copy of a covering's material. Nothing, and a warning, when the archives lack it.
  static std::shared_ptr<engine::Material> LoadCovering(int bundleNumber, std::string_view name);

  std::vector<engine::Ref<MeshCombiner>> walls, floors;
  engine::Ref<engine::SceneObject> partitions;

 private:
  engine::SceneObject* FindWallSlot(int index) const;
  engine::SceneObject* FindPartitionSlot(int slotNo) const;
  void Cover(engine::SceneObject& slot, std::shared_ptr<engine::Material> material, std::string_view shade) const;
  template <class Change>
  void ChangeWalls(const Change& change);
  template <class Change>
  void ChangeFloors(const Change& change);
  void SwitchWarp(bool on);

  bool wallsReleased_ = false;  // by somebody who will combine them again
  bool floorsReleased_ = false;
};
