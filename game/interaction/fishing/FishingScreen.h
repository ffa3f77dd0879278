#pragma once

#include <cstdint>
#include <string_view>

class FloatingPondMessage;
class PondFishingrod;

// Dialogues, greetings, the bottom of the HUD and the lists beside it make way for a cast or a catch.
void ClearScreenForFishing();

// What the cast at the pond and its reel share. Each is nothing while it is not there.
PondFishingrod* PlayersPondRod();
FloatingPondMessage* ShownPondMessage();
// If there are other players in the town.
void TellOthersAtPond(std::string_view characterState, std::int32_t fishRef, std::int32_t fishSize);
