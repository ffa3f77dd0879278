/*
 * Pushes events into SDL's queue, runs a frame and checks what the game then sees through Input,
 * Display and Native. Events wait in the queue until Scenes::Run, so several pushed in a row
 * belong to one frame. What a frame shows is picked up by functions added to its Update phase,
 * which write to static variables. The tests of folders and browsers change environment variables
 * instead and put HOME or PATH back at the end.
 */
#include "engine/platform/device/Window.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/net/LoopbackPage.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Scene.h"
#include "tests/support/Browser.h"
#include "tests/support/EngineTest.h"
#include "tests/support/MouseEvents.h"
#include "tests/support/TemporaryFolder.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace engine {
namespace {

using Phase = Input::Touch::Phase;

// Opens a window without a display.
class WindowTest : public EngineTest {
 protected:
  // The driver must be chosen before the window opens, because SDL reads the variable when its
  // video part starts. The reset comes after the first frame, so that the test begins without
  // input from it.
  WindowTest() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Window::Open("Kivra", 640, 360);
    Scenes::Run();
    Input::Reset();
  }
  // The screen size is shared by the whole process and was changed by opening the window, so it is
  // set again for whatever runs next.
  ~WindowTest() override {
    Window::Close();
    Input::Reset();
    Screen::SetSize(1280, 720);
  }

  // Leaves the scancode at 0, so the key is told by its letter alone. SDL copies the event into
  // its queue, so the local one may go.
  static void PushKey(Uint32 type, SDL_Keycode key, bool isRepeat = false) {
    SDL_Event event{};
    event.type = type;
    event.key.repeat = isRepeat;
    event.key.keysym.sym = key;
    SDL_PushEvent(&event);
  }
};

// The touches and the Escape key as the game sees them in the latest frame.
struct Seen {
  std::vector<Input::Touch> touches;
  bool isEscapePressed = false;
};
// Static storage, because Look stays registered when the test's own variables are gone.
Seen seen;
void Look() { seen = {Input::Touches(), Input::IsPressed(Input::Key::Escape)}; }

TEST_F(WindowTest, TheMouseIsAFingerAndTwoWithAKey) {
  // Static, so that Look is added to the frame once, even if the test is repeated in one process.
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::Update, Look);
  EXPECT_TRUE(Display::IsOpen());
  EXPECT_EQ(Screen::Width(), 640);

  // A tap that begins and ends within one frame is spread over two frames.
  PushMouse(SDL_MOUSEBUTTONDOWN, 100, 60);
  PushMouse(SDL_MOUSEBUTTONUP, 100, 60);
  Scenes::Run();
  ASSERT_EQ(seen.touches.size(), 1u);
  EXPECT_EQ(seen.touches[0].phase, Phase::Began);
  // The mouse is counted from the top and touches from the bottom: 360 - 60 = 300.
  EXPECT_EQ(seen.touches[0].position, Vector2(100, 300)) << "from below";
  Scenes::Run();
  EXPECT_EQ(seen.touches[0].phase, Phase::Ended);

  // A drag within one frame is spread over three: it begins where the mouse was pressed, moves, and ends.
  PushMouse(SDL_MOUSEBUTTONDOWN, 100, 60);
  PushMouse(SDL_MOUSEMOTION, 100, 63);
  PushMouse(SDL_MOUSEMOTION, 100, 90);
  PushMouse(SDL_MOUSEMOTION, 200, 100);
  PushMouse(SDL_MOUSEMOTION, 300, 60);
  PushMouse(SDL_MOUSEBUTTONUP, 300, 60);
  // The first motion, of 3 pixels, gets no frame of its own. The next one does, at 360 - 90 = 270.
  // The last two are folded into the end, which carries the final position.
  const std::pair<Phase, Vector2> steps[] = {
      {Phase::Began, {100, 300}}, {Phase::Moved, {100, 270}}, {Phase::Ended, {300, 300}}};
  for (auto& [phase, position] : steps) {
    Scenes::Run();
    ASSERT_EQ(seen.touches.size(), 1u);
    EXPECT_EQ(seen.touches[0].phase, phase);
    EXPECT_EQ(seen.touches[0].position, position);
  }

  PushKey(SDL_KEYDOWN, SDLK_LCTRL);
  PushMouse(SDL_MOUSEBUTTONDOWN, 100, 60);
  PushKey(SDL_KEYDOWN, SDLK_ESCAPE);
  Scenes::Run();
  ASSERT_EQ(seen.touches.size(), 2u);
  // The second finger mirrors the first through the middle of the window: 640 - 100 = 540 and 360
  // - 300 = 60.
  EXPECT_EQ(seen.touches[1].position, Vector2(540, 60)) << "on the opposite side";
  EXPECT_TRUE(seen.isEscapePressed);
  PushMouse(SDL_MOUSEMOTION, 200, 60);
  PushKey(SDL_KEYDOWN, SDLK_ESCAPE, true);
  Scenes::Run();
  EXPECT_FALSE(seen.isEscapePressed) << "it is only held";
  // A step is the way since the frame before, 200 - 100 = 100, and the mirrored finger goes the
  // other way.
  EXPECT_EQ(seen.touches[0].step, Vector2(100, 0));
  EXPECT_EQ(seen.touches[1].step, Vector2(-100, 0));
}

TEST_F(WindowTest, DrawsNothingWhileItIsMinimised) {
  // The frame must run before the question, since the event is not read until then.
  auto isSeenAfter = [&](Uint8 what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
    Scenes::Run(0.1);
    return Display::IsSeen();
  };
  EXPECT_FALSE(isSeenAfter(SDL_WINDOWEVENT_MINIMIZED));
  EXPECT_TRUE(isSeenAfter(SDL_WINDOWEVENT_RESTORED));
}

TEST_F(WindowTest, BringsWhatIsTypedLetterByLetter) {
  static std::string typed;
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::Update, [] {
    while (auto stroke = Input::TakeStroke()) typed += stroke->text;
  });
  for (std::string letter : {"G", "r", "ü", "ß", "e", "€"}) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    // Copies no closing zero; the cleared event provides it. A letter may take several bytes in
    // UTF-8: two for ü, three for €.
    letter.copy(event.text.text, letter.size());
    SDL_PushEvent(&event);
  }
  // Turning it on after the pushes is early enough, because the events are read in the frame
  // below.
  Input::SetTyping(true);
  Scenes::Run();
  Input::SetTyping(false);
  EXPECT_EQ(typed, "Grüße€");
}

TEST_F(WindowTest, CommandsKeepTheirPlaceWhereThereAreNoLatinLetters) {
  static std::optional<Input::Key> pressed;
  [[maybe_unused]] static const bool isInFrame = Scenes::AddToFrame(Scenes::Phase::Update, [] {
    // Cleared in every frame, so that a key of the case before cannot pass for one of this case.
    pressed = {};
    for (auto key : {Input::Key::A, Input::Key::C, Input::Key::V, Input::Key::X}) {
      if (Input::IsPressed(key)) pressed = key;
    }
  });
  // A Latin letter decides by itself, wherever its key is: French 'a' on the place of Q is A.
  // Other letters go by their place, so Cyrillic 0x441 on the place of C is C. 0xf6 is ö, which is
  // Latin, so its place, that of X, does not count.
  struct {
    const char* layout;
    SDL_Scancode place;
    SDL_Keycode letter;
    std::optional<Input::Key> key;
  } cases[] = {{"English", SDL_SCANCODE_C, 'c', Input::Key::C},
               {"Russian", SDL_SCANCODE_C, 0x441, Input::Key::C},
               {"Greek", SDL_SCANCODE_V, 0x3c9, Input::Key::V},
               {"Thai", SDL_SCANCODE_A, 0xe1f, Input::Key::A},
               {"Hebrew", SDL_SCANCODE_X, 0x5e1, Input::Key::X},
               {"French", SDL_SCANCODE_Q, 'a', Input::Key::A},
               {"French", SDL_SCANCODE_A, 'q', {}},
               {"Turkish F", SDL_SCANCODE_X, 0xf6, {}},
               {"Turkish F", SDL_SCANCODE_V, 'c', Input::Key::C}};
  for (auto& c : cases) {
    // No key is let go between the cases. The repeat mark stays 0, so C counts as pressed anew in
    // the second case.
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.scancode = c.place;
    event.key.keysym.sym = c.letter;
    SDL_PushEvent(&event);
    Scenes::Run();
    EXPECT_EQ(pressed, c.key) << c.layout << " " << c.place;
  }
}

TEST_F(WindowTest, BringsWhatIsComposed) {
  // 15 characters of three bytes make 45, and SDL's ordinary editing event holds 32 with the
  // closing zero.
  const std::string sentence = "きょうはとてもいいてんきですね";  // too long for an ordinary event
  auto push = [](SDL_Event event) {
    SDL_PushEvent(&event);
    Scenes::Run();
  };
  Input::SetTyping(true);
  Scenes::Run();
  SDL_Event event{};
  event.type = SDL_TEXTEDITING_EXT;
  // The event carries just the pointer, and by SDL's rules whoever takes the event frees the text
  // with SDL_free, so it must come from SDL's own allocator.
  event.editExt.text = SDL_strdup(sentence.c_str());
  event.editExt.start = 3;
  push(event);
  EXPECT_EQ(Input::CurrentDraft(), (Input::Draft{sentence, 3}));
  // Dropping the draft stops text input for one frame, which ends the composition, and the next
  // frame starts it again.
  Input::DropDraft();
  Scenes::Run();
  EXPECT_FALSE(SDL_IsTextInputActive()) << "the input method forgets it, too";
  Scenes::Run();
  EXPECT_TRUE(SDL_IsTextInputActive());

  // All kinds of events share the same memory. Clearing it removes the old text pointer and leaves
  // zeros behind the short text copied in.
  event = {};
  event.type = SDL_TEXTEDITING;
  std::string("ni").copy(event.edit.text, 2);
  push(event);
  EXPECT_EQ(Input::CurrentDraft().text, "ni");
  event = {};
  event.type = SDL_TEXTINPUT;
  std::string("你").copy(event.text.text, 3);
  push(event);
  // Finished text empties the draft without the stop and restart that DropDraft causes.
  EXPECT_EQ(Input::CurrentDraft().text, "");
  EXPECT_TRUE(SDL_IsTextInputActive()) << "a sentence may go on";
  Input::SetTyping(false);
}

TEST_F(WindowTest, PicturesGoIntoThePlayersOwnFolder) {
  TemporaryFolder home;
  std::string before = std::getenv("HOME") ? std::getenv("HOME") : "";
  setenv("HOME", home.Path().c_str(), 1);
  // Settings of the machine that runs the test could otherwise point away from the temporary home.
  unsetenv("XDG_PICTURES_DIR");
  unsetenv("XDG_CONFIG_HOME");
  EXPECT_EQ(Native::PicturesFolder(), home.Path() + "/Pictures");
  struct {
    const char* noted;
    std::string folder;
  } cases[] = {{R"(XDG_PICTURES_DIR="$HOME/Bilder")", home.Path() + "/Bilder"},
               {R"( XDG_PICTURES_DIR = "/mnt/my \"best\" pictures/" # since May)", "/mnt/my \"best\" pictures"},
               {R"(XDG_PICTURES_DIR="$HOME/\$5 \\ Ö")", home.Path() + R"(/$5 \ Ö)"},
               {R"(XDG_PICTURES_DIR="$HOME/")", home.Path()},
               {R"(#XDG_PICTURES_DIR="$HOME/Old")", home.Path() + "/Pictures"},
               {R"(XDG_PICTURES_DIR="Bilder")", home.Path() + "/Pictures"},
               {R"(XDG_PICTURES_DIR=)", home.Path() + "/Pictures"}};
  for (auto& c : cases) {
    Files::Write(home.Path() + "/.config/user-dirs.dirs",
                 std::string("# Written by the desktop\nXDG_MUSIC_DIR=\"$HOME/Musik\"\n") + c.noted + "\n");
    EXPECT_EQ(Native::PicturesFolder(), c.folder) << c.noted;
  }
  setenv("HOME", before.c_str(), 1);
}

TEST_F(WindowTest, SharesTheClipboardWithOtherApplications) {
  SDL_SetClipboardText("from a browser");
  EXPECT_EQ(Native::TextToPaste(), "from a browser");
  Native::CopyToClipboard("from the game");
  EXPECT_EQ(Native::TextToPaste(), "from the game");
}

TEST_F(WindowTest, TellsOfPagesThatNoBrowserOpens) {
  TemporaryFolder folder;
  const std::string opener = folder.Path() + "/xdg-open", before = std::getenv("PATH");
  // Succeeds for exactly this address. If a shell had read the address on the way, & would have
  // split it and $HOME would have been replaced.
  Files::Write(opener, "#!/bin/sh\ntest \"$1\" = 'https://lake.example/?a=1&b=$HOME'");
  std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
  // The folder comes first in PATH, so this xdg-open is found before one of the system.
  setenv("PATH", (folder.Path() + ":" + before).c_str(), 1);
  static std::vector<std::string> closed;
  Window::WhenNoBrowserStarts([](const std::string& address) { closed.push_back(address); });
  for (const char* page : {"https://lake.example/?a=1&b=$HOME", "file:///etc/passwd", "https://lake.example/closed"}) {
    Window::OpenPage(page);
  }
  while (MainThread::WaitAndRunPosted(closed.empty() ? 10 : 0.3)) continue;
  setenv("PATH", before.c_str(), 1);
  // The loop waits up to 10 seconds for the first report and then 0.3 seconds at a time for others
  // that should not come. The file address is not reported, and the first page was opened.
  EXPECT_EQ(closed, std::vector<std::string>{"https://lake.example/closed"});
  TakeComplaints();
}

// The browser must not keep the port of the sign-in page, and must run in a session of its own, so that ending the game
// in its terminal does not end the browser.
TEST_F(WindowTest, LetsTheBrowserStayOpen) {
  const std::string home = FreeAddress() + "/";
  TemporaryFolder folder;
  const std::string opener = folder.Path() + "/xdg-open", before = std::getenv("PATH");
  // Field 6 of the stat file is the session's number. The file "open" is made last, so once it
  // exists, "session" is complete. The sleep then plays a browser that is still open.
  Files::Write(opener, "#!/bin/sh\ncd '" + folder.Path() +
                           "'\ncut -d ' ' -f 6 /proc/$$/stat >session\ntouch open\nexec sleep 3 >/dev/null 2>&1");
  std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
  setenv("PATH", (folder.Path() + ":" + before).c_str(), 1);
  {
    // The page gives up its port at the end of this block while the opener still sleeps, so a port
    // inherited by the opener would show as taken below.
    LoopbackPage page(home, {});
    Window::OpenPage("https://lake.example/");
    while (!std::filesystem::exists(folder.Path() + "/open")) MainThread::WaitAndRunPosted(0.01);
  }
  setenv("PATH", before.c_str(), 1);
  EXPECT_FALSE(LoopbackPage::IsTaken(home));
  EXPECT_NE(std::stoi(Files::Read(folder.Path() + "/session").value()), getsid(0));
}

TEST_F(WindowTest, TellsOfFocusPauseAndEnd) {
  static int focus = 0, pause = 0;
  // Gains count 1 and losses 10, so the sum tells both which came and how often: 10 is one loss
  // and no gain. Pauses are counted alike.
  Window::WhenFocusChanges([](bool hasFocus) { focus += hasFocus ? 1 : 10; });
  Window::WhenPaused([](bool isPaused) { pause += isPaused ? 1 : 10; });
  Input::TouchDown(0, {1, 1});
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  SDL_PushEvent(&event);
  event = {};
  event.type = SDL_APP_WILLENTERBACKGROUND;
  SDL_PushEvent(&event);
  Scenes::Run();
  EXPECT_EQ(focus, 10);
  EXPECT_EQ(pause, 1);
  EXPECT_TRUE(Input::Touches().empty()) << "what was held is let go of";

  EXPECT_FALSE(Window::IsEnding());
  event.type = SDL_QUIT;
  SDL_PushEvent(&event);
  Scenes::Run();
  EXPECT_TRUE(Window::IsEnding());
}

}  // namespace
}  // namespace engine
