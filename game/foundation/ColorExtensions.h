#pragma once

#include "engine/math/Color.h"
#include "schema/wire/Forward.h"

#include <memory>

// Colours as they travel, with whole numbers up to 255, and back.
inline namespace ColorExtensions {

// The grey that is as bright.
engine::Color Luminance(const engine::Color& color);
// RGB leaves the opacity out: it is full on either side.
std::shared_ptr<Kivra::Color> ToProtocolRGB(const engine::Color& color);
std::shared_ptr<Kivra::Color> ToProtocolRGBA(const engine::Color& color);
engine::Color ToEngineRGB(const Kivra::Color& color);
engine::Color ToEngineRGBA(const Kivra::Color& color);

}  // namespace ColorExtensions
