#pragma once

#include <functional>
#include <memory>
#include <string_view>

class TutorialBase;

// The lessons that this client implements, by the names of their classes: "T_" and the name in the design table. A
// lesson is registered with one line beside its class:
//
//   static const TutorialScripts::Declares<T_Fishing> declaredT_Fishing("T_Fishing");
namespace TutorialScripts {

using Maker = std::function<std::shared_ptr<TutorialBase>()>;

void Add(std::string_view className, Maker maker);
// Returns nullptr for a lesson that is not implemented.
std::shared_ptr<TutorialBase> Make(std::string_view className);

template <class Script>
struct Declares {
  explicit Declares(std::string_view className) {
    Add(className, [] { return std::make_shared<Script>(); });
  }
};

}  // namespace TutorialScripts
