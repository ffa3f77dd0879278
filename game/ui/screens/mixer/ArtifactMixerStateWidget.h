#pragma once

#include "game/ui/screens/mixer/ArtifactMixerScreen.h"

#include <string_view>

// Shows the working mixer: the time left, the price for finishing now, and the visitors who have helped.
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
