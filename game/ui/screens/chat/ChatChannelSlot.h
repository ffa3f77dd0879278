#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// The button that switches to one of the world's chat channels.
class ChatChannelSlot final : public engine::Component {
 public:
  void UpdateView(std::shared_ptr<Kivra::Blueprint::ChatChannel> record);
  void OnClickChannel();

 private:
  std::shared_ptr<Kivra::Blueprint::ChatChannel> channel;
};
