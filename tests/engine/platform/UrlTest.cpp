/*
 * Takes addresses apart and writes and reads form fields, with emphasis on addresses whose host is
 * easily mistaken.
 */
#include "engine/platform/net/Url.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Url, ReadsWhoseAnAddressIs) {
  struct {
    // Scheme, host, port, path and query with blanks between them, or nothing if the address is
    // refused. Port 0 stands for no port given, so an address that names port 0 is refused.
    std::string address, parts;
  } cases[] = {
      {"https://Login.Example.com/a/b?c=d#e", "https login.example.com 0 /a/b c=d"},
      {"http://127.0.0.1:3000?code=1", "http 127.0.0.1 3000  code=1"},
      {"quenbyostrel://?code=1", "quenbyostrel  0  code=1"},
      {"https://example.com#@evil.com/", "https example.com 0  "},
      {"https://login.example.com@evil.com/", ""},
      {"https://evil.com\\@login.example.com/", ""},
      {"https://login.example.com:80:80/", ""},
      {"https://login.example.com:0/", ""},
      {"/sign-in?code=1", ""},
      {"://example.com", ""},
      {"https://a b", ""},
  };
  for (auto& c : cases) {
    auto parts = Url::Parse(c.address);
    EXPECT_EQ(parts ? parts->Scheme + ' ' + parts->Host + ' ' + std::to_string(parts->Port) + ' ' + parts->Path + ' ' +
                          parts->Query
                    : "",
              c.parts)
        << c.address;
  }
}

TEST(Url, EscapesAndReadsForms) {
  EXPECT_EQ(Url::Escape("app://cb?a=é ~"), "app%3A%2F%2Fcb%3Fa%3D%C3%A9%20~");
  Url::Fields fields{{"a b", "1+1=2&"}, {"c", ""}};
  EXPECT_EQ(Url::WriteForm(fields), "a+b=1%2B1%3D2%26&c=");
  // The empty field between the two & is skipped, and a name without = gets an empty value.
  EXPECT_EQ(Url::ReadForm("a+b=1%2B1%3D2%26&&c"), fields);
  // The value stays escaped, and "code" as a value is not taken for the name.
  EXPECT_EQ(Url::FindRaw("state=code&code=a%20b", "code"), "a%20b");
  EXPECT_EQ(Url::FindRaw("state=code", "code"), std::nullopt);
}

}  // namespace
}  // namespace engine
