#pragma once

#include "engine/platform/formats/Image.h"

#include <string>
#include <vector>

namespace standins::pictures {

// Something that an offer holds.
struct Content {
  engine::Image Icon;
  std::string Name, Amount;
};

// Paints a wide picture with the title of an offer and its contents. If `isOneOfThem`, the player gets only one of the
// contents.
engine::Image PaintBanner(const std::string& title, const std::vector<Content>& contents, bool isOneOfThem);

}  // namespace standins::pictures
