#include "engine/platform/crypto/SecretStore.h"

#include "engine/platform/crypto/Cipher.h"
#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"

#include <filesystem>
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
  // `Copy` is read if `File` was overwritten only in part.
  std::string File, Copy, KeyFile;
  std::mutex Lock;
  std::string Key;
  Secrets Values;
  // Why the files cannot be read. They may hold secrets that are nowhere else, so they are not written either.
  std::string Refusal;

  // Returns an empty optional if the file is missing or damaged.
  std::optional<std::string> Open(const std::string& file) const {
    std::optional<std::string> sealed = Files::Read(file);
    return sealed && Key.size() == kKeyLength ? Cipher::Open(Key, *sealed, kContext) : std::nullopt;
  }
  std::string Seal(const std::string& text) const { return Cipher::Seal(Key, text, kContext); }

  void Load() {
    Key = Files::Read(KeyFile).value_or("");
    if (!Files::Exists(File)) return;
    auto text = Open(File);
    if (!text) text = Open(Copy);
    if (text) {
      Values = FromText(*text);
    } else {
      // A file that cannot be read is kept, because the lost key may be found again. It must not replace one that was
      // kept before: whoever puts the old key back makes the newer file unreadable.
      std::string aside = Files::NameForDamaged(File);
      LogError("[SecretStore] {} was changed or its key is lost. It is kept as {}.", File, aside);
      std::filesystem::rename(File, aside);
    }
  }

  // Saves the secrets. Creates the key if there is none yet.
  void Replace(Secrets secrets) {
    if (!Refusal.empty()) throw std::runtime_error(Refusal);
    if (Key.size() != kKeyLength) {
      std::string made = SecureRandom(kKeyLength);
      Files::Write(KeyFile, made, true);
      Key = std::move(made);
    }
    std::string sealed = Seal(ToText(secrets));
    Files::Write(Copy, sealed, true);
    Files::Write(File, sealed, true);
    Values = std::move(secrets);
  }

  void PutOver(const std::string& file, std::string text) const {
    std::string sealed = Seal(text);
    std::optional<std::string> old = Files::Read(file);
    if (!old) return Files::Write(file, sealed, true);
    if (old->size() > sealed.size()) sealed = Seal(text.append(old->size() - sealed.size(), '\n'));
    Files::Overwrite(file, sealed);
  }

  // Overwrites both files in place, so that secrets can also be removed from a full device, which has no room for a new
  // file. One of the two files is whole at any moment.
  void Blot(Secrets secrets) {
    bool hasCopy = Open(Copy).has_value();
    PutOver(hasCopy ? File : Copy, ToText(secrets));
    PutOver(hasCopy ? Copy : File, ToText(secrets));
    Values = std::move(secrets);
  }
};

SecretStore& SecretStore::Instance() {
  static SecretStore instance(Files::DataFolder());
  return instance;
}

SecretStore::SecretStore(std::string folder) : state_(new State) {
  state_->File = folder + "/secrets";
  state_->Copy = folder + "/secrets.copy";
  state_->KeyFile = folder + "/secrets.key";
  try {
    state_->Load();
  } catch (const std::runtime_error& error) {
    state_->Refusal = error.what();
    LogWarning("[SecretStore] {}", error.what());
  }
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
  state_->Blot(std::move(secrets));
  return true;
}

}  // namespace engine
