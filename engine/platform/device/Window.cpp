#include "engine/platform/device/Window.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/device/x11/Colors.h"
#include "engine/platform/device/x11/DisplayWatch.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Scene.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <memory>
#include <optional>
#include <stdexcept>
#include <thread>
#include <utility>
#include <vector>

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine::Window {
namespace {

constexpr std::pair<SDL_Keycode, Input::Key> kKeys[] = {
    {SDLK_PAGEUP, Input::Key::PageUp},
    {SDLK_PAGEDOWN, Input::Key::PageDown},
    {SDLK_UP, Input::Key::Up},
    {SDLK_DOWN, Input::Key::Down},
    {SDLK_TAB, Input::Key::Tab},
    {SDLK_RETURN, Input::Key::Return},
    {SDLK_KP_ENTER, Input::Key::Return},
    {SDLK_LEFT, Input::Key::Left},
    {SDLK_RIGHT, Input::Key::Right},
    {SDLK_HOME, Input::Key::Home},
    {SDLK_END, Input::Key::End},
    {SDLK_BACKSPACE, Input::Key::Backspace},
    {SDLK_DELETE, Input::Key::Delete},
    {SDLK_ESCAPE, Input::Key::Escape},
    {SDLK_AC_BACK, Input::Key::Escape},
    {SDLK_SPACE, Input::Key::Space},
    {SDLK_LSHIFT, Input::Key::Shift},
    {SDLK_RSHIFT, Input::Key::Shift},
    {SDLK_LCTRL, Input::Key::Control},
    {SDLK_RCTRL, Input::Key::Control},
    {SDLK_a, Input::Key::A},
    {SDLK_c, Input::Key::C},
    {SDLK_v, Input::Key::V},
    {SDLK_x, Input::Key::X},
};

struct Handlers {
  std::vector<std::function<void(bool)>> focus, pause;
  std::vector<std::function<void()>> resize, lowMemory;
  std::vector<std::function<void(std::string)>> noBrowser;
};
Handlers& TheHandlers() {
  static auto& handlers = *new Handlers;
  return handlers;
}

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isEnding = false;
std::vector<SDL_Event> postponed;   // events that wait for the next frame
bool isJustPressed = false;         // whether a press came in the last frame that took events
std::vector<SDL_FingerID> fingers;  // ids plus 1, indexed by the fingers' numbers in the game; 0 if a number is free
double nextFrame = 0;
bool isComposing = false;  // the player's input method has a draft
Rect typingPlace;          // the place that the input method knows

template <class... Args>
void Tell(const std::vector<std::function<void(Args...)>>& handlers, Args... args) {
  // By index, because a handler may add another one.
  for (std::size_t i = 0; i < handlers.size(); i++) {
    try {
      auto handler = handlers[i];
      handler(args...);
    } catch (...) {
      LogException("telling of a change of the window");
    }
  }
}

// Converts a position from SDL, which counts from the upper left corner in the window's units.
Vector2 Place(float x, float y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return {x / static_cast<float>(width) * static_cast<float>(Screen::Width()),
          (1 - y / static_cast<float>(height)) * static_cast<float>(Screen::Height())};
}

Vector2 Opposite(Vector2 position) {
  return Vector2{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())} - position;
}

int NumberOf(SDL_FingerID finger) {
  // Plus 1, because 0 marks a free number, but is also the id of a finger on some screens.
  auto id = finger + 1;
  auto found = std::ranges::find(fingers, id);
  if (found == fingers.end()) found = std::ranges::find(fingers, 0);
  if (found == fingers.end()) found = fingers.insert(found, 0);
  *found = id;
  return static_cast<int>(found - fingers.begin());
}

void HandleMouse(const SDL_Event& event) {
  if (event.type == SDL_MOUSEMOTION) {
    if (event.motion.which == SDL_TOUCH_MOUSEID) return;
    Vector2 position = Place(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y));
    Input::SetTouchPosition(position);
    Input::TouchMove(0, position);
    Input::TouchMove(1, Opposite(position));
    return;
  }
  if (event.button.which == SDL_TOUCH_MOUSEID) return;
  Vector2 position = Place(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
  bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
  if (event.button.button != SDL_BUTTON_LEFT) {
    int button = event.button.button == SDL_BUTTON_RIGHT ? 1 : 2;
    isDown ? Input::ButtonDown(button) : Input::ButtonUp(button);
  } else if (isDown) {
    Input::TouchDown(0, position);
    if (Input::IsHeld(Input::Key::Control)) Input::TouchDown(1, Opposite(position));
  } else {
    Input::TouchUp(0);
    Input::TouchUp(1);
  }
}

void HandleFinger(const SDL_TouchFingerEvent& event) {
  Vector2 position{event.x * static_cast<float>(Screen::Width()), (1 - event.y) * static_cast<float>(Screen::Height())};
  int finger = NumberOf(event.fingerId);
  if (event.type == SDL_FINGERDOWN) Input::TouchDown(finger, position);
  if (event.type == SDL_FINGERMOTION) Input::TouchMove(finger, position);
  if (event.type != SDL_FINGERUP) return;
  Input::TouchUp(finger);
  fingers[finger] = 0;
}

// Returns the code of the key. If the keyboard layout has letters of another script, the key's place on a Latin
// keyboard counts, so that Ctrl+C works there, too.
SDL_Keycode CodeOf(const SDL_Keysym& key) {
  constexpr SDL_Keycode kGreek = 0x370;  // first letter of the scripts that are not Latin
  bool isForeign = key.sym >= kGreek && !(key.sym & SDLK_SCANCODE_MASK);
  if (!isForeign || key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z) return key.sym;
  return SDLK_a + (key.scancode - SDL_SCANCODE_A);
}

void HandleKey(const SDL_KeyboardEvent& event) {
  for (auto& [code, key] : kKeys) {
    if (code != CodeOf(event.keysym)) continue;
    if (event.type == SDL_KEYUP) {
      Input::Release(key);
    } else {
      event.repeat ? Input::Repeat(key) : Input::Press(key);
    }
  }
}

void Compose(const char* text, int caret) {
  isComposing = text && *text;
  Input::Compose({isComposing ? text : "", caret});
}

void HandleWindow(const SDL_WindowEvent& event) {
  if (event.event == SDL_WINDOWEVENT_MINIMIZED || event.event == SDL_WINDOWEVENT_HIDDEN) Display::SetSeen(false);
  if (event.event == SDL_WINDOWEVENT_RESTORED || event.event == SDL_WINDOWEVENT_SHOWN ||
      event.event == SDL_WINDOWEVENT_EXPOSED) {
    Display::SetSeen(true);
  }
  if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED) TellFocus(true);
  if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) TellFocus(false);
  if (event.event != SDL_WINDOWEVENT_SIZE_CHANGED) return;
  int width = 1, height = 1;
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::SetSize(width, height);
  Tell(TheHandlers().resize);
}

void Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      isEnding = true;
      break;
    case SDL_APP_WILLENTERBACKGROUND:
      TellPaused(true);
      break;
    case SDL_APP_DIDENTERFOREGROUND:
      TellPaused(false);
      break;
    case SDL_APP_LOWMEMORY:
      TellMemoryIsLow();
      break;
    case SDL_WINDOWEVENT:
      HandleWindow(event.window);
      break;
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      HandleMouse(event);
      break;
    case SDL_MOUSEWHEEL:
      Input::Scroll(event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      HandleFinger(event.tfinger);
      break;
    case SDL_TEXTINPUT:
      isComposing = false;
      Input::Type(event.text.text);
      break;
    case SDL_TEXTEDITING:
      Compose(event.edit.text, event.edit.start);
      break;
    case SDL_TEXTEDITING_EXT:
      Compose(event.editExt.text, event.editExt.start);
      SDL_free(event.editExt.text);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      HandleKey(event.key);
      break;
    default:
      break;
  }
}

bool IsPress(const SDL_Event& event) { return event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_FINGERDOWN; }
bool IsMovement(const SDL_Event& event) { return event.type == SDL_MOUSEMOTION || event.type == SDL_FINGERMOTION; }
bool IsRelease(const SDL_Event& event) { return event.type == SDL_MOUSEBUTTONUP || event.type == SDL_FINGERUP; }

bool HasSetOut() {
  float far = static_cast<float>(Screen::Height()) / 50;
  return std::ranges::any_of(Input::Touches(), [far](const Input::Touch& touch) { return touch.step.Length() > far; });
}

// A slow frame can hold a whole tap or drag. The press, the first movement and the rest are handled in one frame each,
// so that the game sees where the finger went down and which way it went first.
void TakeEvents() {
  if (!window) return;
  if (Input::IsTyping() != static_cast<bool>(SDL_IsTextInputActive())) {
    Input::IsTyping() ? SDL_StartTextInput() : SDL_StopTextInput();
  }
  std::vector<SDL_Event> events = std::exchange(postponed, {});
  for (SDL_Event event; SDL_PollEvent(&event);) events.push_back(event);
  const bool wasJustPressed = std::exchange(isJustPressed, false);
  bool isFull = false;
  for (const SDL_Event& event : events) {
    isFull |= isJustPressed && (IsMovement(event) || IsRelease(event));
    if (isFull) {
      postponed.push_back(event);
      continue;
    }
    Handle(event);
    isJustPressed |= IsPress(event);
    isFull = wasJustPressed && IsMovement(event) && HasSetOut();
  }
}

// Makes the input method forget a draft that the game has dropped, and show its characters where the player types.
void TellInputMethod() {
  if (isComposing && Input::CurrentDraft().text.empty()) {
    isComposing = false;
    SDL_StopTextInput();  // TakeEvents() starts it again in the next frame if the player still types
  }
  if (!Input::IsTyping() || Input::TypingPlace() == typingPlace) return;
  typingPlace = Input::TypingPlace();
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  float across = static_cast<float>(width) / static_cast<float>(Screen::Width());
  float down = static_cast<float>(height) / static_cast<float>(Screen::Height());
  float top = static_cast<float>(Screen::Height()) - typingPlace.Max().y;
  SDL_Rect place{static_cast<int>(typingPlace.x * across), static_cast<int>(top * down),
                 static_cast<int>(typingPlace.width * across), static_cast<int>(typingPlace.height * down)};
  SDL_SetTextInputRect(&place);
}

void Show() {
  if (!window) return;
  TellInputMethod();
  if (Display::IsSeen()) {
    int width = 1, height = 1;
    SDL_GL_GetDrawableSize(window, &width, &height);
    Display::Show(width, height);
    SDL_GL_SwapWindow(window);
    if (Screen::FrameRate() == 0) return;
  }
  // After a late frame, the next ones do not hurry to catch up. While nobody can see the game, it runs at 20 frames a
  // second.
  constexpr double kUnseenFrame = 0.05;
  double frame = Display::IsSeen() ? 1.0 / Screen::FrameRate() : kUnseenFrame;
  nextFrame = std::max(nextFrame + frame, Clock::RealTime() - frame);
  double left = nextFrame - Clock::RealTime();
  if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(std::min(left, frame)));
}

[[noreturn]] void Fail(const char* what) {
  std::string reason = SDL_GetError();
  Close();
  throw std::runtime_error(fmt::format("{}: {}", what, reason));
}

}  // namespace

void Open(const std::string& title, int width, int height) {
  if (window) return;
  SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // sends drafts of more than ten characters whole
  // After Close(), SDL stays connected to the display.
  bool isFirst = !SDL_WasInit(SDL_INIT_VIDEO);
  if (isFirst && SDL_InitSubSystem(SDL_INIT_VIDEO)) Fail("There is no display");
  // Without a display, SDL falls back on windows that nobody sees. They are only used if the hint asks for them.
  std::string_view driver = SDL_GetCurrentVideoDriver();
  if ((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("There is no display.");
  }
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  if (isFirst && SDL_GL_LoadLibrary(nullptr)) Fail("The display has no OpenGL ES");
  FitColors();
  unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (width <= 0) {
    // The size of the window when the player leaves the full screen.
    width = 1280;
    height = 720;
    flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  }
  auto open = [&] {
    return SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  };
  window = open();
  if (!window) {
    TakeAnyColors();
    window = open();
  }
  if (!window) Fail("No window opens");
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("The window cannot be drawn to");
  EndWithDisplay(window);
  SDL_GL_SetSwapInterval(1);
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::SetSize(width, height);
  Display::UseWindow();
  isEnding = false;
  Display::SetSeen(true);
  // Closing the terminal ends the game in good order, as SIGTERM does.
  if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  [[maybe_unused]] static const bool isInFrame =
      Scenes::AddToFrame(Scenes::Phase::Input, TakeEvents) && Scenes::AddToFrame(Scenes::Phase::EndOfFrame, Show);
}

void Close() {
  if (context) {
    Display::Close();
    SDL_GL_DeleteContext(std::exchange(context, nullptr));
  }
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
  postponed.clear();
  isJustPressed = isComposing = false;
  typingPlace = {};
  fingers.clear();
  isEnding = false;
}

bool IsOpen() { return window; }
bool IsEnding() { return isEnding; }
void End() { isEnding = true; }

// Like SDL_OpenURL, but notices if there is no browser. A browser may stay open for as long as the player likes, so
// errors after more than ten seconds are ignored.
static void StartBrowser(std::string address) {
  constexpr std::chrono::seconds kMostToFail(10);
  // The browser gets a session of its own, or it would end with the terminal in which the game runs.
  const char* command[] = {"setsid", "-w", "env", "-u", "LD_PRELOAD", "xdg-open", address.c_str(), nullptr};
  auto start = std::chrono::steady_clock::now();
  pid_t process = 0;
  int status = 0;
  // The browser must not inherit the game's sockets: it may outlive the game, and their ports would stay taken.
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  bool hasFailed = posix_spawnp(&process, *command, &files, nullptr, const_cast<char**>(command), environ) ||
                   (waitpid(process, &status, 0) == process && status);
  posix_spawn_file_actions_destroy(&files);
  if (!hasFailed || std::chrono::steady_clock::now() - start > kMostToFail) return;
  MainThread::Post([address] {
    LogWarning("No browser could be started");
    Tell(TheHandlers().noBrowser, address);
  });
}

void OpenPage(const std::string& address) {
  Log("Opens {}", address);
  // Opens web pages only: the address comes from outside, and the device would open files and programs as well.
  bool isPage = address.starts_with("https://") || address.starts_with("http://");
  if (window && isPage) std::thread(StartBrowser, address).detach();
}

void WhenFocusChanges(std::function<void(bool)> handler) { TheHandlers().focus.push_back(std::move(handler)); }
void SetClipboard(const std::string& text) {
  if (IsOpen()) SDL_SetClipboardText(text.c_str());
}
std::string GetClipboard() {
  if (!IsOpen()) return {};
  std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void WhenPaused(std::function<void(bool)> handler) { TheHandlers().pause.push_back(std::move(handler)); }
void WhenResized(std::function<void()> handler) { TheHandlers().resize.push_back(std::move(handler)); }
void WhenMemoryIsLow(std::function<void()> handler) { TheHandlers().lowMemory.push_back(std::move(handler)); }
void WhenNoBrowserStarts(std::function<void(std::string)> handler) {
  TheHandlers().noBrowser.push_back(std::move(handler));
}

void TellFocus(bool hasFocus) {
  // After the game has lost the focus, the end of a touch is not reported any more.
  if (!hasFocus) Input::CancelTouches();
  Tell(TheHandlers().focus, hasFocus);
}
void TellPaused(bool isPaused) { Tell(TheHandlers().pause, isPaused); }
void TellMemoryIsLow() { Tell(TheHandlers().lowMemory); }

}  // namespace engine::Window
