#pragma once

#include <string>

namespace engine {
class InputField;
}

// Functions for fields into which the player types a name or a few words.

// Removes line breaks, which may have been pasted. Call this whenever the text has changed.
void KeepToOneLine(engine::InputField& input);
// Returns a text such as "12/40": the length of the field's text, and its limit.
std::string LengthOfText(const engine::InputField& input);
