#include "game/services/ImageMemoryCache.h"

#include "engine/platform/Log.h"

void ImageMemoryCache::TrashAll() { engine::Pending("ImageMemoryCache.TrashAll"); }
