#pragma once

#include "engine/scene/Event.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace engine {
class Template;
}
enum class Language : std::int32_t;

// A list of languages, of which the player chooses one.
class LanguageSelectView final : public engine::Component {
 public:
  void Start() override;
  // Lists `languages`, or those that the settings offer if it is empty. If the list is filled already, only ticks the
  // language that was ticked at first.
  void UpdateLanguageView(std::span<const Language> languages = {});
  void OnClickLanguage(const std::string& name);

  std::shared_ptr<engine::Template> flagPrefab;
  engine::Ref<engine::SceneObject> languageListGrid;
  engine::Event onClickLanguage;  // raised when a language other than `orgLang` is chosen
  bool isShowLocalText = false;   // whether each language is named in that language
  // The language that is ticked, and the one that was ticked at first.
  std::string selectedLang, orgLang;
};

// Lets the player choose a language. The game then restarts in it.
class LanguageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Language Widget";

  void Start() override;
  void OnSetupView() override;

  void OnClickSubmit();
  void OnClickClose() { Hide(); }
  void OnNavigateBack() { Hide(); }

  engine::Ref<LanguageSelectView> languageView;
};
