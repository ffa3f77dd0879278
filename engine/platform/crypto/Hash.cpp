/*
 * Computes checksums and digests with xxHash, zlib and OpenSSL, and converts bytes to and from
 * hexadecimal and Base64 text. The digests are raw bytes, so a caller that wants text passes them
 * through a converter. The web form of Base64 is a rewriting of the plain form, which does the
 * real work in both directions. The readers return an empty optional for bad text, while a failing
 * digest throws.
 */
#include "engine/platform/crypto/Hash.h"

#include "engine/platform/formats/Ascii.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <xxhash.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <climits>
#include <stdexcept>

namespace engine::Hash {
namespace {

constexpr std::string_view kHexDigits = "0123456789abcdef";
constexpr std::string_view kBase64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Turns a list of digits into a table from character to value, with -1 for all other characters.
// For Base64, 'A' gives 0 and '/' gives 63.
constexpr std::array<signed char, 256> ValuesOf(std::string_view digits) {
  std::array<signed char, 256> values{};
  values.fill(-1);
  for (std::size_t i = 0; i < digits.size(); i++) {
    values[static_cast<unsigned char>(digits[i])] = static_cast<signed char>(i);
  }
  return values;
}

constexpr auto kBase64Values = ValuesOf(kBase64Digits);

std::string Hmac(const EVP_MD* hash, std::string_view key, std::string_view bytes) {
  std::string digest(static_cast<std::size_t>(EVP_MD_get_size(hash)), '\0');
  // OpenSSL takes the key's length as an int, so a longer one is refused before the cast.
  if (key.size() > INT_MAX ||
      !HMAC(hash, key.data(), static_cast<int>(key.size()), reinterpret_cast<const unsigned char*>(bytes.data()),
            bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr)) {
    throw std::runtime_error("HMAC failed.");
  }
  return digest;
}

}  // namespace

std::uint32_t XxHash32(std::string_view bytes, std::uint32_t seed) { return XXH32(bytes.data(), bytes.size(), seed); }
std::uint64_t XxHash64(std::string_view bytes, std::uint64_t seed) { return XXH64(bytes.data(), bytes.size(), seed); }

std::uint32_t Crc32(std::string_view bytes, std::uint32_t before) {
  // For a null pointer zlib returns its start value and not `before`, and an empty view may hold
  // one.
  if (bytes.empty()) return before;
  return static_cast<std::uint32_t>(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string Sha256(std::string_view bytes) {
  std::string digest(32, '\0');
  auto* out = reinterpret_cast<unsigned char*>(digest.data());
  if (EVP_Digest(bytes.data(), bytes.size(), out, nullptr, EVP_sha256(), nullptr) != 1) {
    throw std::runtime_error("SHA-256 is not there.");
  }
  return digest;
}

std::string HmacSha256(std::string_view key, std::string_view bytes) { return Hmac(EVP_sha256(), key, bytes); }
std::string HmacSha512(std::string_view key, std::string_view bytes) { return Hmac(EVP_sha512(), key, bytes); }

std::string ToHex(std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size() * 2);
  for (unsigned char byte : bytes) {
    text += kHexDigits[byte >> 4];
    text += kHexDigits[byte & 15];
  }
  return text;
}

std::optional<std::string> FromHex(std::string_view text) {
  if (text.size() % 2 != 0) return std::nullopt;
  std::string bytes;
  int value = 0;
  for (std::size_t i = 0; i < text.size(); i++) {
    std::size_t digit = kHexDigits.find(Ascii::ToLower(text[i]));
    if (digit == kHexDigits.npos) return std::nullopt;
    // Shifts in four bits and keeps the latest two digits: 'a' and then 'f' give 0xAF, which is
    // written at the odd index.
    value = (value << 4 | static_cast<int>(digit)) & 255;
    if (i % 2 == 1) bytes += static_cast<char>(value);
  }
  return bytes;
}

std::string ToBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (std::size_t i = 0; i < bytes.size(); i += 3) {
    std::uint32_t group = 0;
    for (std::size_t j = 0; j < 3; j++) {
      // Zeros stand in for bytes past the end, so the last group also has 24 bits.
      group = group << 8 | (i + j < bytes.size() ? static_cast<unsigned char>(bytes[i + j]) : 0);
    }
    // One byte gives two digits: "M" becomes "TQ==".
    std::size_t digits = std::min<std::size_t>(bytes.size() - i, 3) + 1;
    for (std::size_t j = 0; j < 4; j++) text += j < digits ? kBase64Digits[group >> (18 - 6 * j) & 63] : '=';
  }
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  std::uint32_t group = 0;
  std::size_t digits = 0, padding = 0;
  for (unsigned char c : text) {
    if (std::isspace(c)) continue;
    if (c == '=') {
      padding++;
      continue;
    }
    int value = kBase64Values[c];
    if (value < 0 || padding > 0) return std::nullopt;
    // Older digits move up and out of the 24 bits that are written after each fourth digit.
    group = group << 6 | static_cast<std::uint32_t>(value);
    if (++digits % 4 == 0) {
      for (int shift = 16; shift >= 0; shift -= 8) bytes += static_cast<char>(group >> shift & 255);
    }
  }
  // Of the digits that are left, two hold one more byte and three hold two. A single one is an error.
  std::size_t rest = digits % 4;
  // Two leftover digits need two '=' and three need one; without leftovers there must be none.
  if (rest == 1 || padding != (4 - rest) % 4) return std::nullopt;
  // Fills the places of the missing digits: "TQ==" leaves 0x4D0, which becomes 0x4D0000, and its
  // top byte is "M".
  group <<= 6 * (4 - rest);
  for (std::size_t i = 0; i + 1 < rest; i++) bytes += static_cast<char>(group >> (16 - 8 * i) & 255);
  return bytes;
}

std::string ToBase64Url(std::string_view bytes) {
  std::string text = ToBase64(bytes);
  text.resize(std::min(text.find('='), text.size()));
  std::ranges::replace(text, '+', '-');
  std::ranges::replace(text, '/', '_');
  return text;
}

std::optional<std::string> FromBase64Url(std::string_view text) {
  if (text.find_first_of("+/=") != text.npos) return std::nullopt;
  std::string padded(text);
  std::ranges::replace(padded, '-', '+');
  std::ranges::replace(padded, '_', '/');
  // Two leftover digits get two '='. A single one gets three, which FromBase64() refuses.
  padded.append((4 - text.size() % 4) % 4, '=');
  return FromBase64(padded);
}

}  // namespace engine::Hash
