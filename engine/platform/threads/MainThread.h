#pragma once

#include <functional>

// Other threads hand what they bring to the main thread through this queue.
namespace engine::MainThread {

// The thread that calls this is the main thread from now on. The first caller of Is() is when nobody did.
void Claim();
bool Is();

// Runs the work on the main thread, in the order of posting, at the next RunPosted. From any thread.
void Post(std::function<void()> work);

// Runs what was posted before this call. What throws is logged; the rest runs all the same.
void RunPosted();
// The same, but waits up to so many real seconds for something to arrive. False when nothing did.
bool WaitAndRunPosted(double seconds);

}  // namespace engine::MainThread
