#include "engine/platform/formats/Xml.h"

#include "engine/platform/files/Files.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

// Code that reads a tree uses one more call for each level, so a deeper tree could end the process.
constexpr int kDeepest = 500;

struct DepthCheck : pugi::xml_tree_walker {
  pugi::xml_node Deep;
  bool for_each(pugi::xml_node& node) override {
    if (depth() > kDeepest) Deep = node;
    return !Deep;
  }
};

}  // namespace

XmlFile::XmlFile(std::string_view text, std::string name) : document_(new pugi::xml_document), name_(std::move(name)) {
  for (std::size_t i = text.find('\n'); i != text.npos; i = text.find('\n', i + 1)) lines_.push_back(i);
  // Always read as UTF-8, because the places of elements are counted in the bytes of this text.
  auto result = document_->load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) {
    auto line = std::lower_bound(lines_.begin(), lines_.end(), static_cast<std::size_t>(result.offset));
    throw std::runtime_error(fmt::format("{}:{}: {}", name_, line - lines_.begin() + 1, result.description()));
  }
  DepthCheck check;
  document_->traverse(check);
  if (check.Deep) Fail(check.Deep, "nested too deeply");
}

XmlFile::~XmlFile() = default;
XmlFile::XmlFile(XmlFile&&) noexcept = default;
XmlFile& XmlFile::operator=(XmlFile&&) noexcept = default;

XmlFile XmlFile::Load(const std::string& path) {
  std::optional<std::string> text = Files::Read(path);
  if (!text) throw std::runtime_error(path + ": there is no such file");
  return XmlFile(*text, path);
}

pugi::xml_node XmlFile::Root() const { return document_->document_element(); }

int XmlFile::Line(const pugi::xml_node& node) const {
  // Nodes that were added later have no place in the text; the place of the element around them is used.
  pugi::xml_node place = node;
  while (place && place.offset_debug() < 0) place = place.parent();
  std::size_t offset = place ? static_cast<std::size_t>(place.offset_debug()) : 0;
  return static_cast<int>(std::lower_bound(lines_.begin(), lines_.end(), offset) - lines_.begin()) + 1;
}

std::string XmlFile::Place(const pugi::xml_node& node) const { return fmt::format("{}:{}", name_, Line(node)); }

void XmlFile::Fail(const pugi::xml_node& node, std::string_view reason) const {
  throw std::runtime_error(fmt::format("{}: {}", Place(node), reason));
}

}  // namespace engine
