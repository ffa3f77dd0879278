#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

// How a screen is brought up.
struct ScreenOpener {
  std::string_view WidgetID;
  std::function<void(std::string_view widgetID)> Open;
};

// Where the player walks about when it is.
enum class OpenedIn { Village, SecondLand, House, Tailor, Carpenter };

// The screens of one feature: a table in openers/, where the long day finds it by itself.
class ScreenOpeners {
 public:
  ScreenOpeners(OpenedIn place, std::span<const ScreenOpener> screens);

  static std::vector<ScreenOpener> Of(OpenedIn place);
};
