#pragma once

#include <string>

struct evp_pkey_st;
struct ssl_ctx_st;
struct x509_st;

// What a protected server of a test proves itself with: a certificate for this machine that it has signed itself.
class TestCertificate {
 public:
  TestCertificate();
  TestCertificate(const TestCertificate&) = delete;
  ~TestCertificate();

  // As PEM, for whoever is to trust it.
  std::string Text() const;

  ssl_ctx_st* const Context;

 private:
  evp_pkey_st* const key_;
  x509_st* const certificate_;
};
