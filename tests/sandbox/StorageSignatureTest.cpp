#include "sandbox/WebConnection.h"
#include "sandbox/wallet/StorageSignature.h"

#include <gtest/gtest.h>

// The example from the storage service's documentation.
TEST(StorageSignature, IsThatOfThePublishedQuestion) {
  sandbox::WebRequest request{
      .Method = "GET",
      .Path = "/test.txt",
      .Headers = {{"host", "examplebucket.s3.amazonaws.com"},
                  {"range", "bytes=0-9"},
                  {"x-amz-content-sha256", "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855"},
                  {"x-amz-date", "20130524T000000Z"},
                  {"authorization",
                   "AWS4-HMAC-SHA256 Credential=AKIAIOSFODNN7EXAMPLE/20130524/us-east-1/s3/aws4_request, "
                   "SignedHeaders=host;range;x-amz-content-sha256;x-amz-date, "
                   "Signature=f0e8bdb87c964420e857bd35b5d6ed310bd44f0170aba48dd91039c6036bdb41"}}};
  sandbox::StorageClaim claim(request);
  EXPECT_EQ(claim.AccessKeyId, "AKIAIOSFODNN7EXAMPLE");
  EXPECT_EQ(sandbox::SignatureOf(request, claim, "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY"), claim.Signature);
  request.Path = "/other.txt";
  EXPECT_NE(sandbox::SignatureOf(request, claim, "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY"), claim.Signature);
}
