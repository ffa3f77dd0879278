#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/construction/Workers.h"
#include "game/world/objects/HolderController.h"
#include "game/world/workshops/FactoryObject.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class FactoryData;
class PropConstruction;

// Shows a factory in the town. The server does the producing. This class updates what is seen when the factory's
// products change and when time passes: the scaffold while the factory is built, the machinery while something is made,
// and a marker over products that wait to be collected.
class FactoryController final : public HolderController {
 public:
  explicit FactoryController(std::shared_ptr<FactoryData> data);

  void SetData(std::shared_ptr<FactoryData> data);
  // Returns the id of the factory's design.
  std::int32_t RefId() const;

  // Call this when the factory's products have changed or one of them is finished.
  void ResetProductState();
  void SetProductAdd(engine::DateTime finishAt, std::int64_t productId);
  void ShowCompleteProducts(const std::vector<std::shared_ptr<Kivra::FactoryProduct>>& completed);
  void ShowCompleteWidget(bool active);

  // Call these when the state of the factory, or its skin, has changed.
  void ChangeFactoryObject();
  void ChangeFactorySkin();

  void CreateCreatureCtrl(bool forceSpawn);
  void RemoveCreatureCtrl() { lemurs.Dismiss(); }
  const Workers::List& GetLemurs() const { return lemurs.All(); }

  void UpdateElement(bool isPlaceable) override;
  void HideCreateElement() override;
  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnLoad() override;
  void OnFree() override;
  void Remove() override;

  std::shared_ptr<FactoryData> Data;
  // At most one is set: Scaffold while the site rises, Object afterwards.
  engine::Ref<FactoryObject> Object;
  engine::Ref<PropConstruction> Scaffold;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

  void TakeSizeFromSkin();
  bool LoadRisingSite();
  void ChooseModel();
  void PlayCompleteSound() const;
  void RemoveCompleteWidget();

  engine::Ref<engine::SceneObject> completeWidget;
  Workers lemurs;
};
