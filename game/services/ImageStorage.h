#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A picture on the disk. Its file is called "KEY_TAG.png"; an empty one beside it, with ".ts" appended, is touched
// whenever the picture is used.
struct CachedImage {
  // When it was written or last confirmed by the server, and when it was last used.
  engine::DateTime GetFileTime() const;
  engine::DateTime GetSortKey() const;
  std::int64_t GetKey() const;

  std::string key, etag;
  std::filesystem::path fi, tsFi;
  int refCount = 0;  // the loads that need it now
};

// A folder of downloaded pictures. When it grows too large, those go that have not been used for longest. Trouble with
// files is reported, and the rest goes on.
class ImageStorage final : public engine::Component {
 public:
  using Image = std::shared_ptr<CachedImage>;

  void ScanLocalStorage();
  std::filesystem::path GetStoragePath() const;
  // By the key, with or without an extension.
  Image GetCachedImage(std::string_view fileName) const;
  bool IsCached(std::string_view fileName) const { return GetCachedImage(fileName) != nullptr; }
  std::string GetCachedPath(const Image& image) const { return image ? image->fi.string() : ""; }

  // Takes the place of what the key had. A tag that is no fit part of a file's name is left out.
  void WriteImage(std::string_view fileName, std::string_view bytes, std::string_view etag);
  // It has been used; the server has said that it is still the same.
  void RenewCache(const Image& image);
  void Confirm(const CachedImage& image);
  void RemoveImage(std::string_view key);
  void TrashAll();
  void TrashRange(std::size_t start, std::size_t count);

  // The one that was used last comes first.
  void Sort();
  // Makes room, if the folder is full.
  void TrashOut();
  void Print();

  static std::string EncodeETag(std::string etag);
  static std::string DecodeETag(std::string text);

  void Start() override { ScanLocalStorage(); }

  std::string storageDir = "ProfileThumbnails";  // in the data folder
  std::int64_t cacheSize = 1'500'000;            // bytes
  float gcUntilCacheUsageRatio = 0.7f;           // how full it is when room has been made

 private:
  void AddFound(const std::filesystem::path& file);
  void DeleteFiles(const CachedImage& image);
  std::string Usage() const;

  std::vector<Image> cachedImages;
  std::int64_t storageOccupiedSize = 0;
};
