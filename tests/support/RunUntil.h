#pragma once

#include <functional>

// Runs the functions that other threads post to this one until the condition holds. Returns false if it does not hold
// within this time, which is in real seconds and long enough for a busy machine.
bool RunUntil(const std::function<bool()>& condition, double seconds = 30);
