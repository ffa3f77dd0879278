#pragma once

namespace style {

class Sheet;

// The frames of hair and faces that can be chosen, the blots of their colours, and the avatar maker's start button.
void AddLookPictures(Sheet& sheet);

}  // namespace style
