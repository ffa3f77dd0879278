#pragma once

#include "engine/math/Color.h"
#include "schema/wire/Forward.h"

#include <memory>

// Helpers for colours. In the servers' messages, colours are whole numbers from 0 to 255.
inline namespace ColorExtensions {

// Returns the grey that is as bright as `color`.
engine::Color Luminance(const engine::Color& color);
// The RGB functions ignore the opacity: their result is opaque.
std::shared_ptr<Kivra::Color> ToProtocolRGB(const engine::Color& color);
std::shared_ptr<Kivra::Color> ToProtocolRGBA(const engine::Color& color);
engine::Color ToEngineRGB(const Kivra::Color& color);
engine::Color ToEngineRGBA(const Kivra::Color& color);

}  // namespace ColorExtensions
