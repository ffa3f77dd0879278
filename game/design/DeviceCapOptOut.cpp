/*
 * Tests one property of the running device against a wanted value. IsMatched() fetches the
 * property as text, lowers the case of both sides and compares them for equality, containment or
 * prefix. Other operations go on to IsMatchedNumber(), which orders both sides as whole numbers.
 */
#include "game/design/DeviceCapOptOut.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/platform/log/Log.h"
#include "game/design/ParseNumber.h"
#include "schema/design/Device.h"

using Kivra::Blueprint::MatchOperation;
using Kivra::Blueprint::MatchTarget;

namespace DeviceCapOptOut {
namespace {

// A target without a case gives an empty text, which no numeric operation matches.
std::string TextOf(MatchTarget target) {
  const engine::Device::Description& device = engine::Device::Describe();
  switch (target) {
    case MatchTarget::OperatingSystem:
      return device.OperatingSystem;
    case MatchTarget::DeviceModel:
      return device.Model;
    case MatchTarget::GraphicDeviceName:
      return device.GraphicsDevice;
    case MatchTarget::GraphicShaderLevel:
      return std::to_string(device.ShaderLevel);
    default:
      return {};
  }
}

}  // namespace

bool VertexTextureFetch = false;

void Initialize() { engine::Log("VertexTextureFetch = {}", VertexTextureFetch ? "True" : "False"); }

bool IsMatched(MatchTarget target, std::string_view value, MatchOperation operation) {
  std::string text = engine::Ascii::ToLower(TextOf(target)), wanted = engine::Ascii::ToLower(value);
  switch (operation) {
    case MatchOperation::Equals:
      return text == wanted;
    case MatchOperation::Contains:
      return text.find(wanted) != std::string::npos;
    case MatchOperation::StartsWith:
      return text.starts_with(wanted);
    default:
      return IsMatchedNumber(text, wanted, operation);
  }
}

// Less is not simply the opposite of GreaterOrEquals: both are false if a side is not a number.
bool IsMatchedNumber(std::string_view text, std::string_view value, MatchOperation operation) {
  std::int32_t number = 0, wanted = 0;
  if (!TryParseNumber(text, number) || !TryParseNumber(value, wanted)) return false;
  // Numbers are needed for the order: 9 is less than 10, but as text "9" sorts after "10".
  switch (operation) {
    case MatchOperation::Greater:
      return number > wanted;
    case MatchOperation::GreaterOrEquals:
      return number >= wanted;
    case MatchOperation::Less:
      return number < wanted;
    case MatchOperation::LessOrEquals:
      return number <= wanted;
    default:
      return false;
  }
}

}  // namespace DeviceCapOptOut
