#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

enum class TipIconType : std::int32_t;

// An icon in the HUD's row of tips. A touch on most icons leads to the thing that the tip is about.
class TipIcon final : public engine::Component {
 public:
  // Sets the tip. Call this before the icon is shown, because otherwise the template's own picture appears first.
  void SetTip(std::shared_ptr<Kivra::Blueprint::TipIconOrder> tip);
  TipIconType Kind() const;
  // Shows whether the tip is about another land than the shown one.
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
