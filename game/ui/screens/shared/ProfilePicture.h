#pragma once

#include <cstdint>

namespace engine {
class TextureWidget;
}

// A blank face at once, and the player's own small picture when it has come. Whom the icon was to show before is
// forgotten, so a row that is used again never shows somebody else. For number 0 the face stays blank.
void ShowProfilePicture(engine::TextureWidget* icon, std::int64_t avatarID);
