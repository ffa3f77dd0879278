#pragma once

#include <functional>

// Runs what other threads post to this one until the condition holds. False when it does not within so many real
// seconds; they are generous, for a busy machine.
bool RunUntil(const std::function<bool()>& condition, double seconds = 30);
