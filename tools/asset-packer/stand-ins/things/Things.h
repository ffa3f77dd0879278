#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

namespace standins {

// Makes a thing that one can hold in a hand or carry home: a crop, goods, a tool or a ticket, about 1 high. The words
// of the name tell what it is: "Stuff_CarrotCake" is a carrot cake. A name without a known word gives a parcel in a
// colour of its own.
Clay MakeThing(std::string_view name);
// Like MakeThing, but returns an empty shape for a name without a known word.
Clay FindThing(std::string_view name);

}  // namespace standins
