#pragma once

#include <string_view>

// Whether a screen has its template. One that has none yet is an open end: that is logged once, and whoever wanted to
// open it leaves the player where they are.
bool IsWidgetBuilt(std::string_view widgetID);
