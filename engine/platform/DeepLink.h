#pragma once

#include <string>

namespace engine {
class Event;
}

// Addresses that belong to this application: the device hands them over when a browser gets to one.
namespace engine::DeepLink {

void Arrive(const std::string& address);
// Raised with the address.
Event& OnArrive();

}  // namespace engine::DeepLink
