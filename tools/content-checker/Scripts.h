#pragma once

#include <functional>
#include <string>

// Reads the townsfolk's scripts below the folder of the assets as the game does, and tells what is wrong with them:
// "file:line: what". Also what the game notices only when somebody talks: jumps that lead nowhere, and names that
// nothing has.
void CheckScripts(const std::string& assets, const std::function<void(const std::string&)>& tell);
