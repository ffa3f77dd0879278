#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>
#include <string_view>

namespace engine {
class Toggle;
}

// Lets developers try how large a picture the device can draw, and whether it can load while it plays.
class DeveloperSettingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Developer Setting Widget";

  // From the toggles: the first one says which mode it stands for.
  void OnClickResolutionMode(const std::string& index);
  void OnClickLoadAsync();
  void OnClickSave();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnUpdateView() override;

  int screenResMode = 0;
  int screenWidth = 0;
  bool loadAsync = false;

 private:
  engine::Toggle* FindMode(std::string_view index) const;
  engine::Toggle* LoadAsyncBox() const;
};
