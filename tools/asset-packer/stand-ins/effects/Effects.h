#pragma once

namespace standins {
class Filler;
}

namespace standins::effects {

// Adds "FX_Weather", which follows the camera, and the trails of the wind.
void AddWeather(Filler& filler);
// Adds the signs that float over people and things to tell the player something.
void AddSigns(Filler& filler);
// Adds what lies on the ground: shadows, frames and the grids of the edit mode.
void AddMarks(Filler& filler);
// Adds the little scenes that screens play, each with a camera of its own.
void AddShows(Filler& filler);

}  // namespace standins::effects
