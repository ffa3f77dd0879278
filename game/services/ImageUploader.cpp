/*
 * Sends a profile picture to the server with PUT, and removes it with DELETE at the same kind of
 * address, made of `apiUrl`, the key and the session key. A texture is first encoded in the chosen
 * format and then takes the same path as ready bytes. The outcome arrives later through the
 * handler, which may be null.
 */
#include "game/services/ImageUploader.h"

#include "engine/platform/formats/Image.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/EnumTable.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/ConnectionInfo.h"

#include <fmt/format.h>

#include <utility>

ENUM_NAMES(ImageUploader::ImageFormat, PNG, JPEG)

static const engine::Declares<ImageUploader> declaredImageUploader("ImageUploader", [](auto& type) {
  type.Field("apiUrl", &ImageUploader::apiUrl);
  type.Field("imageFormat", &ImageUploader::imageFormat);
  type.Field("debugWWWHeader", &ImageUploader::debugWWWHeader);
});

// `customParam` is appended as it is, so it must already be in the form "a=1&b=2" and escaped for
// a URL. If it is empty, the address just ends with "&".
std::string ImageUploader::AddressOf(std::int64_t key, std::string_view customParam) const {
  return fmt::format("{}/{}?sessionKey={}&{}", apiUrl, key, GameManager::Connection->GlobalSessionKey, customParam);
}

void ImageUploader::Upload(std::int64_t key, const engine::Texture& texture, Answer::Pointer uploadHandler,
                           std::string_view customParam) {
  constexpr int kQuality = 75;
  std::string bytes = imageFormat == ImageFormat::JPEG
                          ? engine::Image{texture.Width, texture.Height, texture.Pixels()}.EncodeJpeg(kQuality)
                          : texture.EncodePng();
  Upload(key, std::move(bytes), std::move(uploadHandler), customParam);
}

// `bytes` must already be in `imageFormat`: the content type is taken from that field, and the
// bytes are not looked at.
void ImageUploader::Upload(std::int64_t key, std::string bytes, Answer::Pointer uploadHandler,
                           std::string_view customParam) {
  engine::HttpRequest request;
  request.Url = AddressOf(key, customParam);
  request.Method = "PUT";
  request.Headers.emplace_back("Content-Type", imageFormat == ImageFormat::JPEG ? "image/jpeg" : "image/png");
  request.Body = std::move(bytes);
  request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSecForTransferImages;
  // Holds the handler and a copy of the flag instead of `this`, so the answer does not depend on
  // the uploader still existing.
  engine::Http::Send(std::move(request), [uploadHandler, logs = debugWWWHeader](engine::HttpAnswer answer) {
    if (logs) {
      for (const auto& [name, value] : answer.Headers) engine::Log("{}: {}", name, value);
    }
    if (!answer.Succeeded()) {
      engine::LogError("A picture was not taken: {}",
                       answer.Error.empty() ? fmt::format("status {}", answer.Status) : answer.Error);
    }
    // A successful status with an empty body is passed on as false, though no error is logged.
    // Delete() looks at the status alone.
    if (uploadHandler) uploadHandler->Do(answer.Succeeded() && !answer.Body.empty());
  });
}

void ImageUploader::Delete(std::int64_t key, Answer::Pointer deleteHandler, std::string_view customParam) {
  engine::HttpRequest request;
  request.Url = AddressOf(key, customParam);
  request.Method = "DELETE";
  request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
  engine::Http::Send(std::move(request), [deleteHandler](const engine::HttpAnswer& answer) {
    if (deleteHandler) deleteHandler->Do(answer.Succeeded());
  });
}
