#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class Template;
}

// Shows the scores of all players of the lemur game and the player's reward. The reward is collected however the screen
// is closed.
class LemurGameResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LemurGame Result Widget";

  void OnClickReward();
  void OnPressTicket();
  void OnReleaseTicket();

  void Awake() override;
  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

  std::shared_ptr<engine::Template> rankSlotPrefab;
  std::shared_ptr<Kivra::LemurGameResultInfo> GameResult;
  engine::DateTime RewardExpireAt;

 private:
  // Returns the player's own entry, or nullptr if the player has no rank.
  std::shared_ptr<Kivra::LemurGamePlayer> FindRanked() const;
  void ShowReward();
  void Collect();

  bool isCollected_ = false;
};

// The row of one player.
class LemurGameResultSlot final : public engine::Component {
 public:
  void UpdateSlot(const Kivra::LemurGamePlayer& player);
};
