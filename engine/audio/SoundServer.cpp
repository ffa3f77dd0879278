/*
 * Finds out whether PulseAudio can play sound, by running a main loop of its own until an answer
 * comes or the time is up. Ask() follows the state of the connection and, once it is ready,
 * requests the server's details; their arrival fills the shared answer. While that optional is
 * empty, the loop goes on.
 */
#include "engine/audio/SoundServer.h"

#include <pulse/pulseaudio.h>

#include <chrono>
#include <cstdlib>
#include <optional>

namespace {

using engine::SoundServer;
using Answer = std::optional<SoundServer>;

void Ask(pa_context* context, void* answer) {
  pa_context_state_t state = pa_context_get_state(context);
  if (!PA_CONTEXT_IS_GOOD(state)) *static_cast<Answer*>(answer) = SoundServer::None;
  if (state != PA_CONTEXT_READY) return;
  auto* question = pa_context_get_server_info(
      context,
      [](pa_context*, const pa_server_info* server, void* result) {
        bool isReady = server && server->default_sink_name;
        *static_cast<Answer*>(result) = isReady ? SoundServer::Ready : SoundServer::Unready;
      },
      answer);
  if (question) pa_operation_unref(question);
}

}  // namespace

SoundServer engine::AskSoundServer() {
  if (std::getenv("SDL_AUDIODRIVER")) return SoundServer::None;
  constexpr std::chrono::seconds kPatience{1};
  constexpr int kStep = 20'000;  // microseconds
  Answer answer;
  pa_mainloop* loop = pa_mainloop_new();
  pa_context* context = pa_context_new(pa_mainloop_get_api(loop), "Kivra");
  pa_context_set_state_callback(context, Ask, &answer);
  pa_context_connect(context, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr);
  auto end = std::chrono::steady_clock::now() + kPatience;
  while (!answer && std::chrono::steady_clock::now() < end) {
    // Each poll waits at most 20 ms, so the time limit is checked even if the server stays silent.
    if (pa_mainloop_prepare(loop, kStep) < 0 || pa_mainloop_poll(loop) < 0 || pa_mainloop_dispatch(loop) < 0) break;
  }
  // Disconnecting changes the state too, and Ask() would then overwrite the answer with None.
  pa_context_set_state_callback(context, nullptr, nullptr);
  pa_context_disconnect(context);
  pa_context_unref(context);
  pa_mainloop_free(loop);
  return answer.value_or(SoundServer::Unready);
}
