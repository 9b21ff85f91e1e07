#include "engine/text/faces.h"
#include <algorithm>
#include <cmath>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <unistd.h>

namespace engine {

constexpr const char* Folders[] = {"/usr/share/fonts/truetype/noto/", "/usr/share/fonts/opentype/noto/",
                                   "/usr/share/fonts/truetype/quicksand/"};
constexpr std::string_view Families[] = {"NotoSans-*.ttf",        "NotoSansThai-*.ttf",           "NotoSansCJK-*.ttc",
                                         "NotoSansArabic-*.ttf",  "NotoSansHebrew-*.ttf",         "NotoSansDevanagari-*.ttf",
                                         "NotoSansSymbols-*.ttf", "NotoSansSymbols2-Regular.ttf", "NotoSansMath-Regular.ttf"};
constexpr int EastAsianPosition = 2; // in Families
constexpr std::string_view EastAsian = Families[EastAsianPosition], Emoji = "NotoColorEmoji.ttf", RoundedLatin = "Quicksand-Bold.ttf";
constexpr float MostPixels = 512; // Larger glyphs are stretched.
constexpr size_t MostPictures = 8000; // Beyond this number, the cache starts over.
constexpr float LightStems = -0.024f, DisplayStems = 0.04f, Slant = 0.2f; // These are parts of the font size.

class Face {
  public:
    Face(const std::string& path, int part) : part(part) {
        if (!path.empty()) blob = hb_blob_create_from_file(path.c_str());
        hb_face_t* face = hb_face_create(blob, part);
        font = hb_font_create(face);
        em = float(hb_face_get_upem(face));
        hb_face_destroy(face);
    }

    ~Face() {
        if (outlines) FT_Done_Face(outlines);
        hb_font_destroy(font);
        hb_blob_destroy(blob);
    }

    bool Has(UChar32 c) const {
        hb_codepoint_t glyph;
        return hb_font_get_nominal_glyph(font, c, &glyph);
    }

    bool HasAll(std::u16string_view character) const {
        for (int at = 0, end = int(character.size()); at < end;) {
            UChar32 c;
            U16_NEXT(character.data(), at, end, c);
            if (!Has(c) && !u_hasBinaryProperty(c, UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) return false;
        }
        return true;
    }

    // The outlines are opened on first use, because measuring needs none.
    FT_Face Outlines(FT_Library library) {
        unsigned size = 0;
        const char* data = hb_blob_get_data(blob, &size);
        if (!outlines && size) FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(data), size, part, &outlines);
        return outlines;
    }

    std::string file;
    int part;
    unsigned number = 0;
    bool colored = false;
    float stems = 0; // This thickens the strokes, as a part of the font size.
    hb_blob_t* blob = hb_blob_get_empty();
    hb_font_t* font;
    float em;

  private:
    FT_Face outlines = nullptr;
};

struct Faces::Tools {
    Tools() { FT_Init_FreeType(&library); }

    ~Tools() {
        hb_buffer_destroy(buffer);
        FT_Done_FreeType(library);
    }

    hb_buffer_t* buffer = hb_buffer_create();
    FT_Library library = nullptr;
};

Faces::Faces() : tools(std::make_unique<Tools>()) {}

Faces::~Faces() = default;

bool Faces::IsColored(const Face& face) { return face.colored; }

// Returns the path of an installed font file, or an empty one.
static std::string FindFontFile(std::string_view file) {
    for (std::string path : Folders) {
        path += file;
        if (access(path.c_str(), R_OK) == 0) return path;
    }
    return "";
}

// Returns the number of the face that draws a language's characters in the East Asian font file, which holds one for each.
static int EastAsianPart(std::string_view language) {
    enum { Japanese, Korean, SimplifiedChinese, TraditionalChinese };

    if (language.starts_with("ko")) return Korean;
    if (!language.starts_with("zh")) return Japanese;
    const std::string_view variant = language.size() > 3 ? language.substr(3) : "";
    return variant == "tw" || variant == "TW" || variant == "Hant" ? TraditionalChinese : SimplifiedChinese;
}

// A file that is missing gives a face without glyphs: the next in order shows its characters.
Face* Faces::Open(std::string_view file, int part, float stems) {
    for (auto& face : faces)
        if (face->file == file && face->part == part && face->stems == stems) return face.get();
    const std::string path = FindFontFile(file);
    if (path.empty()) Log(LogLevel::Error, "There is no font file " + std::string(file));
    faces.push_back(std::make_unique<Face>(path, part));
    Face& face = *faces.back();
    face.file = file;
    face.stems = stems;
    face.colored = file == Emoji;
    face.number = unsigned(faces.size());
    return &face;
}

// Chinese, Japanese and Korean texts take their Latin letters from the same face too: they are drawn to match.
const FaceOrder& Faces::Order(Weight weight, std::string_view language) {
    std::string_view main = language.substr(0, 2);
    const int part = EastAsianPart(language);
    FaceOrder& order = orders[std::string(main) + char('0' + part) + char('0' + int(weight))];
    if (!order.empty()) return order;
    bool isBold = weight == Weight::Bold || weight == Weight::Display;
    for (std::string_view family : Families) {
        std::string file(family);
        if (size_t star = file.find('*'); star != file.npos) file.replace(star, 1, isBold ? "Bold" : "Regular");
        order.push_back(Open(file, family == EastAsian ? part : 0, weight == Weight::Light ? LightStems : 0));
    }
    if (main == "ko" || main == "ja" || main == "zh") {
        auto eastAsian = order.begin() + EastAsianPosition;
        std::rotate(order.begin(), eastAsian, eastAsian + 1);
    }
    if (weight == Weight::Rounded || weight == Weight::Display)
        order.insert(order.begin(), Open(RoundedLatin, 0, isBold ? DisplayStems : 0));
    order.push_back(Open(Emoji, 0, 0));
    return order;
}

static bool IsEmoji(std::u16string_view character) {
    UChar32 first;
    U16_GET(character.data(), 0, 0, int(character.size()), first);
    if (first < 0x80 && character.size() == 1) return false;
    if (character.find(u'\uFE0F') != character.npos) return true;
    return u_hasBinaryProperty(first, UCHAR_EMOJI_PRESENTATION) && character.find(u'\uFE0E') == character.npos;
}

Face& Faces::Pick(const FaceOrder& order, std::u16string_view character) {
    if (IsEmoji(character) && order.back()->HasAll(character)) return *order.back();
    for (Face* face : order)
        if (face->HasAll(character)) return *face;
    UChar32 first;
    U16_GET(character.data(), 0, 0, int(character.size()), first);
    for (Face* face : order)
        if (face->Has(first)) return *face;
    return *order.front();
}

std::vector<Glyph> Faces::Shape(const Face& face, std::u16string_view text, int begin, int end, bool leftward, std::string_view language) {
    hb_buffer_t* buffer = tools->buffer;
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(text.data()), int(text.size()), begin, end - begin);
    hb_buffer_set_direction(buffer, leftward ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string(language.data(), int(language.size())));
    hb_buffer_guess_segment_properties(buffer);
    // Ligatures are off, because letters may appear one by one.
    const hb_feature_t apart{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(face.font, buffer, &apart, 1);

    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    std::vector<Glyph> glyphs;
    glyphs.reserve(count);
    float widening = std::max(face.stems, 0.f) / 2; // Thicker letters must not touch.
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, int(infos[i].cluster), float(places[i].x_advance) / face.em + widening,
                          float(places[i].x_offset) / face.em, float(places[i].y_offset) / face.em});
    return glyphs;
}

// White, as opaque as the glyph is there; with a clear edge, so that it may lie between pixels.
static Pixels FromCoverage(const FT_Bitmap& from) {
    Pixels to{int(from.width) + 2, int(from.rows) + 2, {}};
    to.rgba.assign(size_t(to.width) * size_t(to.height) * 4, 255);
    for (size_t i = 3; i < to.rgba.size(); i += 4) to.rgba[i] = 0;
    for (int y = 0; y < int(from.rows); ++y)
        for (int x = 0; x < int(from.width); ++x)
            to.rgba[(size_t(y + 1) * size_t(to.width) + size_t(x + 1)) * 4 + 3] = from.buffer[y * from.pitch + x];
    return to;
}

// A picture in colour, made smaller by the mean of what falls into each pixel.
static Pixels FromColors(const FT_Bitmap& from, float scale) {
    Pixels to{std::max(1, int(std::lround(float(from.width) * scale))), std::max(1, int(std::lround(float(from.rows) * scale))), {}};
    to.rgba.resize(size_t(to.width) * size_t(to.height) * 4);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            int left = x * int(from.width) / to.width, right = std::max(left + 1, (x + 1) * int(from.width) / to.width);
            int top = y * int(from.rows) / to.height, bottom = std::max(top + 1, (y + 1) * int(from.rows) / to.height);
            // The sums are blue, green and red, each premultiplied, and alpha.
            unsigned sum[4]{}, count = unsigned((right - left) * (bottom - top));
            for (int v = top; v < bottom; ++v)
                for (int u = left; u < right; ++u)
                    for (int part = 0; part < 4; ++part) sum[part] += from.buffer[v * from.pitch + u * 4 + part];
            if (!sum[3]) continue;
            unsigned char* pixel = &to.rgba[(size_t(y) * size_t(to.width) + size_t(x)) * 4];
            for (int part = 0; part < 3; ++part) pixel[part] = static_cast<unsigned char>(std::min(255u, sum[2 - part] * 255 / sum[3]));
            pixel[3] = static_cast<unsigned char>(sum[3] / count);
        }
    return to;
}

static GlyphPicture DrawColored(FT_Face face, unsigned glyph, float pixels) {
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR)) return {};
    const FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_BITMAP || slot->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || !slot->bitmap.width) return {};
    float em = face->size->metrics.y_ppem, width = float(slot->bitmap.width), height = float(slot->bitmap.rows);
    Rect place{float(slot->bitmap_left) / em, (float(slot->bitmap_top) - height) / em, width / em, height / em};
    return {Sprite::Of(FromColors(slot->bitmap, std::min(1.f, pixels / em))), place};
}

static GlyphPicture DrawOutline(FT_Face face, unsigned glyph, const GlyphLook& look, float stems) {
    if (FT_Set_Char_Size(face, 0, FT_F26Dot6(look.pixels * 64), 72, 72) ||
        FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        return {};
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE || !face->glyph->outline.n_points) return {};
    FT_Outline& outline = face->glyph->outline;
    if (stems != 0) {
        FT_Pos thicker = FT_Pos(stems * look.pixels * 64);
        FT_Outline_Embolden(&outline, thicker);
        FT_Outline_Translate(&outline, -thicker / 2, -thicker / 2);
    }
    if (look.slanted) {
        const FT_Matrix slant{0x10000, FT_Fixed(Slant * 0x10000), 0, 0x10000};
        FT_Outline_Transform(&outline, &slant);
    }
    FT_Outline_Translate(&outline, FT_Pos(look.shift * 64), 0);

    FT_Glyph drawn;
    if (FT_Get_Glyph(face->glyph, &drawn)) return {};
    if (look.outline > 0) {
        FT_Stroker stroker;
        FT_Stroker_New(face->glyph->library, &stroker);
        FT_Stroker_Set(stroker, FT_Fixed(look.outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    GlyphPicture picture;
    if (!FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        auto made = reinterpret_cast<FT_BitmapGlyph>(drawn);
        float width = float(made->bitmap.width), height = float(made->bitmap.rows), scale = 1 / look.pixels;
        if (width > 0 && height > 0)
            picture = {Sprite::Of(FromCoverage(made->bitmap)),
                       {(float(made->left) - look.shift - 1) * scale, (float(made->top) - height - 1) * scale, (width + 2) * scale,
                        (height + 2) * scale}};
    }
    FT_Done_Glyph(drawn);
    return picture;
}

const GlyphPicture& Faces::Picture(Face& face, unsigned glyph, const GlyphLook& look) {
    auto quarters = [](float value, float most) { return std::uint64_t(std::lround(Clamp(value, 0, most) * 4)); };
    std::uint64_t size = std::max<std::uint64_t>(4, quarters(look.pixels, MostPixels)),
                  shift = face.colored ? 0 : quarters(look.shift, 0.75f);
    std::uint64_t outline = quarters(look.outline * DivideOrZero(float(size) / 4, look.pixels), 63);
    std::uint64_t key = ((((std::uint64_t(face.number) << 16 | glyph) << 12 | size) << 2 | shift) << 8 | outline) << 1 | look.slanted;
    if (auto known = pictures.find(key); known != pictures.end()) return known->second;

    if (pictures.size() >= MostPictures) pictures.clear();
    GlyphPicture& picture = pictures[key];
    GlyphLook exact{float(size) / 4, float(shift) / 4, look.slanted, float(outline) / 4};
    if (FT_Face outlines = face.Outlines(tools->library); !outlines) return picture;
    else if (face.colored) picture = exact.outline > 0 ? GlyphPicture() : DrawColored(outlines, glyph, exact.pixels);
    else picture = DrawOutline(outlines, glyph, exact, face.stems);
    return picture;
}

} // namespace engine
