/*
 * Keeps downloaded pictures as files in one folder, with a list of them in memory and a running
 * total of their sizes. A scan rebuilds the list from the file names, which hold the key and the
 * tag, and later lookups use the list alone. The time of a picture's stamp file tells when it was
 * last used. When a write brings the total up to the limit, Sort() has to run before TrashOut(),
 * which keeps pictures from the front of the list.
 */
#include "game/services/ImageStorage.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/foundation/Debug.h"
#include "game/foundation/containers/FindBy.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/NumberExtensions.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <chrono>
#include <fstream>

static const engine::Declares<ImageStorage> declaredImageStorage("ImageStorage", [](auto& type) {
  type.Field("storageDir", &ImageStorage::storageDir);
  type.Field("cacheSize", &ImageStorage::cacheSize);
  type.Field("gcUntilCacheUsageRatio", &ImageStorage::gcUntilCacheUsageRatio);
});

namespace {

namespace fs = std::filesystem;

// Returns false after an exception from `work` has been reported, so that callers can go on with
// the next file.
template <class Work>
bool TryWithFiles(std::string_view origin, const Work& work) {
  try {
    work();
    return true;
  } catch (const std::exception& error) {
    EventLogManager::Instance().OnDotNetException(error, origin);
    return false;
  }
}

// Sets the file's time to that of the game's clock.
void DateAsNew(const fs::path& file) {
  std::chrono::sys_seconds now{std::chrono::seconds(engine::Clock::UtcNow().ToUnixSeconds())};
  fs::last_write_time(file, std::chrono::file_clock::from_sys(now));
}

// Does not wait until the file is safely on the disk, because a lost picture is downloaded again.
void WriteCacheFile(const fs::path& file, std::string_view bytes) {
  std::ofstream out;
  // Set before the file is opened, so that a failed open or write throws and reaches
  // TryWithFiles().
  out.exceptions(std::ios::failbit | std::ios::badbit);
  out.open(file, std::ios::binary);
  out << bytes;
  // Closing writes out the buffered bytes. This must come before the file is dated, or the late
  // write would change its time again.
  out.close();
  DateAsNew(file);
}

// Returns a default DateTime if the file is missing or the path is empty. GetSortKey() relies on
// this to notice a missing stamp.
engine::DateTime DateOfFile(const fs::path& file) {
  std::error_code error;
  auto time = fs::last_write_time(file, error);
  if (error) return {};
  auto sinceEpoch = std::chrono::file_clock::to_sys(time).time_since_epoch();
  return engine::DateTime::FromUnixSeconds(std::chrono::floor<std::chrono::seconds>(sinceEpoch).count());
}

std::int64_t SizeOfFile(const fs::path& file) {
  std::error_code error;
  auto size = fs::file_size(file, error);
  return error ? 0 : static_cast<std::int64_t>(size);
}

// "42_ab.png" gets the stamp "42_ab.png.ts". That name does not end with ".png" or ".jpg", so a
// scan does not take it for a picture.
fs::path StampOf(fs::path file) { return file += ".ts"; }

// An empty tag fits. A tag with quotation marks, a slash or a space does not.
bool FitsFileName(std::string_view etag) {
  constexpr std::size_t kLongest = 128;
  constexpr std::string_view kSigns = "-_:.+=";
  return etag.size() <= kLongest && std::ranges::all_of(etag, [&](char c) {
           return std::isalnum(static_cast<unsigned char>(c)) || kSigns.find(c) != kSigns.npos;
         });
}

}  // namespace

engine::DateTime CachedImage::GetFileTime() const { return DateOfFile(fi); }

engine::DateTime CachedImage::GetSortKey() const {
  engine::DateTime usedAt = DateOfFile(tsFi);
  return usedAt != engine::DateTime() ? usedAt : GetFileTime();
}

// Returns 0 if the key does not start with a number or the number is too large. Reading stops at
// the first other character, so "12ab" gives 12.
std::int64_t CachedImage::GetKey() const {
  std::int64_t number = 0;
  std::from_chars(key.data(), key.data() + key.size(), number);
  return number;
}

std::string ImageStorage::EncodeETag(std::string etag) {
  std::ranges::replace(etag, ':', '_');
  return etag;
}

std::string ImageStorage::DecodeETag(std::string text) {
  std::ranges::replace(text, '_', ':');
  return text;
}

fs::path ImageStorage::GetStoragePath() const { return fs::path(engine::Files::DataFolder()) / storageDir; }

void ImageStorage::ScanLocalStorage() {
  // Without this, a second scan would list each picture twice.
  cachedImages.clear();
  TryWithFiles("ImageStorage.ScanLocalStorage", [this] {
    fs::path folder = GetStoragePath();
    fs::create_directories(folder);
    // Keeps the pictures out of a phone's gallery.
    if (!fs::exists(folder / ".nomedia")) WriteCacheFile(folder / ".nomedia", "");
    auto names = engine::Files::List(folder.string());
    for (std::string_view extension : {".png", ".jpg"}) {
      for (const std::string& name : names) {
        if (name.ends_with(extension)) AddFound(folder / name);
      }
    }
  });
  Sort();
  TrashOut();
}

// The first underscore ends the key: "42_a_1.png" has the key "42" and the tag "a:1". A name
// without an underscore is all key, with an empty tag.
void ImageStorage::AddFound(const fs::path& file) {
  std::string name = file.stem().string();
  std::size_t gap = name.find('_');
  std::string etag = gap == name.npos ? "" : DecodeETag(name.substr(gap + 1));
  auto image = std::make_shared<CachedImage>(CachedImage{name.substr(0, gap), etag, file, StampOf(file)});
  if (name.find('%') != name.npos) return DeleteFiles(*image);
  // A picture without a stamp counts as used now, whatever the age of its file.
  if (!fs::exists(image->tsFi)) RenewCache(image);
  cachedImages.push_back(image);
}

ImageStorage::Image ImageStorage::GetCachedImage(std::string_view fileName) const {
  return FindBy(cachedImages, &CachedImage::key, fs::path(fileName).stem().string());
}

// `fileName` needs the extension ".png" or ".jpg" here, because the next scan finds the file by
// it.
void ImageStorage::WriteImage(std::string_view fileName, std::string_view bytes, std::string_view etag) {
  fs::path name(fileName);
  Image image = GetCachedImage(fileName);
  if (image) {
    // The size is read from the disk, so it must be subtracted while the file still exists. The
    // old file has to go because a new tag gives the new file another name, and a scan would then
    // find both.
    storageOccupiedSize -= SizeOfFile(image->fi);
    DeleteFiles(*image);
  } else {
    image = cachedImages.emplace_back(std::make_shared<CachedImage>());
    image->key = name.stem().string();
  }
  image->etag = FitsFileName(etag) ? etag : "";
  image->fi = GetStoragePath() / fmt::format("{}_{}{}", image->key, EncodeETag(image->etag), name.extension().string());
  TryWithFiles("ImageStorage.WriteImage", [&] { WriteCacheFile(image->fi, bytes); });
  RenewCache(image);
  // Counts the given bytes without asking the disk. TrashOut() measures the files again.
  storageOccupiedSize += std::ssize(bytes);
  if (storageOccupiedSize < cacheSize) return;
  Sort();
  TrashOut();
}

void ImageStorage::RenewCache(const Image& image) {
  if (!image) return;
  image->tsFi = StampOf(image->fi);
  // Without a stamp path, GetSortKey() falls back to the picture's own time and DeleteFiles() has
  // one file less to delete.
  if (!TryWithFiles("ImageStorage.UpdateTimestamp", [&] { WriteCacheFile(image->tsFi, ""); })) image->tsFi.clear();
}

// Dates the picture and not its stamp, so a check by the server does not count as a use while
// there is a stamp.
void ImageStorage::Confirm(const CachedImage& image) {
  TryWithFiles("ImageStorage.UpdateTimestamp", [&] { DateAsNew(image.fi); });
}

// Leaves the list and the total to the caller. Each file is tried on its own, so a failure with
// the picture does not keep its stamp.
void ImageStorage::DeleteFiles(const CachedImage& image) {
  DCon::Log("CI: Deleted {}", image.fi.filename().string());
  for (const fs::path& file : {image.fi, image.tsFi}) {
    if (!file.empty()) TryWithFiles("ImageStorage.DeleteFile", [&] { fs::remove(file); });
  }
}

void ImageStorage::RemoveImage(std::string_view key) {
  auto found = std::ranges::find(cachedImages, key, &CachedImage::key);
  // For an unknown key the index equals the size of the list, and TrashRange() does nothing.
  TrashRange(static_cast<std::size_t>(found - cachedImages.begin()), 1);
}

void ImageStorage::TrashAll() {
  TrashRange(0, cachedImages.size());
  storageOccupiedSize = 0;
  DCon::Log("Cached is cleared.");
}

// Each deletion moves the next picture to `start`, so the index stays. A start of 1 and a count of
// 2 turn A, B, C, D into A, D. A count beyond the end is cut off.
void ImageStorage::TrashRange(std::size_t start, std::size_t count) {
  for (; count > 0 && start < cachedImages.size(); count--) {
    storageOccupiedSize -= SizeOfFile(cachedImages[start]->fi);
    DeleteFiles(*cachedImages[start]);
    cachedImages.erase(cachedImages.begin() + static_cast<std::ptrdiff_t>(start));
  }
}

void ImageStorage::Sort() {
  // Reads each picture's time from the disk only once.
  std::vector<std::pair<engine::DateTime, Image>> dated;
  for (const Image& image : cachedImages) dated.emplace_back(image->GetSortKey(), image);
  std::ranges::stable_sort(dated, [](auto& a, auto& b) { return a.first > b.first; });
  std::ranges::transform(dated, cachedImages.begin(), [](auto& each) { return each.second; });
}

// Pictures in use stay, and idle ones share what they leave of the target. With a limit of
// 1,500,000, a ratio of 0.7 and 400,000 in use, the budget is about 650,000. Idle pictures of
// 500,000, 600,000 and 100,000, in this order, lose only the second: 1,100,000 is too much, but
// 600,000 still fits. So an older small picture can outlive a newer large one.
void ImageStorage::TrashOut() {
  std::int64_t inUse = 0;
  storageOccupiedSize = 0;
  for (const Image& image : cachedImages) {
    std::int64_t size = SizeOfFile(image->fi);
    storageOccupiedSize += size;
    if (image->refCount > 0) inUse += size;
  }
  if (storageOccupiedSize < cacheSize) return DCon::Log(Usage());

  auto target = static_cast<std::int64_t>(static_cast<double>(cacheSize) * gcUntilCacheUsageRatio);
  // If the pictures in use fill the target alone, the budget is 0 and all idle ones are deleted.
  std::int64_t budget = std::max<std::int64_t>(target - inUse, 0), idle = 0;
  std::size_t removed = 0;
  // Empties the list and walks over its old content, so that the kept pictures can be added again
  // in the same order.
  for (const Image& image : std::exchange(cachedImages, {})) {
    std::int64_t size = image->refCount > 0 ? 0 : SizeOfFile(image->fi);
    if (image->refCount > 0 || idle + size < budget) {
      idle += size;
      cachedImages.push_back(image);
    } else {
      DeleteFiles(*image);
      removed++;
    }
  }
  storageOccupiedSize = inUse + idle;
  DCon::Log("CI: GCed #{3} Target={0} ({1}) Occupied=({2})", ToNumberString(target), ToNumberString(budget),
            ToNumberString(storageOccupiedSize), removed);
}

std::string ImageStorage::Usage() const {
  return fmt::format("CI: Usage {}/{} ({}%)", storageOccupiedSize, cacheSize,
                     cacheSize == 0 ? 0 : storageOccupiedSize * 100 / cacheSize);
}

void ImageStorage::Print() {
  Sort();
  for (const Image& image : cachedImages) {
    DevCon::Log("{} {} {} {} {} {}", image->refCount, image->key, image->etag, image->fi.filename().string(),
                SizeOfFile(image->fi), image->GetSortKey().ToUnixSeconds());
  }
  DevCon::Log(Usage());
}
