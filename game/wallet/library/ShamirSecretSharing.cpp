#include "game/wallet/library/ShamirSecretSharing.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/Util.h"
#include "game/wallet/library/VembrikCrypto.h"
#include "game/wallet/library/VembrikSDKConfig.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cstdint>

namespace VembrikSDK {
namespace {

constexpr const char* kEntropy = "entropy";
constexpr std::size_t kEntropyBytes = 32;

// Multiplies two elements of the field, modulo x^8 + x^4 + x^3 + x + 1. Takes the same time for all numbers.
constexpr std::uint8_t Multiply(std::uint8_t a, std::uint8_t b) {
  unsigned product = 0, factor = a;
  for (int bit = 0; bit < 8; bit++) {
    product ^= factor & (0u - (b >> bit & 1u));
    factor = (factor << 1) ^ (0x11Bu & (0u - (factor >> 7)));
  }
  return static_cast<std::uint8_t>(product);
}

// Returns a^254, which is the inverse because a^255 is 1.
constexpr std::uint8_t Invert(std::uint8_t a) {
  std::uint8_t result = 1;
  for (int i = 0; i < 254; i++) result = Multiply(result, a);
  return result;
}

static_assert(Multiply(0x57, 0x83) == 0xC1 && Multiply(0x53, Invert(0x53)) == 1);

// Returns the coefficients of a random polynomial whose value at 0 is `secret`. The highest coefficient is never 0, so
// somebody who lacks one part can rule out only a single value of the byte.
std::string DrawCurve(std::uint8_t secret, std::size_t count, const std::function<std::string(std::size_t)>& random) {
  std::string curve;
  do {
    curve = random(count - 1);
  } while (curve.back() == 0);
  return static_cast<char>(secret) + curve;
}

}  // namespace

std::vector<std::string> ShamirSecretSharing::Split(std::string_view secret, std::size_t count,
                                                    const std::function<std::string(std::size_t)>& random) {
  if (count < 2 || count > 255) throw std::invalid_argument("A secret is split into 2 to 255 parts");
  std::vector<std::string> parts(count);
  for (char byte : secret) {
    std::string curve = DrawCurve(static_cast<std::uint8_t>(byte), count, random);
    for (std::size_t x = 1; x <= count; x++) {
      std::uint8_t y = 0;
      for (std::size_t i = curve.size(); i-- > 0;) {
        y = Multiply(y, static_cast<std::uint8_t>(x)) ^ static_cast<std::uint8_t>(curve[i]);
      }
      parts[x - 1] += static_cast<char>(y);
    }
  }
  return parts;
}

std::string ShamirSecretSharing::Join(const std::vector<std::string>& parts) {
  if (parts.size() < 2 || parts.size() > 255) throw std::invalid_argument("A secret has 2 to 255 parts");
  std::string secret(parts[0].size(), '\0');
  for (std::size_t x = 1; x <= parts.size(); x++) {
    const std::string& part = parts[x - 1];
    if (part.size() != secret.size()) throw std::invalid_argument("The parts have different lengths");
    // The weight of this part in the polynomial's value at 0 (Lagrange).
    std::uint8_t weight = 1;
    for (std::size_t other = 1; other <= parts.size(); other++) {
      if (other == x) continue;
      weight =
          Multiply(weight, Multiply(static_cast<std::uint8_t>(other), Invert(static_cast<std::uint8_t>(other ^ x))));
    }
    for (std::size_t i = 0; i < secret.size(); i++) {
      secret[i] = static_cast<char>(secret[i] ^ Multiply(weight, static_cast<std::uint8_t>(part[i])));
    }
  }
  return secret;
}

std::vector<std::string> ShamirSecretSharing::generateKeyAndSplit(std::size_t count, const Password& password) {
  nlohmann::json secret{{kEntropy, Util::BytesToHexString(engine::SecureRandom(kEntropyBytes))}};
  std::vector<std::string> fragments = Split(secret.dump(), count, engine::SecureRandom);
  for (std::string& fragment : fragments) {
    fragment = Util::BytesToHexString(VembrikCrypto::Encrypt(fragment, password.value));
  }
  return fragments;
}

std::string ShamirSecretSharing::recoverSecretFromFragments(const std::vector<std::string>& fragments,
                                                            const Password& password) {
  if (fragments.empty()) throw KeyRecoverFailedException("key list is empty");
  if (std::ranges::count(fragments, "") > 0) {
    throw KeyRecoverFailedException("keycount and keyList.length must match");
  }
  std::vector<std::string> parts;
  for (const std::string& fragment : fragments) {
    parts.push_back(VembrikCrypto::Decrypt(engine::Hash::FromHex(fragment).value_or(""), password.value));
  }
  if (std::ranges::any_of(parts, [&](auto& part) { return part.size() != parts[0].size(); })) {
    throw WalletRecoverFailedException("shamir recovery failed with error.");
  }
  // Some wrong passcodes are only noticed here. Entropy of another form would lead to another account.
  std::string entropy = Util::TextOf(Util::ReadObject(Join(parts)), kEntropy);
  auto bytes = engine::Hash::FromHex(entropy);
  if (!bytes || bytes->size() != kEntropyBytes) throw WalletRecoverFailedException("cannot parse json");
  return entropy;
}

}  // namespace VembrikSDK
