#include "tools/asset-packer/stand-ins/StandIns.h"

#include "engine/platform/Files.h"
#include "tools/asset-packer/stand-ins/Filler.h"

namespace standins {

void Fill(std::vector<packer::Source>& sources, const std::string& tables) {
  Filler filler(sources, tables);
  for (auto fill :
       {FillTown, FillLand, FillRooms, FillAnimals, FillPeople, FillMotions, FillEffects, FillPictures, FillSounds}) {
    fill(filler);
  }
  filler.Finish();
}

void FillResources(const std::string& folder) {
  std::string music = folder + "/SoundMusic/BGM-Title.wav";
  if (!engine::Files::Exists(music)) engine::Files::Write(music, TitleMusic());
}

}  // namespace standins
