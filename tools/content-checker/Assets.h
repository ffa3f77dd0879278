#pragma once

#include <functional>
#include <string>

// Loads every file below the folder of the assets as the game does, and tells what is wrong with it: "file:line: what".
// Of screens also what the game notices only when it shows them: sprites and texts that nothing has.
void CheckAssets(const std::string& assets, const std::function<void(const std::string&)>& tell);
