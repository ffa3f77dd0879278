#include "game/ui/framework/components/content/TInputGuide.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<TInputGuide> declaredTInputGuide("TInputGuide", [](auto& type) {
  type.Field("input", &TInputGuide::input);
  type.Field("guideLabel", &TInputGuide::guideLabel);
  type.Field("lengthLabel", &TInputGuide::lengthLabel);
  type.Operation("OnInputChanged", &TInputGuide::OnInputChanged);
});

// Without the blanks at both ends, also those of other scripts.
static std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view kBlanks[] = {" ", "\t", "\n", "\r", "\u00A0", "\u3000"};
  for (bool isTrimmed = false; !isTrimmed;) {
    isTrimmed = true;
    for (std::string_view blank : kBlanks) {
      if (text.starts_with(blank)) {
        text.remove_prefix(blank.size());
      } else if (text.ends_with(blank)) {
        text.remove_suffix(blank.size());
      } else {
        continue;
      }
      isTrimmed = false;
    }
  }
  return text;
}

static auto CharacterCount(std::string_view utf8) {
  return std::ranges::count_if(utf8, [](char byte) { return (byte & 0xC0) != 0x80; });
}

void TInputGuide::Start() {
  if (input) input->onChange.Add(this, "OnInputChanged");
}

void TInputGuide::OnEnable() { OnInputChanged(); }

void TInputGuide::OnInputChanged() {
  if (!input || !lengthLabel) return;
  lengthLabel->text = fmt::format("{}/{}", CharacterCount(Trimmed(input->text)), input->characterLimit);
}

void TInputGuide::Update() {
  if (!input || !guideLabel) return;
  guideLabel->SetEnabled(Trimmed(input->text).empty() && !input->isSelected);
}
