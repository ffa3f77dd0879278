#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/WorldMarker.h"

#include <memory>

class ArtifactMixerData;

// What the mixer's three screens share: for filling it, for its wait, and for its reward.
class ArtifactMixerScreen : public PopupBaseType1 {
 public:
  void SetMixerData(std::shared_ptr<ArtifactMixerData> data) { mixerData = std::move(data); }
  void OnClickClose();

  void Start() override;
  void OnBeginShrink() override { disposables.Clear(); }

  std::shared_ptr<ArtifactMixerData> mixerData;

 protected:
  engine::SubscriptionSet disposables;  // its countdown
};

// What has come out of the mixer. There is no way out but to take it.
class ArtifactMixerRewardWidget final : public ArtifactMixerScreen {
 public:
  static constexpr std::string_view kID = "ArtifactMixer Reward Widget";

  void ResetLayout();
  void OnClickOk();

  void OnSetupView() override { ResetLayout(); }
};

// Floats over the mixer while its reward waits.
class ArtifactMixerComplete final : public WorldMarker {
  bool IsSeen() const override;
};
