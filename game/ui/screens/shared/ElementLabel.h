#pragma once

#include <cstdint>

namespace engine {
class Label;
}

// The element of the land that a field, a tree, a ranch or a factory stands on.
namespace ElementLabel {

// Writes the name of the element in its colour. An unknown number counts as no element.
void Show(engine::Label* label, std::int32_t element);
// Opens the help about elements, at that group of questions.
void Explain(std::int32_t faqGroup = 5180);

}  // namespace ElementLabel
