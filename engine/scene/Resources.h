#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Asset.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

class Archive;

// An asset that is being loaded. A routine can wait for it: co_yield source->LoadAsync<Texture>("Misc/Bell").
class AssetRequest final : public Wait {
 public:
  bool IsOver() override { return isDone; }

  bool isDone = false;
  std::shared_ptr<Asset> asset;  // nullptr if the source does not have the asset or it is damaged
};

// A folder or an archive from which assets are loaded by name. It keeps the assets that it has loaded, so the same name
// gives the same asset. Main thread only.
class AssetSource : public std::enable_shared_from_this<AssetSource> {
 public:
  // A missing folder counts as an empty one. A missing or damaged archive throws std::runtime_error.
  static std::shared_ptr<AssetSource> OpenFolder(const std::string& path);
  static std::shared_ptr<AssetSource> OpenArchive(const std::string& path);
  // Names are relative to `folder`, such as "Assets/Abs/resources/".
  static std::shared_ptr<AssetSource> Of(std::shared_ptr<const Archive> archive, std::string folder = "");
  virtual ~AssetSource();

  // `name` needs no extension, and upper and lower case are the same. Returns nullptr if the source does not have the
  // asset. Throws if the asset is damaged, but not for a picture's pixels (see Texture).
  template <class T>
  std::shared_ptr<T> Load(std::string_view name) {
    return std::static_pointer_cast<T>(Load(typeid(T), name));
  }
  // Loads all assets of type T below `path`, in the order of their names.
  template <class T>
  std::vector<std::shared_ptr<T>> LoadAll(std::string_view path) {
    std::vector<std::shared_ptr<T>> found;
    for (auto& asset : LoadAll(typeid(T), path)) found.push_back(std::static_pointer_cast<T>(asset));
    return found;
  }
  // Reads the file on another thread. Wait for the returned request.
  template <class T>
  std::shared_ptr<AssetRequest> LoadAsync(std::string_view name) {
    return LoadAsync(typeid(T), name);
  }
  // Returns whether the source has an asset of this name, whatever its type.
  bool Contains(std::string_view name) const { return !Find(name, {}).empty(); }

  // Adds an asset that was made by code. Replaces another one of that name.
  template <class T>
  void Put(const std::string& name, std::shared_ptr<T> asset) {
    Put(typeid(T), name, std::move(asset));
  }

  // Releases the assets that are not used elsewhere. Returns their number.
  int UnloadUnused();
  // Releases all loaded assets. Assets that are used elsewhere stay alive there.
  void UnloadAll();

  std::shared_ptr<Asset> Load(const std::type_info& type, std::string_view name);
  std::vector<std::shared_ptr<Asset>> LoadAll(const std::type_info& type, std::string_view path);
  std::shared_ptr<AssetRequest> LoadAsync(const std::type_info& type, std::string_view name);
  void Put(const std::type_info& type, const std::string& name, std::shared_ptr<Asset> asset);

 protected:
  AssetSource();

  // Find() returns the full name under which the source has the asset, or an empty string. An empty `kind` matches
  // every kind.
  virtual std::string Find(std::string_view name, std::string_view kind) const = 0;
  virtual std::vector<std::string> FindAll(std::string_view path, std::string_view kind) const = 0;
  // Called on any thread.
  virtual std::string Read(const std::string& wholeName) const = 0;

 private:
  using Key = std::pair<std::type_index, std::string>;
  struct Place;  // the full name of an asset, and its maker
  Place& Locate(const std::type_info& type, std::string_view name);
  std::shared_ptr<Asset> FindLoaded(const Key& entry) const;
  std::shared_ptr<Asset> Make(const Place& place, std::string bytes);
  void Keep(const Key& entry, const std::shared_ptr<Asset>& asset);

  std::vector<std::shared_ptr<Asset>> kept_;    // a vector, because UnloadUnused() goes through thousands of assets
  std::map<Key, std::weak_ptr<Asset>> loaded_;  // the same assets by their full names
  // Where assets were found, by the names that callers asked for. They ask for the same few names thousands of times.
  std::map<const std::type_info*, std::map<std::string, Place, std::less<>>> places_;
};

// Registers how assets of a type are made from the bytes of a file:
//
//   static const engine::AssetMaker<Texture> maker("texture", [](std::string bytes, const std::string& name) {
//     return std::make_shared<Texture>(DecodeImage(bytes));
//   });
//
// The first argument is the kind of file, as AssetMakers::KindOfFile() returns it.
template <class T>
class AssetMaker;

class AssetMakers {
 public:
  using Make = std::function<std::shared_ptr<Asset>(std::string bytes, const std::string& name)>;
  struct Maker {
    const std::type_info* type;
    std::string kind;
    Make make;
  };
  static void Add(const std::type_info& type, std::string kind, Make make);
  // Returns the makers of a type; for Asset itself, all makers.
  static std::vector<const Maker*> Of(const std::type_info& type);
  // Returns the kind of a file by its extension.
  static std::string_view KindOfFile(std::string_view name);
};

template <class T>
class AssetMaker {
 public:
  template <class Make>
  AssetMaker(std::string kind, Make make) {
    AssetMakers::Add(typeid(T), std::move(kind), [make](std::string bytes, const std::string& name) {
      std::shared_ptr<T> made = make(std::move(bytes), name);
      return std::static_pointer_cast<Asset>(std::move(made));
    });
  }
};

// The assets that belong to the application itself, from the folder assets/resources or the archive made of it.
namespace Resources {

AssetSource& Local();
// Replaces the application's own assets with another folder or archive.
void SetLocal(std::shared_ptr<AssetSource> source);

template <class T>
std::shared_ptr<T> Load(std::string_view name) {
  return Local().Load<T>(name);
}
template <class T>
std::vector<std::shared_ptr<T>> LoadAll(std::string_view path) {
  return Local().LoadAll<T>(path);
}

// Loads an asset that another asset names. Looks in the source of the other asset first, then in the application's own,
// then in all others that are open.
std::shared_ptr<Asset> LoadReferred(const std::type_info& type, std::string_view name);

// Calls UnloadUnused() for every open source. Returns how many assets were released.
int UnloadUnused();

}  // namespace Resources
}  // namespace engine
