/*
 * Computes Keccak-256 hashes and, through libsecp256k1, addresses, recoverable signatures and
 * derived keys. Private keys go through PrepareFor(), which refuses an invalid one before it is
 * used. SignPersonalMessage() hashes its text and leaves the signing to SignHash(). FirstKeyOf()
 * turns a seed into a key with its chain value, and ChildOf() goes one step down from there, so a
 * path is walked by repeated calls.
 */
#include "engine/platform/crypto/Signature.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"

#include <secp256k1_recovery.h>

#include <array>
#include <bit>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <utility>

namespace engine::Signature {
namespace {

// The state of the Keccak hash: 25 words, in five rows of five.
using State = std::array<std::uint64_t, 25>;

constexpr std::size_t kHashLength = 32;
// A block has 136 of the state's 200 bytes. Input does not touch the other 64 directly.
constexpr std::size_t kBlockLength = 200 - 2 * kHashLength;
constexpr int kRounds = 24;

// The constants of the rounds come from a shift register of eight bits. Each round takes seven bits from it; the j-th
// of them becomes bit 2^j - 1 of the constant.
constexpr std::array<std::uint64_t, kRounds> MakeConstants() {
  std::array<std::uint64_t, kRounds> constants{};
  std::uint32_t shifter = 1;
  for (std::uint64_t& constant : constants) {
    for (int j = 0; j < 7; j++) {
      if (shifter & 1) constant |= std::uint64_t{1} << ((1 << j) - 1);
      // When the top bit is shifted out, 0x171 clears it at bit 8 and feeds back 0x71, so 0x80
      // becomes 0x71.
      shifter = shifter << 1 ^ (shifter >> 7) * 0x171;
    }
  }
  return constants;
}
constexpr std::array<std::uint64_t, kRounds> kConstants = MakeConstants();

void Mix(State& a) {
  for (std::uint64_t constant : kConstants) {
    std::array<std::uint64_t, 5> columns;
    for (int x = 0; x < 5; x++) columns[x] = a[x] ^ a[x + 5] ^ a[x + 10] ^ a[x + 15] ^ a[x + 20];
    // The sums of all columns are ready before any word changes. Word i takes those of the columns
    // left and right of its own.
    for (int i = 0; i < 25; i++) a[i] ^= columns[(i + 4) % 5] ^ std::rotl(columns[(i + 1) % 5], 1);

    // Moves each word to another place and rotates its bits.
    std::uint64_t moving = a[1];
    // Follows one cycle through the 24 words other than a[0]: a[1] goes to a[10], rotated by 1,
    // and the word found there moves on.
    for (int t = 0, x = 1, y = 0; t < 24; t++) {
      int nextY = (2 * x + 3 * y) % 5;
      x = y, y = nextY;
      std::uint64_t& place = a[5 * y + x];
      moving = std::exchange(place, std::rotl(moving, (t + 1) * (t + 2) / 2 % 64));
    }

    for (int y = 0; y < 25; y += 5) {
      // The row is copied because a new word needs the old values of its two neighbours to the
      // right.
      std::array<std::uint64_t, 5> row;
      for (int x = 0; x < 5; x++) row[x] = a[y + x];
      for (int x = 0; x < 5; x++) a[y + x] = row[x] ^ (~row[(x + 1) % 5] & row[(x + 2) % 5]);
    }
    a[0] ^= constant;
  }
}

void Take(State& state, std::string_view block) {
  for (std::size_t i = 0; i < block.size(); i++) {
    state[i / 8] ^= std::uint64_t{static_cast<unsigned char>(block[i])} << i % 8 * 8;
  }
  Mix(state);
}

struct ContextDeleter {
  void operator()(secp256k1_context* context) const { secp256k1_context_destroy(context); }
};

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// PrepareFor() returns a new context for each use of a key. It is randomized, so that the time of a calculation tells
// nothing about the key.
using Context = std::unique_ptr<secp256k1_context, ContextDeleter>;
Context PrepareFor(std::string_view key) {
  Context context(secp256k1_context_create(SECP256K1_CONTEXT_SIGN));
  if (!secp256k1_context_randomize(context.get(), Bytes(SecureRandom(32)))) throw std::runtime_error("No signature");
  // The size comes first, because the library reads 32 bytes from the pointer. It refuses zero and
  // numbers not below the curve's order.
  if (key.size() != 32 || !secp256k1_ec_seckey_verify(context.get(), Bytes(key))) {
    throw std::invalid_argument("That is no key to sign with");
  }
  return context;
}

std::string PublicKeyOf(std::string_view key, unsigned form) {
  Context context = PrepareFor(key);
  secp256k1_pubkey point;
  if (!secp256k1_ec_pubkey_create(context.get(), &point, Bytes(key))) throw std::runtime_error("No public key");
  std::string open(form == SECP256K1_EC_COMPRESSED ? 33 : 65, '\0');
  std::size_t length = open.size();
  secp256k1_ec_pubkey_serialize(context.get(), reinterpret_cast<unsigned char*>(open.data()), &length, &point, form);
  return open;
}

}  // namespace

std::string Keccak256(std::string_view bytes) {
  State state{};
  for (; bytes.size() >= kBlockLength; bytes.remove_prefix(kBlockLength)) Take(state, bytes.substr(0, kBlockLength));
  std::string last(bytes);
  // The padding is 0x01, zeros, and 0x80 in the last byte. With 135 bytes left both marks share
  // one byte, 0x81. A text of 136 bytes gets a whole block of padding.
  last.resize(kBlockLength);
  last[bytes.size()] = '\x01';
  last.back() = static_cast<char>(last.back() | 0x80);
  Take(state, last);

  std::string hash;
  for (std::size_t i = 0; i < kHashLength; i++) hash += static_cast<char>(state[i / 8] >> i % 8 * 8);
  return hash;
}

std::string AddressOf(std::string_view key) {
  // The first byte of the public key only tells its form.
  std::string point = PublicKeyOf(key, SECP256K1_EC_UNCOMPRESSED);
  std::string digits = Hash::ToHex(Keccak256(std::string_view(point).substr(1)).substr(12));
  std::string checksum = Hash::ToHex(Keccak256(digits));
  for (std::size_t i = 0; i < digits.size(); i++) {
    // The case carries the checksum: a letter becomes a capital if the hash of the lower-case
    // digits has 8 or more in its place.
    if (checksum[i] >= '8' && digits[i] >= 'a') digits[i] = static_cast<char>(digits[i] - 'a' + 'A');
  }
  return "0x" + digits;
}

std::string SignPersonalMessage(std::string_view key, std::string_view text) {
  // The literal is split because the E after \x19 would be read as another hexadecimal digit.
  std::string message =
      "\x19"
      "Ethereum Signed Message:\n" +
      std::to_string(text.size());
  std::string signature = SignHash(key, Keccak256(message += text));
  // A recovery of 0 or 1 becomes 27 or 28, the form used for signed messages.
  signature.back() = static_cast<char>(signature.back() + 27);
  return signature;
}

std::string SignHash(std::string_view key, std::string_view hash) {
  if (hash.size() != kHashLength) throw std::invalid_argument("That is no hash to sign");
  Context context = PrepareFor(key);
  secp256k1_ecdsa_recoverable_signature signature;
  // Without a nonce function the library derives the nonce from key and hash, so the same input
  // gives the same signature.
  if (!secp256k1_ecdsa_sign_recoverable(context.get(), &signature, Bytes(hash), Bytes(key), nullptr, nullptr)) {
    throw std::runtime_error("No signature");
  }
  std::string result(65, '\0');
  int recovery = 0;
  secp256k1_ecdsa_recoverable_signature_serialize_compact(
      context.get(), reinterpret_cast<unsigned char*>(result.data()), &recovery, &signature);
  result.back() = static_cast<char>(recovery);
  return result;
}

ParentKey FirstKeyOf(std::string_view seed) {
  std::string hash = Hash::HmacSha512("Bitcoin seed", seed);
  ParentKey first{hash.substr(0, 32), hash.substr(32)};
  PrepareFor(first.Key);  // throws for the one seed in 2^127 that gives no valid key
  return first;
}

ParentKey ChildOf(const ParentKey& parent, std::uint32_t index) {
  // A hardened child needs the private key, with a zero in front so that it has 33 bytes like a
  // compressed public key.
  std::string text = index & kHardened ? '\0' + parent.Key : PublicKeyOf(parent.Key, SECP256K1_EC_COMPRESSED);
  for (int shift = 24; shift >= 0; shift -= 8) text += static_cast<char>(index >> shift);
  std::string hash = Hash::HmacSha512(parent.Chain, text);
  // The child starts as the parent's key, and the first half of the hash is added to it in place.
  ParentKey child{parent.Key, hash.substr(32)};
  Context context = PrepareFor(parent.Key);
  if (!secp256k1_ec_seckey_tweak_add(context.get(), reinterpret_cast<unsigned char*>(child.Key.data()), Bytes(hash))) {
    throw std::runtime_error("There is no such child");  // happens for one index in 2^127
  }
  return child;
}

}  // namespace engine::Signature
