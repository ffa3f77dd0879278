#pragma once

#include <string>

// Tells the player why they cannot stay in the game. The only button leads to the title screen.
void ShowFarewell(const std::string& textID);
