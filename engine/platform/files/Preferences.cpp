/*
 * Keeps typed values by key in memory and saves them as lines of text, in a file and a copy of it.
 * The constructor loads the file, or else the copy, or else whatever lines can still be read.
 * Setters change only the map and note the time; SaveInTime() writes once a change is old enough,
 * and the destructor writes what is left. One lock guards the map and the notes about changes.
 * Where the file on the device may hold the only good data, `MayWrite` is false and saving fails
 * instead of replacing it.
 */
#include "engine/platform/files/Preferences.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"

#include <atomic>
#include <charconv>
#include <cstdint>
#include <cstdio>
#include <map>
#include <mutex>
#include <utility>
#include <variant>

namespace engine {
namespace {

using Value = std::variant<std::int32_t, float, std::string>;

// The file has a line for each key: the kind of its value, the key and the value, with tabs between them.
constexpr std::string_view kKinds[] = {"int", "float", "text"};
// Characters that would end a line or a field, and the backslash, are written as a backslash and one more character.
constexpr std::pair<char, char> kEscapes[] = {{'\\', '\\'}, {'\t', 't'}, {'\n', 'n'}, {'\r', 'r'}};

void AppendEscaped(std::string& line, std::string_view text) {
  for (char c : text) {
    const auto* escape = std::find_if(std::begin(kEscapes), std::end(kEscapes), [c](auto& e) { return e.first == c; });
    if (escape == std::end(kEscapes)) {
      line += c;
    } else {
      line += '\\';
      line += escape->second;
    }
  }
}

// Reads each pair in one pass, so an escaped backslash followed by a t gives a backslash and a t,
// not a tab. An unknown letter after a backslash stands for itself, and a single backslash at the
// end is kept.
std::string Unescaped(std::string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); i++) {
    char c = text[i];
    if (c == '\\' && i + 1 < text.size()) {
      c = text[++i];
      for (auto& [plain, letter] : kEscapes) {
        if (letter == c) {
          c = plain;
          break;
        }
      }
    }
    result += c;
  }
  return result;
}

// to_chars() ignores the locale and writes a float with just enough digits to read back the same
// value.
template <class T>
void AppendNumber(std::string& line, T number) {
  char digits[64];
  line.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

template <class T>
std::optional<Value> ReadNumber(std::string_view text) {
  T number{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The number must fill the whole field: "12x", an empty field and a number out of range are all
  // refused.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

// The order of `kKinds` is that of the types in `Value`, because Save() picks the word by index().
// A new type needs the same place in both.
std::optional<Value> ReadValue(std::string_view kind, std::string_view text) {
  if (kind == kKinds[0]) return ReadNumber<std::int32_t>(text);
  if (kind == kKinds[1]) return ReadNumber<float>(text);
  if (kind == kKinds[2]) return Unescaped(text);
  return std::nullopt;
}

// The last line is a checksum of the lines before it. A second file with the same bytes is used if the first is
// damaged.
constexpr std::string_view kLastLine = "end\t";
constexpr const char* kCopy = ".copy";

std::string LastLineFor(std::string_view lines) { return fmt::format("{}{:08x}\n", kLastLine, Hash::XxHash32(lines)); }

// Has three outcomes: `Text` is set, `Refusal` says why reading failed, or both are empty because
// there is no file.
struct Stored {
  explicit Stored(const std::string& path) {
    try {
      Text = Files::Read(path);
    } catch (const std::runtime_error& e) {
      Refusal = e.what();
    }
  }
  bool IsWhole() const {
    // The last line has the same length for any text, 4 + 8 + 1 = 13 bytes, so it can be cut off
    // before the checksum of the rest is known.
    std::size_t last = LastLineFor("").size();
    return Text && Text->size() >= last &&
           Text->ends_with(LastLineFor(std::string_view(*Text).substr(0, Text->size() - last)));
  }

  std::optional<std::string> Text;
  std::string Refusal;  // why the file cannot be read
};

}  // namespace

struct Preferences::State {
  std::string File;
  std::mutex Lock;
  std::map<std::string, Value, std::less<>> Values;
  bool Changed = false;
  double ChangedAt = 0;
  bool MayWrite = true;  // false if the file may hold preferences that are nowhere else
  std::atomic<bool> HasComplained = false;

  // Runs in the constructor and so takes no lock. A file that is merely missing is restored from a
  // whole copy without a warning. On a first start there is neither, so nothing is marked as
  // changed and no file is written.
  void Load() {
    Stored file(File);
    if (file.IsWhole()) {
      Parse(*file.Text);
      return;
    }
    Stored copy(File + kCopy);
    bool isThere = file.Text || !file.Refusal.empty();
    if (copy.IsWhole()) {
      Parse(*copy.Text);
      if (isThere) PutAside("Its last good copy is used.");
      Changed = true;
    } else if (!file.Refusal.empty()) {
      MayWrite = false;
      Complain(file.Refusal);
    } else {
      // Uses whatever lines can be read. A file of an earlier version has neither a last line nor a copy.
      Parse(copy.Text.value_or(""));
      // The file is parsed after the copy, so its values win where both have a key. An existing
      // copy shows that the file once had a last line, so even a file whose lines can all be read
      // then counts as damaged.
      bool isSound = Parse(file.Text.value_or("")) && !copy.Text;
      if (isThere && !isSound) PutAside("What can be read of it is used.");
      Changed = !Values.empty();
    }
  }

  void PutAside(std::string_view instead) {
    std::string aside = Files::NameForDamaged(File);
    // The rename frees the name for the next Save(). If it fails, the damaged file is still in
    // place and must not be replaced.
    MayWrite = std::rename(File.c_str(), aside.c_str()) == 0;
    LogWarning("{} is damaged, and kept as {}. {}", File, MayWrite ? aside : "it is", instead);
  }

  // Warns once only, since SaveInTime() tries again and again. The flag is atomic because Save()
  // calls this after it has released the lock.
  void Complain(std::string_view reason) {
    if (!HasComplained.exchange(true)) LogWarning("The game cannot save, and goes on without. {}", reason);
  }

  void NoteChange() {
    // Keeps the time of the first unsaved change: with changes at 10 and 14 seconds, saving is due
    // at 15, not 19. Otherwise steady changes could put it off for ever. The caller holds the
    // lock.
    if (!std::exchange(Changed, true)) ChangedAt = Clock::RealTime();
  }

  // Returns false if any line is not a preference.
  bool Parse(std::string_view text) {
    bool isSound = true;
    for (std::string_view rest = text; !rest.empty();) {
      std::string_view line = rest.substr(0, rest.find('\n'));
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      std::size_t first = line.find('\t'), second = line.find('\t', first + 1);
      std::optional<Value> value;
      // The checksum line has only one tab and so ends up as "not a preference". Load() therefore
      // ignores the result for a whole file.
      if (first != line.npos && second != line.npos) value = ReadValue(line.substr(0, first), line.substr(second + 1));
      if (value) {
        Values.insert_or_assign(Unescaped(line.substr(first + 1, second - first - 1)), std::move(*value));
      } else {
        isSound = false;
      }
    }
    return isSound;
  }

  void Set(std::string_view key, Value value) {
    std::lock_guard guard(Lock);
    auto found = Values.find(key);
    if (found == Values.end()) {
      Values.emplace(key, std::move(value));
    } else if (found->second != value) {
      found->second = std::move(value);
    } else {
      return;
    }
    NoteChange();
  }

  template <class T>
  T Get(std::string_view key, T fallback) {
    std::lock_guard guard(Lock);
    auto found = Values.find(key);
    // A value of another kind is not converted: GetFloat() on a key set by SetInt() returns the
    // fallback.
    const T* value = found == Values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : std::move(fallback);
  }
};

Preferences& Preferences::Instance() {
  // The path is taken once, at the first call; SetFolders() has no effect on this object
  // afterwards.
  static Preferences instance(Files::DataFolder() + "/preferences.txt");
  return instance;
}

Preferences::Preferences(std::string file) : state_(new State) {
  state_->File = std::move(file);
  state_->Load();
}

Preferences::~Preferences() { Save(); }

int Preferences::GetInt(std::string_view key, int fallback) const { return state_->Get<std::int32_t>(key, fallback); }
float Preferences::GetFloat(std::string_view key, float fallback) const { return state_->Get(key, fallback); }
std::string Preferences::GetString(std::string_view key, std::string_view fallback) const {
  return state_->Get(key, std::string(fallback));
}
bool Preferences::GetBool(std::string_view key, bool fallback) const { return GetInt(key, fallback) > 0; }

void Preferences::SetInt(std::string_view key, int value) { state_->Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { state_->Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { state_->Set(key, std::string(value)); }
void Preferences::SetBool(std::string_view key, bool value) { state_->Set(key, value ? 1 : 0); }

bool Preferences::Has(std::string_view key) const {
  std::lock_guard guard(state_->Lock);
  return state_->Values.contains(key);
}

bool Preferences::Remove(std::string_view key) {
  std::lock_guard guard(state_->Lock);
  auto found = state_->Values.find(key);
  if (found == state_->Values.end()) return false;
  state_->Values.erase(found);
  state_->NoteChange();
  return true;
}

void Preferences::Clear() {
  std::lock_guard guard(state_->Lock);
  // Asked before the map is emptied, as clearing an empty one is no change and needs no saving.
  if (!state_->Values.empty()) state_->NoteChange();
  state_->Values.clear();
}

std::vector<std::string> Preferences::Keys() const {
  std::lock_guard guard(state_->Lock);
  std::vector<std::string> keys;
  for (auto& [key, value] : state_->Values) keys.push_back(key);
  return keys;
}

void Preferences::SaveInTime() {
  constexpr double kSeconds = 5;
  {
    // The lock must be released before Save(), which takes the same mutex.
    std::lock_guard guard(state_->Lock);
    if (!state_->Changed || Clock::RealTime() - state_->ChangedAt < kSeconds) return;
    state_->ChangedAt = Clock::RealTime();  // also set if saving fails, to wait before the next try
  }
  Save();
}

bool Preferences::Save() {
  std::unique_lock guard(state_->Lock);
  if (!state_->Changed) return true;
  std::string text;
  for (auto& [key, value] : state_->Values) {
    text += kKinds[value.index()];
    text += '\t';
    AppendEscaped(text, key);
    text += '\t';
    if (const auto* number = std::get_if<std::int32_t>(&value)) AppendNumber(text, *number);
    if (const auto* fraction = std::get_if<float>(&value)) AppendNumber(text, *fraction);
    if (const auto* written = std::get_if<std::string>(&value)) AppendEscaped(text, *written);
    text += '\n';
  }
  text += LastLineFor(text);
  try {
    if (!state_->MayWrite) throw std::runtime_error(state_->File + " must stay as it is.");
    // One after the other, so that a crash during either write leaves the other file whole. If the
    // first write fails, the copy is not touched, and `Changed` stays true for another try.
    Files::Write(state_->File, text, true);
    Files::Write(state_->File + kCopy, text, true);
    state_->Changed = false;
    return true;
  } catch (const std::runtime_error& e) {
    guard.unlock();  // a listener of the log may read a preference
    state_->Complain(e.what());
    return false;
  }
}

}  // namespace engine
