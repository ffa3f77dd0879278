#include "game/services/ImageDownloader.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<ImageDownloader> declaredImageDownloader("ImageDownloader");

void ImageDownloader::Download(std::string_view, Answer::Pointer, bool, bool) {
  engine::Pending("ImageDownloader.Download");
}
