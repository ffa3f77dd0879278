#pragma once

#include <cstdint>

namespace engine {
class TextureWidget;
}

// Shows a blank face at once, and the player's own small picture when it has come. Cancels what was requested for this
// icon before, so that a row that is used again never shows somebody else. If `avatarID` is 0, the face stays blank.
void ShowProfilePicture(engine::TextureWidget* icon, std::int64_t avatarID);
