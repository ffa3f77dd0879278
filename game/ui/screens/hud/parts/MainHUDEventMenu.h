#pragma once

#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <cstdint>
#include <optional>

class MainHUDTopMenu;

enum class PondFishingViewState : std::int32_t { Init, None, Rewardable, Open, Playing, Ranked, Waiting };

// Updates the button of the fishing contest: whether the player can open one, how long it still runs, the player's
// rank, and a reward that waits.
class MainHUDEventMenu final : public MainHUDPart {
 public:
  void Awake() override;
  void Update() override { UpdatePondFishingView(GetCurrentPondFishingState()); }

  PondFishingViewState GetCurrentPondFishingState() const;
  void UpdatePondFishingView(PondFishingViewState state);
  void UpdatePondFishingTime(bool hasRecord);
  void UpdatePondFishingMyRecord();
  void PlayPondFishingRecordEffect(bool rankChanged, bool recordChanged);
  void UpdateNewIcons();

  engine::Ref<MainHUDTopMenu> mainHUDTopMenu;

 private:
  SceneObject* Button() const;

  int pondFishingLevel = 0;
  PondFishingViewState lastPondFishingState = PondFishingViewState::Init;
  std::optional<std::int64_t> shownSeconds_;  // remaining seconds that the button shows
};
