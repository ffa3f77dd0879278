/*
 * Opening the panel connects the input field to the confirm button once, then shows the panel and
 * decides whether the button can be pressed. The same decision is made again at each change of the
 * text, so the button follows what is typed.
 */
#include "game/ui/screens/people/EditNameUi.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "game/data/DataManager.h"
#include "game/data/social/SocialData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "schema/wire/Avatar.h"

#include <utility>

static const engine::DeclaresRecord<EditNameUi> declaredEditNameUi("EditNameUi", [](auto& type) {
  type.Field("_go", &EditNameUi::_go);
  type.Field("_uiInput", &EditNameUi::_uiInput);
  type.Field("_confirmButtonEnabler", &EditNameUi::_confirmButtonEnabler);
});

void EditNameUi::CheckAndInitialize() {
  // The exchange sets the flag and returns its old value, so later openings neither add a second
  // handler nor empty the input.
  if (std::exchange(_hasInitialized, true)) return;
  _uiInput->SetQuietly("");
  // The handler may use `this`, because the panel lives as long as the profile that contains this object.
  _uiInput->onChange.Add([this] { UpdateConfirmButton(); });
}

void EditNameUi::Open() {
  CheckAndInitialize();
  _go->SetActive(true);
  UpdateConfirmButton();
}

void EditNameUi::Close() { _go->SetActive(false); }

void EditNameUi::UpdateConfirmButton() {
  const DataManager& data = DataManager::Instance();
  auto known = DictionaryExtensions::GetOrNull(data.SocialInfos, data.MyAvatarID);
  // Without the player's own record there is no name to compare with, so the button keeps its
  // former state.
  if (!known || !known->AvatarInfo) {
    return engine::LogError("没有找到该 Id: {} 对应的的 SocialData. ", data.MyAvatarID);
  }
  _confirmButtonEnabler->enableButton = !_uiInput->text.empty() && _uiInput->text != known->AvatarInfo->Nickname();
}
