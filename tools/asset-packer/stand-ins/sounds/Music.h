#pragma once

#include <string>

namespace standins {

// A short tune that can be played over and over, as the bytes of a WAV file: a few soft notes of one scale, from the
// given one on (60 is the middle C), at so many beats a minute.
std::string PlayTune(int note, int tempo);

}  // namespace standins
