#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>

namespace standins {

// What one can hold in a hand or carry home: crops, goods, tools and tickets, each about 1 high. The words of a name
// tell what it is: "Stuff_CarrotCake" is a carrot cake. A name that tells nothing gives a parcel in a colour of its
// own.
Clay MakeThing(std::string_view name);
// The same, but nothing for an unknown name.
Clay FindThing(std::string_view name);

}  // namespace standins
