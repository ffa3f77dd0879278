#pragma once

#include <string>

namespace style {

// Draws what the player sees on the way from one town to another, each with a tip below: views of the valley.
void WriteTipPictures(const std::string& folder);

}  // namespace style
