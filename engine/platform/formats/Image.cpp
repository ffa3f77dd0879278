/*
 * Converts between PNG or JPEG bytes and RGBA pixels with libpng and the JPEG library. Decoding
 * chooses the format by the first bytes, reads the header, checks the size and only then reserves
 * the pixels, so a short file that claims a huge size costs no memory for them. Reading just the
 * size takes the same path and stops after that check. Encoding first checks that the pixels match
 * the size, because the libraries are not told how long the buffer is.
 */
#include "engine/platform/formats/Image.h"

#include <png.h>

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include <jpeglib.h>
// Comes after the headers above, because it needs them.
#include <jerror.h>

namespace engine {
namespace {

constexpr std::string_view kPngMark = "\x89PNG\r\n\x1a\n";
constexpr std::string_view kJpegMark = "\xff\xd8\xff";

// The 64-bit parameters keep the product from overflowing. 16384 x 4096 is exactly kMaxPixels and
// passes; 16384 x 4097 does not.
void CheckSize(std::uint64_t width, std::uint64_t height) {
  if (width == 0 || height == 0 || width > Image::kMaxSide || height > Image::kMaxSide ||
      width * height > Image::kMaxPixels) {
    throw std::runtime_error("The picture is empty or too large.");
  }
}

void CheckWhole(const Image& image) {
  // A negative side becomes a huge unsigned number here and is refused as too large.
  CheckSize(static_cast<std::uint64_t>(image.Width), static_cast<std::uint64_t>(image.Height));
  if (image.Pixels.size() != static_cast<std::size_t>(image.Width) * static_cast<std::size_t>(image.Height) * 4) {
    throw std::invalid_argument("The picture's pixels do not match its size.");
  }
}

// Frees what libpng has allocated on every way out of DecodePng(), also when an exception is
// thrown.
struct PngReader : png_image {
  PngReader() : png_image{} { version = PNG_IMAGE_VERSION; }
  ~PngReader() { png_image_free(this); }
};

Image DecodePng(std::string_view bytes, bool withPixels) {
  PngReader png;
  if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) throw std::runtime_error(png.message);
  CheckSize(png.width, png.height);
  Image image{static_cast<int>(png.width), static_cast<int>(png.height), {}};
  if (!withPixels) return image;
  // Must be set before the size is computed, because PNG_IMAGE_SIZE depends on it. libpng converts
  // other kinds of pixels to this format.
  png.format = PNG_FORMAT_RGBA;
  image.Pixels.resize(PNG_IMAGE_SIZE(png));
  // The row stride 0 means that the rows follow each other without gaps.
  if (!png_image_finish_read(&png, nullptr, image.Pixels.data(), 0, nullptr)) throw std::runtime_error(png.message);
  return image;
}

// The JPEG library reports errors with longjmp, so no C++ object may be created between setjmp and the end of the calls
// to the library.
struct JpegErrors : jpeg_error_mgr {
  std::jmp_buf Jump;
  char Message[JMSG_LENGTH_MAX];

  // Starts from the library's own handlers and replaces two. The default error_exit would end the
  // process, and a replacement must not return to the library.
  JpegErrors() {
    jpeg_std_error(this);
    error_exit = [](j_common_ptr info) {
      auto* self = static_cast<JpegErrors*>(info->err);
      self->format_message(info, self->Message);
      std::longjmp(self->Jump, 1);
    };
    // Many good pictures cause warnings, but a picture that ends too early is damaged.
    emit_message = [](j_common_ptr info, int level) {
      // A negative level is a warning; other levels are only trace messages.
      if (level < 0 && info->err->msg_code == JWRN_JPEG_EOF) info->err->error_exit(info);
    };
  }
};

struct JpegReader {
  jpeg_decompress_struct Info{};
  JpegErrors Errors;
  // Also works if creation failed, because Info starts zeroed and the library then finds nothing
  // to free.
  ~JpegReader() { jpeg_destroy_decompress(&Info); }

  bool ReadSize(std::string_view bytes) {
    if (setjmp(Errors.Jump)) return false;
    jpeg_create_decompress(&Info);
    jpeg_mem_src(&Info, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&Info, TRUE);
    // Must come after the header is read, because that sets a default colour space. The opacity
    // becomes 255.
    Info.out_color_space = JCS_EXT_RGBA;
    return true;
  }

  bool ReadPixels(std::uint8_t* pixels) {
    // Each method needs its own setjmp, because a jump into a function that has already returned
    // is undefined.
    if (setjmp(Errors.Jump)) return false;
    jpeg_start_decompress(&Info);
    while (Info.output_scanline < Info.output_height) {
      JSAMPROW row = pixels + std::size_t{Info.output_scanline} * Info.output_width * 4;
      jpeg_read_scanlines(&Info, &row, 1);
    }
    jpeg_finish_decompress(&Info);
    return true;
  }
};

Image DecodeJpeg(std::string_view bytes, bool withPixels) {
  JpegReader reader;
  // Must be set before ReadSize(), because creating the decompressor can already report an error.
  reader.Info.err = &reader.Errors;
  if (!reader.ReadSize(bytes)) throw std::runtime_error(reader.Errors.Message);
  CheckSize(reader.Info.image_width, reader.Info.image_height);
  Image image{static_cast<int>(reader.Info.image_width), static_cast<int>(reader.Info.image_height), {}};
  if (!withPixels) return image;
  image.Pixels.resize(std::size_t{reader.Info.image_width} * reader.Info.image_height * 4);
  if (!reader.ReadPixels(image.Pixels.data())) throw std::runtime_error(reader.Errors.Message);
  return image;
}

struct JpegWriter {
  jpeg_compress_struct Info{};
  JpegErrors Errors;
  // Since this starts as null, the library allocates the buffer itself, and sets the final address
  // and length when compression finishes.
  unsigned char* Bytes = nullptr;
  unsigned long Length = 0;
  ~JpegWriter() {
    jpeg_destroy_compress(&Info);
    std::free(Bytes);
  }

  bool Write(const Image& image, int quality) {
    if (setjmp(Errors.Jump)) return false;
    jpeg_create_compress(&Info);
    jpeg_mem_dest(&Info, &Bytes, &Length);
    Info.image_width = static_cast<JDIMENSION>(image.Width);
    Info.image_height = static_cast<JDIMENSION>(image.Height);
    Info.input_components = 4;
    Info.in_color_space = JCS_EXT_RGBX;
    // The defaults depend on the input colour space, so that comes first. They also reset the
    // quality, so the quality comes after.
    jpeg_set_defaults(&Info);
    jpeg_set_quality(&Info, quality, TRUE);
    jpeg_start_compress(&Info, TRUE);
    while (Info.next_scanline < Info.image_height) {
      // The library's interface wants a pointer to changeable bytes, but it only reads them.
      auto* row = const_cast<JSAMPROW>(image.Pixels.data() + std::size_t{Info.next_scanline} * Info.image_width * 4);
      jpeg_write_scanlines(&Info, &row, 1);
    }
    jpeg_finish_compress(&Info);
    return true;
  }
};

Image DecodeAny(std::string_view bytes, bool withPixels) {
  if (bytes.starts_with(kPngMark)) return DecodePng(bytes, withPixels);
  if (bytes.starts_with(kJpegMark)) return DecodeJpeg(bytes, withPixels);
  throw std::runtime_error("The picture is neither a PNG nor a JPEG.");
}

}  // namespace

Image Image::Decode(std::string_view bytes) { return DecodeAny(bytes, true); }

Image Image::DecodeSize(std::string_view bytes) { return DecodeAny(bytes, false); }

std::string Image::EncodePng() const {
  CheckWhole(*this);
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = static_cast<png_uint_32>(Width);
  png.height = static_cast<png_uint_32>(Height);
  png.format = PNG_FORMAT_RGBA;
  // Reserves the largest size that the PNG can have, so one call is enough. `length` goes in as
  // the room available and comes back as the bytes written.
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(png), '\0');
  png_alloc_size_t length = bytes.size();
  if (!png_image_write_to_memory(&png, bytes.data(), &length, 0, Pixels.data(), 0, nullptr)) {
    throw std::runtime_error(png.message);
  }
  bytes.resize(length);
  return bytes;
}

std::string Image::EncodeJpeg(int quality) const {
  CheckWhole(*this);
  JpegWriter writer;
  writer.Info.err = &writer.Errors;
  if (!writer.Write(*this, quality)) throw std::runtime_error(writer.Errors.Message);
  // Copies the bytes before the writer frees them. The length is needed because a JPEG may contain
  // zero bytes.
  return std::string(reinterpret_cast<const char*>(writer.Bytes), writer.Length);
}

}  // namespace engine
