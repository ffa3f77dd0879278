/*
 * Stores what a material consists of (shader name, named values, keywords and an optional queue)
 * and can build one from XML. Read goes through the same setters as any other caller. A setter
 * that finds nothing to change keeps the version, while a real change takes a new one, which is
 * how renderers notice it. Scale and offset of a texture have no fields of their own but share one
 * vector among the values. Global values live in a single table apart from the materials, and
 * setting one changes no version.
 */
#include "engine/render/materials/Material.h"

#include "engine/render/materials/Shaders.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/TemplateValue.h"

#include <fmt/format.h>

namespace engine {
namespace {

// Equal to the default queue of a Shader, so a material with an unknown shader is sorted among the
// solid ones.
constexpr int kUnknownQueue = 2000;

// The map is never deleted, so it can still be used while other static objects are destroyed. The
// first call also registers the function that empties it; the map itself stays, and so do
// references to it.
Material::ValuesByName& GlobalValues() {
  static auto& values = *new Material::ValuesByName;
  [[maybe_unused]] static const bool isReset = Scenes::AddToReset([] { values.clear(); });
  return values;
}

}  // namespace

static const AssetMaker<Material> maker("material", [](const std::string& bytes, const std::string& name) {
  return Material::Read(bytes, name);
});

// The version is not copied: it takes its default, a new number, so the copy counts as a different
// material. Textures are shared with the original, because only the pointers are copied.
Material::Material(const Material& other)
    : Asset(other.Name()),
      shader_(other.shader_),
      values_(other.values_),
      keywords_(other.keywords_),
      queue_(other.queue_) {}

std::shared_ptr<Material> Material::Read(std::string_view xml, const std::string& fileName) {
  TemplateReader reader(xml, fileName);
  pugi::xml_node root = reader.Root();
  if (std::string_view(root.name()) != "material") reader.Fail(root, "A material begins with <material>");
  auto material = std::make_shared<Material>(root.attribute("shader").value());
  // A missing attribute reads as an empty name, which fits no shader, and so ends here too.
  if (!material->IsSupported()) reader.Fail(root, fmt::format("There is no shader '{}'", material->Shader()));
  if (auto queue = root.attribute("queue")) material->SetRenderQueue(queue.as_int());
  // Children are applied in file order, so of two values with the same name the later one stays,
  // even if their kinds differ.
  for (const pugi::xml_node& child : root.children()) {
    auto written = [&](const char* attribute) {
      return TemplateValue(reader, child.internal_object(), nullptr, child.attribute(attribute).value());
    };
    std::string_view kind = child.name();
    std::string name = child.attribute("name").value();
    if (name.empty()) reader.Fail(child, "A value needs a name");
    if (kind == "color") {
      material->Set(name, written("value").Color());
    } else if (kind == "float") {
      material->Set(name, static_cast<float>(written("value").Number()));
    } else if (kind == "vector") {
      auto numbers = written("value").Numbers(1, 4);
      // Missing numbers become 0: "0.5 2" gives {0.5, 2, 0, 0}.
      numbers.resize(4);
      material->Set(name, Vector{numbers[0], numbers[1], numbers[2], numbers[3]});
    } else if (kind == "texture") {
      auto texture = Resources::LoadReferred(typeid(Texture), child.attribute("value").value());
      if (!texture) written("value").Fail("names no texture that there is");
      material->Set(name, std::static_pointer_cast<Texture>(texture));
      auto pair = [&](const char* attribute) {
        auto numbers = written(attribute).Numbers(2, 2);
        return Vector2{numbers[0], numbers[1]};
      };
      // The wrap mode belongs to the texture object, so other materials that hold the same object
      // see it repeat as well. Without the attribute the mode stays as it is.
      if (child.attribute("repeat").as_bool()) material->GetTexture(name)->SetWrapMode(Texture::Wrap::Repeat);
      // Each call fills its half of one vector and keeps the other: scale "2 2" stores {2, 2, 0,
      // 0}, then offset "0 0.5" makes it {2, 2, 0, 0.5}.
      if (child.attribute("scale")) material->SetTextureScale(name, pair("scale"));
      if (child.attribute("offset")) material->SetTextureOffset(name, pair("offset"));
    } else if (kind == "keyword") {
      material->EnableKeyword(name);
    } else {
      reader.Fail(child, fmt::format("A material has no <{}>", kind));
    }
  }
  return material;
}

void Material::SetShader(std::string name) {
  if (name == shader_) return;
  shader_ = std::move(name);
  version_ = NewVersion();
}

bool Material::IsSupported() const { return engine::Shader::Find(shader_); }

// Type and value are both compared, so a float replaced by a colour is a change. Textures are
// compared by pointer: new pixels in the same texture do not change the material's version.
void Material::SetValue(std::string_view name, Value value) {
  auto found = values_.find(name);
  if (found == values_.end()) {
    values_.emplace(name, std::move(value));
  } else if (found->second == value) {
    return;
  } else {
    found->second = std::move(value);
  }
  version_ = NewVersion();
}

// Shader, name and queue stay as they are. The version changes even if both materials had the same
// values.
void Material::CopyValues(const Material& other) {
  values_ = other.values_;
  keywords_ = other.keywords_;
  version_ = NewVersion();
}

// "<texture>_ST" has the scale in x and y, and the offset in z and w.
Vector2 Material::TextureScale(std::string_view texture) const {
  std::string name = fmt::format("{}_ST", texture);
  Vector place = GetVector(name);
  // Without a value GetVector gives zeros, and a scale of 0 would shrink the texture to a single
  // point. The offset needs no such check, because 0 is its neutral value.
  return Has(name) ? Vector2{place.x, place.y} : Vector2{1, 1};
}

Vector2 Material::TextureOffset(std::string_view texture) const {
  Vector place = GetVector(fmt::format("{}_ST", texture));
  return {place.z, place.w};
}

void Material::SetTextureScale(std::string_view texture, Vector2 scale) {
  Vector2 offset = TextureOffset(texture);
  Set(fmt::format("{}_ST", texture), Vector{scale.x, scale.y, offset.x, offset.y});
}

void Material::SetTextureOffset(std::string_view texture, Vector2 offset) {
  // Without an earlier scale this is {1, 1}, so setting only an offset does not change the size.
  Vector2 scale = TextureScale(texture);
  Set(fmt::format("{}_ST", texture), Vector{scale.x, scale.y, offset.x, offset.y});
}

void Material::EnableKeyword(std::string_view keyword) {
  // emplace reports false for a keyword that is already there, and the version stays.
  if (keywords_.emplace(keyword).second) version_ = NewVersion();
}

void Material::DisableKeyword(std::string_view keyword) {
  auto found = keywords_.find(keyword);
  if (found == keywords_.end()) return;
  keywords_.erase(found);
  version_ = NewVersion();
}

int Material::RenderQueue() const {
  if (HasOwnRenderQueue()) return queue_;
  const engine::Shader* shader = engine::Shader::Find(shader_);
  return shader ? shader->queue : kUnknownQueue;
}

void Material::SetRenderQueue(int queue) {
  // Must compare before the assignment below, or no change would ever be seen.
  if (queue != queue_) version_ = NewVersion();
  queue_ = queue;
}

void Material::SetGlobal(std::string_view name, Value value) {
  auto known = GlobalValues().find(name);
  // A string for the key is made only when the name is new; later calls find the entry by the view
  // alone.
  if (known == GlobalValues().end()) known = GlobalValues().emplace(name, Value()).first;
  known->second = std::move(value);
}

const Material::ValuesByName& Material::Globals() { return GlobalValues(); }

}  // namespace engine
