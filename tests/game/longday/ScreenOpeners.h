#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

// A screen and the function that opens it.
struct ScreenOpener {
  std::string_view WidgetID;
  std::function<void(std::string_view widgetID)> Open;
};

// The place where the player is when the screen is opened.
enum class OpenedIn { Village, SecondLand, House, Tailor, Carpenter };

// Registers the screens of one feature. Each feature has its table in openers/, and the long day's test opens all of
// them.
class ScreenOpeners {
 public:
  ScreenOpeners(OpenedIn place, std::span<const ScreenOpener> screens);

  static std::vector<ScreenOpener> Of(OpenedIn place);
};
