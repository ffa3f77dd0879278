#pragma once

// What developers set. (The beginning of it.)
class GameSetting {
 public:
  static GameSetting& Instance() {
    static GameSetting instance;
    return instance;
  }

  bool GuestLogin = false;
};
