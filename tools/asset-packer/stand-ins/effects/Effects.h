#pragma once

namespace standins {
class Filler;
}

namespace standins::effects {

// "FX_Weather", which goes with the camera, and the breaths of wind.
void AddWeather(Filler& filler);
// What floats over people and things to tell the player something.
void AddSigns(Filler& filler);
// What lies on the ground: shadows, frames and the grids of the edit mode.
void AddMarks(Filler& filler);
// The little shows that screens put on, each before a camera of its own.
void AddShows(Filler& filler);

}  // namespace standins::effects
