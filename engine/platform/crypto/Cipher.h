#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encryption with a key of 32 bytes.
namespace engine::Cipher {

// Encrypts and authenticates the text (AES-256-GCM). Two calls never return the same bytes. `context` is not stored in
// the result, but Open needs the same one: it ties the bytes to the place where they belong.
std::string Seal(std::string_view key, std::string_view plain, std::string_view context = {});
// Returns an empty optional if any bit was changed, or if the key or the context is another one.
std::optional<std::string> Open(std::string_view key, std::string_view sealed, std::string_view context = {});

// Encrypts without authentication (AES-256-CBC, padded as in PKCS#7), in the form that other programs use. `vector` is
// 16 random bytes, new for each text; Decrypt needs them too.
std::string Encrypt(std::string_view key, std::string_view vector, std::string_view plain);
// Returns an empty optional if the padding is wrong. This detects nearly every wrong key, but hardly any changed text.
std::optional<std::string> Decrypt(std::string_view key, std::string_view vector, std::string_view secret);

}  // namespace engine::Cipher
