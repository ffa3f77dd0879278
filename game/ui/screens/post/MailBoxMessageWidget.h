#pragma once

#include "game/ui/screens/post/MailRewardsWidget.h"

namespace engine {
class Label;
}

// Shows a piece of mail that has a text of its own, in which links can be touched. The text has more room if the mail
// has no rewards.
class MailBoxMessageWidget final : public MailRewardsWidget {
 public:
  static constexpr std::string_view kID = "MailBox Message Widget";

  static void Open(std::shared_ptr<MailSlotData> mail);

  // Called when the text is touched: OnClcikURL() if there are rewards below it, OnClcikURL1() if not.
  void OnClcikURL();
  void OnClcikURL1();

  void OnSetupView() override;

  engine::Ref<engine::Label> btnText;
};
