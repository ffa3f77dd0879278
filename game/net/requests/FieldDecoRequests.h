#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

#include <string>

// Requests that place decorations, tiles and name plates from the player's stock, move them, and take them back. They
// call `nextFun` after every answer.
namespace NetworkHelper {

Context SendFieldDecoAdd(std::int32_t artifactRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun);
Context SendFieldDecoMove(std::int64_t fieldDecoId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun = {});
Context SendFieldDecoRemove(std::int64_t fieldDecoId);
// Removes all decorations of one design from the shown land.
Context SendFieldDecoRemoveByRef(std::int32_t artifactRef);

Context SendNamePlateAdd(std::int32_t artifactRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun);
Context SendNamePlateMove(std::int64_t fieldDecoNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun = {});
Context SendNamePlateRemove(std::int64_t fieldDecoNo);
Context SendNamePlateTextChange(std::int64_t fieldDecoNo, std::string text);

}  // namespace NetworkHelper
