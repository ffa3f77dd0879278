/*
 * Answers what a client asks before it has a session. NonceReq puts a nonce and its token into
 * Servers.Nonces, and WalletAddressAuthReq uses the pair up to check a wallet's signature.
 * ESEntryPointReq takes over the client's avatar number, makes the session key and names the
 * dispatch and image servers; the sign-in at the dispatch server compares against that number and
 * key.
 */
#include "engine/platform/Hash.h"
#include "engine/platform/Random.h"
#include "sandbox/Operators.h"
#include "sandbox/WalletSignature.h"
#include "sandbox/answers/ClientCheck.h"
#include "schema/wire/Push.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <cstring>

using Kivra::ESEntryPointResult;
using Kivra::WalletAddressAuthResult;

namespace sandbox {
namespace {

// Clients may ask for nonces and never sign them, so the number kept has a bound.
constexpr std::size_t kMostNonces = 100;

// Whether the wallet at this address signed the nonce, as text for people when it did not.
WalletAddressAuthResult CheckWallet(const Kivra::WalletAddressAuthReq& request, Operators& servers) {
  auto nonce = servers.Nonces.find(request.Nonce());
  if (nonce == servers.Nonces.end()) return WalletAddressAuthResult::BadNonce;
  // This must be a copy, as erasing the entry destroys the string in the map. The entry goes
  // before the checks, so after a wrong token or signature the client needs a new nonce.
  std::string token = nonce->second;
  servers.Nonces.erase(nonce);  // One signature each.
  if (request.Token() != token) return WalletAddressAuthResult::BadToken;
  std::string address = request.WalletAddress();
  // The comparison with the signer is exact, so capitals in the client's spelling are evened out
  // first.
  std::ranges::transform(address, address.begin(), [](unsigned char c) { return std::tolower(c); });
  // That is 0x and 40 more characters. Wrong digits are not noticed here, but fail the comparison
  // with the signer.
  if (address.size() != 42 || !address.starts_with("0x")) return WalletAddressAuthResult::BadWalletAddress;
  std::string signer = SignerOf(request.Nonce() + servers.World.SignInSuffix, request.Signature());
  return signer == address ? WalletAddressAuthResult::Success : WalletAddressAuthResult::BadSignature;
}

}  // namespace

void AddEntryPointAnswers(Answers& answers) {
  answers.Add<Kivra::NonceReq>(
      [](auto&, Caller& caller) {
        auto& nonces = caller.Servers.Nonces;
        // At 100 entries one makes way for the new one, so the map never grows beyond that.
        if (nonces.size() == kMostNonces) nonces.erase(nonces.begin());
        std::string nonce = engine::Hash::ToHex(engine::SecureRandom(16));
        Kivra::NonceAck ack;
        ack.SetNonce(nonce);
        // Stores and sends the token in one step, so CheckWallet later compares with exactly what
        // the client received.
        ack.SetToken(nonces[nonce] = engine::Hash::ToHex(engine::SecureRandom(16)));
        ack.SetResult(WalletAddressAuthResult::Success);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::WalletAddressAuthReq>(
      [](auto& request, Caller& caller) {
        Kivra::WalletAddressAuthAck ack;
        ack.SetResult(CheckWallet(request, caller.Servers));
        if (ack.Result() == WalletAddressAuthResult::Success) {
          ack.SetAvatarId(caller.World.AvatarId);
        } else {
          caller.Complain(std::string(NameOf(ack.Result())));
        }
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::ESEntryPointReq>(
      [](auto& request, Caller& caller) {
        Kivra::ESEntryPointAck ack;
        Operators& servers = caller.Servers;
        ack.SetResult(CheckClient<ESEntryPointResult>(request, caller));
        if (ack.Result() != ESEntryPointResult::Success) return ack;
        if (request.AvatarId() <= 0) {
          return caller.Refuse<Kivra::ESEntryPointAck>(ESEntryPointResult::BadAvatarId, "Nobody has such a number");
        }
        // A guest brings a number of their own, and plays the one player that there is.
        caller.World.AvatarId = request.AvatarId();
        // A town number of 0 asks for no particular town and passes.
        if (request.TownId() != 0 && !caller.World.FindTown(request.TownId())) {
          return caller.Refuse<Kivra::ESEntryPointAck>(ESEntryPointResult::BadTownId, "There is no such town");
        }
        std::string random = engine::SecureRandom(sizeof servers.SessionKey);
        std::memcpy(&servers.SessionKey, random.data(), sizeof servers.SessionKey);
        // Keeps the low 31 bits, so that the key is positive even as a signed 32-bit number, and
        // sets the lowest, so that it is never 0: 0x80000000 becomes 1.
        servers.SessionKey = (servers.SessionKey & 0x7FFFFFFF) | 1;
        ack.SetDispatchServerIp("127.0.0.1");
        ack.SetDispatchServerPort(servers.DispatchPort);
        std::string images = fmt::format("http://127.0.0.1:{}/images/", servers.WebPort);
        ack.SetImageServerUrl(images);
        ack.SetImageDownloadUrl(images);
        ack.SetGameImageDownloadUrl(images);
        ack.SetAvatarId(request.AvatarId());
        ack.SetGlobalSessionKey(servers.SessionKey);
        return ack;
      },
      Stage::Stranger);

  answers.Add<Kivra::FirebaseUpdateReq>(
      [](auto& request, Caller& caller) {
        // A bad number is only complained about; the answer is Success all the same.
        if (request.AvatarId() <= 0) caller.Complain("Nobody has such a number");
        Kivra::FirebaseUpdateAck ack;
        ack.SetResult(Kivra::FirebaseResult::Success);
        return ack;
      },
      Stage::Stranger);
}

}  // namespace sandbox
