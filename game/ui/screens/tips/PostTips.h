#pragma once

#include "game/ui/screens/tips/RefillTips.h"

#include <cstdint>
#include <optional>

// The tips with which the player leaves something on the ground of another player's town.

class HudtipLetter final : public RefillHudtip {
 public:
  static constexpr std::string_view kID = "Hudtip Letter";

  // What it costs not to wait for the next sheet until then.
  static std::int32_t GetCrystalCost(engine::DateTime endAt);

  void OnClickSkipCoolTime();
  void OnClickWrite();

 private:
  void Refresh() override;
};

class HudtipPackage final : public LiveHudtip {
 public:
  static constexpr std::string_view kID = "Hudtip Package";

  void OnClickWrite();

 private:
  void Refresh() override;
};

// One gift a town, until it has gone.
class HudtipDailyGift final : public LiveHudtip {
 public:
  static constexpr std::string_view kID = "Hudtip Daily Gift";

  void OnClickGift();

 private:
  void OnSetupView() override;
  void Refresh() override;

  std::optional<engine::DateTime> ownGiftGoesAt_;
};
