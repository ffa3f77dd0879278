#pragma once

#include <functional>

// The queue through which other threads pass work to the main thread.
namespace engine::MainThread {

// Makes the calling thread the main thread. If Claim was never called, the first thread that calls Is() becomes it.
void Claim();
bool Is();

// Queues `work` to run on the main thread at the next RunPosted, in the order of posting. Can be called from any
// thread.
void Post(std::function<void()> work);

// Runs the work that was posted before this call. Exceptions are logged, and the rest still runs.
void RunPosted();
// Like RunPosted, but first waits up to `seconds` of real time for work to arrive. Returns false if none did.
bool WaitAndRunPosted(double seconds);

}  // namespace engine::MainThread
