#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

// A page on this machine, such as "http://127.0.0.1:3000/", to which the browser returns after, say, a sign-in. The
// page exists as long as this object. Other pages and programs can open it too, so the address they call it with proves
// nothing.
class LoopbackPage {
 public:
  // `onVisit` is called on the main thread with the full address that the browser opened. Throws std::runtime_error if
  // `address` is not on this machine or another program uses its port.
  LoopbackPage(const std::string& address, std::function<void(const std::string& address)> onVisit);
  ~LoopbackPage();
  // Whether another program uses this address, so that the browser would not return to the game.
  static bool IsTaken(const std::string& address);

 private:
  struct Server;
  std::unique_ptr<Server> server_;
};

}  // namespace engine
