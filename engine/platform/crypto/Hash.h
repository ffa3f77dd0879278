#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Hashes and checksums of bytes, and bytes written as text.
namespace engine::Hash {

std::uint32_t XxHash32(std::string_view bytes, std::uint32_t seed = 0);
std::uint64_t XxHash64(std::string_view bytes, std::uint64_t seed = 0);
// The checksum of zip and PNG files. `before` is the checksum of the bytes that come before these ones.
std::uint32_t Crc32(std::string_view bytes, std::uint32_t before = 0);

// Sha256 and HmacSha256 return 32 bytes, not hexadecimal digits.
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// Returns 64 bytes.
std::string HmacSha512(std::string_view key, std::string_view bytes);

// Two digits for each byte, in lower case. FromHex accepts both cases, and returns an empty optional for any other
// text.
std::string ToHex(std::string_view bytes);
std::optional<std::string> FromHex(std::string_view text);
// Base64 with padding. FromBase64 skips white space, and returns an empty optional if the text is not Base64.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
// The form of Base64 for web addresses: "-" and "_" instead of "+" and "/", and no padding.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

}  // namespace engine::Hash
