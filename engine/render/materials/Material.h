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

// How a surface is drawn: a shader, by its name, and what it is given. Renderers that share a material see each other's
// changes. Values, keywords and the queue outlive a change of shader; those that a shader does not know it ignores.
// Which shaders there are, and what they read, stands in Shaders.h.
class Material final : public Asset {
 public:
  // Four numbers with a meaning of the shader's own; for "<texture>_ST" the scale and the offset of that texture.
  struct Vector {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vector&) const = default;
  };
  using Value = std::variant<float, Color, Vector, std::shared_ptr<Texture>>;
  using ValuesByName = std::map<std::string, Value, std::less<>>;

  explicit Material(std::string shader = {}) : shader_(std::move(shader)) {}
  // One of its own, which looks the same and has the same name.
  Material(const Material& other);
  // From a file that people write:
  //
  //   <material shader="Custom/Prop" queue="2450">
  //     <color name="_Color" value="#E8B07A"/> <float name="_Alpha" value="0.5"/> <vector name="_UVOffset" value="0 0 1
  //     1"/> <texture name="_MainTex" value="Misc/Bell" scale="2 2" offset="0 0.5"/> <keyword name="RIMLIGHT_ON"/>
  //   </material>
  static std::shared_ptr<Material> Read(std::string_view xml, const std::string& fileName);

  const std::string& Shader() const { return shader_; }
  void SetShader(std::string name);
  // Whether this device can draw with the shader.
  bool IsSupported() const;

  void Set(std::string_view name, float value) { SetValue(name, value); }
  void Set(std::string_view name, const Color& value) { SetValue(name, value); }
  void Set(std::string_view name, const Vector& value) { SetValue(name, value); }
  void Set(std::string_view name, std::shared_ptr<Texture> value) { SetValue(name, std::move(value)); }
  bool Has(std::string_view name) const { return values_.contains(name); }
  // What was not set, or is of another kind: 0, white, nothing.
  float GetFloat(std::string_view name) const { return Get<float>(name); }
  Color GetColor(std::string_view name) const { return Get<Color>(name); }
  Vector GetVector(std::string_view name) const { return Get<Vector>(name); }
  std::shared_ptr<Texture> GetTexture(std::string_view name) const { return Get<std::shared_ptr<Texture>>(name); }
  const ValuesByName& Values() const { return values_; }
  // All values and keywords of another material, in the place of its own.
  void CopyValues(const Material& other);

  // Which part of a texture is shown, and how often it is repeated.
  Vector2 TextureScale(std::string_view texture) const;
  Vector2 TextureOffset(std::string_view texture) const;
  void SetTextureScale(std::string_view texture, Vector2 scale);
  void SetTextureOffset(std::string_view texture, Vector2 offset);

  void EnableKeyword(std::string_view keyword);
  void DisableKeyword(std::string_view keyword);
  bool IsKeywordEnabled(std::string_view keyword) const { return keywords_.contains(keyword); }

  // Lower queues are drawn first. The shader's own holds unless another is set; -1 goes back to it.
  int RenderQueue() const;
  void SetRenderQueue(int queue);
  bool HasOwnRenderQueue() const { return queue_ != -1; }

  // Values that every shader can read, whatever the material: "_LampLuminance", "_WindPower".
  static void SetGlobal(std::string_view name, Value value);
  static const ValuesByName& Globals();

  // Another one with every change, and never that of another material, so that a renderer knows when to look again.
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
