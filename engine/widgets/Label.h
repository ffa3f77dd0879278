#pragma once

#include "engine/widgets/Widget.h"

#include <string>

namespace engine {

// A text of the interface. "[FF9900]" opens a colour in it and "[-]" closes it. (The beginning of it.)
class Label final : public Widget {
 public:
  std::string text;
};

}  // namespace engine
