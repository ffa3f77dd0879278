#pragma once

#include "game/net/NetMessageContext.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>

// All that the header of a feature's requests needs.
namespace NetworkHelper {

using Context = NetMessageContext::Pointer;

// For a touch that pays: from it to the end of its request, further ones do nothing.
//
//   Pay([=] { return SendCurrencyShopBuyItemBuy(itemRef); })->OnSuccess(object, [this] { Close(); });
Context Pay(const std::function<Context()>& send);

}  // namespace NetworkHelper
