#pragma once

#include "game/net/NetMessageContext.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// All that the header of a feature's requests needs.
namespace NetworkHelper {

using Context = NetMessageContext::Pointer;

}  // namespace NetworkHelper
