#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

// What is worn on the skeleton of Human.h, where it is on somebody who stands at rest. The words of a name decide what
// it looks like; a name without a known word gets something plain.
namespace standins::people {

struct Wear {
  Clay Tinted;  // skin or hair, in shades of white: the game gives it its colour
  Clay Dyed;
  Clay Crest;  // hair that stands up, and must go under a hat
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

// With the neck, the arms and the hands.
Wear MakeTop(std::string_view name);
// With the legs and the feet.
Wear MakeBottom(std::string_view name);
// Both in one.
Wear MakeOutfit(std::string_view name);
Wear MakeHair(std::string_view name);
Wear MakeHat(std::string_view name);
Wear MakeAccessory(std::string_view name);
// It follows no bone yet.
Wear MakeTail();

}  // namespace standins::people
