/*
 * Tallies requests by name, keeps the last of each, and collects complaints up to a limit; nothing
 * here locks, so all calls must come from one thread.
 */
#include "sandbox/Journal.h"

#include "engine/platform/log/Log.h"

namespace sandbox {

// Limits the memory that a client with nothing but invalid requests can fill.
constexpr std::size_t kMostComplaints = 1000;

void Journal::Count(std::string_view name, std::shared_ptr<const engine::thrift::Record> request) {
  Asked& asked = asked_[std::string(name)];
  asked.Count++;
  // A call without a request sets this back to null, while the count still rises.
  asked.Last = std::move(request);
}

void Journal::Complain(std::string text) {
  if (complaints_.size() == kMostComplaints) return;
  engine::LogError("[Sandbox] {}", text);
  complaints_.push_back(std::move(text));
}

int Journal::CountOf(std::string_view name) const {
  auto asked = asked_.find(name);
  return asked == asked_.end() ? 0 : asked->second.Count;
}

std::shared_ptr<const engine::thrift::Record> Journal::LastOf(std::string_view name) const {
  auto asked = asked_.find(name);
  return asked == asked_.end() ? nullptr : asked->second.Last;
}

}  // namespace sandbox
