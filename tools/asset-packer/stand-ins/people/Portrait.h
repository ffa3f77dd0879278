#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

#include <string>

namespace standins::people {

// Somebody who has a picture taken, or as much of somebody as an icon needs.
struct Sitter {
  Wear Clothes, Hair;
  std::string Face;  // without one there is no head
  int SkinColor = kSkin, HairColor = kDarkWood;
};

struct Framing {
  int side = 128;            // pixels
  float low = 0;             // what lies below this height is cut off
  float yaw = 0, pitch = 0;  // how far the sitter has turned away, and bows
};

// From the front, at the height of the eyes.
engine::Image TakePortrait(const Sitter& sitter, const Framing& framing);

}  // namespace standins::people
