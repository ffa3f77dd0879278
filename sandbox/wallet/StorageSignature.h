#pragma once

#include <string>

namespace sandbox {

struct WebRequest;

// What a question to the storage says of itself, in its header "Authorization".
struct StorageClaim {
  explicit StorageClaim(const WebRequest& request);

  std::string AccessKeyId, Date, Region, SignedHeaders, Signature;
};

// The signature that this question has when it comes from the owner of the secret key (AWS Signature Version 4). Throws
// when a header that was signed did not come.
std::string SignatureOf(const WebRequest& request, const StorageClaim& claim, const std::string& secretKey);

}  // namespace sandbox
