/*
 * Writes and reads packed asset files. PackArchive() sorts the assets by lower-case name,
 * compresses those where it pays, and joins header, records, names and contents. Archive::Open()
 * maps such a file, and ReadEntries() checks each record against the file's length once; Find(),
 * FindAll() and Read() rely on those checks. The names in the entries are views into the mapping,
 * so entries and pointers to them are valid only while the Archive lives.
 */
#include "engine/platform/files/Archive.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Ascii.h"

#include <fmt/format.h>
#include <zlib.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <stdexcept>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

// The file's format: this mark, the number of assets and the length of their names; a record for each asset; the names,
// each followed by its kind; the assets' bytes. All numbers are little-endian.
constexpr std::string_view kMark = "ARCHIVE1";
// The mark and two 32-bit numbers: 8 + 4 + 4.
constexpr std::size_t kHeaderLength = 16;

// Fields are written and read one by one in this order, so padding in memory does not matter.
// `kLength` must stay the sum of their sizes: 3 * 8 + 4 + 2 * 2 = 32.
struct Record {
  static constexpr std::size_t kLength = 32;
  std::uint64_t Offset = 0;
  // Number of bytes in the file; less than `Size` if the asset is compressed.
  std::uint64_t Stored = 0;
  std::uint64_t Size = 0;
  std::uint32_t NameOffset = 0;
  std::uint16_t NameLength = 0;
  std::uint16_t KindLength = 0;
};

// A compressed byte cannot stand for more bytes than this. A file that claims more would only use up the memory.
constexpr std::uint64_t kBestCompression = 1032;

template <class T>
void Append(std::string& bytes, T number) {
  // Shifting gives the same order on every processor: the 16-bit number 0x0102 becomes the bytes
  // 02 01.
  for (std::size_t i = 0; i < sizeof(T); i++) bytes += static_cast<char>(number >> (8 * i) & 255);
}

// Reads a number from the front of `bytes` and moves the view past it. The caller must have
// checked that enough bytes are left.
template <class T>
T Take(std::string_view& bytes) {
  T number = 0;
  for (std::size_t i = 0; i < sizeof(T); i++) {
    // Without the cast to unsigned char, a byte such as 0xFF could be sign-extended and set all
    // higher bits.
    number = static_cast<T>(number | static_cast<T>(static_cast<T>(static_cast<unsigned char>(bytes[i])) << (8 * i)));
  }
  bytes.remove_prefix(sizeof(T));
  return number;
}

// Without a '/', rfind() returns npos, and npos + 1 is 0, so the whole name is returned.
std::string_view FileName(std::string_view name) { return name.substr(name.rfind('/') + 1); }

// The match must start at a folder boundary: "Misc/Bell" ends with "bell", but not with "ell".
bool EndsWithName(std::string_view whole, std::string_view name) {
  if (name.size() > whole.size() || !Ascii::AreSame(whole.substr(whole.size() - name.size()), name)) return false;
  return name.size() == whole.size() || whole[whole.size() - name.size() - 1] == '/';
}

// Two names may share a hash, so Find() still compares the names themselves.
std::uint64_t IndexHash(std::string_view fileName) { return Hash::XxHash64(Ascii::ToLower(fileName)); }

// Returns the bytes as they are stored: compressed if that saves at least a sixteenth.
std::string Store(const std::string& bytes) {
  uLongf length = compressBound(bytes.size());
  std::string packed(length, '\0');
  int result = compress2(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(bytes.data()),
                         bytes.size(), Z_DEFAULT_COMPRESSION);
  // Of 1600 bytes, a packed form of 1500 or more is dropped. What is kept is thus always shorter
  // than the original, by which Read() tells the two apart. Empty input stays as it is.
  if (result != Z_OK || length >= bytes.size() - bytes.size() / 16) return bytes;
  packed.resize(length);
  return packed;
}

}  // namespace

std::shared_ptr<const Archive> Archive::Open(const std::string& path) {
  int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) throw std::runtime_error(fmt::format("Cannot open {}: {}", path, std::strerror(errno)));
  struct stat about{};
  std::size_t length = ::fstat(file, &about) == 0 ? static_cast<std::size_t>(about.st_size) : 0;
  // The mapping outlasts its descriptor, so the file can be closed at once. An empty file takes
  // the error path, because mmap() rejects a length of zero.
  void* start = length > 0 ? ::mmap(nullptr, length, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
  ::close(file);
  if (start == MAP_FAILED) throw std::runtime_error(path + " is empty or cannot be read.");

  // From here on the destructor unmaps the file, even if ReadEntries() throws.
  std::shared_ptr<Archive> archive(new Archive({static_cast<const char*>(start), length}));
  try {
    archive->ReadEntries();
  } catch (const std::exception& e) {
    throw std::runtime_error(fmt::format("{} is no archive: {}", path, e.what()));
  }
  return archive;
}

Archive::~Archive() { ::munmap(const_cast<char*>(bytes_.data()), bytes_.size()); }

void Archive::ReadEntries() {
  std::string_view rest = bytes_;
  if (rest.size() < kHeaderLength || !rest.starts_with(kMark)) throw std::runtime_error("it does not begin like one");
  rest.remove_prefix(kMark.size());
  // With 64-bit numbers the sum below cannot overflow, as both values come from 32 bits.
  std::uint64_t count = Take<std::uint32_t>(rest), namesLength = Take<std::uint32_t>(rest);
  if (count * Record::kLength + namesLength > rest.size()) throw std::runtime_error("it ends within its list");
  std::string_view names = rest.substr(count * Record::kLength, namesLength);

  // Reserved only after the check above, so that a false count cannot ask for far more memory than
  // the file's length justifies.
  entries_.reserve(count);
  index_.reserve(count);
  for (std::uint32_t i = 0; i < count; i++) {
    Record record;
    record.Offset = Take<std::uint64_t>(rest);
    record.Stored = Take<std::uint64_t>(rest);
    record.Size = Take<std::uint64_t>(rest);
    record.NameOffset = Take<std::uint32_t>(rest);
    record.NameLength = Take<std::uint16_t>(rest);
    record.KindLength = Take<std::uint16_t>(rest);
    bool named = std::uint64_t{record.NameOffset} + record.NameLength + record.KindLength <= names.size();
    // Subtracts rather than adds, because `Offset` + `Stored` could wrap around and seem to fit.
    bool within = record.Offset <= bytes_.size() && record.Stored <= bytes_.size() - record.Offset;
    // `Stored` is at most the file's length here, which keeps the product small. Ten stored bytes
    // may stand for 10320 at most, and none only for an empty asset.
    bool honest = within && record.Stored <= record.Size && record.Size <= record.Stored * kBestCompression;
    if (!named || !honest) throw std::runtime_error(fmt::format("asset {} lies outside of it", i));

    Entry entry;
    entry.Name = names.substr(record.NameOffset, record.NameLength);
    entry.Kind = names.substr(record.NameOffset + record.NameLength, record.KindLength);
    entry.Size = static_cast<std::int64_t>(record.Size);
    entry.offset_ = static_cast<std::int64_t>(record.Offset);
    entry.stored_ = static_cast<std::int64_t>(record.Stored);
    // `i` is also the position at which the entry is added to `entries_` below.
    index_.emplace_back(IndexHash(Files::WithoutExtension(FileName(entry.Name))), i);
    entries_.push_back(entry);
  }
  std::sort(index_.begin(), index_.end());
}

// The index narrows the search to entries with the same file name; the folders and the kind are
// then compared one by one.
const Archive::Entry* Archive::Find(std::string_view name, std::string_view kind) const {
  const Entry* best = nullptr;
  auto look = [&](std::string_view fileName) {
    std::uint64_t hash = IndexHash(fileName);
    // Index 0 makes this the smallest possible pair with the hash, so the search starts at the
    // first of its entries.
    for (auto i = std::lower_bound(index_.begin(), index_.end(), std::pair(hash, std::uint32_t{0}));
         i != index_.end() && i->first == hash; ++i) {
      const Entry& entry = entries_[i->second];
      bool fits = (kind.empty() || entry.Kind == kind) &&
                  (EndsWithName(entry.Name, name) || EndsWithName(Files::WithoutExtension(entry.Name), name));
      // Of equally long names, the one found first stays.
      if (fits && (!best || entry.Name.size() < best->Name.size())) best = &entry;
    }
  };
  std::string_view fileName = FileName(name), stem = Files::WithoutExtension(fileName);
  look(fileName);
  // The end of the name may be an extension or belong to the name, so both are tried.
  if (stem != fileName) look(stem);
  return best;
}

std::vector<const Archive::Entry*> Archive::FindAll(std::string_view beginning) const {
  std::vector<const Entry*> found;
  for (const Entry& entry : entries_) {
    if (Ascii::AreSame(entry.Name.substr(0, beginning.size()), beginning)) found.push_back(&entry);
  }
  return found;
}

std::string Archive::Read(const Entry& entry) const {
  std::string_view stored =
      bytes_.substr(static_cast<std::size_t>(entry.offset_), static_cast<std::size_t>(entry.stored_));
  // Equal lengths mean that the asset was stored without compression.
  if (entry.stored_ == entry.Size) return std::string(stored);
  std::string bytes(static_cast<std::size_t>(entry.Size), '\0');
  // zlib takes the room in the buffer from `length` and puts the number of bytes written there.
  // Fewer than promised also count as damage.
  uLongf length = bytes.size();
  int result = uncompress(reinterpret_cast<Bytef*>(bytes.data()), &length,
                          reinterpret_cast<const Bytef*>(stored.data()), stored.size());
  if (result != Z_OK || length != bytes.size()) {
    throw std::runtime_error(fmt::format("The asset {} is damaged.", entry.Name));
  }
  return bytes;
}

// Goes through the whole file on each call, so it is slow for a large archive.
ArchiveVersion Archive::Version() const { return ArchiveVersion::Of(bytes_); }

std::string PackArchive(std::vector<ArchiveFile> files) {
  std::vector<std::pair<std::string, const ArchiveFile*>> order;
  for (auto& file : files) {
    // The records hold these lengths in 16 bits.
    if (file.Name.empty() || file.Name.size() > 0xFFFF || file.Kind.size() > 0xFFFF) {
      throw std::invalid_argument("An asset has no name or too long a one.");
    }
    order.emplace_back(Ascii::ToLower(file.Name), &file);
  }
  // Makes the result independent of the order given, and puts names that differ only in case next
  // to each other for the search below.
  std::sort(order.begin(), order.end());
  auto same = [](auto& a, auto& b) { return a.first == b.first; };
  auto twice = std::adjacent_find(order.begin(), order.end(), same);
  if (twice != order.end()) throw std::invalid_argument("Two assets are called " + twice->second->Name);

  std::string records, names, contents;
  std::size_t namesLength = 0;
  for (auto& [lower, file] : order) namesLength += file->Name.size() + file->Kind.size();
  if (namesLength > 0xFFFFFFFF) throw std::invalid_argument("The names of the assets are too long.");
  // Offsets count from the start of the file, so the length of all names must be known before the
  // first record is written. Two assets with 30 bytes of names and kinds start at 16 + 64 + 30 =
  // 110.
  std::uint64_t start = kHeaderLength + order.size() * Record::kLength + namesLength;
  for (auto& [lower, file] : order) {
    std::string stored = Store(file->Bytes);
    Append<std::uint64_t>(records, start + contents.size());
    Append<std::uint64_t>(records, stored.size());
    Append<std::uint64_t>(records, file->Bytes.size());
    Append<std::uint32_t>(records, static_cast<std::uint32_t>(names.size()));
    Append<std::uint16_t>(records, static_cast<std::uint16_t>(file->Name.size()));
    Append<std::uint16_t>(records, static_cast<std::uint16_t>(file->Kind.size()));
    // The kind has no offset of its own: ReadEntries() expects it right after the name.
    names += file->Name + file->Kind;
    contents += stored;
  }
  std::string archive(kMark);
  Append<std::uint32_t>(archive, static_cast<std::uint32_t>(order.size()));
  Append<std::uint32_t>(archive, static_cast<std::uint32_t>(names.size()));
  return archive + records + names + contents;
}

// Keeps the first 16 of the 32 bytes of the SHA-256 hash.
ArchiveVersion ArchiveVersion::Of(std::string_view bytes) {
  return {Hash::ToHex(Hash::Sha256(bytes).substr(0, 16)), Hash::Crc32(bytes), static_cast<std::int64_t>(bytes.size())};
}

}  // namespace engine
