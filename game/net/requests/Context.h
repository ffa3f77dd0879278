#pragma once

#include "game/net/NetMessageContext.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>

// The type that requests return, and Pay().
namespace NetworkHelper {

using Context = NetMessageContext::Pointer;

// Sends a request that pays for something. Until that request has ended, further calls of Pay() send nothing.
//
//   Pay([=] { return SendCurrencyShopBuyItemBuy(itemRef); })->OnSuccess(object, [this] { Close(); });
Context Pay(const std::function<Context()>& send);

}  // namespace NetworkHelper
