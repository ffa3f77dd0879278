#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>

class RankerLookView;
namespace engine {
class TextureWidget;
}

// A famous player in the hall of fame, shown as a figure that a finger can turn.
class FameHallMember final : public engine::Component {
 public:
  // `index` chooses the picture into which the figure is drawn. Each member of a hall needs its own.
  void SetFameRankerView(const Kivra::FameHallRecord& record, std::int32_t fameRef, int index);
  void Hide();
  void OnClickPlayerInfo() const;

  engine::Ref<RankerLookView> look;
  engine::Ref<engine::TextureWidget> mask;
  engine::Ref<engine::SceneObject> userInfo;

 private:
  void ShowFigure(const Kivra::FameHallRecord& record, int index) const;
  void ShowGrade(std::int32_t fameRef) const;

  std::int64_t avatarId_ = 0;
};
