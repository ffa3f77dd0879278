/*
 * Checks settings and passcodes while they are constructed, so that an object that exists has
 * passed its checks.
 */
#include "game/wallet/library/VembrikSDKConfig.h"

#include "game/wallet/library/Exceptions.h"

#include <algorithm>

namespace VembrikSDK {

Password::Password(std::string text, PasswordType type) : value(std::move(text)) {
  // Reads the member, because `text` has already been moved from.
  if (!isValid(value, type)) throw ConfigException("password must be six digits");
}

bool Password::isValid(std::string_view value, PasswordType type) {
  // "012345" passes and "12345" fails. With the type Text, even an empty passcode passes.
  return type == PasswordType::Text ||
         (value.size() == 6 && std::ranges::all_of(value, [](char c) { return c >= '0' && c <= '9'; }));
}

// The case matters: "s3" throws.
KeyType::KeyType(std::string_view type) : isLocal_(type == "Local") {
  if (!isLocal_ && type != "S3") throw NotEnoughParameterException();
}

KeyInfo::KeyInfo(std::string_view name, std::optional<LocalKeyInfo> localKey, std::optional<BucketInfo> bucket)
    : type(name) {
  // Keeps only the data that fit the type. "S3" with nothing but a local key therefore ends with
  // both empty and throws.
  if (type.IsLocal()) {
    localKeyInfo = std::move(localKey);
  } else {
    bucketInfo = std::move(bucket);
  }
  if (!localKeyInfo && !bucketInfo) throw NotEnoughParameterException();
}

}  // namespace VembrikSDK
