#pragma once

#include <cstdint>
#include <string_view>

class FloatingPondMessage;
class PondFishingrod;

// Call this before a cast and before a caught fish is shown: closes dialogs, greetings, the bottom of the HUD and the
// screens beside it.
void ClearScreenForFishing();

// Return the rod that the player's character holds at the pond, and the pond's message on the screen. nullptr if there
// is none now.
PondFishingrod* PlayersPondRod();
FloatingPondMessage* ShownPondMessage();
// Tells the other players in the town, if there are any, what the player's character does at the pond.
void TellOthersAtPond(std::string_view characterState, std::int32_t fishRef, std::int32_t fishSize);
