/*
 * Switches a text between its written and its translated form, and requests the translation at the
 * first touch. Set() stores a new text, OnClickTranslate() either toggles or starts a request, and
 * both end in Show(), which updates the label and calls onShown. The counter asked_ ties an answer
 * to its request, so raising it makes a pending answer void.
 */
#include "game/ui/screens/shared/TranslatedText.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"

#include <utility>

static const engine::Declares<TranslatedText> declaredTranslatedText("TranslatedText", [](auto& type) {
  type.Field("label", &TranslatedText::label);
  type.Field("button", &TranslatedText::button);
  type.Operation("OnClickTranslate", &TranslatedText::OnClickTranslate);
});

bool IsTranslation(const std::string& written, const std::string& translation) {
  // Compares with the text without its markup, so a translation that merely lost the formatting
  // codes doesn't count as one.
  return !translation.empty() && translation != engine::Markup::Strip(written);
}

void TellIfUntranslated(const std::string& written, const std::string& translation) {
  if (IsTranslation(written, translation)) return;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Chat_NoTranslation");
}

void TranslatedText::Set(std::string written) {
  // An answer for the former text may still be on its way. If that request had number 5, the
  // counter is now 6 and the answer is dropped.
  asked_++;
  isAsking_ = false;
  written_ = std::move(written);
  translation_.clear();
  if (button) button->SetActive(!written_.empty());
  Show(false);
}

void TranslatedText::Show(bool translated) {
  isTranslated_ = translated;
  if (label) label->text = Shown();
  // Calls a copy, so the handler may replace onShown while it runs.
  if (auto tell = onShown) tell();
}

void TranslatedText::OnClickTranslate() {
  if (isAsking_ || written_.empty()) return;
  // A usable translation is kept, so further touches only toggle and request nothing.
  if (IsTranslation(written_, translation_)) return Show(!isTranslated_);
  // Set before the routine starts, so that an answer given during the call can still clear it.
  isAsking_ = true;
  auto take = [this, asked = ++asked_](std::string translation) {
    if (asked != asked_) return;
    isAsking_ = false;
    translation_ = std::move(translation);
    if (!translation_.empty()) Show(true);
    TellIfUntranslated(written_, translation_);
  };
  StartRoutine(StringUtil::GetTranslateString(written_, engine::Guarded(this, take)));
}

// The routine that requests a translation has ended with the component, so no answer will come.
void TranslatedText::OnDisable() {
  asked_++;
  isAsking_ = false;
}
