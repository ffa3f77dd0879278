#pragma once

#include "game/ui/screens/tips/RefillTips.h"

#include <cstdint>
#include <optional>

// Tips with which the player leaves a letter, a parcel or a gift on the ground of another player's town.

class HudtipLetter final : public RefillHudtip {
 public:
  static constexpr std::string_view kID = "Hudtip Letter";

  // Returns the price in crystals for getting the next sheet of paper now instead of at `endAt`.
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

// The player can leave one gift in a town, and the next one after the first has disappeared.
class HudtipDailyGift final : public LiveHudtip {
 public:
  static constexpr std::string_view kID = "Hudtip Daily Gift";

  void OnClickGift();

 private:
  void OnSetupView() override;
  void Refresh() override;

  std::optional<engine::DateTime> ownGiftGoesAt_;
};
