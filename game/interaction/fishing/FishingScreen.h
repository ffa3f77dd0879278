#pragma once

// Dialogues, greetings, the bottom of the HUD and the lists beside it make way for a cast or a catch.
void ClearScreenForFishing();
