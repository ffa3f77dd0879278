#include "game/foundation/VectorExtensions.h"

#include "schema/wire/Common.h"

std::shared_ptr<Kivra::Vector2f> VectorExtensions::ToProtocolVector2(engine::Vector2 vector) {
  auto record = std::make_shared<Kivra::Vector2f>();
  record->SetX(vector.x);
  record->SetY(vector.y);
  return record;
}

std::shared_ptr<Kivra::Vector3f> VectorExtensions::ToProtocolVector3(const engine::Vector3& vector) {
  auto record = std::make_shared<Kivra::Vector3f>();
  record->SetX(vector.x);
  record->SetY(vector.y);
  record->SetZ(vector.z);
  return record;
}

std::shared_ptr<Kivra::GrPos> VectorExtensions::ToProtocolPos(GridPos pos) {
  auto record = std::make_shared<Kivra::GrPos>();
  record->SetX(static_cast<std::int16_t>(pos.gridX));
  record->SetY(static_cast<std::int16_t>(pos.gridY));
  return record;
}

std::shared_ptr<Kivra::GrSize> VectorExtensions::ToProtocolSize(int width, int height) {
  auto record = std::make_shared<Kivra::GrSize>();
  record->SetWidth(static_cast<std::int16_t>(width));
  record->SetHeight(static_cast<std::int16_t>(height));
  return record;
}

engine::Vector2 VectorExtensions::ToEngineVector2(const Kivra::Vector2f& vector) { return {vector.X(), vector.Y()}; }
engine::Vector3 VectorExtensions::ToEngineVector3(const Kivra::Vector3f& vector) {
  return {vector.X(), vector.Y(), vector.Z()};
}
engine::Vector2 VectorExtensions::ToEngineVector2(GridPos pos) {
  return {static_cast<float>(pos.gridX), static_cast<float>(pos.gridY)};
}

GridPos VectorExtensions::ToGridPos(const Kivra::GrPos& pos) { return {pos.X(), pos.Y()}; }
GridPos VectorExtensions::ToGridPos(const Kivra::GrPos3& pos3) { return {pos3.X(), pos3.Y()}; }

float VectorExtensions::ToHeightFloat(std::int16_t height) { return static_cast<float>(height) * 0.1f; }
std::int16_t VectorExtensions::ToHeightShort(float height) { return static_cast<std::int16_t>(height * 10); }
