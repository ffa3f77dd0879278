#pragma once

namespace engine {

enum class SoundServer {
  None,     // or somebody has chosen another way for the sound
  Unready,  // hangs, or has no loudspeaker at all, not even a pretended one: SDL would wait for it, or crash
  Ready,
};

// How this user's sound server does. Waits no longer than a second for it.
SoundServer AskSoundServer();

}  // namespace engine
