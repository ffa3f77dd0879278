#pragma once

#include "game/world/construction/Workers.h"
#include "game/world/objects/HolderController.h"
#include "game/world/workshops/FacilityObject.h"

#include <memory>
#include <string>

class FacilityConstruction;
class FacilityData;

// Brings a facility into the town: a swing, a bench, a tea house. It takes time to build and materials to finish, and
// makes nothing. What it shows is what the server says of it.
class FacilityController final : public HolderController {
 public:
  explicit FacilityController(std::shared_ptr<FacilityData> data);

  void SetData(std::shared_ptr<FacilityData> data);
  engine::SceneObject* GetSceneObject() const override;
  // Its state has changed.
  void ChangeFacilityObject();

  // As many workers as its size calls for, unless it has some. They appear with the next model, or at once.
  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs.All(); }

  // The model of a scaffold of that size.
  static std::string ResouceNameCheck(const Kivra::GrSize& areaSize);

  void OnLoad() override;
  void OnFree() override;
  void Remove() override;

  std::shared_ptr<FacilityData> Data;
  engine::Ref<FacilityObject> Object;
  engine::Ref<FacilityConstruction> Scaffold;  // instead, while it is put up

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
  // False when there is no such scaffold.
  bool PutUpScaffold(const std::string& name);

  Workers lemurs;
};
