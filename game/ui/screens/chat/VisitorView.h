#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <memory>

class AvatarData;

// The list of players in the town, which takes the place of the town's chat. A touch on a visitor turns the camera to
// their character. If the character is not there, it offers a trade, but only in the player's own town.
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

  engine::Ref<engine::SceneObject> tooltipVisitor;  // offers a trade with the touched visitor
  bool updateVisitorNow = false;

 private:
  std::shared_ptr<AvatarData> selectedVisitor;
};
