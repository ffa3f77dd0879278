#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Texture;
class TextureWidget;
}  // namespace engine
class TButtonEnabler;

// Explains something in a series of pictures, which are downloaded from the web.
class InfoImageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Info Image Widget";

  engine::Ref<TButtonEnabler> leftButton, rightButton;

  // Shows the pictures of a group, from the first.
  void UpdateView(int groupID);
  void OnClickLeft();
  void OnClickRight();
  void OnClickClose();
  // Downloads all pictures in advance.
  static void PreDownloadImages();

  void Awake() override;
  void Start() override;

 private:
  void SetLayout();

  int currentIndex = 0;
  std::vector<std::shared_ptr<Kivra::Blueprint::GameInfoImage>> images;
  engine::Ref<engine::TextureWidget> uiTexture;
};
