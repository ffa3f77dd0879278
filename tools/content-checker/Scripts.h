#pragma once

#include <functional>
#include <string>

// Reads the townsfolk's scripts below the folder of the assets as the game does, and reports what is wrong with them:
// "file:line: what". Also reports what the game notices only when somebody talks: jumps that lead nowhere, and names
// that do not exist.
void CheckScripts(const std::string& assets, const std::function<void(const std::string&)>& tell);
