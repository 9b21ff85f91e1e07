#include "engine/render/frame_filters.h"
#include "engine/core/log.h"
#include <GLES3/gl3.h>

namespace engine {

namespace {

// The renderer uses the texture units below this one.
constexpr int CopyUnit = 15;

// One triangle that covers the frame.
constexpr char VertexShader[] = R"(
out vec2 at;
void main() {
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(at * 2.0 - 1.0, 0, 1);
})";

constexpr char FragmentHead[] = R"(
precision highp float;
uniform sampler2D frame;
in vec2 at;
out vec4 color;
vec3 Read(vec2 place) { return textureLod(frame, place, 0.0).rgb; }
float Grey(vec3 tone) { return dot(tone, vec3(0.299, 0.587, 0.114)); }
float Scanline(float y) { return 0.88 + 0.12 * sin(y * 1200.0); }
vec3 Filtered();
void main() { color = vec4(Filtered(), 1); }
vec3 Filtered() {)";

const char* BodyOf(FilterKind kind) {
    switch (kind) {
        case FilterKind::Black: return "return vec3(Grey(Read(at)));";
        case FilterKind::Sepia: return "return Grey(Read(at)) * vec3(1.0, 0.86, 0.66) + vec3(0.1, 0.05, 0.0);";
        case FilterKind::OldTvScreen:
            return R"(
    vec2 fringe = vec2(0.003, 0);
    float grain = fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453);
    return vec3(Read(at + fringe).r, Read(at).g, Read(at - fringe).b) * Scanline(at.y) + (grain - 0.5) * 0.1;)";
        case FilterKind::OldTvTube:
            return R"(
    vec2 centred = at - 0.5;
    vec2 bent = centred * (1.0 + 0.25 * dot(centred, centred));
    vec2 inside = 1.0 - smoothstep(0.46, 0.5, abs(bent));
    return Read(bent + 0.5) * Scanline(bent.y) * inside.x * inside.y;)";
        case FilterKind::Bloom: break;
    }
    return R"(
    vec2 reach = vec2(0.012, 0.007), across = vec2(reach.x, -reach.y);
    vec3 around = (Read(at + reach) + Read(at - reach) + Read(at + across) + Read(at - across)) / 4.0;
    return Read(at) + max(around - 0.55, 0.0) * 0.6;)";
}

unsigned Compile(unsigned kind, const std::string& body) {
    unsigned shader = glCreateShader(kind);
    std::string text = "#version 300 es\n" + body;
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    int fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (fine) return shader;
    char problem[1000] = "";
    glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
    Log(LogLevel::Error, std::string("a shader does not compile: ") + problem);
    return shader;
}

} // namespace

unsigned LinkProgram(const std::string& vertexShader, const std::string& fragmentShader) {
    unsigned program = glCreateProgram();
    for (unsigned shader : {Compile(GL_VERTEX_SHADER, vertexShader), Compile(GL_FRAGMENT_SHADER, fragmentShader)}) {
        glAttachShader(program, shader);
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
    glActiveTexture(GL_TEXTURE0 + CopyUnit);
    glBindTexture(GL_TEXTURE_2D, copy);
    if (width != copyWidth || height != copyHeight) {
        copyWidth = width;
        copyHeight = height;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, width, height);
    glActiveTexture(GL_TEXTURE0);
}

void FrameFilters::Apply(FilterKind kind, int width, int height) {
    unsigned& program = programs[kind];
    if (!program) program = LinkProgram(VertexShader, std::string(FragmentHead) + BodyOf(kind) + "}");
    CopyFrame(width, height);
    glUseProgram(program);
    glUniform1i(glGetUniformLocation(program, "frame"), CopyUnit);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

} // namespace engine
