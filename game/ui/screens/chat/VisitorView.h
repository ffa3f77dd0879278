#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <memory>

class AvatarData;

// Who is in the town, in the place of the town's chat. A touch looks for them, or offers them a trade.
class VisitorView final : public engine::Component {
 public:
  void Start() override;
  void OnEnable() override { updateVisitorNow = true; }
  void Update() override;

  void UpdateVisitor();
  void UpdateViews() { UpdateVisitor(); }
  void OnClickVisitor(engine::SceneObject* slot);
  void HideTooltip();
  void OnClickTrade();
  void OnClickReturnChat();

  engine::Ref<engine::SceneObject> tooltipVisitor;  // offers the trade
  bool updateVisitorNow = false;

 private:
  std::shared_ptr<AvatarData> selectedVisitor;
};
