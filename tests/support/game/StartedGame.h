#pragma once

#include <functional>
#include <string>

// The whole client, as a player has it on a device: starts with the title, and plays against the servers whose entry
// metadata is at the address. It runs with the clock in hand. Belongs into an EngineTest; what happens in the town is
// tested with PlayedTown.
class StartedGame {
 public:
  // What this device remembers is forgotten; the archives that it has stay.
  static void ForgetPlayer();
  static void ForgetArchives();

  explicit StartedGame(const std::string& entryMetaUrl);
  // The player ends the game.
  ~StartedGame();

  // A sixtieth of a second, once the sockets and the other threads have brought all they can.
  static void Frame();
  // Loads all that still waits, in the same number of frames on every machine. No time passes.
  static void LoadAll();
  // Until the condition holds. False when it does not within so many seconds of the clock in hand.
  static bool RunUntil(const std::function<bool()>& condition, double seconds = 60);
  // Until a button is there and a finger reaches it, and touches it.
  bool Touch(const std::string& name);
  // Lets what moves come to rest, and takes a picture.
  void Rest(const std::string& picture);
  // With KIVRA_PICTURES=folder a picture of the screen is left there.
  static void TakePicture(const std::string& name);
};
