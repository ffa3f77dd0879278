#pragma once

#include <cstdint>

namespace engine {
class Label;
}

// The element of the land that a field, a tree, a ranch or a factory stands on.
namespace ElementLabel {

// Its name in its colour. A number that is no element counts as none.
void Show(engine::Label* label, std::int32_t element);
// Opens the help about elements, in that group of questions.
void Explain(std::int32_t faqGroup = 5180);

}  // namespace ElementLabel
