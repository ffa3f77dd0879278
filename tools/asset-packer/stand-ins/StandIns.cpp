#include "tools/asset-packer/stand-ins/StandIns.h"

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

}  // namespace standins
