#pragma once

#include "engine/scene/Component.h"

#include <memory>

struct AdProductInfo;

// A ware in the advert paper, with who sells it and what help they would like. Its template is UI/Slots/AdItemSlot.
class AdItemSlot final : public engine::Component {
 public:
  // Nothing is an empty place.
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
