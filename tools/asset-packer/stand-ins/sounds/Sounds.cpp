#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/sounds/Music.h"

namespace standins {
namespace {

// Music by name, with the note that it begins on and its beats a minute.
constexpr struct {
  const char* name;
  int note, tempo;
} kMusic[] = {
    {"BGM-Outdoor-Day", 60, 96},  {"BGM-Outdoor-Night", 57, 66}, {"BGM-Indoor-Home", 62, 84},
    {"BGM-Indoor-Shop", 65, 108}, {"BGM-Avatar", 64, 90},        {"BGM-NFT-Land", 59, 80},
    {"BGM-LemurGame", 67, 132},
};

}  // namespace

void FillSounds(Filler& filler) {
  for (auto& music : kMusic) {
    filler.AddFile("SoundMusic", std::string(music.name) + ".wav", [&] { return PlayTune(music.note, music.tempo); });
  }
}

}  // namespace standins
