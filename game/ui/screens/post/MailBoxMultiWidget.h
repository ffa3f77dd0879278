#pragma once

#include "game/ui/screens/post/MailRewardsWidget.h"

// A piece of mail that gives several things.
class MailBoxMultiWidget final : public MailRewardsWidget {
 public:
  static constexpr std::string_view kID = "MailBox Multi Widget";

  static void Open(std::shared_ptr<MailSlotData> mail);
};
