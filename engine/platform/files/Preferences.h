#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The device's key-value preferences: a number, a fraction or a text for each key. Changes are kept in memory until
// Save writes them all at once; a crash at any moment leaves what was saved last. Any thread may call.
class Preferences {
 public:
  // The application's own, in its data folder. They are also saved when the process ends in good order.
  static Preferences& Instance();

  explicit Preferences(std::string file);
  ~Preferences();

  // The fallback stands in for a key that is absent or holds a value of another kind.
  int GetInt(std::string_view key, int fallback = 0) const;
  float GetFloat(std::string_view key, float fallback = 0) const;
  std::string GetString(std::string_view key, std::string_view fallback = {}) const;
  // Yes and no are the numbers 1 and 0; every number above 0 counts as yes.
  bool GetBool(std::string_view key, bool fallback = false) const;

  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetString(std::string_view key, std::string_view value);
  void SetBool(std::string_view key, bool value);

  bool Has(std::string_view key) const;
  bool Remove(std::string_view key);
  void Clear();
  std::vector<std::string> Keys() const;

  // When the device refuses, that is logged once, and the changes wait for the next call. Whether all is saved.
  bool Save();
  // The same once a change is some seconds old. For every frame: a game that is killed forgets nothing else.
  void SaveInTime();

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace engine
