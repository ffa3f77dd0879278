#pragma once

// Waits until all other threads of the process sleep. By then, all that was sent over this machine's sockets has
// arrived and been answered, and all files are read. A test that calls this before each frame sees the same frames on a
// busy machine as on an idle one, because waiting takes no game time.
void WaitForOtherThreads();
// Like WaitForOtherThreads(), but also runs the functions that other threads post to this one, until no thread has
// anything left to do.
void FinishWithOtherThreads();
