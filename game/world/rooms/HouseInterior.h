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

// The room of a house. Its walls and its floor are divided into slots with the names "001", "002" ..., each with its
// own covering. The edges between its cells are slots for partitions. A `slotNo` counts from 1, an `index` from 0.
class HouseInterior final : public engine::Component {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  // Lets each slot of a wall fade in the same way as the whole wall.
  void InitializeWall();

  // Combine...() draws the slots as one mesh. Release...() separates them, so that each can be touched and changed.
  void CombineWalls();
  void CombineFloors();
  void ReleaseWalls();
  void ReleaseFloors();

  // SetWallpaper() and SetLinoleum() change only the slots in the list. An empty list gives all slots the house's own
  // covering.
  void SetWallpaper(const List<Kivra::WallPaper>& wallpapers);
  void SetWallpaperAll(int bundleNumber, std::string_view name, std::int32_t refID);
  void SetWallpaperSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID);
  void SetLinoleum(const List<Kivra::Linoleum>& linoleums);
  void SetLinoleumAll(int bundleNumber, std::string_view name, std::int32_t refID);
  void SetLinoleumSlot(int index, std::shared_ptr<engine::Material> material, std::int32_t refID);

  // Replaces all partitions of the room with those in the list.
  void SetPartition(const List<Kivra::Partition>& list);
  void SetPartitionSlot(int index, engine::SceneObject* partition, std::int32_t refID);
  engine::SceneObject* FindPartitionBySlot(int slotNo) const;
  void RemovePartitionBySlot(int slotNo);
  // Marks the edge on which the slot lies, so that no furniture is put across it. Removes the mark if `add` is false.
  static void SetGridAttrPartition(const engine::SceneObject& slot, bool add);

  void EnableWarp() { SwitchWarp(true); }
  void DisableWarp() { SwitchWarp(false); }

  static std::shared_ptr<Kivra::Blueprint::House> GetHouseRef();
  // Returns a copy of a covering's material. Logs a warning and returns nullptr if there is no such material.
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

  bool wallsReleased_ = false;  // true after a call of ReleaseWalls(), whose caller will combine the walls again
  bool floorsReleased_ = false;
};
