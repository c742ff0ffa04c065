/*
 * Encodes pictures and puts bytes on disk. writeImage picks the encoder by path and colour mode;
 * the encoder builds the whole file in memory, and writeFile compares it with what readFile finds
 * before it touches the disk. Palette pictures pass through libimagequant and then share encodePng
 * with the full-colour ones. A failed PNG encoding, palette choice or write throws.
 */
#include "core/files.hpp"

#include <libimagequant.h>
#include <omp.h>
#include <png.h>
#include <stb_image_write.h>

#include <filesystem>
#include <fstream>
#include <ios>
#include <memory>
#include <ostream>
#include <sstream>
#include <stdexcept>

namespace bm::baker {
namespace {

constexpr int jpegQuality = 90;

std::string encodePng(const Image& image, const void* pixels, const std::vector<Pixel>& palette = {}) {
    png_image png{.version = PNG_IMAGE_VERSION, .width = image.width, .height = image.height};
    png.format = palette.empty() ? PNG_FORMAT_RGBA : PNG_FORMAT_RGBA_COLORMAP;
    png.colormap_entries = palette.size();
    // The bound is worked out from the fields above, so format and palette size must be set first;
    // the write call then replaces size with the true length.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::string bytes(size, 0);
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, pixels, 0, palette.data()))
        throw std::runtime_error(png.message);
    bytes.resize(size);
    return bytes;
}

std::string encodePalettePng(const Image& image, bool isDithered) {
    omp_set_num_threads(1); // the quantiser's result depends on its threads
    const std::unique_ptr<liq_attr, void (*)(liq_attr*)> options(liq_attr_create(), liq_attr_destroy);
    // The quantiser's image refers to these pixels without copying them, so they must outlive it.
    const std::unique_ptr<liq_image, void (*)(liq_image*)> source(
        liq_image_create_rgba(options.get(), image.pixels.data(), image.width, image.height, 0), liq_image_destroy);
    liq_result* quantised = nullptr;
    if (liq_image_quantize(source.get(), options.get(), &quantised) != LIQ_OK)
        throw std::runtime_error("could not choose a palette");
    const std::unique_ptr<liq_result, void (*)(liq_result*)> result(quantised, liq_result_destroy);

    liq_set_dithering_level(quantised, isDithered ? 0.8 : 0);
    std::vector<std::uint8_t> indices(image.pixels.size());
    // Remapping can still refine the palette, so it comes before the palette is read.
    liq_write_remapped_image(quantised, source.get(), indices.data(), indices.size());
    const liq_palette& chosen = *liq_get_palette(quantised);
    std::vector<Pixel> palette;
    for (unsigned i = 0; i < chosen.count; ++i) {
        // Alpha 2 becomes fully clear and 250 fully solid, while 3 to 248 stay as they are.
        const liq_color entry = chosen.entries[i];
        // Averaging must not make solid things faintly see-through, or empty space faintly visible.
        palette.push_back(entry.a < 3 ? Pixel{} : Pixel{entry.r, entry.g, entry.b, entry.a > 248 ? 255 : entry.a});
    }
    return encodePng(image, indices.data(), palette);
}

std::string encodeJpeg(const Image& image) {
    std::string bytes;
    const auto append = [](void* text, void* data, int size) {
        static_cast<std::string*>(text)->append(static_cast<const char*>(data), size);
    };
    // The encoder ignores the fourth channel, so a clear pixel shows its stored colour, which is
    // black for Pixel{}.
    stbi_write_jpg_to_func(append, &bytes, image.width, image.height, 4, image.pixels.data(), jpegQuality);
    return bytes;
}

} // namespace

std::string readFile(const std::string& path) {
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

void writeFile(const std::string& path, const std::string& bytes) {
    if (readFile(path) == bytes) return;
    // absolute() gives a bare file name a parent folder, where the path alone would have an empty
    // one.
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    // Flushing inside the test brings out errors such as a full disk; left to the destructor, they
    // would go unnoticed.
    if (!(file << bytes << std::flush)) throw std::runtime_error("could not write " + path);
}

void writeImage(const std::string& path, const Image& image, Colours colours) {
    if (path.ends_with(".jpg")) return writeFile(path, encodeJpeg(image));
    if (colours == Colours::Full) return writeFile(path, encodePng(image, image.pixels.data()));
    writeFile(path, encodePalettePng(image, colours == Colours::Dithered));
}

} // namespace bm::baker
