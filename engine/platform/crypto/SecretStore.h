#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Stores texts that only this application may read or change, such as keys, tokens and the wallet. They are encrypted
// with a key that is created on the device at first use. The key lies beside them, where no other user of the machine
// can read it; but a copy of the whole folder gives the secrets away. Every change is saved at once, and after a crash
// the store holds the old or the new state. If its files cannot be read, it is empty and saves nothing. Any thread may
// call this.
class SecretStore {
 public:
  // The application's own store, in its data folder.
  static SecretStore& Instance();

  explicit SecretStore(std::string folder);
  ~SecretStore();

  std::optional<std::string> Get(std::string_view key) const;
  // Set() and Remove() throw std::runtime_error if the device cannot save. The store then keeps its old values.
  void Set(std::string_view key, std::string_view value);
  bool Remove(std::string_view key);

 private:
  struct State;
  std::unique_ptr<State> state_;
};

}  // namespace engine
