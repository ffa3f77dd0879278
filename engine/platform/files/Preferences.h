#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The device's preferences: a number, a fraction or a text for each key. Changes are kept in memory until Save() writes
// all of them; after a crash the preferences are those that were saved last. Any thread may call this.
class Preferences {
 public:
  // The application's own preferences, in its data folder. They are also saved when the process ends in good order.
  static Preferences& Instance();

  explicit Preferences(std::string file);
  ~Preferences();

  // Returns `fallback` if the key is absent or its value is of another kind.
  int GetInt(std::string_view key, int fallback = 0) const;
  float GetFloat(std::string_view key, float fallback = 0) const;
  std::string GetString(std::string_view key, std::string_view fallback = {}) const;
  // true and false are stored as the numbers 1 and 0; every number above 0 counts as true.
  bool GetBool(std::string_view key, bool fallback = false) const;

  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetString(std::string_view key, std::string_view value);
  void SetBool(std::string_view key, bool value);

  bool Has(std::string_view key) const;
  bool Remove(std::string_view key);
  void Clear();
  std::vector<std::string> Keys() const;

  // Returns whether all changes are saved. If the device cannot save, this is logged once, and the changes wait for the
  // next call.
  bool Save();
  // Saves if a change is some seconds old. Called every frame, so that a game that is killed loses only the latest
  // changes.
  void SaveInTime();

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace engine
