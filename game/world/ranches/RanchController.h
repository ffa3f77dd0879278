#pragma once

#include "game/world/construction/Workers.h"
#include "game/world/objects/HolderController.h"
#include "game/world/ranches/RanchObject.h"

#include <memory>
#include <string>
#include <vector>

class LivestockController;
class RanchConstruction;
class RanchData;

// Shows a ranch in the town: first a building site that rises, then a scaffold until the player completes it, then the
// ranch itself. Also finds places for the ranch's animals.
class RanchController final : public HolderController {
 public:
  explicit RanchController(std::shared_ptr<RanchData> data);
  void SetData(std::shared_ptr<RanchData> data);

  static std::string ResouceNameCheck(const Kivra::GrSize& areaSize);
  engine::SceneObject* GetSceneObject() const override;
  // Call this when the state of the ranch has changed.
  void ChangeRanchObject();
  void CompleteConstruction();

  // Hires two or three workers, unless the ranch has some. With `forceSpawn` they are seen at once, else when the model
  // of the scaffold is loaded.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs.All(); }

  // Returns the controllers of the ranch's animals.
  std::vector<std::shared_ptr<LivestockController>> Animals() const;
  void ShowLivestocks() { SetLiveStockView(true); }
  void HideLivestocks() { SetLiveStockView(false); }
  void SetLiveStockView(bool active);
  // Returns the cells on which the server has the ranch, even while the player is dragging it elsewhere.
  GridRect Footprint() const;
  // Returns a random cell inside the fence where the animal keeps clear of all others. With `checkLineOfWalk` it also
  // keeps clear of them on the way from `currentPos`, because an animal may stop at any moment, and one that stands
  // inside another cannot be touched. If the ranch is too crowded, returns the cell with the most room that was found,
  // or `currentPos` if the way there leads through the cell of another animal.
  engine::Vector2 GetEmptyGridPos(const InstanceID& target, bool checkLineOfWalk = false,
                                  engine::Vector2 currentPos = {}) const;

  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void OnLoad() override;
  void OnFree() override;
  void OnPlace() override;
  void Remove() override;

  std::shared_ptr<RanchData> Data;
  engine::Ref<RanchObject> Object;          // empty while the ranch is not loaded or its site rises
  engine::Ref<RanchConstruction> Scaffold;  // set only while the site rises

 protected:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

 private:
  bool LoadRisingSite(const std::string& siteName);

  Workers lemurs;
};
