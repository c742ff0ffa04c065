/*
 * Measures text, draws it into bitmaps and converts between bytes and horizontal offsets, all with
 * Pango and Cairo. Each public method first loads its block into the one shared layout, so nothing
 * carries over from call to call. Pango works at a fixed font size, and unitsPerPango converts its
 * results into the caller's units. Pango decides the line breaks and horizontal places, while the
 * vertical ones come from the constants here.
 */
#include "engine/display/typesetter.hpp"

#include <pango/pangocairo.h>

namespace bm {

namespace {

struct Face {
    const char* families;
    PangoWeight weight;
};

/// In the order of `Font`. Whatever the named families lack, the system's other fonts supply.
constexpr Face faces[] = {
    {"Roboto Condensed,Noto Sans CJK JP", PANGO_WEIGHT_MEDIUM},
    {"Roboto,Noto Sans CJK JP", PANGO_WEIGHT_MEDIUM},
    {"Roboto,Noto Sans CJK JP", PANGO_WEIGHT_LIGHT},
    {"Roboto,Noto Sans CJK JP", PANGO_WEIGHT_HEAVY},
    {"Roboto,Noto Sans CJK JP", PANGO_WEIGHT_BOLD},
};
// Indexed by the value of `Align`, so the order must follow that enum.
constexpr PangoAlignment alignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};

/// The same in every script, so that a translated text takes the room of the English one.
constexpr double lineHeight = 1.172;
// From the top of a line down to its baseline, as a share of the font size.
constexpr double baselineHeight = 0.928;
constexpr double largestRasterSide = 4000;

/// Whether a word may end between two characters. Japanese has no blanks, but its phrases end with a mark or in
/// hiragana, and the next one begins in another script.
bool isWordEnd(gunichar last, gunichar next) {
    constexpr std::u32string_view marks = U"、。！？：";
    // These do not end a word even before another script: "お金" stays whole, while "私は行く" is parted
    // after "は".
    constexpr std::u32string_view neverLast = U"おごっ";
    const auto isHiragana = [](gunichar letter) { return g_unichar_get_script(letter) == G_UNICODE_SCRIPT_HIRAGANA; };
    if (g_unichar_isspace(last) || marks.find(last) != marks.npos) return true;
    return isHiragana(last) && neverLast.find(last) == neverLast.npos && !isHiragana(next);
}

/// The words, with the blanks after them, in which Pango would break a line anywhere: the Korean and Japanese ones.
std::vector<std::string_view> wideWords(std::string_view text) {
    // The views point into the given text, which must be valid UTF-8 and outlive them. A word
    // counts as wide if at least one of its characters is; the others are left out, since Pango's
    // own rules serve them.
    std::vector<std::string_view> words;
    const char* const end = text.data() + text.size();
    bool isWide = false;
    for (const char *word = text.data(), *at = word; at < end;) {
        const gunichar last = g_utf8_get_char(at);
        isWide = isWide || g_unichar_iswide(last);
        at = g_utf8_next_char(at);
        if (at < end && !isWordEnd(last, g_utf8_get_char(at))) continue;
        if (isWide) words.emplace_back(word, at);
        word = at;
        isWide = false;
    }
    return words;
}

void keepWideWordsWhole(PangoLayout* layout) {
    // Clears what the previous text left behind, as its byte ranges would not fit this one.
    pango_layout_set_attributes(layout, nullptr);
    const std::string_view text = pango_layout_get_text(layout);
    const int wrapWidth = pango_layout_get_width(layout);
    if (wrapWidth < 0) return;
    const std::vector<std::string_view> words = wideWords(text);
    if (words.empty()) return;

    PangoAttrList* attributes = pango_attr_list_new();
    for (const std::string_view word : words) {
        PangoAttribute* whole = pango_attr_allow_breaks_new(FALSE);
        // Pango counts attribute ranges in bytes from the start of the text.
        whole->start_index = static_cast<guint>(word.data() - text.data());
        whole->end_index = static_cast<guint>(whole->start_index + word.size());
        pango_attr_list_insert(attributes, whole);
    }
    pango_layout_set_attributes(layout, attributes);
    // The layout keeps its own reference to the list, and the list owns its attributes.
    pango_attr_list_unref(attributes);

    // A word that is longer than a line has to be broken all the same.
    int width = 0;
    // Measured with the attributes in place. If one word sticks out beyond the wrap width, they
    // are dropped for the whole text, not just for that word.
    pango_layout_get_size(layout, &width, nullptr);
    if (width > wrapWidth) pango_layout_set_attributes(layout, nullptr);
}

} // namespace

struct Typesetter::Layout {
    Layout() {
        PangoContext* context = pango_font_map_create_context(pango_cairo_font_map_get_default());
        // Unhinted metrics are the same at every scale, so one measurement serves all window sizes.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(context, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(context, FALSE);
        pango = pango_layout_new(context);
        pango_layout_set_wrap(pango, PANGO_WRAP_WORD_CHAR);
        pango_layout_set_auto_dir(pango, FALSE);
        // The layout holds the context from here on.
        g_object_unref(context);
    }
    ~Layout() { g_object_unref(pango); }

    /// Every text is shaped at one font size and scaled afterwards, so that only one instance of a font is loaded.
    static constexpr double shapingSize = 64;

    void set(const TextBlock& block) {
        // At size 16 this is 16 / 64 / 1024, so 65536 Pango units, or 64 pixels of shaping, become
        // 16 units. The lower bound keeps toPango from dividing by zero.
        unitsPerPango = std::max(block.size, 0.1) / shapingSize / PANGO_SCALE;
        const Face& face = faces[static_cast<int>(block.font)];
        PangoFontDescription* font = pango_font_description_new();
        pango_font_description_set_family_static(font, face.families);
        pango_font_description_set_weight(font, face.weight);
        pango_font_description_set_absolute_size(font, shapingSize * PANGO_SCALE);
        pango_layout_set_font_description(pango, font);
        pango_font_description_free(font);

        // Broken bytes are replaced by U+FFFD, which takes three bytes, so Pango's text can be
        // longer than the block's.
        gchar* valid = g_utf8_make_valid(block.text.data(), static_cast<gssize>(block.text.size()));
        pango_layout_set_text(pango, valid, -1);
        g_free(valid);
        pango_layout_set_width(pango, block.wrapWidth > 0 ? toPango(block.wrapWidth) : -1);
        pango_layout_set_alignment(pango, alignments[static_cast<int>(block.align)]);
        // Comes last, because it measures with the font, text and width set above.
        keepWideWordsWhole(pango);
    }

    // The clamp keeps the result within an int, where the cast would otherwise be undefined.
    int toPango(double units) const { return static_cast<int>(std::clamp(units / unitsPerPango, -1e9, 1e9)); }

    /// Calls `visit(line, x, number)` for each line.
    template <typename Visitor>
    void forEachLine(Visitor visit) const {
        // Even an empty text has one line, so the loop may test at its end. The x of a line
        // includes its alignment within the wrap width.
        PangoLayoutIter* lines = pango_layout_get_iter(pango);
        int number = 0;
        do {
            PangoRectangle box;
            pango_layout_iter_get_line_extents(lines, nullptr, &box);
            visit(pango_layout_iter_get_line_readonly(lines), box.x * unitsPerPango, number++);
        } while (pango_layout_iter_next_line(lines));
        pango_layout_iter_free(lines);
    }

    PangoLayout* pango = nullptr;
    double unitsPerPango = 1;
};

Typesetter::Typesetter() : layout_(std::make_unique<Layout>()) {}
// Stands here because the unique_ptr can destroy a Layout only where that type is complete.
Typesetter::~Typesetter() = default;

TextMetrics Typesetter::measure(const TextBlock& block) {
    layout_->set(block);
    int width = 0;
    pango_layout_get_size(layout_->pango, &width, nullptr);
    TextMetrics metrics{.textWidth = width * layout_->unitsPerPango};
    // With wrapping, the box is as wide as the wrap width, however short the lines are. Two lines
    // at size 20 are 2 * 1.172 * 20 = 46.88 high.
    metrics.size = {block.wrapWidth > 0 ? block.wrapWidth : metrics.textWidth,
                    pango_layout_get_line_count(layout_->pango) * lineHeight * block.size};

    const char* text = pango_layout_get_text(layout_->pango);
    layout_->forEachLine([&](const PangoLayoutLine* line, double, int) {
        // The first line has no character before it to look at.
        if (line->start_index == 0) return;
        const gunichar next = g_utf8_get_char(text + line->start_index);
        const gunichar last = g_utf8_get_char(g_utf8_prev_char(text + line->start_index));
        // A line that begins between two letters or digits, with no word end there, means that a
        // word was too long for its line.
        if (g_unichar_isalnum(last) && g_unichar_isalnum(next) && !isWordEnd(last, next)) metrics.breaksWord = true;
    });
    return metrics;
}

TextRaster Typesetter::rasterise(const TextBlock& block, Vec2 scale) {
    // Also leaves the block set in the layout, which the loops below rely on.
    const TextMetrics metrics = measure(block);
    double left = metrics.size.x;
    layout_->forEachLine([&](const PangoLayoutLine*, double x, int) { left = std::min(left, x); });

    // Accents and slanted strokes reach a little beyond the measured box.
    const double overhang = block.size * 0.15;
    // The place of the box's corner in the bitmap, which covers only the lines and not the empty
    // room beside them. A text 100 wide, centred in 200 at size 20 and scale 1, has left 50 and
    // overhang 3: the origin is at -47, and the line begins at pixel 3.
    const Vec2 origin{std::ceil((overhang - left) * scale.x), std::ceil(overhang * scale.y)};
    // Two more pixels make up for the rounding of the origin and the baselines. Beyond the largest
    // side, the drawing is cut off.
    const auto side = [](double pixels) { return static_cast<int>(std::clamp(pixels + 2, 1.0, largestRasterSide)); };
    const PixelSize size{side((metrics.textWidth + 2 * overhang) * scale.x),
                         side((metrics.size.y + 2 * overhang) * scale.y)};

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, size.width, size.height);
    cairo_t* cairo = cairo_create(surface);
    const double shrink = block.size / Layout::shapingSize;
    layout_->forEachLine([&](PangoLayoutLine* line, double x, int number) {
        // The second line at size 20 has its baseline at (1.172 + 0.928) * 20 = 42.
        const double baseline = (number * lineHeight + baselineHeight) * block.size;
        cairo_identity_matrix(cairo);
        // Set in pixels before the scaling, so that the baseline falls on a whole pixel. Cairo
        // keeps the point when the matrix changes, and only the letters are scaled.
        cairo_move_to(cairo, origin.x + x * scale.x, origin.y + std::round(baseline * scale.y));
        cairo_scale(cairo, scale.x * shrink, scale.y * shrink);
        pango_cairo_layout_line_path(cairo, line);
    });
    // The paths of all lines have been gathered by now and are filled at once.
    cairo_fill(cairo);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);

    TextRaster raster{Bitmap(size), origin};
    const std::uint8_t* coverage = cairo_image_surface_get_data(surface);
    // Cairo may pad its rows, so the step is the stride and not the width. The data is null if the
    // surface could not be made.
    for (int y = 0; coverage && y < size.height; ++y, coverage += cairo_image_surface_get_stride(surface))
        std::transform(coverage, coverage + size.width, raster.bitmap.row(y), [](std::uint8_t ink) {
            // White with its alpha multiplied in.
            return Pixel{ink, ink, ink, ink};
        });
    cairo_surface_destroy(surface);
    return raster;
}

double Typesetter::caretOffset(const TextBlock& block, std::size_t byte) {
    layout_->set(block);
    const std::size_t length = std::string_view(pango_layout_get_text(layout_->pango)).size();
    PangoRectangle caret;
    // A byte beyond the end counts as the end.
    pango_layout_get_cursor_pos(layout_->pango, static_cast<int>(std::min(byte, length)), &caret, nullptr);
    return caret.x * layout_->unitsPerPango;
}

std::size_t Typesetter::byteAt(const TextBlock& block, double offset) {
    layout_->set(block);
    int index = 0;
    int trailing = 0;
    // `index` is the start of the character that was hit, and `trailing` is above 0 if the offset
    // lies in its further half, so the result is the nearer gap between characters.
    pango_layout_xy_to_index(layout_->pango, layout_->toPango(offset), 0, &index, &trailing);
    const char* text = pango_layout_get_text(layout_->pango);
    // Limited to the caller's text, since Pango's copy may be longer.
    return std::min<std::size_t>(g_utf8_offset_to_pointer(text + index, trailing) - text, block.text.size());
}

} // namespace bm
