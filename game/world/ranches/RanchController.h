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

// Brings a ranch into the town: first a site that rises, then a scaffold until the player completes it, then the ranch
// itself. It also finds room for its animals.
class RanchController final : public HolderController {
 public:
  explicit RanchController(std::shared_ptr<RanchData> data);
  void SetData(std::shared_ptr<RanchData> data);

  static std::string ResouceNameCheck(const Kivra::GrSize& areaSize);
  engine::SceneObject* GetSceneObject() const override;
  // Its state has changed.
  void ChangeRanchObject();
  void CompleteConstruction();

  // Two or three workers, unless it has some. They are seen when the scaffold's model comes, or at once.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs.All(); }

  // Those of its animals that are in the town.
  std::vector<std::shared_ptr<LivestockController>> Animals() const;
  void ShowLivestocks() { SetLiveStockView(true); }
  void HideLivestocks() { SetLiveStockView(false); }
  void SetLiveStockView(bool active);
  // Where the server has it, wherever the player is dragging it.
  GridRect Footprint() const;
  // A cell inside the fence where the animal is beside all others, and on the way there, too: any may stop at any
  // moment, and one that stands in another hides it from the finger. When all is crowded it gets the roomiest that was
  // found, but stays where it is rather than walk through the cell of another.
  engine::Vector2 GetEmptyGridPos(const InstanceID& target, bool checkLineOfWalk = false,
                                  engine::Vector2 currentPos = {}) const;

  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void OnLoad() override;
  void OnFree() override;
  void OnPlace() override;
  void Remove() override;

  std::shared_ptr<RanchData> Data;
  engine::Ref<RanchObject> Object;          // while it is loaded and does not rise
  engine::Ref<RanchConstruction> Scaffold;  // while it rises

 protected:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

 private:
  bool LoadRisingSite(const std::string& siteName);

  Workers lemurs;
};
