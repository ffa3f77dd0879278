/*
 * Keeps work in a multimap sorted by due date. CatchUp takes entries off the front and runs them
 * one by one; work that adds more work in the meantime has it picked up by the same loop if it is
 * already due.
 */
#include "sandbox/Agenda.h"

#include "engine/platform/log/Log.h"
#include "sandbox/Json.h"

#include <utility>

namespace sandbox {

void Agenda::After(double seconds, std::function<void()> work) {
  At((running_ ? *running_ : Now()).AddSeconds(seconds), std::move(work));
}

void Agenda::At(engine::DateTime date, std::function<void()> work) { due_.emplace(date, std::move(work)); }

void Agenda::CatchUp() {
  const engine::DateTime now = Now(), last = std::exchange(lastLook_, now);
  if (now < last) {
    // If the last look was at 12:00 and it is now 11:50, work due at 12:05 moves to 11:55.
    for (auto& [date, work] : std::exchange(due_, {})) At(date - (last - now), std::move(work));
  }
  while (!due_.empty() && due_.begin()->first <= Now()) {
    auto next = due_.extract(due_.begin());
    // `next` owns the extracted node, so the date stays valid while the work runs and adds
    // entries.
    running_ = &next.key();
    try {
      next.mapped()();
    } catch (const std::exception&) {
      engine::LogException("Sandbox");
    }
    running_ = nullptr;
  }
}

}  // namespace sandbox
