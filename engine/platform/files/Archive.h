#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// What tells one version of an archive from another, and a whole one from a damaged one.
struct ArchiveVersion {
  // 128 bits, in hexadecimal digits.
  std::string Hash;
  std::uint32_t Crc = 0;
  std::int64_t Size = 0;

  static ArchiveVersion Of(std::string_view bytes);
};

// Many assets in one packed file, found by name. Opening reads the list of names only; an asset's bytes are read and
// unpacked when they are asked for. An open archive never changes, so any thread may read it.
class Archive {
 public:
  struct Entry {
    std::string_view Name;
    // What the asset is, in one word: "texture", "template", "text". Two kinds may share a short name.
    std::string_view Kind;
    std::int64_t Size = 0;

   private:
    friend Archive;
    std::int64_t offset_ = 0;
    std::int64_t stored_ = 0;
  };

  // Throws std::runtime_error when the file cannot be read or is no archive.
  static std::shared_ptr<const Archive> Open(const std::string& path);
  ~Archive();
  Archive(const Archive&) = delete;

  // In the order of their names.
  const std::vector<Entry>& Entries() const { return entries_; }
  // By its whole name or by the end of it, from any '/' on, with or without the extension, in any letter case:
  // "misc/bell" finds "Assets/Abs/GUITex/Misc/Bell.png". The shortest name wins. An empty kind takes every kind.
  const Entry* Find(std::string_view name, std::string_view kind = {}) const;
  // All whose whole names begin so, in any letter case.
  std::vector<const Entry*> FindAll(std::string_view beginning) const;
  // The asset's bytes. Throws std::runtime_error when they are damaged.
  std::string Read(const Entry& entry) const;
  // What the file is in truth, from all its bytes.
  ArchiveVersion Version() const;

 private:
  explicit Archive(std::string_view bytes) : bytes_(bytes) {}
  // Throws when anything does not fit into the file.
  void ReadEntries();

  // The whole file, mapped into the memory.
  std::string_view bytes_;
  std::vector<Entry> entries_;
  // The hash of every file name without its extension, with the entry's number.
  std::vector<std::pair<std::uint64_t, std::uint32_t>> index_;
};

// An asset on its way into an archive.
struct ArchiveFile {
  std::string Name;
  std::string Kind;
  std::string Bytes;
};

// The archive that holds these assets. The same assets give the same bytes, in whatever order they come. Throws
// std::invalid_argument when two have one name.
std::string PackArchive(std::vector<ArchiveFile> files);

}  // namespace engine
