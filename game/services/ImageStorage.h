#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A picture on the disk. Its file is called "KEY_TAG.png" or "KEY_TAG.jpg". An empty file with ".ts" appended to that
// name is written again whenever the picture is used.
struct CachedImage {
  // GetFileTime() returns when the picture was written or last confirmed by the server. GetSortKey() returns when it
  // was last used.
  engine::DateTime GetFileTime() const;
  engine::DateTime GetSortKey() const;
  std::int64_t GetKey() const;

  std::string key, etag;
  std::filesystem::path fi, tsFi;
  int refCount = 0;  // number of loads that need the picture now
};

// A folder of downloaded pictures. When it grows too large, the pictures that were not used for the longest time are
// deleted. Errors with a file are reported, and do not stop the rest.
class ImageStorage final : public engine::Component {
 public:
  using Image = std::shared_ptr<CachedImage>;

  void ScanLocalStorage();
  std::filesystem::path GetStoragePath() const;
  // `fileName` is the key, with or without an extension. Returns nullptr if there is no such picture.
  Image GetCachedImage(std::string_view fileName) const;
  bool IsCached(std::string_view fileName) const { return GetCachedImage(fileName) != nullptr; }
  std::string GetCachedPath(const Image& image) const { return image ? image->fi.string() : ""; }

  // Replaces the key's old picture. An `etag` that does not fit into a file's name is left out.
  void WriteImage(std::string_view fileName, std::string_view bytes, std::string_view etag);
  // Call RenewCache() when the picture has been used, and Confirm() when the server has said that it has not changed.
  void RenewCache(const Image& image);
  void Confirm(const CachedImage& image);
  void RemoveImage(std::string_view key);
  void TrashAll();
  void TrashRange(std::size_t start, std::size_t count);

  // Sorts the pictures: the one that was used last comes first.
  void Sort();
  // Deletes pictures if the folder is full.
  void TrashOut();
  void Print();

  static std::string EncodeETag(std::string etag);
  static std::string DecodeETag(std::string text);

  void Start() override { ScanLocalStorage(); }

  std::string storageDir = "ProfileThumbnails";  // in the data folder
  std::int64_t cacheSize = 1'500'000;            // bytes
  float gcUntilCacheUsageRatio = 0.7f;           // how much of `cacheSize` may stay in use when pictures are deleted

 private:
  void AddFound(const std::filesystem::path& file);
  void DeleteFiles(const CachedImage& image);
  std::string Usage() const;

  std::vector<Image> cachedImages;
  std::int64_t storageOccupiedSize = 0;
};
