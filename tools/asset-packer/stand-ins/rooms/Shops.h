#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/rooms/Room.h"

#include <vector>

namespace standins::rooms {

// A place for goods in a shop. Its number is that in the shops' schedule.
struct Display {
  int Number;
  bool IsFrame;  // for a sample of a wallpaper or a floor covering
};

// Make the rooms of shops. "SocketDisplay" holds the displays, and "Timer" the six digits of the time until new goods
// come. "SOCK/shopkeeper" is behind the counter. The effect "Changedp_Fx" is for the moment when new goods have come.
Figure MakeClothesShop(std::string name, const Decor& decor, const std::vector<Display>& displays);
Figure MakeFurnitureShop(std::string name, const Decor& decor, const std::vector<Display>& displays);

// Paint the textures of "Shops/Digits", with 0 at the lower end and 9 at the upper, and of "Shops/Sparkle".
engine::Image PaintDigits();
engine::Image PaintSparkle();

// Makes the sign that stands where something was bought.
Figure MakeSoldOutSign();

// Adds a counter three cells wide in front of the front wall, and the shopkeeper's place behind it.
void AddCounter(Figure& room, Plan plan, float x, int color);
// Adds windows to both side walls. `places` are their positions along z.
void AddWindows(Figure& room, Plan plan, const std::vector<float>& places);

}  // namespace standins::rooms
