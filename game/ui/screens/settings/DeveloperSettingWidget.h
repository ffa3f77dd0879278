#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>
#include <string_view>

namespace engine {
class Toggle;
}

// Lets developers choose the resolution of the game, and whether it loads files in the background.
class DeveloperSettingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Developer Setting Widget";

  // OnClickResolutionMode() and OnClickLoadAsync() are called when a toggle changes. `index` is the number of the
  // resolution mode.
  void OnClickResolutionMode(const std::string& index);
  void OnClickLoadAsync();
  void OnClickSave();
  void OnClickClose() { CloseView(); }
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
