/*
 * Finds assets by name in folders and archives, makes them from the bytes of their files and keeps
 * them for reuse. A request goes from Load() to Locate(), which picks a maker and a full name,
 * then to the source's Read() and to Make(), which runs the maker and passes the result to Keep().
 * A maker may load further assets, so Make() can be entered again before it ends; the list
 * `making` tracks this. A maker must be registered before its type is loaded, or the asset counts
 * as not found.
 */
#include "engine/scene/Resources.h"

#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/Background.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <deque>
#include <ranges>
#include <stdexcept>

namespace engine {
namespace {

// The extensions are compared as they are written here, so KindOfFile() needs a name in lower case
// to recognize them.
constexpr std::pair<std::string_view, std::string_view> kKinds[] = {
    {".png", "texture"},    {".jpg", "texture"}, {".tga", "texture"}, {".prefab", "template"}, {".mat", "material"},
    {".bytes", "text"},     {".txt", "text"},    {".xml", "text"},    {".json", "text"},       {".csv", "text"},
    {".anim", "animation"}, {".wav", "sound"},   {".mesh", "mesh"},   {".ttf", "font"},
};

// A deque, so that pointers to its makers stay valid.
std::deque<AssetMakers::Maker>& Makers() {
  // Created at the first use and never freed, so static AssetMaker objects can register in
  // whatever order they are initialized.
  static auto& makers = *new std::deque<AssetMakers::Maker>;
  return makers;
}

std::vector<AssetSource*>& OpenSources() {
  static auto& sources = *new std::vector<AssetSource*>;
  return sources;
}

// The assets that are being made at this moment, each with its source. There are several while an asset loads others
// that it refers to.
std::vector<std::pair<AssetSource*, std::string>> making;

// Names the asset that cannot be made. The assets that refer to it fail with the same error.
struct AssetError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Throws the caught exception again with the asset's name in front, unless the message begins with the name already, as
// errors with a line number do.
[[noreturn]] void ThrowNamed(const std::string& asset) {
  // Rethrows the exception that is being handled, so this may only be called inside a catch block.
  // An AssetError passes unchanged, which keeps the name of the innermost asset in front.
  try {
    throw;
  } catch (const AssetError&) {
    throw;
  } catch (const std::exception& error) {
    std::string reason = error.what();
    throw AssetError(reason.starts_with(asset) ? reason : asset + ": " + reason);
  }
}

class FolderSource final : public AssetSource {
 public:
  explicit FolderSource(std::string path) : path_(std::move(path)) {
    // std::move() only casts here, so ToLower() still reads the whole name before emplace() moves
    // it. Of names that differ only in case, the first is kept.
    for (std::string& file : Files::List(path_)) files_.emplace(Ascii::ToLower(file), std::move(file));
  }

 private:
  std::string Find(std::string_view name, std::string_view kind) const override {
    std::string wanted = Ascii::ToLower(name);
    // The names are sorted, so those that begin with `wanted` are neighbours. For "misc/bell"
    // these may be "misc/bell-2.png", "misc/bell.png" and "misc/bells.png"; the loop has to pass
    // over the first to reach the match.
    for (auto file = files_.lower_bound(wanted); file != files_.end() && file->first.starts_with(wanted); ++file) {
      if (file->first != wanted && Files::WithoutExtension(file->first) != wanted) continue;
      if (kind.empty() || AssetMakers::KindOfFile(file->first) == kind) return file->second;
    }
    return {};
  }

  std::vector<std::string> FindAll(std::string_view path, std::string_view kind) const override {
    std::vector<std::string> found;
    std::string wanted = Ascii::ToLower(path);
    // An empty path is a prefix of every name and so goes through the whole folder.
    for (auto file = files_.lower_bound(wanted); file != files_.end() && file->first.starts_with(wanted); ++file) {
      if (AssetMakers::KindOfFile(file->first) == kind) found.push_back(file->second);
    }
    return found;
  }

  std::string Read(const std::string& wholeName) const override {
    auto bytes = Files::Read(path_ + "/" + wholeName);
    if (!bytes) throw std::runtime_error(path_ + "/" + wholeName + " is gone");
    return std::move(*bytes);
  }

  std::string path_;
  std::map<std::string, std::string> files_;  // the files' names, by the same names in lower case
};

class ArchiveSource final : public AssetSource {
 public:
  ArchiveSource(std::shared_ptr<const Archive> archive, std::string folder)
      : archive_(std::move(archive)), folder_(std::move(folder)) {}

 private:
  std::string Find(std::string_view name, std::string_view kind) const override {
    const Archive::Entry* entry = archive_->Find(folder_ + std::string(name), kind);
    // Cuts off the folder again, so that callers see relative names:
    // "Assets/Abs/resources/Misc/Bell.png" becomes "Misc/Bell.png". FindAll() does the same, and
    // Read() puts the folder back in front.
    return entry ? std::string(entry->Name.substr(folder_.size())) : std::string();
  }

  std::vector<std::string> FindAll(std::string_view path, std::string_view kind) const override {
    std::vector<std::string> found;
    for (const Archive::Entry* entry : archive_->FindAll(folder_ + std::string(path))) {
      if (entry->Kind == kind) found.emplace_back(entry->Name.substr(folder_.size()));
    }
    return found;
  }

  std::string Read(const std::string& wholeName) const override {
    const Archive::Entry* entry = archive_->Find(folder_ + wholeName);
    if (!entry) throw std::runtime_error("The archive does not hold " + wholeName);
    return archive_->Read(*entry);
  }

  std::shared_ptr<const Archive> archive_;
  std::string folder_;
};

}  // namespace

void AssetMakers::Add(const std::type_info& type, std::string kind, Make make) {
  Makers().push_back({&type, std::move(kind), std::move(make)});
}

std::vector<const AssetMakers::Maker*> AssetMakers::Of(const std::type_info& type) {
  std::vector<const Maker*> found;
  for (const Maker& maker : Makers()) {
    if (type == typeid(Asset) || *maker.type == type) found.push_back(&maker);
  }
  return found;
}

std::string_view AssetMakers::KindOfFile(std::string_view name) {
  for (auto& [extension, kind] : kKinds) {
    if (name.ends_with(extension)) return kind;
  }
  return "data";
}

// Sources are listed in the order of their opening, which is also the order in which
// LoadReferred() goes through them.
AssetSource::AssetSource() { OpenSources().push_back(this); }
AssetSource::~AssetSource() { std::erase(OpenSources(), this); }

std::shared_ptr<AssetSource> AssetSource::OpenFolder(const std::string& path) {
  return std::make_shared<FolderSource>(path);
}
std::shared_ptr<AssetSource> AssetSource::OpenArchive(const std::string& path) { return Of(Archive::Open(path)); }
std::shared_ptr<AssetSource> AssetSource::Of(std::shared_ptr<const Archive> archive, std::string folder) {
  return std::make_shared<ArchiveSource>(std::move(archive), std::move(folder));
}

// What Locate() found for a name. Without a maker it means that the source does not have the
// asset.
struct AssetSource::Place {
  const AssetMakers::Maker* Maker = nullptr;
  std::string Name;
  std::weak_ptr<Asset> Loaded;  // the asset, if it is loaded
  Key Entry() const { return {*Maker->type, Name}; }
};

AssetSource::Place& AssetSource::Locate(const std::type_info& type, std::string_view name) {
  auto& known = places_[&type];
  if (auto place = known.find(name); place != known.end()) return place->second;
  for (const AssetMakers::Maker* maker : AssetMakers::Of(type)) {
    // Looks among the loaded assets first, because an asset from Put() may have no file that
    // Find() could return.
    bool isLoaded = FindLoaded({*maker->type, std::string(name)}) != nullptr;
    std::string whole = isLoaded ? std::string(name) : Find(name, maker->kind);
    if (!whole.empty()) return known.try_emplace(std::string(name), Place{maker, whole, {}}).first->second;
  }
  // A failed search is not remembered, so the next call searches again. Callers must check Maker
  // before they use Entry() or change the place.
  static Place nowhere;
  return nowhere;
}

std::shared_ptr<Asset> AssetSource::FindLoaded(const Key& entry) const {
  auto found = loaded_.find(entry);
  return found == loaded_.end() ? nullptr : found->second.lock();
}

void AssetSource::Keep(const Key& entry, const std::shared_ptr<Asset>& asset) {
  std::weak_ptr<Asset>& known = loaded_[entry];
  if (known.lock() == asset) return;  // a second entry in kept_ would count as a use of the asset
  // An asset that is replaced here stays in kept_ until it is unloaded, but its name no longer
  // leads to it.
  known = asset;
  kept_.push_back(asset);
}

std::shared_ptr<Asset> AssetSource::Load(const std::type_info& type, std::string_view name) {
  const Place& known = Locate(type, name);
  if (!known.Maker) return nullptr;
  if (auto asset = known.Loaded.lock()) return asset;
  Place place = known;  // a copy, because making the asset may load others
  // The same asset may have been loaded under another spelling: "Misc/Bell" and "misc/bell.png"
  // have separate places but share one full name, and so one asset.
  auto asset = FindLoaded(place.Entry());
  if (!asset) asset = Make(place, Read(place.Name));
  // Looks the place up again, because places_ may have been cleared while the asset was made, and
  // `known` would then refer to freed memory.
  Locate(type, name).Loaded = asset;
  return asset;
}

void AssetSource::UnloadAll() {
  kept_.clear();
  // The weak pointers must go too. Otherwise an asset that is still used elsewhere would be found
  // again instead of being loaded anew.
  loaded_.clear();
  places_.clear();
}

std::vector<std::shared_ptr<Asset>> AssetSource::LoadAll(const std::type_info& type, std::string_view path) {
  std::vector<std::shared_ptr<Asset>> found;
  std::string folder(path);
  // The slash keeps "Misc" from also matching a folder such as "Miscellany".
  if (!folder.empty() && !folder.ends_with('/')) folder += '/';
  for (const AssetMakers::Maker* maker : AssetMakers::Of(type)) {
    for (const std::string& name : FindAll(folder, maker->kind)) found.push_back(Load(*maker->type, name));
  }
  return found;
}

std::shared_ptr<AssetRequest> AssetSource::LoadAsync(const std::type_info& type, std::string_view name) {
  auto request = std::make_shared<AssetRequest>();
  // A copy, because the callbacks below run after this call, when places_ may have changed.
  Place place = Locate(type, name);
  if (!place.Maker || FindLoaded(place.Entry())) {
    request->asset = Load(type, name);
    request->isDone = true;
    return request;
  }
  auto bytes = std::make_shared<std::string>();
  // Keeps the source alive until the callbacks are done. This needs a source that is owned by a
  // shared_ptr, as the Open functions and Of() return it.
  auto self = shared_from_this();
  // Runs after the read. A failure of the read or of the maker is logged and not thrown, so the
  // waiting routine sees a finished request whose asset is nullptr.
  auto finish = [=](std::exception_ptr failure) {
    request->isDone = true;
    try {
      if (failure) std::rethrow_exception(failure);
      // The asset may have been loaded by another call meanwhile.
      request->asset = self->FindLoaded(place.Entry());
      if (!request->asset) request->asset = self->Make(place, std::move(*bytes));
    } catch (...) {
      LogException("loading " + place.Name);
    }
  };
  Background::Run([=] { *bytes = self->Read(place.Name); }, finish);
  return request;
}

std::shared_ptr<Asset> AssetSource::Make(const Place& place, std::string bytes) {
  std::pair<AssetSource*, std::string> entry(this, place.Name);
  // If A loads B and B loads A, the second Make() of A finds its entry here and throws. Without
  // this check the two would call each other without end.
  if (std::find(making.begin(), making.end(), entry) != making.end()) {
    throw std::runtime_error(place.Name + " contains itself");
  }
  making.push_back(entry);
  std::shared_ptr<Asset> asset;
  try {
    asset = place.Maker->make(std::move(bytes), place.Name);
  } catch (...) {
    making.pop_back();
    // Entries are still left if this asset was being made for another one. In the example of A and
    // B, the error becomes "B: A contains itself" here and then passes through A unchanged.
    if (!making.empty()) ThrowNamed(place.Name);  // outside another asset, the caller knows the name
    throw;
  }
  making.pop_back();
  if (!asset) throw std::runtime_error(place.Name + " cannot be made");
  // The name is set only now, so a maker that needs it has to use its second argument.
  asset->name_ = Files::WithoutExtension(place.Name);
  Keep(place.Entry(), asset);
  return asset;
}

void AssetSource::Put(const std::type_info& type, const std::string& name, std::shared_ptr<Asset> asset) {
  asset->name_ = name;
  Keep({type, name}, asset);
  // Remembered places may still lead to a file or to the replaced asset. After clearing, Locate()
  // finds the new asset by its name.
  places_.clear();
}

int AssetSource::UnloadUnused() {
  // An unused asset may hold another one, which was most likely made before it. So this goes backwards, and repeats
  // until nothing more is released.
  int all = 0;
  // The -1 only starts the loop and is never added, since `some` is set to 0 before it counts.
  for (int some = -1; some != 0; all += some) {
    some = 0;
    for (auto& asset : kept_ | std::views::reverse) {
      // A count of 1 means that only kept_ holds the asset. If A holds B, B was kept first; going
      // backwards releases A, which brings B down to 1 within the same pass.
      if (asset.use_count() != 1) continue;
      asset.reset();
      some++;
    }
    // The released places are removed together after the pass, because erasing inside the loop
    // would disturb it and move the rest each time.
    if (some) std::erase(kept_, nullptr);
  }
  return all;
}

namespace Resources {
namespace {

std::shared_ptr<AssetSource>& LocalSource() {
  static auto& source = *new std::shared_ptr<AssetSource>;
  return source;
}

}  // namespace

AssetSource& Local() {
  auto& source = LocalSource();
  if (!source) {
    // The archive is preferred if both exist. Its entries carry a longer path, which the folder
    // name hides, so the same asset names work either way.
    std::string archive = Files::AssetFolder() + "/resources.ttrs";
    source = Files::Exists(archive) ? AssetSource::Of(Archive::Open(archive), "Assets/Abs/resources/")
                                    : AssetSource::OpenFolder(Files::AssetFolder() + "/resources");
  }
  return *source;
}

// After a call with nullptr, the next Local() opens the default source again.
void SetLocal(std::shared_ptr<AssetSource> source) { LocalSource() = std::move(source); }

std::shared_ptr<Asset> LoadReferred(const std::type_info& type, std::string_view name) {
  // A copy, because the order is changed for this search, and loading may open further sources. A
  // source can appear twice in it, which merely repeats a failed search.
  std::vector<AssetSource*> sources = OpenSources();
  sources.insert(sources.begin(), &Local());
  // Inserted last and therefore searched first. The back of `making` is the innermost asset, the
  // one that is asking now.
  if (!making.empty()) sources.insert(sources.begin(), making.back().first);
  for (AssetSource* source : sources) {
    if (auto asset = source->Load(type, name)) return asset;
  }
  return nullptr;
}

int UnloadUnused() {
  int all = 0;
  // Repeats over all sources, because an asset released in one source may have held the last
  // outside reference to an asset of another.
  for (int some = -1; some != 0; all += some) {
    some = 0;
    for (AssetSource* source : OpenSources()) some += source->UnloadUnused();
  }
  return all;
}

}  // namespace Resources
}  // namespace engine
