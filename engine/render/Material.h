#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Asset.h"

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
// (All that the game sets is here; how it is drawn comes with the renderer.)
class Material final : public Asset {
 public:
  // Four numbers with a meaning of the shader's own; for "<texture>_ST" the scale and the offset of that texture.
  struct Vector {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vector&) const = default;
  };
  using Value = std::variant<float, Color, Vector, std::shared_ptr<Texture>>;

  explicit Material(std::string shader = {}) : shader_(std::move(shader)) {}
  // One of its own, which looks the same.
  Material(const Material& other)
      : shader_(other.shader_), values_(other.values_), keywords_(other.keywords_), queue_(other.queue_) {}

  const std::string& Shader() const { return shader_; }
  void SetShader(std::string name) { shader_ = std::move(name); }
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
  const std::map<std::string, Value, std::less<>>& Values() const { return values_; }

  void EnableKeyword(std::string_view keyword) { keywords_.emplace(keyword); }
  void DisableKeyword(const std::string& keyword) { keywords_.erase(keyword); }
  bool IsKeywordEnabled(std::string_view keyword) const { return keywords_.contains(keyword); }

  // Lower queues are drawn first. The shader's own holds unless another is set; -1 goes back to it.
  int RenderQueue() const;
  void SetRenderQueue(int queue) { queue_ = queue; }
  bool HasOwnRenderQueue() const { return queue_ != -1; }

 private:
  template <class T>
  T Get(std::string_view name) const {
    auto found = values_.find(name);
    const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : T{};
  }
  void SetValue(std::string_view name, Value value) { values_.insert_or_assign(std::string(name), std::move(value)); }

  std::string shader_;
  std::map<std::string, Value, std::less<>> values_;
  std::set<std::string, std::less<>> keywords_;
  int queue_ = -1;
};

}  // namespace engine
