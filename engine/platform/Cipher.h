#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encryption with a key of 32 bytes.
namespace engine::Cipher {

// Encrypts and signs the text (AES-256-GCM). Two calls never give the same bytes. The context is not in the result, but
// opening needs the same one: it ties the bytes to their place.
std::string Seal(std::string_view key, std::string_view plain, std::string_view context = {});
// Nothing when a single bit was changed, or the key or the context is another.
std::optional<std::string> Open(std::string_view key, std::string_view sealed, std::string_view context = {});

}  // namespace engine::Cipher
