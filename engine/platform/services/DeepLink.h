#pragma once

#include <memory>
#include <string>

namespace engine {
class Event;
}

// Links that open this application. The device passes them on when a browser follows one.
namespace engine::DeepLink {

void Arrive(const std::string& address);
// Raised with the link's address.
Event& OnArrive();

// Passes a link on to the game that already runs with this data folder, because a computer starts the application anew
// for each link. Returns false if no such game runs.
bool PassOn(const std::string& folder, const std::string& address);

// Receives the links from PassOn for as long as it exists. Receives none if its socket cannot be created in the folder.
class Letterbox {
 public:
  explicit Letterbox(const std::string& folder);
  ~Letterbox();

 private:
  struct Receiver;
  std::unique_ptr<Receiver> receiver_;
};

}  // namespace engine::DeepLink
