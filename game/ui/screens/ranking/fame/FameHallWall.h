#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

class TButtonEnabler;
namespace engine {
class Label;
class Template;
}  // namespace engine

// The wall of a hall of fame. Comments appear on it one by one. After writing one, the player has to wait before the
// next.
class FameHallWall final : public engine::Component {
 public:
  // If `hall` is nullptr, the wall is empty and the player cannot write on it.
  void ShowHall(std::shared_ptr<Kivra::FameHall> hall, std::int32_t number);
  void OnClickFameHallComment();

  engine::Ref<engine::SceneObject> panel;
  engine::Ref<TButtonEnabler> button;
  engine::Ref<engine::Label> buttonLabel;
  std::shared_ptr<engine::Template> commentSlot;

 private:
  void SendFameHallCommentRefresh();
  void UpdateFameHallComment();
  void FameHallAddComment(std::int64_t writerId, const std::string& text);
  void RemoveAllComment();
  void SetFameHallCommentBtn();
  void SubmitComment(const std::string& text);

  std::shared_ptr<Kivra::FameHall> hall_;
  std::int32_t hallNo_ = 0;
  int commentDepth_ = 0;  // drawing depth of the next comment, also its object's name
  engine::SubscriptionSet filling_, coolDown_;
};
