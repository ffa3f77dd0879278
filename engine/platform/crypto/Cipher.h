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

// Encrypts only (AES-256-CBC, padded as in PKCS#7), in the form in which other programs store it. The vector is 16
// random bytes, new for each text; reading needs them too.
std::string Encrypt(std::string_view key, std::string_view vector, std::string_view plain);
// Another key is noticed nearly always, a changed text hardly ever. Nothing when it is.
std::optional<std::string> Decrypt(std::string_view key, std::string_view vector, std::string_view secret);

}  // namespace engine::Cipher
