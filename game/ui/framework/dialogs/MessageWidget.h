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

// Shows a message or a question. Use AskPlayer instead, unless the dialog has to look or close differently. Its
// contents are filled in anew each time that it opens.
class MessageWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "Message Widget";

  using Result = DialogResult;
  enum class ButtonType : std::int32_t { Okay = 0, YesNo = 1 };
  using Alignment = engine::TextLayout::Alignment;

  // `updateViewCallack` fills in the dialog by calling the functions whose names end in OnUpdateView. `resultCallback`
  // receives the answer.
  void SetCallback(Core::Action<MessageWidget*> updateViewCallack, Core::Action<Result> resultCallback);
  // Call this if the dialog is opened with UIManager::ChangeToGUIView(). Closing it then returns to the town.
  void SetUIStateMode();
  // Dims the screen behind the dialog.
  void ShowBackscreen();
  // Whether the back key closes the dialog.
  void SetCanBack(bool canBack);

  void SetTitleOnUpdateView(std::string_view title);
  void SetButtonTypeOnUpdateView(ButtonType buttonType);
  void SetMessageViewOnUpdateView(std::string_view message, Alignment alignment);
  void SetColorMessageView(const engine::Color& color);
  void SetShowCloseButton(bool show);
  // Sets the key of the text on the single button.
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
  // Resets the settings if the dialog has already opened with them, because all callers use the same dialog object.
  void BeginSettings();
  void RestoreView();
  void Leave();

  bool isServed_ = false;  // whether the dialog has already opened with the current settings
  engine::Color textColor_;
  std::string b1StringID_;
  int b1FontSize_ = 0;
};
