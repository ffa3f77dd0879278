#pragma once

#include "engine/scene/Component.h"

#include <memory>

struct AdProductInfo;

// A ware in the advert paper, with its seller and the help that the seller wishes for. Its template is
// UI/Slots/AdItemSlot.
class AdItemSlot final : public engine::Component {
 public:
  // nullptr hides the slot.
  void UpdateView(std::shared_ptr<AdProductInfo> info);
  void ResetLayout();

  void OnPressMaterialItem(engine::SceneObject* pressed);
  void OnReleaseMaterialItem() {}
  void OnClickVisitTown();

  void OnDestroy() override;

  std::shared_ptr<AdProductInfo> adProductInfo;

 private:
  void ShowVisited(bool isVisited) const;
};
