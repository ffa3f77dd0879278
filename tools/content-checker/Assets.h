#pragma once

#include <functional>
#include <string>

// Loads the files below the folder of the assets as the game does, and reports what is wrong with them: "file:line:
// what". Also reports sprites and texts of screens that do not exist, which the game notices only when it shows the
// screen.
void CheckAssets(const std::string& assets, const std::function<void(const std::string&)>& tell);
