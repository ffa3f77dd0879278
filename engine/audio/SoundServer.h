#pragma once

namespace engine {

enum class SoundServer {
  None,     // no server is running, or the variable SDL_AUDIODRIVER chooses the output
  Unready,  // the server hangs or has no output device; SDL would wait for it or crash
  Ready,
};

// Asks this user's PulseAudio server for its state. Waits at most a second.
SoundServer AskSoundServer();

}  // namespace engine
