#pragma once

// Waits until all other threads of the process sleep: what was sent over this machine's sockets has arrived and has
// been answered, and the files are read. A test that does so before each frame sees the same frames on a busy machine
// as on an idle one, because nothing takes game time.
void WaitForOtherThreads();
// The same, and runs what they hand over to this thread, until nobody has anything left to do.
void FinishWithOtherThreads();
