#include "engine/platform/crypto/SecretStore.h"

#include "engine/platform/crypto/Cipher.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"

#include <map>
#include <mutex>
#include <utility>

namespace engine {
namespace {

constexpr std::size_t kKeyLength = 32;
constexpr std::string_view kContext = "secrets";

using Secrets = std::map<std::string, std::string, std::less<>>;

// A line for each secret: its key and its value in Base64.
std::string ToText(const Secrets& secrets) {
  std::string text;
  for (auto& [key, value] : secrets) text += Hash::ToBase64(key) + ' ' + Hash::ToBase64(value) + '\n';
  return text;
}

Secrets FromText(std::string_view text) {
  Secrets secrets;
  while (!text.empty()) {
    std::string_view line = text.substr(0, text.find('\n'));
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    std::size_t space = std::min(line.find(' '), line.size());
    auto key = Hash::FromBase64(line.substr(0, space)), value = Hash::FromBase64(line.substr(space));
    if (key && !key->empty() && value) secrets.insert_or_assign(std::move(*key), std::move(*value));
  }
  return secrets;
}

}  // namespace

struct SecretStore::State {
  std::string File, KeyFile;
  std::mutex Lock;
  std::string Key;
  Secrets Values;

  void Load() {
    std::optional<std::string> sealed = Files::Read(File);
    Key = Files::Read(KeyFile).value_or("");
    if (sealed) {
      auto text = Key.size() == kKeyLength ? Cipher::Open(Key, *sealed, kContext) : std::nullopt;
      if (text) {
        Values = FromText(*text);
      } else {
        // Whoever lost the key may still find it, so what cannot be read is kept.
        LogError("[SecretStore] {} was changed or its key is lost. It is kept as {}.damaged.", File, File);
        Files::Write(File + ".damaged", *sealed, true);
        Files::Remove(File);
      }
    }
  }

  // The first secret makes the key.
  void Replace(Secrets secrets) {
    if (Key.size() != kKeyLength) {
      std::string made = SecureRandom(kKeyLength);
      Files::Write(KeyFile, made, true);
      Key = std::move(made);
    }
    Files::Write(File, Cipher::Seal(Key, ToText(secrets), kContext), true);
    Values = std::move(secrets);
  }

  // What is to be forgotten must go from a full device, too, where there is no room for another file. Empty lines take
  // its place in this one.
  void Blot(Secrets secrets) {
    std::string text = ToText(secrets);
    std::size_t length = Files::Read(File).value_or("").size(), needed = Cipher::Seal(Key, text, kContext).size();
    if (length > needed) text.append(length - needed, '\n');
    Files::Overwrite(File, Cipher::Seal(Key, text, kContext));
    Values = std::move(secrets);
  }
};

SecretStore& SecretStore::Instance() {
  static SecretStore instance(Files::DataFolder());
  return instance;
}

SecretStore::SecretStore(std::string folder) : state_(new State) {
  state_->File = folder + "/secrets";
  state_->KeyFile = folder + "/secrets.key";
  state_->Load();
}

SecretStore::~SecretStore() = default;

std::optional<std::string> SecretStore::Get(std::string_view key) const {
  std::lock_guard guard(state_->Lock);
  auto found = state_->Values.find(key);
  if (found == state_->Values.end()) return std::nullopt;
  return found->second;
}

void SecretStore::Set(std::string_view key, std::string_view value) {
  std::lock_guard guard(state_->Lock);
  Secrets secrets = state_->Values;
  secrets.insert_or_assign(std::string(key), std::string(value));
  state_->Replace(std::move(secrets));
}

bool SecretStore::Remove(std::string_view key) {
  std::lock_guard guard(state_->Lock);
  Secrets secrets = state_->Values;
  auto found = secrets.find(key);
  if (found == secrets.end()) return false;
  secrets.erase(found);
  try {
    state_->Replace(secrets);
  } catch (const std::runtime_error& error) {
    LogWarning("[SecretStore] {}", error.what());
    state_->Blot(std::move(secrets));
  }
  return true;
}

}  // namespace engine
