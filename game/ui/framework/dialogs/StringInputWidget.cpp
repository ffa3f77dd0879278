/*
 * Asks for a text and passes it to the caller together with Yes or No. UpdateView() copies the
 * public fields into the template's labels and input field and rewires the buttons. OnSubmit()
 * cleans the entered text and refreshes the length counter. The function from Asker() reads the
 * input field only when the answer arrives.
 */
#include "game/ui/framework/dialogs/StringInputWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/text/ColourTags.h"
#include "game/ui/framework/components/content/TLocalizedString.h"

#include <algorithm>

static const engine::Declares<StringInputWidget, AnsweringDialog> declaredStringInputWidget(
    "StringInputWidget", [](auto& type) {
      type.Field("uiInput", &StringInputWidget::uiInput);
      type.Operation("OnSubmit", &StringInputWidget::OnSubmit);
      type.Operation("OnNavigateBack", &StringInputWidget::OnNavigateBack);
    });

namespace {

constexpr struct {
  const char* path;
  void (StringInputWidget::*click)();
} kStringInputButtons[] = {{"Child/Buttons/OK", &StringInputWidget::OnClickYes},
                           {"Child/Buttons/No", &StringInputWidget::OnClickNo},
                           {"Child/Buttons/back", &StringInputWidget::OnClickNo}};

void Write(engine::SceneObject* place, const std::string& text) {
  auto* label = place ? place->GetComponentInChildren<engine::Label>(true) : nullptr;
  if (!label || text.empty()) return;
  // Removes the component that would later replace this text with the template's own.
  if (auto* usual = label->GetComponent<TLocalizedString>()) engine::SceneObject::DestroyNow(usual);
  label->text = text;
}

// `part` must not be empty, or the loop would never end. The search resumes where the text was
// cut, because the rest has moved up to that position: erasing "\n" from "a\n\nb" finds index 1
// twice and leaves "ab".
void Erase(std::string& text, std::string_view part) {
  for (std::size_t at = text.find(part); at != std::string::npos; at = text.find(part, at)) text.erase(at, part.size());
}

}  // namespace

void StringInputWidget::Start() { SetupViewTransform(object->Find("Child")); }

void StringInputWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void StringInputWidget::OnUpdateView() {
  AnsweringDialog::OnUpdateView();
  UpdateView();
}

void StringInputWidget::UpdateView() {
  uiInput->characterLimit = maxLength;
  for (auto& each : kStringInputButtons) {
    engine::Event& onClick = object->At<engine::Button>(each.path)->onClick;
    onClick.Clear();
    onClick.Add([this, click = each.click] { (this->*click)(); });
  }
  Write(object->Find("Child/InputView/Text"), questionText);
  Write(object->Find("Child/InputView/Text2"), questionText2);
  Write(object->Find("Child/Title"), title);
  if (!defaultText.empty()) uiInput->text = defaultText;
  ShowLength();
}

// Counts decoded characters, not the bytes of the string. The text "Anna" with a maxLength of 10
// shows "4/10".
void StringInputWidget::ShowLength() {
  std::size_t length = engine::Unicode::Decode(uiInput->text).size();
  Write(uiInput->object->Find("Count"), std::to_string(length) + "/" + std::to_string(maxLength));
}

void StringInputWidget::OnSubmit() {
  std::string text = uiInput->text;
  // The pair goes first, because removing "\n" before it would break up the pairs and leave their
  // "\r" in the text.
  Erase(text, "\n\r");
  Erase(text, "\n");
  uiInput->text = text;
  ShowLength();
}

Core::Action<DialogResult> StringInputWidget::Asker() {
  if (!resultCallback) return {};
  // Callback and user data are copied, so later changes to the fields don't reach this answer.
  return [input = uiInput, callback = resultCallback, data = userData](Result answer) {
    std::string text = input ? input->text : "";  // `input` is nullptr if closing has destroyed the dialog
    // Only a confirmed text loses its colour tags; with No, the callback gets the input field's
    // text unchanged.
    callback(answer, data, answer == Result::Yes ? WithoutColourTags(text) : text);
  };
}
