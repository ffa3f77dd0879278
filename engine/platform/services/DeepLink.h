#pragma once

#include <memory>
#include <string>

namespace engine {
class Event;
}

// Addresses that belong to this application: the device hands them over when a browser gets to one.
namespace engine::DeepLink {

void Arrive(const std::string& address);
// Raised with the address.
Event& OnArrive();

// A computer starts the application anew for each link. That one passes it on to the one that runs with the same data
// folder; false when none does.
bool PassOn(const std::string& folder, const std::string& address);

// Takes what is passed on, for as long as it lives. Without it when the folder cannot hold it.
class Letterbox {
 public:
  explicit Letterbox(const std::string& folder);
  ~Letterbox();

 private:
  struct Receiver;
  std::unique_ptr<Receiver> receiver_;
};

}  // namespace engine::DeepLink
