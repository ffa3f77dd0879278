#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

// Things that lie about and can be picked up. Each lies around 0/0 and within one cell.
namespace standins::animals {

Clay Clam();

// The products of livestock, as they lie beside the animals.
Clay NestWithEgg();
Clay MilkPail();
Clay TruffleBasket();

}  // namespace standins::animals
