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

constexpr const char* FontFolders[] = {"/usr/share/fonts/truetype/noto/", "/usr/share/fonts/opentype/noto/",
                                       "/usr/share/fonts/truetype/quicksand/"};
constexpr std::string_view FontFiles[] = {"NotoSans-*.ttf",        "NotoSansThai-*.ttf",           "NotoSansCJK-*.ttc",
                                          "NotoSansArabic-*.ttf",  "NotoSansHebrew-*.ttf",         "NotoSansDevanagari-*.ttf",
                                          "NotoSansSymbols-*.ttf", "NotoSansSymbols2-Regular.ttf", "NotoSansMath-Regular.ttf"};
constexpr int EastAsianPosition = 2; // Both FontFiles and a new fallback chain hold it there.
constexpr std::string_view EastAsian = FontFiles[EastAsianPosition], Emoji = "NotoColorEmoji.ttf", RoundedLatin = "Quicksand-Bold.ttf";
constexpr UChar32 LastLatinLetter = 0x24F;
constexpr float MaxFontSize = 512; // Larger glyphs are stretched. The size is in pixels.
constexpr size_t MaxCachedPictures = 8000; // Beyond this number, the cache starts over.
constexpr float Slant = 0.2f; // A fraction of the font size, as are the emboldenings.

class Face {
  public:
    Face(const std::string& path, int indexInFile) : indexInFile(indexInFile) {
        if (!path.empty()) blob = hb_blob_create_from_file(path.c_str());
        hb_face_t* face = hb_face_create(blob, indexInFile);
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
        return (!isForLettersOnly || c <= LastLatinLetter) && hb_font_get_nominal_glyph(font, c, &glyph);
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
        if (!outlines && size) FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(data), size, indexInFile, &outlines);
        return outlines;
    }

    std::string file;
    int indexInFile;
    unsigned id = 0;
    bool colored = false;
    float emboldening = 0; // Thickens the strokes by this fraction of the font size.
    bool isForLettersOnly = false; // Leaves punctuation such as the ellipsis to the faces after it.
    hb_blob_t* blob = hb_blob_get_empty();
    hb_font_t* font;
    float em; // Holds the font size in the font's own units.

  private:
    FT_Face outlines = nullptr;
};

struct Faces::Libraries {
    Libraries() { FT_Init_FreeType(&library); }

    ~Libraries() {
        hb_buffer_destroy(buffer);
        FT_Done_FreeType(library);
    }

    hb_buffer_t* buffer = hb_buffer_create();
    FT_Library library = nullptr;
};

Faces::Faces() : libraries(std::make_unique<Libraries>()) {}

Faces::~Faces() = default;

bool Faces::IsColored(const Face& face) { return face.colored; }

// Returns by how much the regular and bold faces are thickened. The rounded face is heavier than the regular ones, so they are thickened
// beside it, and a line has one weight.
static float EmboldeningOf(Weight weight) {
    if (weight == Weight::Light) return -0.024f;
    return weight == Weight::Rounded ? 0.02f : 0;
}

// Beside bold East Asian letters, the rounded face stays a little lighter.
static float EmboldeningOfRounded(Weight weight, bool isEastAsian) {
    if (weight != Weight::Display) return isEastAsian ? -0.014f : 0;
    return isEastAsian ? 0.024f : 0.04f;
}

// Returns the path of an installed font file, or an empty one.
static std::string FindFontFile(std::string_view file) {
    for (std::string path : FontFolders) {
        path += file;
        if (access(path.c_str(), R_OK) == 0) return path;
    }
    return "";
}

// Returns the index of the face that suits the language. The East Asian font file holds one for each of these languages.
static int EastAsianFaceIndex(std::string_view language) {
    enum { Japanese, Korean, SimplifiedChinese, TraditionalChinese };

    if (language.starts_with("ko")) return Korean;
    if (!language.starts_with("zh")) return Japanese;
    std::string_view variant = language.size() > 3 ? language.substr(3) : "";
    return variant == "tw" || variant == "TW" || variant == "Hant" ? TraditionalChinese : SimplifiedChinese;
}

// A missing file gives a face without glyphs, so the next face in the chain shows its characters.
Face* Faces::Open(std::string_view file, int indexInFile, float emboldening, bool isForLettersOnly) {
    for (auto& face : faces)
        if (face->file == file && face->indexInFile == indexInFile && face->emboldening == emboldening &&
            face->isForLettersOnly == isForLettersOnly)
            return face.get();
    std::string path = FindFontFile(file);
    if (path.empty()) Log(LogLevel::Error, "There is no font file " + std::string(file));
    faces.push_back(std::make_unique<Face>(path, indexInFile));
    Face& face = *faces.back();
    face.file = file;
    face.emboldening = emboldening;
    face.isForLettersOnly = isForLettersOnly;
    face.colored = file == Emoji;
    face.id = unsigned(faces.size());
    return &face;
}

// Chinese, Japanese and Korean texts take their Latin letters from the East Asian face too, since those are designed to match.
// Before them, the rounded face shows letters alone in Chinese and Japanese, whose ellipsis stands in the middle of the line.
const FaceOrder& Faces::Order(Weight weight, std::string_view language) {
    std::string_view mainLanguage = language.substr(0, 2);
    int eastAsianIndex = EastAsianFaceIndex(language);
    FaceOrder& order = orders[std::string(mainLanguage) + char('0' + eastAsianIndex) + char('0' + int(weight))];
    if (!order.empty()) return order;
    bool isBold = weight == Weight::Bold || weight == Weight::Display;
    for (std::string_view family : FontFiles) {
        std::string file(family);
        if (size_t star = file.find('*'); star != file.npos) file.replace(star, 1, isBold ? "Bold" : "Regular");
        order.push_back(Open(file, family == EastAsian ? eastAsianIndex : 0, EmboldeningOf(weight)));
    }
    bool isEastAsian = mainLanguage == "ko" || mainLanguage == "ja" || mainLanguage == "zh";
    if (isEastAsian) {
        auto eastAsian = order.begin() + EastAsianPosition;
        std::rotate(order.begin(), eastAsian, eastAsian + 1);
    }
    if (weight == Weight::Rounded || weight == Weight::Display)
        order.insert(order.begin(),
                     Open(RoundedLatin, 0, EmboldeningOfRounded(weight, isEastAsian), mainLanguage == "ja" || mainLanguage == "zh"));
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
    hb_buffer_t* buffer = libraries->buffer;
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf16(buffer, reinterpret_cast<const uint16_t*>(text.data()), int(text.size()), begin, end - begin);
    hb_buffer_set_direction(buffer, leftward ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string(language.data(), int(language.size())));
    hb_buffer_guess_segment_properties(buffer);
    // Ligatures are off, because letters may appear one by one.
    hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(face.font, buffer, &noLigatures, 1);

    unsigned count;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
    std::vector<Glyph> glyphs;
    glyphs.reserve(count);
    float extraAdvance = std::max(face.emboldening, 0.f) / 2; // Thicker letters must not touch.
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back({infos[i].codepoint, int(infos[i].cluster), float(positions[i].x_advance) / face.em + extraAdvance,
                          float(positions[i].x_offset) / face.em, float(positions[i].y_offset) / face.em});
    return glyphs;
}

// Makes white pixels whose alpha is the glyph's coverage. A transparent border keeps the edges smooth between two pixels.
static Pixels FromCoverage(const FT_Bitmap& from) {
    Pixels to{int(from.width) + 2, int(from.rows) + 2, {}};
    to.rgba.assign(size_t(to.width) * size_t(to.height) * 4, 255);
    for (size_t i = 3; i < to.rgba.size(); i += 4) to.rgba[i] = 0;
    for (int y = 0; y < int(from.rows); ++y)
        for (int x = 0; x < int(from.width); ++x)
            to.rgba[(size_t(y + 1) * size_t(to.width) + size_t(x + 1)) * 4 + 3] = from.buffer[y * from.pitch + x];
    return to;
}

// Writes the mean colour of a part of the bitmap. The bitmap holds blue, green and red, each premultiplied, and alpha.
static void WriteMeanColor(const FT_Bitmap& from, int left, int right, int top, int bottom, unsigned char* pixel) {
    unsigned sum[4]{};
    unsigned count = unsigned((right - left) * (bottom - top));
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x)
            for (int channel = 0; channel < 4; ++channel) sum[channel] += from.buffer[y * from.pitch + x * 4 + channel];
    unsigned alpha = sum[3];
    if (!alpha) return;
    for (int channel = 0; channel < 3; ++channel)
        pixel[channel] = static_cast<unsigned char>(std::min(255u, sum[2 - channel] * 255 / alpha));
    pixel[3] = static_cast<unsigned char>(alpha / count);
}

// Scales a coloured bitmap down with a box filter.
static Pixels FromColors(const FT_Bitmap& from, float scale) {
    Pixels to{std::max(1, int(std::lround(float(from.width) * scale))), std::max(1, int(std::lround(float(from.rows) * scale))), {}};
    to.rgba.resize(size_t(to.width) * size_t(to.height) * 4);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            int left = x * int(from.width) / to.width, right = std::max(left + 1, (x + 1) * int(from.width) / to.width);
            int top = y * int(from.rows) / to.height, bottom = std::max(top + 1, (y + 1) * int(from.rows) / to.height);
            WriteMeanColor(from, left, right, top, bottom, &to.rgba[(size_t(y) * size_t(to.width) + size_t(x)) * 4]);
        }
    return to;
}

static GlyphPicture DrawColored(FT_Face face, unsigned glyph, float fontSize) {
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR)) return {};
    FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_BITMAP || slot->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || !slot->bitmap.width) return {};
    float em = face->size->metrics.y_ppem, width = float(slot->bitmap.width), height = float(slot->bitmap.rows);
    Rect bounds{float(slot->bitmap_left) / em, (float(slot->bitmap_top) - height) / em, width / em, height / em};
    return {Sprite::Of(FromColors(slot->bitmap, std::min(1.f, fontSize / em))), bounds};
}

// FreeType's lengths are in 64ths of a pixel, and the entries of its matrices in 65536ths.
constexpr float LengthUnits = 64;
constexpr FT_Fixed MatrixUnits = 0x10000;

static bool LoadOutline(FT_Face face, unsigned glyph, float fontSize) {
    constexpr unsigned PointsPerInch = 72; // At this resolution, a point is a pixel.
    if (FT_Set_Char_Size(face, 0, FT_F26Dot6(fontSize * LengthUnits), PointsPerInch, PointsPerInch)) return false;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return false;
    return face->glyph->format == FT_GLYPH_FORMAT_OUTLINE && face->glyph->outline.n_points;
}

static void TransformOutline(FT_Outline& outline, const GlyphLook& look, float emboldening) {
    if (emboldening != 0) {
        FT_Pos strength = FT_Pos(emboldening * look.fontSize * LengthUnits);
        FT_Outline_Embolden(&outline, strength);
        FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
    }
    if (look.slanted) {
        FT_Matrix slant{MatrixUnits, FT_Fixed(Slant * MatrixUnits), 0, MatrixUnits};
        FT_Outline_Transform(&outline, &slant);
    }
    FT_Outline_Translate(&outline, FT_Pos(look.subpixelOffset * LengthUnits), 0);
}

static void WidenByStroke(FT_Glyph& glyph, FT_Library library, float width) {
    FT_Stroker stroker;
    FT_Stroker_New(library, &stroker);
    FT_Stroker_Set(stroker, FT_Fixed(width * LengthUnits), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
}

static GlyphPicture Rasterise(FT_Glyph& glyph, const GlyphLook& look) {
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) return {};
    auto rasterised = reinterpret_cast<FT_BitmapGlyph>(glyph);
    float width = float(rasterised->bitmap.width), height = float(rasterised->bitmap.rows), scale = 1 / look.fontSize;
    if (width <= 0 || height <= 0) return {};
    // The picture has a border of one pixel.
    float left = float(rasterised->left) - look.subpixelOffset - 1, bottom = float(rasterised->top) - height - 1;
    return {Sprite::Of(FromCoverage(rasterised->bitmap)), {left * scale, bottom * scale, (width + 2) * scale, (height + 2) * scale}};
}

static GlyphPicture DrawOutline(FT_Face face, unsigned glyph, const GlyphLook& look, float emboldening) {
    if (!LoadOutline(face, glyph, look.fontSize)) return {};
    TransformOutline(face->glyph->outline, look, emboldening);
    FT_Glyph copy;
    if (FT_Get_Glyph(face->glyph, &copy)) return {};
    if (look.outlineWidth > 0) WidenByStroke(copy, face->glyph->library, look.outlineWidth);
    GlyphPicture picture = Rasterise(copy, look);
    FT_Done_Glyph(copy);
    return picture;
}

static GlyphPicture DrawGlyph(Face& face, FT_Library library, unsigned glyph, const GlyphLook& look) {
    FT_Face outlines = face.Outlines(library);
    if (!outlines) return {};
    if (!face.colored) return DrawOutline(outlines, glyph, look, face.emboldening);
    return look.outlineWidth > 0 ? GlyphPicture() : DrawColored(outlines, glyph, look.fontSize);
}

// The cache rounds all lengths to quarters of a pixel.
const GlyphPicture& Faces::Picture(Face& face, unsigned glyph, const GlyphLook& look) {
    constexpr float MaxSubpixelOffset = 0.75f, MaxOutlineWidth = 63;
    auto toQuarters = [](float length, float max) { return std::uint64_t(std::lround(Clamp(length, 0, max) * 4)); };
    std::uint64_t size = std::max<std::uint64_t>(4, toQuarters(look.fontSize, MaxFontSize));
    std::uint64_t offset = face.colored ? 0 : toQuarters(look.subpixelOffset, MaxSubpixelOffset);
    float stretch = DivideOrZero(float(size) / 4, look.fontSize);
    std::uint64_t outline = toQuarters(look.outlineWidth * stretch, MaxOutlineWidth);
    std::uint64_t key = ((((std::uint64_t(face.id) << 16 | glyph) << 12 | size) << 2 | offset) << 8 | outline) << 1 | look.slanted;
    if (auto cached = pictures.find(key); cached != pictures.end()) return cached->second;

    if (pictures.size() >= MaxCachedPictures) pictures.clear();
    GlyphPicture& picture = pictures[key];
    picture = DrawGlyph(face, libraries->library, glyph, {float(size) / 4, float(offset) / 4, look.slanted, float(outline) / 4});
    return picture;
}

} // namespace engine
