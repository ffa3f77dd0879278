#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class Template;
}

// Everybody's score in the lemur game, and the player's reward, which is collected on every way out.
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
  // The player's own entry; nothing without a place.
  std::shared_ptr<Kivra::LemurGamePlayer> FindRanked() const;
  void ShowReward();
  void Collect();

  bool isCollected_ = false;
};

// One player's row.
class LemurGameResultSlot final : public engine::Component {
 public:
  void UpdateSlot(const Kivra::LemurGamePlayer& player);
};
