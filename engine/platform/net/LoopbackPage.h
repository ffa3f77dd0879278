#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

// A page on this machine, such as "http://127.0.0.1:3000/", to which a browser beside the game comes back when it is
// done: from a sign-in, say. It is there for as long as the object lives. Other pages and programs may call it as well,
// so what it is told proves nothing.
class LoopbackPage {
 public:
  // Tells on the main thread with which address the browser came. Throws std::runtime_error when the address is not
  // this machine's or another program listens there.
  LoopbackPage(const std::string& address, std::function<void(const std::string& address)> onVisit);
  ~LoopbackPage();
  // Whether another program listens there, so that no browser would come back to this one.
  static bool IsTaken(const std::string& address);

 private:
  struct Server;
  std::unique_ptr<Server> server_;
};

}  // namespace engine
