#pragma once

#include <string>

namespace style {

// Draws what the player sees on the way from one town to another, each with a tip below: views of the valley.
void WriteTipPictures(const std::string& folder);
// More such views, before which the story of the download is played.
void WriteStoryBackgrounds(const std::string& folder);

}  // namespace style
