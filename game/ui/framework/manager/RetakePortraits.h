#pragma once

// Draws the portraits of the player and of the town's owner again. They are drawn when the town is entered, but stay
// empty if engine::Display is not open then. Call this after opening it later.
void RetakePortraits();
