/*
 * Keeps the enabled listeners in the order of enabling, so when the latest is disabled, the one
 * enabled before it takes over again.
 */
#include "engine/audio/AudioListener.h"

#include <vector>

namespace engine {
namespace {

std::vector<AudioListener*>& Enabled() {
  static auto& listeners = *new std::vector<AudioListener*>;
  return listeners;
}

}  // namespace

AudioListener* AudioListener::Current() { return Enabled().empty() ? nullptr : Enabled().back(); }
void AudioListener::OnEnable() { Enabled().push_back(this); }
void AudioListener::OnDisable() { std::erase(Enabled(), this); }

}  // namespace engine
