#pragma once

#include <string>

struct evp_pkey_st;
struct ssl_ctx_st;
struct x509_st;

// A self-signed certificate for this machine, with which a test's server speaks TLS.
class TestCertificate {
 public:
  TestCertificate();
  TestCertificate(const TestCertificate&) = delete;
  ~TestCertificate();

  // Returns the certificate as PEM, for the client that has to trust it.
  std::string Text() const;

  ssl_ctx_st* const Context;

 private:
  evp_pkey_st* const key_;
  x509_st* const certificate_;
};
