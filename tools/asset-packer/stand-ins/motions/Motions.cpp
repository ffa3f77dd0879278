#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

namespace standins {

void FillMotions(Filler&) {}

}  // namespace standins
