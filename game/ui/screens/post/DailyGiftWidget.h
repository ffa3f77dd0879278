#pragma once

#include "game/ui/screens/post/PostWidget.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Shows coins that a friend has left in the player's town for a limited time.
class DailyGiftWidget final : public PostWidget {
 public:
  static constexpr std::string_view kID = "Daily Gift Widget";

  void InitFriendGiftView(std::int64_t friendGiftID, std::shared_ptr<Kivra::FriendGiftDetail> detail);
  void OnClickOkay();

  void Awake() override;
  void OnSetupView() override;

 private:
  std::int64_t friendGiftID = 0;
  std::shared_ptr<Kivra::FriendGiftDetail> detail_;
};
