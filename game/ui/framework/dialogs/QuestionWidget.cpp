/*
 * Runs a reusable question dialog whose settings are public fields that the caller fills in after
 * Show(), as in the header's example. OnUpdateView() remembers the text and callback it displays
 * and rewires the buttons, and a button's click goes through Click() to the base class as Yes or
 * No. Show() and Click() both reset the optional settings, so that they don't carry over into the
 * next question.
 */
#include "game/ui/framework/dialogs/QuestionWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"

static const engine::Declares<QuestionWidget, AnsweringDialog> declaredQuestionWidget("QuestionWidget", [](auto& type) {
  type.Operation("OnNavigateBack", &QuestionWidget::OnNavigateBack);
});

namespace {

constexpr struct {
  const char* path;
  bool inOneButtonMode;
  void (QuestionWidget::*click)();
} kButtons[] = {
    {"Child/Buttons/Yes", false, &QuestionWidget::OnClickYes},
    {"Child/Buttons/Close", false, &QuestionWidget::OnClickNo},
    {"Child/Buttons/No", false, &QuestionWidget::OnClickNo},
    {"Child/Buttons/Okay", true, &QuestionWidget::OnClickYes},
};

void Write(engine::SceneObject* place, const std::string& text, QuestionWidget::Alignment alignment) {
  auto* label = place ? place->GetComponent<engine::Label>() : nullptr;
  if (!label) return;
  label->alignment = alignment;
  label->text = text;
}

}  // namespace

void QuestionWidget::Start() { SetupViewTransform(object->Find("Child")); }

void QuestionWidget::OnSetupView() { UseOverlayBackscreen(GetComponent<engine::Panel>(), {}, true); }

// If the fields still hold the last question, they are reset for the new one.
void QuestionWidget::Show() {
  // Both have to match, so a caller who has set a new text or callback before Show() keeps their
  // settings.
  if (questionText == askedText_ && resultCallback == askedFor_) ForgetSettings();
  AnsweringDialog::Show();
}

void QuestionWidget::OnUpdateView() {
  AnsweringDialog::OnUpdateView();
  askedText_ = questionText;
  askedFor_ = resultCallback;
  UpdateView();
}

void QuestionWidget::UpdateView() {
  for (auto& each : kButtons) {
    engine::SceneObject* button = object->Find(each.path);
    // With oneButtonMode set, only Okay is active; otherwise Yes, Close and No are.
    button->SetActive(each.inOneButtonMode == oneButtonMode);
    engine::Event& onClick = button->GetComponent<engine::Button>()->onClick;
    // The handlers are added at each update, so without this a click would also run those of
    // earlier updates.
    onClick.Clear();
    onClick.Add([this, click = each.click] { (this->*click)(); });
  }
  Write(object->Find("Child/Text"), questionText, textAlignment);
  Write(object->Find("Child/Text2"), questionText2, textAlignment2);
}

// Resets the fields, so that the next caller only has to set what is unusual about their question.
void QuestionWidget::ForgetSettings() {
  questionText2.clear();
  textAlignment = textAlignment2 = Alignment::Center;
  oneButtonMode = applicationQuit = false;
  resultCallback = nullptr;
}

void QuestionWidget::Click(QuestionResult answer) {
  ForgetSettings();  // first, because the callback may ask the next question
  AnswerAndHide(answer);
}

Core::Action<DialogResult> QuestionWidget::Asker() {
  if (!resultCallback) return {};
  // The function holds its own copy of the pointer, so ForgetSettings() can clear the field
  // without affecting a function handed out earlier.
  return [callback = resultCallback](DialogResult answer) { callback->Do(answer); };
}
