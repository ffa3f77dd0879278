#pragma once

// Invites the player to the wheel of crops after they have been given something. (The beginning of it.)
namespace ShowProcessRouletteChallengeWidget {

void TryShow();

}  // namespace ShowProcessRouletteChallengeWidget
