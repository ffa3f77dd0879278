#pragma once

#include <stdexcept>
#include <string>

// What goes wrong with a wallet. The messages are for the log, not for players.
namespace VembrikSDK {

struct VembrikException : std::runtime_error {
  explicit VembrikException(const std::string& message = {}) : std::runtime_error(message) {}
};

// The settings make no sense, or the passcode is none.
struct ConfigException : VembrikException {
  using VembrikException::VembrikException;
};
struct NotEnoughParameterException : VembrikException {
  using VembrikException::VembrikException;
};
// The service does not let the player in, or is not there.
struct LoginFailedException : VembrikException {
  using VembrikException::VembrikException;
};
struct ParseFailException : VembrikException {
  using VembrikException::VembrikException;
};
// Nearly always: another passcode.
struct WalletRecoverFailedException : VembrikException {
  using VembrikException::VembrikException;
};
// The fragments are not all there.
struct KeyRecoverFailedException : VembrikException {
  using VembrikException::VembrikException;
};
// They are not where they were stored.
struct KeybackUpFailedException : VembrikException {
  using VembrikException::VembrikException;
};

}  // namespace VembrikSDK
