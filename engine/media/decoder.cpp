#include "engine/media/decoder.h"
#include "engine/render/pixel_buffers.h"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <optional>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace engine {

namespace {

// Deletes an object of the library, whose functions take the address of a pointer.
template <auto Free> struct Deleter {
    template <class T> void operator()(T* object) const { Free(&object); }
};

} // namespace

static void FreeReader(AVIOContext** reader) {
    av_freep(&(*reader)->buffer);
    avio_context_free(reader);
}

namespace {

// A file in memory, which the library reads through these callbacks.
struct MemoryFile {
    std::shared_ptr<const std::string> bytes;
    std::int64_t position = 0;

    std::int64_t Size() const { return std::int64_t(bytes->size()); }

    static int Read(void* self, std::uint8_t* target, int size) {
        MemoryFile& file = *static_cast<MemoryFile*>(self);
        std::int64_t count = std::min<std::int64_t>(size, file.Size() - file.position);
        if (count <= 0) return AVERROR_EOF;
        std::memcpy(target, file.bytes->data() + file.position, count);
        file.position += count;
        return int(count);
    }

    static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
        MemoryFile& file = *static_cast<MemoryFile*>(self);
        if (whence & AVSEEK_SIZE) return file.Size();
        std::int64_t base = 0;
        if (whence == SEEK_CUR) base = file.position;
        if (whence == SEEK_END) base = file.Size();
        std::int64_t position = base + offset;
        if (position < 0 || position > file.Size()) return AVERROR(EINVAL);
        file.position = position;
        return position;
    }
};

} // namespace

// Playlists are missing here, because they would make the library open other files and addresses.
constexpr const char* AllowedFormats = "mov,matroska,webm,ogg,mp3,wav,aac,flac,avi,mpegts";
constexpr int MaxPixels = 4096 * 4096;

// Returns how many quarter turns clockwise make the stored picture upright.
static int QuarterTurnsOf(const AVStream& stream) {
    const std::uint8_t* matrix = av_stream_get_side_data(&stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr);
    double degrees = matrix ? -av_display_rotation_get(reinterpret_cast<const std::int32_t*>(matrix)) : 0;
    return std::isfinite(degrees) ? int(std::lround(degrees / 90) + 4) % 4 : 0;
}

// Rotates the picture by 90 degrees.
static void TurnClockwise(Pixels& pixels) {
    auto turned = pixels.rgba;
    size_t width = pixels.width;
    size_t height = pixels.height;
    for (size_t y = 0; y < height; ++y)
        for (size_t x = 0; x < width; ++x) std::memcpy(&turned[(x * height + height - 1 - y) * 4], &pixels.rgba[(y * width + x) * 4], 4);
    pixels.rgba = std::move(turned);
    std::swap(pixels.width, pixels.height);
}

struct Decoder::Library {
    MemoryFile memoryFile;
    std::unique_ptr<AVIOContext, Deleter<FreeReader>> reader; // This must outlive the format.
    std::unique_ptr<AVFormatContext, Deleter<avformat_close_input>> format;
    std::unique_ptr<AVCodecContext, Deleter<avcodec_free_context>> codec;
    std::unique_ptr<AVPacket, Deleter<av_packet_free>> packet{av_packet_alloc()};
    std::unique_ptr<AVFrame, Deleter<av_frame_free>> frame{av_frame_alloc()};
    std::unique_ptr<SwrContext, Deleter<swr_free>> resampler;
    SwsContext* scaler = nullptr;
    std::optional<PixelBuffers> buffers; // Null before the first picture.
    int streamIndex = -1; // It is -1 if the file has no such track.
    int resampledRate = 0, resampledChannels = 0, resampledFormat = -1; // The input that the resampler is made for.
    double startTime = 0; // Pieces that end before this time are skipped.
    double expectedTime = 0; // The end of the last piece, at which one without a timestamp begins.
    bool hasDecodedFrame = false, isDrained = false;
    double lastPacketEnd = 0; // The latest end of a packet of any track.

    ~Library() { sws_freeContext(scaler); }

    void Open(const MediaSource& source, const std::atomic<bool>& isAbandoned);
    int FindStream(AVMediaType type) const;
    void DiscardOtherStreams();
    void OpenCodec();
    // Decodes the next frame of the track. Returns false at the end.
    bool NextFrame();
    void SendNextPacket();
    bool HasBrokenOff() const;
    void NotePacketEnd();
    double FrameTime() const;
    void FitResampler(); // Matches the resampler to the current frame.
    void Resample(std::vector<float>& samples, std::uint8_t** data, int count);
    int DisplayWidth() const;
    void ConvertPicture(Pixels& pixels);
    // These read the current frame. They return false if it ends before the start time.
    bool TakePicture(MediaPiece& piece);
    bool TakeSound(MediaPiece& piece);
    // Reads the last samples, which the resampler still holds. Without them, a loop would click.
    bool TakeRestOfSound(MediaPiece& piece);
};

void Decoder::Library::Open(const MediaSource& source, const std::atomic<bool>& isAbandoned) {
    av_log_set_level(AV_LOG_FATAL); // The caller logs errors itself.
    AVFormatContext* context = avformat_alloc_context();
    context->interrupt_callback = {[](void* flag) { return int(*static_cast<const std::atomic<bool>*>(flag)); },
                                   const_cast<std::atomic<bool>*>(&isAbandoned)};
    std::string address = source.address;
    bool isRemote = address.starts_with("http://") || address.starts_with("https://");
    if (source.bytes) {
        constexpr int BufferSize = 32768;
        memoryFile.bytes = source.bytes;
        auto* buffer = static_cast<unsigned char*>(av_malloc(BufferSize));
        reader.reset(avio_alloc_context(buffer, BufferSize, 0, &memoryFile, &MemoryFile::Read, nullptr, &MemoryFile::Seek));
        context->pb = reader.get();
    } else if (!isRemote) {
        address = "file:" + address;
    }

    AVDictionary* options = nullptr;
    av_dict_set(&options, "format_whitelist", AllowedFormats, 0);
    av_dict_set(&options, "protocol_whitelist", isRemote ? "http,https,tcp,tls" : "file", 0);
    if (isRemote) av_dict_set(&options, "tls_verify", "1", 0);
    int error = avformat_open_input(&context, address.c_str(), nullptr, &options); // It frees the context if it fails.
    av_dict_free(&options);
    if (error) throw MediaError::LoadFailed;
    format.reset(context);
    if (avformat_find_stream_info(context, nullptr) < 0) throw MediaError::LoadFailed;
}

Decoder::Decoder(const MediaSource& source, Track track, const std::atomic<bool>& isAbandoned) : library(std::make_unique<Library>()) {
    Library& l = *library;
    l.Open(source, isAbandoned);
    int sound = l.FindStream(AVMEDIA_TYPE_AUDIO), picture = l.FindStream(AVMEDIA_TYPE_VIDEO);
    if (sound < 0 && picture < 0) throw MediaError::LoadFailed;
    l.streamIndex = track == Track::Sound ? sound : picture;
    l.DiscardOtherStreams();
    if (l.streamIndex >= 0) l.OpenCodec();
}

// Returns -1 if there is no such stream. A sound file's cover is no video.
int Decoder::Library::FindStream(AVMediaType type) const {
    int index = av_find_best_stream(format.get(), type, -1, -1, nullptr, 0);
    bool isCover = index >= 0 && format->streams[index]->disposition & AV_DISPOSITION_ATTACHED_PIC;
    return isCover ? -1 : index;
}

// HasBrokenOff needs the packets of all streams if the track does not state its length.
void Decoder::Library::DiscardOtherStreams() {
    bool statesLength = streamIndex < 0 || format->streams[streamIndex]->duration != AV_NOPTS_VALUE;
    if (!statesLength) return;
    for (unsigned i = 0; i < format->nb_streams; ++i)
        if (int(i) != streamIndex) format->streams[i]->discard = AVDISCARD_ALL;
}

void Decoder::Library::OpenCodec() {
    const AVStream& stream = *format->streams[streamIndex];
    const AVCodec* decoder = avcodec_find_decoder(stream.codecpar->codec_id);
    codec.reset(avcodec_alloc_context3(decoder));
    codec->max_pixels = MaxPixels;
    codec->pkt_timebase = stream.time_base;
    if (!decoder || avcodec_parameters_to_context(codec.get(), stream.codecpar) < 0 || avcodec_open2(codec.get(), decoder, nullptr) < 0)
        throw MediaError::DecodeFailed;
}

Decoder::~Decoder() = default;

bool Decoder::HasTrack() const { return library->streamIndex >= 0; }

double Decoder::Length() const { return library->format->duration > 0 ? double(library->format->duration) / AV_TIME_BASE : 0; }

void Decoder::Seek(double seconds) {
    Library& l = *library;
    l.startTime = std::max(seconds, 0.0);
    l.expectedTime = l.startTime;
    std::int64_t fileStart = l.format->start_time == AV_NOPTS_VALUE ? 0 : l.format->start_time;
    std::int64_t target = fileStart + std::int64_t(l.startTime * AV_TIME_BASE);
    avformat_seek_file(l.format.get(), -1, INT64_MIN, target, target, 0);
    if (l.codec) avcodec_flush_buffers(l.codec.get());
    l.resampler.reset();
    l.isDrained = false;
}

// A damaged packet is skipped. A file fails if all its packets are damaged, or if it breaks off.
bool Decoder::Library::NextFrame() {
    for (;;) {
        if (avcodec_receive_frame(codec.get(), frame.get()) == 0) {
            hasDecodedFrame = true;
            return true;
        }
        if (isDrained) {
            bool isAllDamaged = !hasDecodedFrame && startTime <= 0;
            if (isAllDamaged || HasBrokenOff()) throw MediaError::DecodeFailed;
            return false;
        }
        SendNextPacket();
    }
}

void Decoder::Library::SendNextPacket() {
    int error = av_read_frame(format.get(), packet.get());
    if (error < 0 && error != AVERROR_EOF) throw MediaError::DecodeFailed;
    if (error == AVERROR_EOF) { // The codec still holds some frames, which an empty packet releases.
        isDrained = true;
        avcodec_send_packet(codec.get(), nullptr);
    } else {
        NotePacketEnd();
        if (packet->stream_index == streamIndex) avcodec_send_packet(codec.get(), packet.get());
    }
    av_packet_unref(packet.get());
}

void Decoder::Library::NotePacketEnd() {
    if (packet->pts == AV_NOPTS_VALUE) return;
    double unit = av_q2d(format->streams[packet->stream_index]->time_base);
    lastPacketEnd = std::max(lastPacketEnd, (double(packet->pts) + double(packet->duration)) * unit);
}

// Returns whether the track has ended well before the end that the file states for it. A Matroska file states only the length of its
// longest track, so the packets of all tracks count there.
bool Decoder::Library::HasBrokenOff() const {
    constexpr double Tolerance = 0.5; // In seconds.
    const AVStream& stream = *format->streams[streamIndex];
    if (format->duration_estimation_method == AVFMT_DURATION_FROM_BITRATE) return false;
    if (stream.duration == AV_NOPTS_VALUE) return std::max(lastPacketEnd, startTime) < double(format->duration) / AV_TIME_BASE - Tolerance;
    return std::max(expectedTime, startTime) < double(stream.duration) * av_q2d(stream.time_base) - Tolerance;
}

double Decoder::Library::FrameTime() const {
    if (frame->best_effort_timestamp == AV_NOPTS_VALUE) return expectedTime;
    double fileStart = format->start_time == AV_NOPTS_VALUE ? 0 : double(format->start_time) / AV_TIME_BASE;
    return frame->best_effort_timestamp * av_q2d(format->streams[streamIndex]->time_base) - fileStart;
}

bool Decoder::Next(MediaPiece& piece) {
    Library& l = *library;
    while (l.streamIndex >= 0 && l.NextFrame()) {
        bool isPicture = l.codec->codec_type == AVMEDIA_TYPE_VIDEO;
        piece.time = l.FrameTime();
        bool isTaken = isPicture ? l.TakePicture(piece) : l.TakeSound(piece);
        if (isTaken) return true;
    }
    return l.resampler && l.TakeRestOfSound(piece);
}

bool Decoder::Library::TakePicture(MediaPiece& piece) {
    const AVStream& stream = *format->streams[streamIndex];
    piece.length = frame->pkt_duration * av_q2d(stream.time_base);
    if (piece.length <= 0) piece.length = DivideOrZero(1, float(av_q2d(stream.avg_frame_rate)));
    expectedTime = piece.time + piece.length;
    if (expectedTime <= startTime) return false;
    ConvertPicture(piece.pixels);
    return true;
}

static double SecondsOf(const std::vector<float>& stereoSamples) { return double(stereoSamples.size() / 2) / SoundRate; }

bool Decoder::Library::TakeSound(MediaPiece& piece) {
    FitResampler();
    Resample(piece.samples, frame->extended_data, frame->nb_samples);
    piece.length = SecondsOf(piece.samples);
    expectedTime = piece.time + piece.length;
    if (piece.time < startTime) {
        size_t skipped = std::min(size_t(std::lround((startTime - piece.time) * SoundRate)) * 2, piece.samples.size());
        piece.samples.erase(piece.samples.begin(), piece.samples.begin() + skipped);
        piece.time = startTime;
        piece.length = expectedTime - startTime;
    }
    return !piece.samples.empty();
}

bool Decoder::Library::TakeRestOfSound(MediaPiece& piece) {
    Resample(piece.samples, nullptr, 0);
    resampler.reset();
    piece.time = expectedTime;
    piece.length = SecondsOf(piece.samples);
    return !piece.samples.empty();
}

void Decoder::Library::FitResampler() {
    const AVFrame& f = *frame;
    if (resampler && f.sample_rate == resampledRate && f.ch_layout.nb_channels == resampledChannels && f.format == resampledFormat) return;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO, input = f.ch_layout;
    if (input.order == AV_CHANNEL_ORDER_UNSPEC) av_channel_layout_default(&input, f.ch_layout.nb_channels);
    SwrContext* context = nullptr;
    swr_alloc_set_opts2(&context, &stereo, AV_SAMPLE_FMT_FLT, SoundRate, &input, AVSampleFormat(f.format), f.sample_rate, 0, nullptr);
    resampler.reset(context);
    constexpr double FullLevel[] = {1, 1}; // A mono track plays at full level on both sides.
    if (context && input.nb_channels == 1) swr_set_matrix(context, FullLevel, 1);
    if (!context || swr_init(context) < 0) throw MediaError::DecodeFailed;
    resampledRate = f.sample_rate;
    resampledChannels = f.ch_layout.nb_channels;
    resampledFormat = f.format;
}

void Decoder::Library::Resample(std::vector<float>& samples, std::uint8_t** data, int count) {
    int maxFrames = std::max(swr_get_out_samples(resampler.get(), count), 0);
    samples.resize(size_t(maxFrames) * 2);
    auto* target = reinterpret_cast<std::uint8_t*>(samples.data());
    int frameCount = swr_convert(resampler.get(), &target, maxFrames, const_cast<const std::uint8_t**>(data), count);
    if (frameCount < 0) throw MediaError::DecodeFailed;
    samples.resize(size_t(frameCount) * 2);
}

// Returns the width of the current frame in square pixels.
int Decoder::Library::DisplayWidth() const {
    constexpr double MaxAspect = 4;
    AVRational pixelAspect = av_guess_sample_aspect_ratio(format.get(), format->streams[streamIndex], frame.get());
    double aspect = pixelAspect.num > 0 ? std::clamp(av_q2d(pixelAspect), 1 / MaxAspect, MaxAspect) : 1;
    return std::max(1, int(std::lround(frame->width * aspect)));
}

void Decoder::Library::ConvertPicture(Pixels& pixels) {
    const AVFrame& f = *frame;
    int width = DisplayWidth();
    scaler = sws_getCachedContext(scaler, f.width, f.height, AVPixelFormat(f.format), width, f.height, AV_PIX_FMT_RGBA, SWS_BILINEAR,
                                  nullptr, nullptr, nullptr);
    if (!scaler) throw MediaError::DecodeFailed;
    constexpr int NormalContrast = 1 << 16, NormalSaturation = 1 << 16;
    const int* matrix = sws_getCoefficients(f.colorspace);
    sws_setColorspaceDetails(scaler, matrix, f.color_range == AVCOL_RANGE_JPEG, matrix, true, 0, NormalContrast, NormalSaturation);

    pixels.width = width;
    pixels.height = f.height;
    pixels.isOpaque = true;
    constexpr size_t Padding = 128; // The library writes whole blocks, even past the end of the last row.
    size_t size = size_t(width) * f.height * 4;
    if (!buffers) buffers.emplace();
    pixels.rgba = buffers->Take(size + Padding);
    std::uint8_t* rows[] = {pixels.rgba.data()};
    int pitch[] = {width * 4};
    sws_scale(scaler, f.data, f.linesize, 0, f.height, rows, pitch);
    pixels.rgba.resize(size);
    for (int turns = QuarterTurnsOf(*format->streams[streamIndex]); turns > 0; --turns) TurnClockwise(pixels);
}

} // namespace engine
