#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

namespace standins {

void FillEffects(Filler&) {}

}  // namespace standins
