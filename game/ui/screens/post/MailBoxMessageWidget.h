#pragma once

#include "game/ui/screens/post/MailRewardsWidget.h"

namespace engine {
class Label;
}

// A piece of mail with a text of its own, whose links can be touched. The text has more room when nothing comes with
// it.
class MailBoxMessageWidget final : public MailRewardsWidget {
 public:
  static constexpr std::string_view kID = "MailBox Message Widget";

  static void Open(std::shared_ptr<MailSlotData> mail);

  // A touch on the text, beside the rewards or alone.
  void OnClcikURL();
  void OnClcikURL1();

  void OnSetupView() override;

  engine::Ref<engine::Label> btnText;
};
