/*
 * Compares a client's protocol, revision, archives and store with what this world accepts, and
 * stops at the first that does not fit. The reason goes to the caller as a complaint, and the code
 * comes back in the server's own Result type.
 */
#pragma once

#include "sandbox/Caller.h"
#include "sandbox/World.h"
#include "schema/wire/Login.h"

namespace sandbox {

// What the three servers ask of every client, and refuse alike: "Success" when it may come in.
template <class Result, class Request>
Result CheckClient(const Request& request, Caller& caller) {
  auto refuse = [&](Result result, const char* reason) {
    caller.Complain(reason);
    return result;
  };
  auto version = request.Version();
  if (!version) return refuse(Result::BadClientVersion, "The version is missing");
  if (version->Protocol() != caller.World.Protocol) return refuse(Result::BadProtocolVersion, "Another protocol");
  if (version->Revision() != caller.World.Revision) return refuse(Result::BadRevision, "Another revision");
  // With a BundleVersion of 5, the values 1 to 5 pass, so older archives are accepted; 0 and 6 are
  // refused.
  if (version->AssetBundle() <= 0 || version->AssetBundle() > caller.World.BundleVersion()) {
    return refuse(Result::BadAssetBundleVersion, "These archives do not exist");
  }
  if (request.MarketType() <= Kivra::MarketType::Undefined || request.MarketType() > Kivra::MarketType::ExternalStore) {
    return refuse(Result::BadMarketType, "No such store");
  }
  return Result::Success;
}

}  // namespace sandbox
