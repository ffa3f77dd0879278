#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Convert positions between the engine and the servers' messages, in which heights are tenths of a unit.
inline namespace VectorExtensions {

std::shared_ptr<Kivra::Vector2f> ToProtocolVector2(engine::Vector2 vector);
std::shared_ptr<Kivra::Vector3f> ToProtocolVector3(const engine::Vector3& vector);
std::shared_ptr<Kivra::GrPos> ToProtocolPos(GridPos pos);
std::shared_ptr<Kivra::GrSize> ToProtocolSize(int width, int height);
engine::Vector2 ToEngineVector2(const Kivra::Vector2f& vector);
engine::Vector3 ToEngineVector3(const Kivra::Vector3f& vector);
engine::Vector2 ToEngineVector2(GridPos pos);
GridPos ToGridPos(const Kivra::GrPos& pos);
GridPos ToGridPos(const Kivra::GrPos3& pos3);
float ToHeightFloat(std::int16_t height);
std::int16_t ToHeightShort(float height);

}  // namespace VectorExtensions
