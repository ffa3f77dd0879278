#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

enum class TipIconType : std::int32_t;

// One icon of the strip of tips. A touch shows the player what it is about, or the way to the page where that is.
class TipIcon final : public engine::Component {
 public:
  // What it tells of. To be set before it is shown, or the template's own picture is seen first.
  void SetTip(std::shared_ptr<Kivra::Blueprint::TipIconOrder> tip);
  TipIconType Kind() const;
  // Tells that what waits is on another page of the town.
  void ShowTownMark(bool isElsewhere);
  void OnClick();

  void OnEnable() override;

  engine::Ref<engine::SceneObject> attachTo;

 private:
  static void ShowArtifactMixer();
  static void ShowLadderGame();
  static void ShowLemurGame();

  std::shared_ptr<Kivra::Blueprint::TipIconOrder> tipIcon;
};
