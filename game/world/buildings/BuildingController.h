#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/construction/Workers.h"
#include "game/world/objects/HolderController.h"

#include <memory>
#include <string>

class BuildingConstruction;
class BuildingData;
class BuildingObject;
enum class BuildingBuildState;

// Brings a building into the town. What it shows is what the server says of it; its build state only tells with what
// show that appears.
class BuildingController : public HolderController {
 public:
  // Of its design.
  std::int32_t RefId() const { return GetDesign().refID; }
  // The site's, while that rises.
  engine::SceneObject* GetSceneObject() const override;

  // Its data or its build state has changed.
  void ChangeBuildingObject();
  // Kinds that are never seen being built do not keep it.
  virtual void SetEffectType(BuildingBuildState /*state*/) {}

  // Two or three workers, unless it has some. They appear with the next model, or at once.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs_.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs_.All(); }
  // The model of a site of that size.
  static std::string ResouceNameCheck(const Kivra::GrSize& area);

  void OnFree() override;
  void Remove() override;

  engine::Ref<BuildingObject> Object;
  engine::Ref<BuildingConstruction> Scaffold;  // instead, while it rises

 protected:
  // What all kinds' design records have.
  struct Design {
    std::int32_t refID = 0;
    std::shared_ptr<Kivra::GrSize> area;
    std::shared_ptr<Kivra::Vector2f> pivotOffset;
    int bundleNumber = -1;
    std::string exterior;
    bool hasSocket = false;
  };
  // How far the server says that it is built.
  enum class Progress { BeingBuilt, WaitsForPlayer, Finished };

  explicit BuildingController(const BuildingData& data);

  // All empty when the tables lack it.
  virtual Design GetDesign() const = 0;
  virtual bool IsFinished() const { return true; }
  // For a kind's constructor.
  void TakeSizeFromDesign();

  // The loads, of which each kind takes one. False when no finished building stands there afterwards, or one that is
  // being unveiled.
  bool LoadFinished();
  bool LoadByState(BuildingBuildState state, Progress progress = Progress::Finished, engine::DateTime buildAt = {});
  // An empty one; false when there is none to be had.
  bool CreateHolder();

  ModelHolder* Holder() const override;
  void ForgetHolder() override { Object = nullptr; }

 private:
  void LoadRisingSite(const std::string& siteName, const Kivra::GrSize& area);

  Workers lemurs_;
};

// A kind of building, with its kind of data.
template <class KindData>
class BuildingKind : public BuildingController {
 public:
  void SetData(std::shared_ptr<KindData> data) {
    Data = std::move(data);
    SetID(Data->BuildingId);
  }

  std::shared_ptr<KindData> Data;

 protected:
  explicit BuildingKind(std::shared_ptr<KindData> data) : BuildingController(*data), Data(std::move(data)) {}
};
