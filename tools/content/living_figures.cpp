#include "tools/content/living_figures.h"
#include "tools/content/bitmap.h"
#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <set>
#include <vector>

namespace content {

namespace {

constexpr int BytesPerPixel = 4;

// A part of a picture, whose position counts from the picture's top left corner.
struct Patch {
    int x = 0, y = 0;
    Bitmap bitmap;
};

// Some pixels of a picture of this size, and the rectangle around them.
struct Selection {
    explicit Selection(const Bitmap& picture)
        : width(picture.width), height(picture.height), isTaken(size_t(width) * size_t(height)), left(width), top(height) {}

    size_t Index(int x, int y) const { return size_t(y) * size_t(width) + size_t(x); }

    // Takes this pixel and a few around it. In another size a patch's edge is translucent, so it must lie where both pictures are alike.
    void Take(int x, int y) {
        constexpr int Margin = 3;
        int x0 = std::max(x - Margin, 0), x1 = std::min(x + Margin + 1, width);
        int y0 = std::max(y - Margin, 0), y1 = std::min(y + Margin + 1, height);
        for (int row = y0; row < y1; ++row) std::fill_n(isTaken.begin() + long(Index(x0, row)), x1 - x0, true);
        left = std::min(left, x0);
        right = std::max(right, x1);
        top = std::min(top, y0);
        bottom = std::max(bottom, y1);
    }

    int width, height;
    std::vector<bool> isTaken;
    int left, right = 0, top, bottom = 0;
};

} // namespace

// Rounding makes differences below this, which cannot be seen.
static bool IsSamePixel(const unsigned char* a, const unsigned char* b) {
    constexpr int Tolerance = 2;
    return std::equal(a, a + BytesPerPixel, b, [](int first, int second) { return std::abs(first - second) <= Tolerance; });
}

// Returns the selected pixels. The others of the rectangle around them are transparent.
static Patch CutOut(const Bitmap& picture, const Selection& selection) {
    if (selection.left >= selection.right) return {};
    Patch patch{selection.left, selection.top, BlankBitmap(selection.right - selection.left, selection.bottom - selection.top)};
    unsigned char* target = patch.bitmap.pixels.data();
    for (int y = selection.top; y < selection.bottom; ++y)
        for (int x = selection.left; x < selection.right; ++x, target += BytesPerPixel) {
            size_t index = selection.Index(x, y);
            if (selection.isTaken[index]) std::memcpy(target, &picture.pixels[index * BytesPerPixel], BytesPerPixel);
        }
    return patch;
}

// Returns the variant's pixels where they differ from the picture's, and a little around them.
static Patch Difference(const Bitmap& picture, const Bitmap& variant) {
    Selection differing(picture);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            size_t offset = differing.Index(x, y) * BytesPerPixel;
            if (!IsSamePixel(&picture.pixels[offset], &variant.pixels[offset])) differing.Take(x, y);
        }
    return CutOut(variant, differing);
}

namespace {

// Overlays side by side in one picture, with the lines that describe them.
class OverlaySheet {
  public:
    // Adds a patch of a picture, unless it is empty.
    void Add(const std::string& name, const Patch& patch, const Patch& picture) {
        const Bitmap& bitmap = patch.bitmap;
        if (bitmap.pixels.empty()) return;
        int bottom = picture.y + picture.bitmap.height - patch.y - bitmap.height;
        for (const std::string& word : {name, std::to_string(width), std::string("0"), std::to_string(bitmap.width),
                                        std::to_string(bitmap.height), std::to_string(patch.x - picture.x), std::to_string(bottom)})
            lines += word + " ";
        lines.back() = '\n';
        patches.push_back({&bitmap, width});
        width += bitmap.width + Gap;
        height = std::max(height, bitmap.height);
    }

    // Writes the picture, and the sheet beside it.
    void Write(ContentBuilder& builder, const Path& image) const {
        Bitmap sheet = BlankBitmap(std::max(width, 1), std::max(height, 1)); // A face that never moves leaves it empty.
        for (const auto& [bitmap, x] : patches)
            for (int row = 0; row < bitmap->height; ++row) {
                size_t target = size_t(height - bitmap->height + row) * size_t(width) + size_t(x);
                size_t rowBytes = size_t(bitmap->width) * BytesPerPixel;
                std::memcpy(&sheet.pixels[target * BytesPerPixel], &bitmap->pixels[size_t(row) * rowBytes], rowBytes);
            }
        builder.Write(image, EncodePng(sheet));
        builder.Write(Path(image).replace_extension(".sheet"), lines);
    }

  private:
    static constexpr int Gap = 2; // Keeps the patches from bleeding into each other.
    std::string lines;
    // Each with its distance from the left edge. They lie on the lower one.
    std::vector<std::pair<const Bitmap*, int>> patches;
    int width = 0, height = 0;
};

// The variants of a drawing in which the face moves.
struct FaceDrawings {
    std::string resting, blinking, talking;

    FaceDrawings(const Pictures& pictures, const Recipe& recipe) {
        auto compose = [&](const std::string& word) {
            Recipe variant = recipe;
            variant.figures.front() += " " + word;
            return pictures.Compose(variant);
        };
        resting = compose("");
        blinking = compose("blinking");
        talking = compose("talking");
        if (talking == resting) talking = compose("silent"); // Whoever sings closes the mouth instead.
    }

    bool Moves() const { return blinking != resting || talking != resting; }

    std::string Fingerprint() const { return resting + blinking + talking; }
};

} // namespace

static Path Beside(const Path& output, const std::string& ending) { return output.parent_path() / (output.stem().string() + ending); }

// Writes the overlays of a face, for a figure that is the given part of the drawing.
static void WriteFace(ContentBuilder& builder, const FaceDrawings& drawings, const Path& file, const Bitmap& resting, const Patch& figure,
                      const Path& image) {
    Patch blink = Difference(resting, RenderSvg(drawings.blinking, file)), talk = Difference(resting, RenderSvg(drawings.talking, file));
    OverlaySheet sheet;
    sheet.Add("blink", blink, figure);
    sheet.Add("talk", talk, figure);
    sheet.Write(builder, image);
}

bool HasLivingFace(const Recipe& recipe) {
    static const std::set<std::string> crops{"portrait", "full", "sticker", "round"};
    std::vector<std::string> scene = SplitWords(recipe.scene);
    bool isIcon = recipe.scene.find("width=") != std::string::npos;
    return recipe.figures.size() == 1 && !scene.empty() && crops.contains(scene.front()) && !isIcon;
}

bool IsLivingScene(const Recipe& recipe) { return std::ranges::count(SplitWords(recipe.scene), "living") > 0; }

Recipe PlaceOf(Recipe recipe) {
    recipe.figures.clear();
    return recipe;
}

void MakeFace(ContentBuilder& builder, const Pictures& pictures, const Recipe& recipe, const Path& output) {
    FaceDrawings drawings(pictures, recipe);
    if (!drawings.Moves()) return;
    Path image = Beside(output, "_face.png");
    builder.KeepOutput(Path(image).replace_extension(".sheet"));
    builder.MakeIfChanged(image, drawings.Fingerprint(), [&] {
        Bitmap resting = RenderSvg(drawings.resting, recipe.file);
        WriteFace(builder, drawings, recipe.file, resting, {0, 0, resting}, image);
    });
}

void MakeFigures(ContentBuilder& builder, const Pictures& pictures, const Recipe& recipe, const Path& output) {
    std::vector<FaceDrawings> figures;
    std::string fingerprint;
    for (const std::string& figure : recipe.figures) {
        figures.emplace_back(pictures, Recipe{recipe.file, recipe.line, recipe.scene + " alone", {figure}});
        fingerprint += figures.back().Fingerprint();
    }
    Path image = Beside(output, "_figures.png");
    auto faceOf = [&](size_t figure) { return Beside(output, "_figures") / (std::to_string(figure + 1) + "_face.png"); };
    builder.KeepOutput(Path(image).replace_extension(".sheet"));
    for (size_t i = 0; i < figures.size(); ++i)
        for (const char* extension : {".png", ".sheet"}) builder.KeepOutput(faceOf(i).replace_extension(extension));

    builder.MakeIfChanged(image, fingerprint, [&] {
        std::deque<Patch> shown; // The sheet refers to them.
        OverlaySheet sheet;
        for (size_t i = 0; i < figures.size(); ++i) {
            Bitmap whole = RenderSvg(figures[i].resting, recipe.file);
            const Patch& figure = shown.emplace_back(Difference(BlankBitmap(whole.width, whole.height), whole));
            sheet.Add(std::to_string(i + 1), figure, {0, 0, whole});
            WriteFace(builder, figures[i], recipe.file, whole, figure, faceOf(i));
        }
        sheet.Write(builder, image);
    });
}

} // namespace content
