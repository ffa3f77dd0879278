/*
 * Keeps two labels in step with an input field. The count is rewritten on enabling and when the
 * field reports a change, while the hint is checked in Update, because it also depends on whether
 * the field is selected.
 */
#include "game/ui/framework/components/content/TInputGuide.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/foundation/Trim.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<TInputGuide> declaredTInputGuide("TInputGuide", [](auto& type) {
  type.Field("input", &TInputGuide::input);
  type.Field("guideLabel", &TInputGuide::guideLabel);
  type.Field("lengthLabel", &TInputGuide::lengthLabel);
  type.Operation("OnInputChanged", &TInputGuide::OnInputChanged);
});

static auto CharacterCount(std::string_view utf8) {
  // In UTF-8, the bytes after the first one of a character have the form 10xxxxxx. Leaving them
  // out counts code points, so a two-byte "é" counts as 1.
  return std::ranges::count_if(utf8, [](char byte) { return (byte & 0xC0) != 0x80; });
}

void TInputGuide::Start() {
  if (input) input->onChange.Add(this, "OnInputChanged");
}

void TInputGuide::OnEnable() { OnInputChanged(); }

void TInputGuide::OnInputChanged() {
  if (!input || !lengthLabel) return;
  lengthLabel->text = fmt::format("{}/{}", CharacterCount(Trim(input->text)), input->characterLimit);
}

void TInputGuide::Update() {
  if (!input || !guideLabel) return;
  guideLabel->SetEnabled(Trim(input->text).empty() && !input->isSelected);
}
