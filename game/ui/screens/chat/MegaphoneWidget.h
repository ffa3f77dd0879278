#pragma once

#include "game/net/requests/Context.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>

namespace engine {
class InputField;
}

// Sends a line to all players, for a ticket. For more tickets the line also shows the player's avatar.
class MegaphoneWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Megaphone Widget";

  void OnInputChange();
  void OnClickSend();
  void OnClickSpeicalSend();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::InputField> uiInput;
  std::int32_t ticketCount = 0, specialTicketReqCount = 0;

 private:
  void ShowLength();
  void ShowTickets();
  void Send(std::int32_t tickets, NetworkHelper::Context (*send)(std::string line));
};
