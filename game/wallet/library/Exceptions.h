#pragma once

#include <stdexcept>
#include <string>

// Errors of the wallet library. Their messages are for the log, not for players.
namespace VembrikSDK {

struct VembrikException : std::runtime_error {
  explicit VembrikException(const std::string& message = {}) : std::runtime_error(message) {}
};

// The settings are invalid, or the passcode does not have the required form.
struct ConfigException : VembrikException {
  using VembrikException::VembrikException;
};
struct NotEnoughParameterException : VembrikException {
  using VembrikException::VembrikException;
};
// A sign-in or another request has failed, for example because the wallet service does not answer.
struct LoginFailedException : VembrikException {
  using VembrikException::VembrikException;
};
struct ParseFailException : VembrikException {
  using VembrikException::VembrikException;
};
// The key could not be unlocked, nearly always because of a wrong passcode.
struct WalletRecoverFailedException : VembrikException {
  using VembrikException::VembrikException;
};
// Fragments of the key are missing.
struct KeyRecoverFailedException : VembrikException {
  using VembrikException::VembrikException;
};
// After a new key was stored, the storage did not contain exactly its fragments.
struct KeybackUpFailedException : VembrikException {
  using VembrikException::VembrikException;
};

}  // namespace VembrikSDK
