#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/rooms/Room.h"

#include <vector>

namespace standins::rooms {

// A place for goods, by its number in the shops' schedule.
struct Display {
  int Number;
  bool IsFrame;  // for a sample of a wallpaper or a floor covering
};

// Each has its displays below "SocketDisplay", "SOCK/shopkeeper" behind the counter, the six digits of the time until
// new goods come below "Timer", and "Changedp_Fx" for when they have.
Figure MakeClothesShop(std::string name, const Decor& decor, const std::vector<Display>& displays);
Figure MakeFurnitureShop(std::string name, const Decor& decor, const std::vector<Display>& displays);

// The textures of "Shops/Digits", with 0 at the lower end and 9 at the upper, and of "Shops/Sparkle".
engine::Image PaintDigits();
engine::Image PaintSparkle();

// Stands where something was bought.
Figure MakeSoldOutSign();

// A counter three cells wide before the front wall, and its keeper's place behind it.
void AddCounter(Figure& room, Plan plan, float x, int color);
// Windows in the side walls, at these z.
void AddWindows(Figure& room, Plan plan, const std::vector<float>& places);

}  // namespace standins::rooms
