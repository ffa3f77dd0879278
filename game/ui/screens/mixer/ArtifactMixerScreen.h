#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/WorldMarker.h"

#include <memory>

class ArtifactMixerData;

// Base of the mixer's three screens: for filling the mixer, for its working time, and for its reward.
class ArtifactMixerScreen : public PopupBaseType1 {
 public:
  void SetMixerData(std::shared_ptr<ArtifactMixerData> data) { mixerData = std::move(data); }
  void OnClickClose();

  void Start() override;
  void OnBeginShrink() override { disposables.Clear(); }

  std::shared_ptr<ArtifactMixerData> mixerData;

 protected:
  engine::SubscriptionSet disposables;  // the screen's countdown
};

// Shows what the mixer has made. The button that collects it also closes the screen.
class ArtifactMixerRewardWidget final : public ArtifactMixerScreen {
 public:
  static constexpr std::string_view kID = "ArtifactMixer Reward Widget";

  void ResetLayout();
  void OnClickOk();

  void OnSetupView() override { ResetLayout(); }
};

// A mark over the mixer while its reward waits to be collected.
class ArtifactMixerComplete final : public WorldMarker {
  bool IsSeen() const override;
};
