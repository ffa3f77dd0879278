#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Hashes and checksums of bytes, and bytes written as text.
namespace engine::Hash {

std::uint32_t XxHash32(std::string_view bytes, std::uint32_t seed = 0);
std::uint64_t XxHash64(std::string_view bytes, std::uint64_t seed = 0);
// The checksum of zip and PNG files. Given the checksum of what came before, it goes on from there.
std::uint32_t Crc32(std::string_view bytes, std::uint32_t before = 0);

// 32 bytes each, not text.
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// 64 bytes.
std::string HmacSha512(std::string_view key, std::string_view bytes);

// Two digits a byte, in lower case. Reading takes either case, and gives nothing for anything else.
std::string ToHex(std::string_view bytes);
std::optional<std::string> FromHex(std::string_view text);
// With padding. Reading skips white space, and gives nothing when the text is not Base64.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
// The same for addresses: "-" and "_" in the place of "+" and "/", and no padding.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

}  // namespace engine::Hash
