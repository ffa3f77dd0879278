#pragma once

#include <functional>
#include <string>

namespace engine::Mail {

struct Letter {
  // `Server` is a host name, with a port if that is not 587. The user name for the server is `From`.
  std::string Server, Password;
  std::string From, To;
  // Can contain any characters and line breaks.
  std::string Subject, Text;
};

// Sends the letter, then calls `done` on the main thread; `error` is empty if the server has accepted the letter. The
// connection is encrypted and the server needs a valid certificate; otherwise neither password nor letter leaves the
// device.
void Send(Letter letter, std::function<void(const std::string& error)> done);

// See Http::SetAuthorities.
void SetAuthorities(const std::string& file);

}  // namespace engine::Mail
