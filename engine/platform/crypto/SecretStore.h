#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Texts that nobody but this application may read or change: keys, tokens, the wallet. They are encrypted on the
// device, under a key that is made there at first use. It lies beside them, where no other user of the machine can read
// it; but whoever is given a copy of the whole folder has the secrets, too. Every change is saved at once, and a crash
// at any moment leaves the store before it or after it. Any thread may call.
class SecretStore {
 public:
  // The application's own, in its data folder.
  static SecretStore& Instance();

  explicit SecretStore(std::string folder);
  ~SecretStore();

  std::optional<std::string> Get(std::string_view key) const;
  // Both throw std::runtime_error when the device refuses, and then change nothing.
  void Set(std::string_view key, std::string_view value);
  bool Remove(std::string_view key);

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace engine
