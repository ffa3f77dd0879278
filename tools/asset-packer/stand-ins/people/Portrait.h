#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

#include <string>

namespace standins::people {

// The person in a portrait, or as much of the person as an icon needs.
struct Sitter {
  Wear Clothes, Hair;
  std::string Face;  // if empty, there is no head
  int SkinColor = kSkin, HairColor = kDarkWood;
};

struct Framing {
  int side = 128;            // pixels
  float low = 0;             // what lies below this height is cut off
  float yaw = 0, pitch = 0;  // degrees by which the sitter turns away and bows
};

// Takes a picture of the sitter from the front, at the height of the eyes.
engine::Image TakePortrait(const Sitter& sitter, const Framing& framing);

}  // namespace standins::people
