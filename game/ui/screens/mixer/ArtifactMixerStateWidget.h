#pragma once

#include "game/ui/screens/mixer/ArtifactMixerScreen.h"

#include <string_view>

// The mixer at work: how long it still takes, what it costs not to wait, and who has helped.
class ArtifactMixerStateWidget final : public ArtifactMixerScreen {
 public:
  static constexpr std::string_view kID = "ArtifactMixer State Widget";

  void ResetLayout();
  void OnClickFinishNow();
  void OnClickHelperSlot(engine::SceneObject* slot);

  void OnSetupView() override;

 private:
  void UpdateTimer();
};
