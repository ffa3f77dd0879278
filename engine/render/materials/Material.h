#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/platform/log/Census.h"
#include "engine/render/painter/Versions.h"
#include "engine/scene/Asset.h"

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

class Texture;

// How a surface is drawn: the name of a shader, and values for it. Renderers that share a material see each other's
// changes. Values, keywords and the queue are kept when the shader changes; a shader ignores values that it does not
// know. Shaders.h explains the values.
class Material final : public Asset {
 public:
  // Four numbers whose meaning depends on the shader; for "<texture>_ST" they are the scale and the offset of that
  // texture.
  struct Vector {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vector&) const = default;
  };
  using Value = std::variant<float, Color, Vector, std::shared_ptr<Texture>>;
  using ValuesByName = std::map<std::string, Value, std::less<>>;

  explicit Material(std::string shader = {}) : shader_(std::move(shader)) {}
  // The copy has the same look and name, but does not share later changes.
  Material(const Material& other);
  // Reads a material from a file like this one:
  //
  //   <material shader="Custom/Prop" queue="2450">
  //     <color name="_Color" value="#E8B07A"/>
  //     <float name="_Alpha" value="0.5"/>
  //     <vector name="_UVOffset" value="0 0 1 1"/>
  //     <texture name="_MainTex" value="Misc/Bell" scale="2 2" offset="0 0.5"/>
  //     <keyword name="RIMLIGHT_ON"/>
  //   </material>
  static std::shared_ptr<Material> Read(std::string_view xml, const std::string& fileName);

  const std::string& Shader() const { return shader_; }
  void SetShader(std::string name);
  // Whether the material's shader exists.
  bool IsSupported() const;

  void Set(std::string_view name, float value) { SetValue(name, value); }
  void Set(std::string_view name, const Color& value) { SetValue(name, value); }
  void Set(std::string_view name, const Vector& value) { SetValue(name, value); }
  void Set(std::string_view name, std::shared_ptr<Texture> value) { SetValue(name, std::move(value)); }
  bool Has(std::string_view name) const { return values_.contains(name); }
  // These return 0, white or nullptr if the value is not set or has another type.
  float GetFloat(std::string_view name) const { return Get<float>(name); }
  Color GetColor(std::string_view name) const { return Get<Color>(name); }
  Vector GetVector(std::string_view name) const { return Get<Vector>(name); }
  std::shared_ptr<Texture> GetTexture(std::string_view name) const { return Get<std::shared_ptr<Texture>>(name); }
  const ValuesByName& Values() const { return values_; }
  // Replaces all values and keywords by those of another material.
  void CopyValues(const Material& other);

  // How often a texture is repeated, and which part of it is shown.
  Vector2 TextureScale(std::string_view texture) const;
  Vector2 TextureOffset(std::string_view texture) const;
  void SetTextureScale(std::string_view texture, Vector2 scale);
  void SetTextureOffset(std::string_view texture, Vector2 offset);

  void EnableKeyword(std::string_view keyword);
  void DisableKeyword(std::string_view keyword);
  bool IsKeywordEnabled(std::string_view keyword) const { return keywords_.contains(keyword); }

  // Materials with a lower queue are drawn first. The shader's queue applies unless SetRenderQueue sets another; -1
  // returns to the shader's.
  int RenderQueue() const;
  void SetRenderQueue(int queue);
  bool HasOwnRenderQueue() const { return queue_ != -1; }

  // Values that every shader can read, independent of the material, such as "_LampLuminance" and "_WindSpeed".
  static void SetGlobal(std::string_view name, Value value);
  static const ValuesByName& Globals();

  // Changes whenever the material does, and is never the same for two materials, so that a renderer knows when to read
  // the material again.
  std::uint64_t Version() const { return version_; }

 private:
  template <class T>
  T Get(std::string_view name) const {
    auto found = values_.find(name);
    const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : T{};
  }
  void SetValue(std::string_view name, Value value);

  std::string shader_;
  ValuesByName values_;
  std::set<std::string, std::less<>> keywords_;
  int queue_ = -1;
  std::uint64_t version_ = NewVersion();
  [[no_unique_address]] Census::Entry<Census::Kind::Materials> counted_;
};

}  // namespace engine
