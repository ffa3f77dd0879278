#pragma once

#include <functional>
#include <string>

// The window in which the game is played. At the end of each frame it shows what has been drawn and waits until the
// next frame is due. The game also runs without a window: input then comes from scripts and tests.
namespace engine::Window {

// Opens a window for a picture of this size, which the player may change. Without a size the window fills the screen.
// Throws std::runtime_error if no window can be opened.
void Open(const std::string& title, int width = 0, int height = 0);
void Close();
bool IsOpen();
// Whether the game has to end, such as after the player has closed the window.
bool IsEnding();
void End();
// Shows a web page in the device's browser. Without a window, only logs the address.
void OpenPage(const std::string& address);
// The clipboard, which other applications share. Without a window, SetClipboard does nothing and GetClipboard returns
// an empty string.
void SetClipboard(const std::string& text);
std::string GetClipboard();

// Called when the game comes to the front or leaves it, when the phone pauses or resumes it, and when the size changes.
// The handlers stay for as long as the process runs.
void WhenFocusChanges(std::function<void(bool hasFocus)> handler);
void WhenPaused(std::function<void(bool isPaused)> handler);
void WhenResized(std::function<void()> handler);
// Called when the device is short of memory.
void WhenMemoryIsLow(std::function<void()> handler);
// Called when a page cannot be shown, because the device has no browser or none that starts.
void WhenNoBrowserStarts(std::function<void(std::string address)> handler);
// Calls the handlers of WhenPaused(). Also used when the game ends, and by tests.
void TellPaused(bool isPaused);
// Public for tests only.
void TellFocus(bool hasFocus);
void TellMemoryIsLow();

}  // namespace engine::Window
