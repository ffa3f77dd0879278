#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Identifies a version of an archive, and tells a whole file from a damaged one.
struct ArchiveVersion {
  // 128 bits, as hexadecimal digits.
  std::string Hash;
  std::uint32_t Crc = 0;
  std::int64_t Size = 0;

  static ArchiveVersion Of(std::string_view bytes);
};

// Many assets in one packed file, found by name. Opening reads only the list of names; Read() reads and unpacks an
// asset. An open archive never changes, so any thread may read it.
class Archive {
 public:
  struct Entry {
    std::string_view Name;
    // The kind of asset in one word: "texture", "template", "text". Assets of two kinds may share a short name.
    std::string_view Kind;
    std::int64_t Size = 0;

   private:
    friend Archive;
    std::int64_t offset_ = 0;
    std::int64_t stored_ = 0;
  };

  // Throws std::runtime_error if the file cannot be read or is no archive.
  static std::shared_ptr<const Archive> Open(const std::string& path);
  ~Archive();
  Archive(const Archive&) = delete;

  // Sorted by name.
  const std::vector<Entry>& Entries() const { return entries_; }
  // Finds an asset by its whole name or by the end of it, from any '/' on, with or without the extension, in any letter
  // case: "misc/bell" finds "Assets/Abs/GUITex/Misc/Bell.png". If several names match, the shortest wins. An empty
  // `kind` accepts every kind. Returns nullptr if there is no such asset.
  const Entry* Find(std::string_view name, std::string_view kind = {}) const;
  // Returns all assets whose whole names begin with `beginning`, in any letter case.
  std::vector<const Entry*> FindAll(std::string_view beginning) const;
  // Returns the asset's bytes. Throws std::runtime_error if they are damaged.
  std::string Read(const Entry& entry) const;
  // Returns the version, calculated from all bytes of the file.
  ArchiveVersion Version() const;

 private:
  explicit Archive(std::string_view bytes) : bytes_(bytes) {}
  // Throws if an entry does not fit into the file.
  void ReadEntries();

  // The whole file, mapped into memory.
  std::string_view bytes_;
  std::vector<Entry> entries_;
  // The hash of each file name without its extension, and the index of its entry.
  std::vector<std::pair<std::uint64_t, std::uint32_t>> index_;
};

// An asset that is to be packed into an archive.
struct ArchiveFile {
  std::string Name;
  std::string Kind;
  std::string Bytes;
};

// Returns an archive with these assets. The order of `files` does not change its bytes. Throws std::invalid_argument if
// two assets have the same name.
std::string PackArchive(std::vector<ArchiveFile> files);

}  // namespace engine
