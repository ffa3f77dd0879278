#pragma once

#include <exception>
#include <functional>

// Work that would hold up a frame: reading, checking and unpacking files. A few threads share it.
namespace engine::Background {

// Runs the work on another thread, then `done` on the main thread, with what the work threw, or nothing.
// Without a `done`, what it threw is logged.
void Run(std::function<void()> work, std::function<void(std::exception_ptr)> done = {});

}  // namespace engine::Background
