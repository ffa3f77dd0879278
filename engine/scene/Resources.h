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

// An asset on its way. A routine can wait for it: co_yield source->LoadAsync<Texture>("Misc/Bell").
class AssetRequest final : public Wait {
 public:
  bool IsOver() override { return isDone; }

  bool isDone = false;
  std::shared_ptr<Asset> asset;  // nothing when the source does not hold it, or when it is damaged
};

// A folder or an archive from which assets are loaded by name. It keeps what it has loaded: the same name gives the
// same asset. Main thread only.
class AssetSource : public std::enable_shared_from_this<AssetSource> {
 public:
  // A folder that is not there holds nothing; an archive that is not there or damaged throws std::runtime_error.
  static std::shared_ptr<AssetSource> OpenFolder(const std::string& path);
  static std::shared_ptr<AssetSource> OpenArchive(const std::string& path);
  // With a folder, names start below it: "Assets/Abs/resources/".
  static std::shared_ptr<AssetSource> Of(std::shared_ptr<const Archive> archive, std::string folder = "");
  virtual ~AssetSource();

  // Names are given without an extension and in any letter case. Whatever the source does not hold loads as nothing;
  // what is damaged throws.
  template <class T>
  std::shared_ptr<T> Load(std::string_view name) {
    return std::static_pointer_cast<T>(Load(typeid(T), name));
  }
  // All below a path, in the order of their names.
  template <class T>
  std::vector<std::shared_ptr<T>> LoadAll(std::string_view path) {
    std::vector<std::shared_ptr<T>> found;
    for (auto& asset : LoadAll(typeid(T), path)) found.push_back(std::static_pointer_cast<T>(asset));
    return found;
  }
  // The bytes are read elsewhere; the asset is there in a later frame.
  template <class T>
  std::shared_ptr<AssetRequest> LoadAsync(std::string_view name) {
    return LoadAsync(typeid(T), name);
  }
  // Of whatever kind.
  bool Contains(std::string_view name) const { return !Find(name, {}).empty(); }

  // Adds an asset that code has made, or puts it in the place of another.
  template <class T>
  void Put(const std::string& name, std::shared_ptr<T> asset) {
    Put(typeid(T), name, std::move(asset));
  }

  // Forgets what nobody else holds. The number of assets forgotten.
  int UnloadUnused();
  // Forgets all it has loaded; whoever holds an asset keeps it.
  void UnloadAll();

  std::shared_ptr<Asset> Load(const std::type_info& type, std::string_view name);
  std::vector<std::shared_ptr<Asset>> LoadAll(const std::type_info& type, std::string_view path);
  std::shared_ptr<AssetRequest> LoadAsync(const std::type_info& type, std::string_view name);
  void Put(const std::type_info& type, const std::string& name, std::shared_ptr<Asset> asset);

 protected:
  AssetSource();

  // The whole name under which the source holds it, or nothing. An empty kind takes every kind.
  virtual std::string Find(std::string_view name, std::string_view kind) const = 0;
  virtual std::vector<std::string> FindAll(std::string_view path, std::string_view kind) const = 0;
  // From any thread.
  virtual std::string Read(const std::string& wholeName) const = 0;

 private:
  using Key = std::pair<std::type_index, std::string>;
  struct Place;  // of an asset: its whole name, and who makes it
  Place& Locate(const std::type_info& type, std::string_view name);
  std::shared_ptr<Asset> FindLoaded(const Key& entry) const;
  std::shared_ptr<Asset> Make(const Place& place, std::string bytes);
  void Keep(const Key& entry, const std::shared_ptr<Asset>& asset);

  std::vector<std::shared_ptr<Asset>> kept_;    // side by side, for there are thousands to be looked through
  std::map<Key, std::weak_ptr<Asset>> loaded_;  // by whole name
  // By the names that were asked for: the same few are asked for thousands of times.
  std::map<const std::type_info*, std::map<std::string, Place, std::less<>>> places_;
};

// Tells how assets of a type are made from the bytes of a file:
//
//   static const engine::AssetMaker<Texture> maker("texture", [](std::string bytes, const std::string& name) {
//     return std::make_shared<Texture>(DecodeImage(bytes));
//   });
//
// The kind is that of the file: "texture", "template", "text", "material", "animation", "sound".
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
  // Those of a type; for Asset itself, all.
  static std::vector<const Maker*> Of(const std::type_info& type);
  // What a file is, by its extension.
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

// The assets that belong to the application itself: the folder assets/resources, or the archive made of it.
namespace Resources {

AssetSource& Local();
// Another folder or archive in place of the application's own.
void SetLocal(std::shared_ptr<AssetSource> source);

template <class T>
std::shared_ptr<T> Load(std::string_view name) {
  return Local().Load<T>(name);
}
template <class T>
std::vector<std::shared_ptr<T>> LoadAll(std::string_view path) {
  return Local().LoadAll<T>(path);
}

// What another asset refers to by name: from the source that the other one comes from, from the application's own, or
// from any other that is open.
std::shared_ptr<Asset> LoadReferred(const std::type_info& type, std::string_view name);

// Forgets, in all sources, what nobody holds. The number of assets forgotten.
int UnloadUnused();

}  // namespace Resources
}  // namespace engine
