#pragma once

#include <string>

namespace sandbox {

struct WebRequest;

// The members of the header "Authorization" in a request to the storage.
struct StorageClaim {
  explicit StorageClaim(const WebRequest& request);

  std::string AccessKeyId, Date, Region, SignedHeaders, Signature;
};

// Returns the signature that this request has if it comes from the owner of the secret key (AWS Signature Version 4).
// Throws if a header that was signed is missing.
std::string SignatureOf(const WebRequest& request, const StorageClaim& claim, const std::string& secretKey);

}  // namespace sandbox
