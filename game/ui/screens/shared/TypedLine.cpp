/*
 * Keeps typed text on one line and formats its length for display.
 */
#include "game/ui/screens/shared/TypedLine.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/widgets/InputField.h"
#include "game/ui/framework/GUIUtil.h"

#include <fmt/format.h>

void KeepToOneLine(engine::InputField& input) {
  std::string line = GUIUtil::ReplaceEnterKeyString(input.text, 1);
  // Written back only if something was replaced, so ordinary typing leaves the field alone.
  if (line != input.text) input.SetQuietly(line);
}

std::string LengthOfText(const engine::InputField& input) {
  // Counts decoded characters and not bytes: "é" takes two bytes in UTF-8 but counts as 1.
  return fmt::format("{}/{}", engine::Unicode::Decode(input.text).size(), input.characterLimit);
}
