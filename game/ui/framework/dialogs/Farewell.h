#pragma once

#include <string>

// Says why the player cannot stay. There is no way past it but to the title screen.
void ShowFarewell(const std::string& textID);
