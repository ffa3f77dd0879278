#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

// Things that people wear, hair included. Each is placed as on a person at rest (see Human.h). The words of a name
// decide what the thing looks like; a name without a known word gets something plain.
namespace standins::people {

struct Wear {
  Clay Tinted;  // skin or hair, in shades of white, which the game colours
  Clay Dyed;
  Clay Crest;  // hair that stands up, and is left out under a hat
  Clay Light;  // shines by itself

  Wear& Follow(std::string_view bone) {
    for (Clay* clay : {&Tinted, &Dyed, &Crest, &Light}) clay->Follow(bone);
    return *this;
  }
  Wear& Add(const Wear& other) {
    for (Clay Wear::* clay : {&Wear::Tinted, &Wear::Dyed, &Wear::Crest, &Wear::Light}) (this->*clay).Add(other.*clay);
    return *this;
  }
};

inline constexpr int kUntinted = 0xFFFFFF;

// A top with the neck, the arms and the hands.
Wear MakeTop(std::string_view name);
// Trousers or a skirt, with the legs and the feet.
Wear MakeBottom(std::string_view name);
// Top and bottom in one.
Wear MakeOutfit(std::string_view name);
Wear MakeHair(std::string_view name);
Wear MakeHat(std::string_view name);
Wear MakeAccessory(std::string_view name);
// A tail that follows no bone yet.
Wear MakeTail();

}  // namespace standins::people
