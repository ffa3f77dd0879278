#include "engine/render/gl/FullScreenPass.h"
#include "engine/render/gl/ScenePrograms.h"
#include "engine/render/gl/SurfaceShader.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/render/materials/RenderState.h"
#include "engine/render/materials/Texture.h"
#include "tests/engine/render/PictureTest.h"
#include "tests/support/TemporaryFolder.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cstdio>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace engine {
namespace {

// Returns all sets of #define lines with which the surface shader is compiled: for each shader, with and without each
// value, in every light.
std::set<std::string> SurfaceDefines() {
  auto texture = std::make_shared<Texture>(1, 1);
  const std::pair<const char*, Material::Value> values[] = {
      {"_MainTex", texture}, {"_SecondaryTex", texture},    {"_OcclusionTex", texture},      {"_OccupantTex", texture},
      {"_Alpha", 0.5f},      {"_RimColor", Color::White()}, {"_IllumColor", Color::White()},
  };
  Material::SetGlobal("_LampLuminance", 1.0f);
  gl::ViewUniforms views[8];
  for (unsigned i = 0; i < std::size(views); i++) {
    if (i & 1) views[i].lamps.emplace_back();
    views[i].shadow = i >> 1 & 1;
    views[i].town.around.hasFog = i & 4;
  }

  std::set<std::string> defines;
  for (const Shader& shader : Shader::All()) {
    for (unsigned chosen = 0; chosen < 1u << std::size(values); chosen++) {
      Material material{std::string(shader.name)};
      for (unsigned i = 0; i < std::size(values); i++) {
        if (chosen >> i & 1) std::visit([&](auto& value) { material.Set(values[i].first, value); }, values[i].second);
      }
      RenderState state = RenderState::Of(material);
      for (const gl::ViewUniforms& uniforms : views) defines.insert(gl::ScenePrograms::Defines(state, uniforms));
    }
  }
  Material::SetGlobal("_LampLuminance", 0.0f);
  return defines;
}

// Draws the interface with every number of clips, and with up to more textures than fit into one call.
void DrawPanels() {
  for (int clips = 0; clips <= InterfaceBatch::kMaxClips; clips++) {
    for (int textures = 1; textures <= 8; textures++) {
      InterfaceBatch batch;
      batch.clips.resize(clips, {{0, 0, 1, 1}, {}});
      // The texture coordinates go beyond 1, because a texture that repeats is not put into the atlas of icons.
      const InterfaceVertex quad[] = {{{}, {0, 0}}, {{1, 0, 0}, {2, 0}}, {{1, 1, 0}, {2, 2}}, {{0, 1, 0}, {0, 2}}};
      for (int i = 0; i < textures; i++) batch.Add(std::make_shared<Texture>(1, 1), quad);
      Display::Picture();
    }
  }
}

// Draws the sky and all effects that cover a whole picture.
void DrawFullScreen() {
  Texture picture(1, 1);
  Material sky("Custom/Sky");
  gl::DrawSky(&sky, {}, {}, {});
  sky.Set("_MainTex", std::make_shared<Texture>(1, 1));
  gl::DrawSky(&sky, {}, {}, {});
  for (const Shader& shader : Shader::All()) {
    Material material{std::string(shader.name)};
    gl::DrawCopy(picture, &material);
  }
}

// Returns the sources of all shaders of this kind that the GPU has.
std::set<std::string> TakeFromCard(GLenum kind) {
  std::set<std::string> texts;
  for (GLuint name = 1; name < 1000; name++) {
    GLint its = 0, length = 0;
    if (glIsShader(name)) glGetShaderiv(name, GL_SHADER_TYPE, &its);
    if (static_cast<GLenum>(its) != kind) continue;
    glGetShaderiv(name, GL_SHADER_SOURCE_LENGTH, &length);
    std::string text(length, '\0');
    glGetShaderSource(name, length, &length, text.data());
    texts.insert(text.substr(0, length));
  }
  return texts;
}

// Returns the names that a source checks with #if and that no #define sets.
std::set<std::string> Untried(const std::string& texts) {
  std::set<std::string> lines, asked, chosen;
  std::istringstream all(texts);
  for (std::string line; std::getline(all, line);) {
    if (line.starts_with('#')) lines.insert(line);
  }
  const std::regex names("[A-Z]+");
  for (const std::string& line : lines) {
    auto& found = line.starts_with("#define") ? chosen : asked;
    for (std::sregex_iterator name(line.begin(), line.end(), names), end; name != end; ++name)
      found.insert(name->str());
  }
  for (const std::string& name : chosen) asked.erase(name);
  return asked;
}

// Some drivers accept what others refuse, so the strict reference compiler checks all shaders.
TEST_F(PictureTest, EveryDriverTakesTheShaders) {
  ASSERT_TRUE(Display::OpenOffScreen());
  gl::ScenePrograms programs;
  programs.UseFlat({}, {});
  DrawPanels();
  DrawFullScreen();
  std::map<std::string, std::set<std::string>> texts{{"vert", TakeFromCard(GL_VERTEX_SHADER)},
                                                     {"frag", TakeFromCard(GL_FRAGMENT_SHADER)}};
  std::string all(gl::kSurfaceSource);
  for (auto& [kind, some] : texts) {
    for (const std::string& text : some) all += text;
  }
  for (const std::string& defines : SurfaceDefines()) {
    all += defines;
    texts["vert"].insert(gl::Program::Text(GL_VERTEX_SHADER, gl::kSurfaceSource, defines));
    texts["frag"].insert(gl::Program::Text(GL_FRAGMENT_SHADER, gl::kSurfaceSource, defines));
  }
  EXPECT_THAT(Untried(all), testing::IsEmpty()) << "Nothing here makes the renderer choose them";

  TemporaryFolder folder;
  for (auto& [kind, some] : texts) {
    int number = 0;
    for (const std::string& text : some) std::ofstream(fmt::format("{}/{}.{}", folder.Path(), number++, kind)) << text;
  }
  std::string command = "cd " + folder.Path() + " && ls | xargs -P 4 -n 700 glslangValidator 2>&1";
  FILE* compiler = popen(command.c_str(), "r");
  std::string said;
  for (char part[4096]; std::size_t length = fread(part, 1, sizeof part, compiler);) said.append(part, length);
  std::size_t error = said.find("ERROR");
  EXPECT_EQ(pclose(compiler), 0) << said.substr(error == std::string::npos ? 0 : error, 1000);
}

}  // namespace
}  // namespace engine
