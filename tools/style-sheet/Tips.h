#pragma once

#include <string>

namespace style {

// Draws the pictures of the loading screen, which shows a view of the valley above a tip.
void WriteTipPictures(const std::string& folder);
// Draws the backgrounds of the story that is played during the download, which are views of the valley, too.
void WriteStoryBackgrounds(const std::string& folder);

}  // namespace style
