/*
 * Posts a wallet address as JSON to the wallet service, with the player's token in the
 * Authorization header; the answer is dropped, so its status changes nothing here.
 */
#include "game/wallet/library/Api.h"

#include "game/wallet/library/Util.h"

#include <nlohmann/json.hpp>

namespace VembrikSDK {

engine::Task<> Api::bindAddress(std::string apiEndpoint, std::string address, std::string idToken) {
  nlohmann::json body = {{"address", address}};
  co_await Util::Ask({.Url = apiEndpoint + "/bind-eth-address-to-user",
                      .Method = "POST",
                      .Headers = {{"Content-Type", "application/json; charset=utf-8"}, {"Authorization", idToken}},
                      .Body = body.dump()});
}

}  // namespace VembrikSDK
