#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

// What lies about and is picked up, around 0/0 and within one cell.
namespace standins::animals {

Clay Clam();

// What livestock have ready, as it lies by them.
Clay NestWithEgg();
Clay MilkPail();
Clay TruffleBasket();

}  // namespace standins::animals
