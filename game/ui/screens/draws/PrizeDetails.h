#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class Label;
}
struct AwardSlotData;

// Shows the selected prize beside a list of prizes, with its chance, its points and its description. Its template is
// UI/DrawParts/PrizeDetails.
class PrizeDetails final : public engine::Component {
 public:
  // Shows the prize and marks it in the list. nullptr empties the details.
  void Choose(std::shared_ptr<AwardSlotData> award, bool isPerview);

  engine::Ref<engine::SceneObject> SelectItem, SocketTagRoot;
  engine::Ref<engine::Label> Proportion, AddCount, Desc;

 private:
  void Describe(const Kivra::Blueprint::CardBagContent& prize);
  void ShowSockets(const Kivra::Blueprint::Equipment& equipment);

  std::shared_ptr<AwardSlotData> selectAwardSlotData;
};
