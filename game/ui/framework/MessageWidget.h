#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string_view>

// A pop-up that tells or asks the player something. (The beginning of it.)
class MessageWidget final : public engine::Component {
 public:
  enum class Result : std::int32_t { None = 0, Yes = 1, No = 2, Cancel = 3 };
  enum class ButtonType : std::int32_t { Okay = 0, YesNo = 1 };
  enum class Alignment : std::int32_t { Left, Center, Right };

  // The first one fills in what is shown, each time anew; the second one hears the answer.
  void SetCallback(Core::Action<MessageWidget*> updateViewCallback, Core::Action<Result> resultCallback);
  void ShowBackscreen(bool show);
  void SetCanBack(bool canBack);
  void SetShowCloseButton(bool show);
  void SetTitleOnUpdateView(std::string_view title);
  void SetButtonTypeOnUpdateView(ButtonType buttonType);
  void SetMessageViewOnUpdateView(std::string_view message, Alignment alignment);
};
