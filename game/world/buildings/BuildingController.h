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

// Shows a building in the town. The server's data decide what is shown. The build state only decides with which effects
// it appears.
class BuildingController : public HolderController {
 public:
  // Returns the number of the building's design.
  std::int32_t RefId() const { return GetDesign().refID; }
  // Returns the construction site's object while the building rises.
  engine::SceneObject* GetSceneObject() const override;

  // Shows the building anew. Call this after its data or its build state has changed.
  void ChangeBuildingObject();
  // Ignored by kinds of buildings that are never shown under construction.
  virtual void SetEffectType(BuildingBuildState /*state*/) {}

  // Adds two or three workers if the building has none. They appear with the next model, or at once if `forceSpawn` is
  // true.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs_.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs_.All(); }
  // Returns the name of the construction site's model for this size.
  static std::string ResouceNameCheck(const Kivra::GrSize& area);

  void OnFree() override;
  void Remove() override;

  engine::Ref<BuildingObject> Object;
  engine::Ref<BuildingConstruction> Scaffold;  // replaces `Object` while the building rises

 protected:
  // The values that the design records of all kinds have.
  struct Design {
    std::int32_t refID = 0;
    std::shared_ptr<Kivra::GrSize> area;
    std::shared_ptr<Kivra::Vector2f> pivotOffset;
    int bundleNumber = -1;
    std::string exterior;
    bool hasSocket = false;
  };
  // How far the construction is, according to the server.
  enum class Progress { BeingBuilt, WaitsForPlayer, Finished };

  explicit BuildingController(const BuildingData& data);

  // All fields are empty if the tables do not have the design.
  virtual Design GetDesign() const = 0;
  virtual bool IsFinished() const { return true; }
  // Call this in the constructor of each kind.
  void TakeSizeFromDesign();

  // For each kind's OnLoad(). Both functions return true only if the finished building is shown at once, without being
  // unveiled.
  bool LoadFinished();
  bool LoadByState(BuildingBuildState state, Progress progress = Progress::Finished, engine::DateTime buildAt = {});
  // Creates `Object` without a model. Returns false if that fails.
  bool CreateHolder();

  ModelHolder* Holder() const override;
  void ForgetHolder() override { Object = nullptr; }

 private:
  void LoadRisingSite(const std::string& siteName, const Kivra::GrSize& area);

  Workers lemurs_;
};

// Base of a kind of building that has its own kind of data.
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
