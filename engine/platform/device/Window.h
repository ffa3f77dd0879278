#pragma once

#include <functional>
#include <string>

// The window in which the game is seen and played. At the end of each frame it shows what has been drawn, and waits
// until it is time for the next one. Without one the game runs all the same: nothing is drawn, and input comes from
// tests.
namespace engine::Window {

// With a picture of this size, which the player may change; without one it fills the screen. Throws std::runtime_error
// where there is no display.
void Open(const std::string& title, int width = 0, int height = 0);
void Close();
bool IsOpen();
// The player has closed it, or the game has asked to end.
bool IsEnding();
void End();
// Shows a page of the web in the device's browser; nothing but the log while there is no window.
void OpenPage(const std::string& address);
// What is copied here can be pasted in other applications, and the other way round. Nothing while there is no window.
void SetClipboard(const std::string& text);
std::string GetClipboard();

// The game comes to the front or leaves it; the phone puts it to sleep or wakes it. For as long as the process runs.
void WhenFocusChanges(std::function<void(bool hasFocus)> handler);
void WhenPaused(std::function<void(bool isPaused)> handler);
void WhenResized(std::function<void()> handler);
// The device is short of memory.
void WhenMemoryIsLow(std::function<void()> handler);
// A page cannot be shown, because the device has no browser or none that starts.
void WhenNoBrowserStarts(std::function<void(std::string address)> handler);
// When the game ends, and for tests.
void TellPaused(bool isPaused);
// For tests.
void TellFocus(bool hasFocus);
void TellMemoryIsLow();

}  // namespace engine::Window
