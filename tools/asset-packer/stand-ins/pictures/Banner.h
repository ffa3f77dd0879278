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

// A wide picture that tells what one gets, and how the offer is called. Of "one of them" only one is in the pack.
engine::Image PaintBanner(const std::string& title, const std::vector<Content>& contents, bool isOneOfThem);

}  // namespace standins::pictures
