#include "game/ui/framework/components/content/TLocalizedString.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"

#include <optional>

static const engine::Declares<TLocalizedString> declaredTLocalizedString("TLocalizedString", [](auto& type) {
  type.Field("target", &TLocalizedString::target);
  type.Field("stringID", &TLocalizedString::stringID);
  type.Field("appBlueprint", &TLocalizedString::appBlueprint);
  type.Field("args", &TLocalizedString::args);
  type.Operation("UpdateString", &TLocalizedString::UpdateString);
});

constexpr std::size_t kMostArguments = 3;

// Shows the text early, because the label may be visible before Start. A text with values waits, because their sources
// may not be ready yet.
void TLocalizedString::Awake() {
  if (!target) target = GetComponent<engine::Label>();
  if (target && !stringID.empty() && args.empty()) target->text = FindText();
}

void TLocalizedString::Start() { UpdateString(); }

void TLocalizedString::SetDefault() {
  if (target) target->text = stringID;
}

void TLocalizedString::UpdateString() {
  // Awake() of an object above this one runs first and may call this function.
  if (!target) target = GetComponent<engine::Label>();
  if (!target) return;
  if (stringID.empty()) {
    SetDefault();
  } else if (args.size() <= kMostArguments) {
    target->text = FindText();
  }
  if (onUpdateText) onUpdateText->Do();
}

std::string TLocalizedString::FindText() const {
  if (args.empty()) return appBlueprint ? StringUtil::GetAppUIString(stringID) : StringUtil::GetUIString(stringID);
  std::optional<std::string> values[kMostArguments];
  for (std::size_t i = 0; i < args.size(); i++) values[i] = args[i].Value();
  return appBlueprint ? StringUtil::GetAppUIString(stringID, values[0], values[1], values[2])
                      : StringUtil::GetUIString(stringID, values[0], values[1], values[2]);
}
