/*
 * Copies the finished frame into a texture, then draws one triangle over the frame whose shader
 * computes each pixel from that copy. The copy is needed because a shader cannot dependably read
 * the image it is writing. Programs are linked when an effect is first used and kept by kind; the
 * texture is kept too and gets new storage when the size changes. The OpenGL context has to be
 * current in all of this, the destructor included.
 */
#include "engine/render/frame_filters.h"
#include "engine/core/log.h"
#include <GLES3/gl3.h>

namespace engine {

// The renderer uses the texture units below this one.
constexpr int CopyTextureUnit = 15;

// One triangle that covers the frame.
constexpr char VertexShader[] = R"(
out vec2 uv;
void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);
})";

// Ends inside the open body of Filtered(). Apply appends one of the bodies below and the closing
// brace, so each body has to return a colour.
constexpr char FragmentHead[] = R"(
precision highp float;
uniform sampler2D frame;
in vec2 uv;
out vec4 color;
vec3 Sample(vec2 uv) { return textureLod(frame, uv, 0.0).rgb; }
float Luminance(vec3 rgb) { return dot(rgb, vec3(0.299, 0.587, 0.114)); }
float Scanline(float y) { return 0.88 + 0.12 * sin(y * 1200.0); }
vec3 Filtered();
void main() { color = vec4(Filtered(), 1); }
vec3 Filtered() {)";

static const char* ShaderBodyOf(FilterKind kind) {
    switch (kind) {
        case FilterKind::Black: return "return vec3(Luminance(Sample(uv)));";
        case FilterKind::Sepia: return "return Luminance(Sample(uv)) * vec3(1.0, 0.86, 0.66) + vec3(0.1, 0.05, 0.0);";
        // Red and blue are read 0.3 % of the width to either side of green. The scanlines repeat
        // about 191 times over the height (1200 / 2π) and dim the picture to between 0.76 and 1.
        case FilterKind::OldTvScreen:
            return R"(
    vec2 colorShift = vec2(0.003, 0);
    float grain = fract(sin(dot(uv, vec2(12.9898, 78.233))) * 43758.5453);
    return vec3(Sample(uv + colorShift).r, Sample(uv).g, Sample(uv - colorShift).b) * Scanline(uv.y) + (grain - 0.5) * 0.1;)";
        // Reads further out towards the edges. At a corner, centred is (0.5, 0.5), the factor
        // 1.125 and bulged 0.5625, which is past 0.5, so the corner is black.
        case FilterKind::OldTvTube:
            return R"(
    vec2 centred = uv - 0.5;
    vec2 bulged = centred * (1.0 + 0.25 * dot(centred, centred));
    vec2 edgeFade = 1.0 - smoothstep(0.46, 0.5, abs(bulged));
    return Sample(bulged + 0.5) * Scanline(bulged.y) * edgeFade.x * edgeFade.y;)";
        case FilterKind::Bloom: break;
    }
    // Only what exceeds 0.55 in the blurred picture glows: a blurred value of 0.8 adds 0.15, one
    // of 0.5 adds nothing.
    return R"(
    vec2 rising = vec2(0.012, 0.007), falling = vec2(rising.x, -rising.y);
    vec3 blurred = (Sample(uv + rising) + Sample(uv - rising) + Sample(uv + falling) + Sample(uv - falling)) / 4.0;
    return Sample(uv) + max(blurred - 0.55, 0.0) * 0.6;)";
}

// A mistake in the shader is logged.
static unsigned CompileShader(unsigned type, const std::string& code) {
    unsigned shader = glCreateShader(type);
    // The version has to be the first line of a shader, so it is added here and callers leave it
    // out.
    std::string text = "#version 300 es\n" + code;
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    int isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) return shader;
    char infoLog[1000] = "";
    glGetShaderInfoLog(shader, sizeof infoLog, nullptr, infoLog);
    Log(LogLevel::Error, std::string("a shader does not compile: ") + infoLog);
    return shader;
}

unsigned LinkProgram(const std::string& vertexShader, const std::string& fragmentShader) {
    unsigned program = glCreateProgram();
    for (unsigned shader : {CompileShader(GL_VERTEX_SHADER, vertexShader), CompileShader(GL_FRAGMENT_SHADER, fragmentShader)}) {
        glAttachShader(program, shader);
        // This only marks the shader. It lives on while it is attached and goes when the program
        // is deleted.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    return program;
}

FrameFilters::~FrameFilters() {
    for (auto [kind, program] : programs) glDeleteProgram(program);
    glDeleteTextures(1, &copy);
}

void FrameFilters::CopyFrame(int width, int height) {
    if (!copy) glGenTextures(1, &copy);
    // The unit has to be chosen before the texture is bound, or the copy would replace a texture
    // of the renderer.
    glActiveTexture(GL_TEXTURE0 + CopyTextureUnit);
    glBindTexture(GL_TEXTURE_2D, copy);
    if (width != copyWidth || height != copyHeight) {
        copyWidth = width;
        copyHeight = height;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        // The texture has a single level, and the default filter expects mip levels, without which
        // it would read as black.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        // Some effects read beyond the edge. They get the outermost pixels there, not those of the
        // opposite side.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, width, height);
    glActiveTexture(GL_TEXTURE0);
}

void FrameFilters::Apply(FilterKind kind, int width, int height) {
    // A new entry in the map is 0, which stands for a program not yet linked.
    unsigned& program = programs[kind];
    if (!program) program = LinkProgram(VertexShader, std::string(FragmentHead) + ShaderBodyOf(kind) + "}");
    CopyFrame(width, height);
    glUseProgram(program);
    glUniform1i(glGetUniformLocation(program, "frame"), CopyTextureUnit);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
    // The corners come from gl_VertexID alone, so no vertex array is needed. The ids 0, 1 and 2
    // give (-1, -1), (3, -1) and (-1, 3), and the frame lies within that triangle.
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace engine
