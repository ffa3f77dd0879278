#include "game/world/decorations/NamePlateObject.h"

#include "engine/render/text/TextMesh.h"

namespace {

constexpr std::size_t kLongPlateText = 11;
constexpr float kLongPlateTextScale = 18.0f / 25;

// Returns the length as the servers count it: a character beyond the basic plane counts as two.
std::size_t PlateTextLength(std::string_view text) {
  std::size_t length = 0;
  for (unsigned char byte : text) length += byte >= 0xF0 ? 2 : (byte & 0xC0) != 0x80;
  return length;
}

}  // namespace

void NamePlateObject::SetDescText(std::string text) {
  descText = std::move(text);
  auto* letters = IsLoaded() ? Model()->GetComponentInChildren<engine::TextMesh>(true) : nullptr;
  if (!letters) return;
  if (shortTextSize_ == 0) shortTextSize_ = letters->size;
  letters->size = shortTextSize_ * (PlateTextLength(descText) < kLongPlateText ? 1 : kLongPlateTextScale);
  letters->text = descText;
}

void NamePlateObject::OnFreeModel() { SetDescText({}); }
