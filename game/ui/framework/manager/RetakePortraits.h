#pragma once

// The portraits of the player and of the town's resident are drawn once, when the town is entered, and stay empty if
// the display was closed then. For whoever opens it later.
void RetakePortraits();
