#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class Label;
}
struct AwardSlotData;

// Beside a list of prizes: the chosen one, with its chance, its worth and what it is. Its template is
// UI/DrawParts/PrizeDetails.
class PrizeDetails final : public engine::Component {
 public:
  // Marks it in the list, too. Nothing empties the details.
  void Choose(std::shared_ptr<AwardSlotData> award, bool isPerview);

  engine::Ref<engine::SceneObject> SelectItem, SocketTagRoot;
  engine::Ref<engine::Label> Proportion, AddCount, Desc;

 private:
  void Describe(const Kivra::Blueprint::CardBagContent& prize);
  void ShowSockets(const Kivra::Blueprint::Equipment& equipment);

  std::shared_ptr<AwardSlotData> selectAwardSlotData;
};
