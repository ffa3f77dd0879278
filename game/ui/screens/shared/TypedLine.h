#pragma once

#include <string>

namespace engine {
class InputField;
}

// For fields into which the player types a name or a few words.

// Whenever the text has changed: one with line breaks may have been pasted.
void KeepToOneLine(engine::InputField& input);
// "12/40": how long the text is, and how long it may be.
std::string LengthOfText(const engine::InputField& input);
