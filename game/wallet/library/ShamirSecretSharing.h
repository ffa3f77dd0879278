#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace VembrikSDK {

class Password;

// Splits a secret into parts, of which all together give it back and fewer do not help. Each byte is a point at
// 0 of a curve of its own, over the field of 256 numbers in which AES counts; part x holds the points at x, from 1 on.
namespace ShamirSecretSharing {

// At least two parts. `random` gives so many random bytes.
std::vector<std::string> Split(std::string_view secret, std::size_t count,
                               const std::function<std::string(std::size_t)>& random);
std::string Join(const std::vector<std::string>& parts);

// A key begins as its entropy: 64 capital hexadecimal digits. Makes one, and gives its parts, locked with the passcode.
std::vector<std::string> generateKeyAndSplit(std::size_t count, const Password& password);
// The entropy. Throws KeyRecoverFailedException when fragments are missing, and WalletRecoverFailedException when the
// passcode does not open them.
std::string recoverSecretFromFragments(const std::vector<std::string>& fragments, const Password& password);

}  // namespace ShamirSecretSharing
}  // namespace VembrikSDK
