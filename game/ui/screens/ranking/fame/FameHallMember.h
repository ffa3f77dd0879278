#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>

class RankerLookView;
namespace engine {
class TextureWidget;
}

// One of the famous, who stands in their hall and can be turned by a finger.
class FameHallMember final : public engine::Component {
 public:
  // The index is that of their figure; each in a hall has another one.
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
