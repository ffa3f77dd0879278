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

// A factory in the town. The server does the producing; this keeps the picture in step with the queue and the clock:
// the scaffold while it is built, the machinery while something is made, a marker over what waits to be collected.
class FactoryController final : public HolderController {
 public:
  explicit FactoryController(std::shared_ptr<FactoryData> data);

  void SetData(std::shared_ptr<FactoryData> data);
  // Of its design.
  std::int32_t RefId() const;

  // The queue has changed, or a product's time has come.
  void ResetProductState();
  void SetProductAdd(engine::DateTime finishAt, std::int64_t productId);
  void ShowCompleteProducts(const std::vector<std::shared_ptr<Kivra::FactoryProduct>>& completed);
  void ShowCompleteWidget(bool active);

  // Its state has changed; its skin.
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
  // Never both: the site rises first, and the object takes over.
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
