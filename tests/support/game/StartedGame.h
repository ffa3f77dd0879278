#pragma once

#include <functional>
#include <string>

// The whole client, as on a player's device. It starts with the title and plays against the servers whose entry
// metadata is at `entryMetaUrl`. Only the test advances the clock. Use this within an EngineTest; to test the town
// itself, use PlayedTown.
class StartedGame {
 public:
  // Deletes the preferences of this device, such as its player. The downloaded archives stay.
  static void ForgetPlayer();
  static void ForgetArchives();

  explicit StartedGame(const std::string& entryMetaUrl);
  // Ends the game, as when the player closes it.
  ~StartedGame();

  // Waits for the sockets and the other threads, and then plays a frame of a sixtieth of a second.
  static void Frame();
  // Loads everything that still waits to be loaded, in the same number of frames on every machine. No game time passes.
  static void LoadAll();
  // Plays frames until the condition holds. Returns false if it does not hold within this many seconds of game time.
  static bool RunUntil(const std::function<bool()>& condition, double seconds = 60);
  // Waits until a finger can reach a button of this name, and touches it. If that takes longer than 20 seconds, fails
  // the test and returns false.
  bool Touch(const std::string& name);
  // Plays a second, so that moving things come to rest, and takes a picture.
  void Rest(const std::string& picture);
  // Saves a picture of the screen if KIVRA_PICTURES names a folder.
  static void TakePicture(const std::string& name);
};
