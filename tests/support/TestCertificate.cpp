/*
 * Builds a key and a certificate signed with that key, and loads both into an OpenSSL server
 * context. Text() exports only the certificate, never the key.
 */
#include "tests/support/TestCertificate.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

TestCertificate::TestCertificate()
    : Context(SSL_CTX_new(TLS_server_method())), key_(EVP_EC_gen("P-256")), certificate_(X509_new()) {
  // Versions count from zero, so 2 means X.509 version 3, which extensions need.
  X509_set_version(certificate_, 2);
  ASN1_INTEGER_set(X509_get_serialNumber(certificate_), 1);
  X509_gmtime_adj(X509_getm_notBefore(certificate_), -86400);
  X509_gmtime_adj(X509_getm_notAfter(certificate_), 86400);
  X509_set_pubkey(certificate_, key_);
  X509_NAME* name = X509_get_subject_name(certificate_);
  const auto* text = reinterpret_cast<const unsigned char*>("Test");
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, text, -1, -1, 0);
  // The issuer equals the subject, as a self-signed certificate requires.
  X509_set_issuer_name(certificate_, name);
  X509_EXTENSION* address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
  X509_add_ext(certificate_, address, -1);
  X509_EXTENSION_free(address);
  // The signature covers all fields above, so it has to come after them.
  X509_sign(certificate_, key_, EVP_sha256());
  SSL_CTX_use_certificate(Context, certificate_);
  SSL_CTX_use_PrivateKey(Context, key_);
}

TestCertificate::~TestCertificate() {
  X509_free(certificate_);
  EVP_PKEY_free(key_);
  SSL_CTX_free(Context);
}

std::string TestCertificate::Text() const {
  BIO* memory = BIO_new(BIO_s_mem());
  PEM_write_bio_X509(memory, certificate_);
  char* start = nullptr;
  long length = BIO_get_mem_data(memory, &start);
  // `start` points into the BIO's own memory, so the text is copied before BIO_free().
  std::string text(start, static_cast<std::size_t>(length));
  BIO_free(memory);
  return text;
}
