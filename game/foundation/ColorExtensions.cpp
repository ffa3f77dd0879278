/*
 * Converts between the engine's colours, where 1 is full intensity, and the protocol's records,
 * where 255 is. Both protocol conversions share ToProtocolRGBA().
 */
#include "game/foundation/ColorExtensions.h"

#include "schema/wire/Common.h"

engine::Color ColorExtensions::Luminance(const engine::Color& color) {
  // The weights add up to 1, so white stays white, while pure green becomes a grey of 0.587.
  float light = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
  return {light, light, light, color.a};
}

std::shared_ptr<Kivra::Color> ColorExtensions::ToProtocolRGB(const engine::Color& color) {
  return ToProtocolRGBA(color.WithAlpha(1));
}

std::shared_ptr<Kivra::Color> ColorExtensions::ToProtocolRGBA(const engine::Color& color) {
  auto record = std::make_shared<Kivra::Color>();
  // The cast drops the fraction: 0.5 * 255 = 127.5 becomes 127.
  record->SetR(static_cast<std::int16_t>(color.r * 255));
  record->SetG(static_cast<std::int16_t>(color.g * 255));
  record->SetB(static_cast<std::int16_t>(color.b * 255));
  record->SetA(static_cast<std::int16_t>(color.a * 255));
  return record;
}

engine::Color ColorExtensions::ToEngineRGB(const Kivra::Color& color) {
  return engine::Color::FromBytes(color.R(), color.G(), color.B());
}

engine::Color ColorExtensions::ToEngineRGBA(const Kivra::Color& color) {
  return engine::Color::FromBytes(color.R(), color.G(), color.B(), color.A());
}
