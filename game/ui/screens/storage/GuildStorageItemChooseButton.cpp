/*
 * Makes the inherited button take its stock from the guild's silo.
 */
#include "game/ui/screens/storage/GuildStorageItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"

static const engine::Declares<GuildStorageItemChooseButton, StorageItemChooseButton>
    declaredGuildStorageItemChooseButton("GuildStorageItemChooseButton");

// Only lends the silo, which the guild data keeps owning; the result can be nullptr.
const StorageStuffData* GuildStorageItemChooseButton::GetSilo() const { return Guild().AssSilo.get(); }
