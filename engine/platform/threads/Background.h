#pragma once

#include <exception>
#include <functional>

// Runs work that would delay a frame, such as reading, checking and unpacking files, on a few shared threads.
namespace engine::Background {

// Runs `work` on another thread, then `done` on the main thread with the exception that `work` threw, or nullptr.
// Without `done`, the exception is logged.
void Run(std::function<void()> work, std::function<void(std::exception_ptr)> done = {});

}  // namespace engine::Background
