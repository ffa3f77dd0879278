#pragma once

#include "engine/widgets/TextLayout.h"
#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include <string>

using QuestionResult = DialogResult;
using QuestionResultCallback = GOAction<QuestionResult>;

// Asks the player a question with yes and no, above all other screens:
//
//   auto* question = WidgetManager::Instance().Show<QuestionWidget>("Question Widget");
//   question->questionText = StringUtil::GetUIString("Question_RepairBuilding");
//   question->resultCallback = QuestionResultCallback::New(object)->OnLive([=](QuestionResult result) { ... });
class QuestionWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "Question Widget";

  using Alignment = engine::TextLayout::Alignment;

  void Start() override;
  void Show() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void UpdateView();

  void OnClickYes() { Click(QuestionResult::Yes); }
  void OnClickNo() { Click(QuestionResult::No); }
  void OnNavigateBack() { OnClickNo(); }

  std::string questionText;
  Alignment textAlignment = Alignment::Center;
  std::string questionText2;
  Alignment textAlignment2 = Alignment::Center;
  bool oneButtonMode = false;  // the player can only agree
  QuestionResultCallback::Pointer resultCallback;
  bool applicationQuit = false;  // the question is whether to end the game

 protected:
  Core::Action<DialogResult> Asker() override;

 private:
  void ForgetSettings();
  void Click(QuestionResult answer);

  // Text and callback of the last question that was shown.
  std::string askedText_;
  QuestionResultCallback::Pointer askedFor_;
};
