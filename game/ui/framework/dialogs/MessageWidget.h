#pragma once

#include "engine/math/Color.h"
#include "engine/widgets/TextLayout.h"
#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {
class Button;
class Label;
}  // namespace engine
class TLocalizedString;

// Tells the player something, or asks. Use it through AskPlayer, unless it has to look or to close in another way. What
// it shows is filled in each time that it opens.
class MessageWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "Message Widget";

  using Result = DialogResult;
  enum class ButtonType : std::int32_t { Okay = 0, YesNo = 1 };
  using Alignment = engine::TextLayout::Alignment;

  // The first one fills in what is shown, with the operations that say so in their names; the second one hears the
  // answer.
  void SetCallback(Core::Action<MessageWidget*> updateViewCallack, Core::Action<Result> resultCallback);
  // It is the view that takes the screen: closing it leads back into the town.
  void SetUIStateMode();
  // Dims what is behind it.
  void ShowBackscreen();
  // Whether the way back closes it.
  void SetCanBack(bool canBack);

  void SetTitleOnUpdateView(std::string_view title);
  void SetButtonTypeOnUpdateView(ButtonType buttonType);
  void SetMessageViewOnUpdateView(std::string_view message, Alignment alignment);
  void SetColorMessageView(const engine::Color& color);
  void SetShowCloseButton(bool show);
  // The text of the single button, by its key.
  void SetB1Label(std::string_view stringId);
  void SetB1LabelSize(int fontSize);
  engine::Button* GetOKButton() const { return okButton.Get(); }

  void OnClickYes();
  void OnClickNo();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginExpand() override;

  engine::Ref<TLocalizedString> b1LocalizedString;
  engine::Ref<engine::Label> b1Label;
  engine::Ref<engine::Button> okButton;
  bool showBackscreen = false;
  bool uiStateMode = false;
  bool isCanBack = true;
  Core::Action<MessageWidget*> updateViewCallack;
  Core::Action<Result> resultCallback;

 protected:
  Core::Action<Result> Asker() override { return resultCallback; }

 private:
  // The dialog is kept when it closes. Whoever asks next begins with what the template says.
  void BeginSettings();
  void RestoreView();
  void Leave();

  bool isServed_ = false;  // it has opened with the present settings
  engine::Color textColor_;
  std::string b1StringID_;
  int b1FontSize_ = 0;
};
