#pragma once

#include <functional>
#include <span>
#include <string_view>

// How a screen is brought up while the player walks about in the Village.
struct ScreenOpener {
  std::string_view WidgetID;
  std::function<void(std::string_view widgetID)> Open;
};

std::span<const ScreenOpener> OutdoorScreens();
// Those of the second land, of the house, and of the two shops.
std::span<const ScreenOpener> LandScreens();
std::span<const ScreenOpener> HouseScreens();
std::span<const ScreenOpener> TailorScreens();
std::span<const ScreenOpener> CarpenterScreens();
