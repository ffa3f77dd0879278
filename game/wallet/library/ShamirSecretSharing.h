#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace VembrikSDK {

class Password;

// Splits a secret into parts. All parts together restore it, fewer are useless. Each byte of the secret is the value at
// 0 of a random polynomial over the field of 256 elements that AES uses. Part x holds the polynomials' values at x,
// counted from 1.
namespace ShamirSecretSharing {

// `count` is 2 to 255. `random` returns as many random bytes as its argument says.
std::vector<std::string> Split(std::string_view secret, std::size_t count,
                               const std::function<std::string(std::size_t)>& random);
std::string Join(const std::vector<std::string>& parts);

// Makes a key and returns its parts, encrypted with the passcode. The secret is JSON with the key's "entropy" in 64
// uppercase hexadecimal digits.
std::vector<std::string> generateKeyAndSplit(std::size_t count, const Password& password);
// Returns the entropy. Throws KeyRecoverFailedException if fragments are missing, and WalletRecoverFailedException if
// the passcode does not open them.
std::string recoverSecretFromFragments(const std::vector<std::string>& fragments, const Password& password);

}  // namespace ShamirSecretSharing
}  // namespace VembrikSDK
