#pragma once

#include <functional>
#include <string>

namespace engine::Mail {

struct Letter {
  // The server with its port; 587 when it has none. The account's name there is the sender's address.
  std::string Server, Password;
  std::string From, To;
  // Any characters and line breaks.
  std::string Subject, Text;
};

// Hands the letter to the server and runs `done` on the main thread, with what went wrong, or nothing. The connection
// is protected, and the server must prove who it is; otherwise neither password nor letter leaves the device.
void Send(Letter letter, std::function<void(const std::string& error)> done);

// As for Http.
void SetAuthorities(const std::string& file);

}  // namespace engine::Mail
