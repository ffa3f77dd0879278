#pragma once

#include <cstdint>

namespace engine {
class TextureWidget;
}

// A blank face at once, and the player's own small picture when it has come.
void ShowProfilePicture(engine::TextureWidget* icon, std::int64_t avatarID);
