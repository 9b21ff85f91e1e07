#include "engine/media/decoder.h"
#include <algorithm>
#include <cmath>
#include <cstring>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace engine {

namespace {

template <auto Free> struct Freed {
    template <class T> void operator()(T* owned) const { Free(&owned); }
};

void FreeReader(AVIOContext** reader) {
    av_freep(&(*reader)->buffer);
    avio_context_free(reader);
}

// A file in memory, as the library reads it.
struct Bytes {
    std::shared_ptr<const std::string> all;
    std::int64_t at = 0;

    static int Read(void* self, std::uint8_t* to, int size) {
        Bytes& bytes = *static_cast<Bytes*>(self);
        std::int64_t count = std::min<std::int64_t>(size, std::int64_t(bytes.all->size()) - bytes.at);
        if (count <= 0) return AVERROR_EOF;
        std::memcpy(to, bytes.all->data() + bytes.at, count);
        bytes.at += count;
        return int(count);
    }

    static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
        Bytes& bytes = *static_cast<Bytes*>(self);
        std::int64_t size = std::int64_t(bytes.all->size());
        if (whence & AVSEEK_SIZE) return size;
        std::int64_t to = offset + (whence == SEEK_CUR ? bytes.at : whence == SEEK_END ? size : 0);
        if (to < 0 || to > size) return AVERROR(EINVAL);
        bytes.at = to;
        return to;
    }
};

// A list of other files is no media file: nothing but what was asked for is opened.
constexpr const char* Formats = "mov,matroska,webm,ogg,mp3,wav,aac,flac,avi,mpegts";
constexpr int MostPixels = 4096 * 4096;

// Returns how many quarter turns clockwise make the stored picture upright.
int QuarterTurnsOf(const AVStream& stream) {
    const std::uint8_t* matrix = av_stream_get_side_data(&stream, AV_PKT_DATA_DISPLAYMATRIX, nullptr);
    double degrees = matrix ? -av_display_rotation_get(reinterpret_cast<const std::int32_t*>(matrix)) : 0;
    return std::isfinite(degrees) ? int(std::lround(degrees / 90) + 4) % 4 : 0;
}

void TurnClockwise(Pixels& pixels) {
    auto turned = pixels.rgba;
    size_t width = pixels.width;
    size_t height = pixels.height;
    for (size_t y = 0; y < height; ++y)
        for (size_t x = 0; x < width; ++x) std::memcpy(&turned[(x * height + height - 1 - y) * 4], &pixels.rgba[(y * width + x) * 4], 4);
    pixels.rgba = std::move(turned);
    std::swap(pixels.width, pixels.height);
}

} // namespace

struct Decoder::Library {
    Bytes bytes;
    std::unique_ptr<AVIOContext, Freed<FreeReader>> reader; // This must outlive the format.
    std::unique_ptr<AVFormatContext, Freed<avformat_close_input>> format;
    std::unique_ptr<AVCodecContext, Freed<avcodec_free_context>> codec;
    std::unique_ptr<AVPacket, Freed<av_packet_free>> packet{av_packet_alloc()};
    std::unique_ptr<AVFrame, Freed<av_frame_free>> frame{av_frame_alloc()};
    std::unique_ptr<SwrContext, Freed<swr_free>> resampler;
    SwsContext* scaler = nullptr;
    int track = -1, resampledRate = 0, resampledChannels = 0, resampledFormat = -1;
    double from = 0, next = 0; // The start of the wanted part, and the expected time of a piece without a timestamp.
    bool any = false, isDrained = false;
    double readUntil = 0; // This is the latest end of a packet of any track.

    ~Library() { sws_freeContext(scaler); }

    void Open(const MediaSource& source, const std::atomic<bool>& abandoned);
    bool NextFrame();
    bool HasBrokenOff() const;
    void NotePacketEnd();
    double FrameTime() const;
    void FitResampler(); // Matches the resampler to the current frame.
    void Resample(std::vector<float>& samples, std::uint8_t** data, int count);
    int ShownWidth() const;
    void Picture(Pixels& pixels);
    // These read the current frame. They return false if it ends before the wanted part.
    bool TakePicture(MediaPiece& piece);
    bool TakeSound(MediaPiece& piece);
    // Reads the last samples, which the resampler holds back. Without them, a loop would click.
    bool TakeRestOfSound(MediaPiece& piece);
};

void Decoder::Library::Open(const MediaSource& source, const std::atomic<bool>& abandoned) {
    av_log_set_level(AV_LOG_FATAL); // Whoever opens a file reports its errors.
    AVFormatContext* opening = avformat_alloc_context();
    opening->interrupt_callback = {[](void* flag) { return int(*static_cast<const std::atomic<bool>*>(flag)); },
                                   const_cast<std::atomic<bool>*>(&abandoned)};
    std::string address = source.address;
    bool isRemote = address.starts_with("http://") || address.starts_with("https://");
    if (source.bytes) {
        bytes.all = source.bytes;
        constexpr int size = 32768;
        reader.reset(
            avio_alloc_context(static_cast<unsigned char*>(av_malloc(size)), size, 0, &bytes, &Bytes::Read, nullptr, &Bytes::Seek));
        opening->pb = reader.get();
    } else if (!isRemote) address = "file:" + address;

    AVDictionary* options = nullptr;
    av_dict_set(&options, "format_whitelist", Formats, 0);
    av_dict_set(&options, "protocol_whitelist", isRemote ? "http,https,tcp,tls" : "file", 0);
    if (isRemote) av_dict_set(&options, "tls_verify", "1", 0);
    int failed = avformat_open_input(&opening, address.c_str(), nullptr, &options); // This frees the context if it fails.
    av_dict_free(&options);
    if (failed) throw MediaError::LoadFailed;
    format.reset(opening);
    if (avformat_find_stream_info(opening, nullptr) < 0) throw MediaError::LoadFailed;
}

Decoder::Decoder(const MediaSource& source, Track track, const std::atomic<bool>& abandoned) : library(std::make_unique<Library>()) {
    Library& l = *library;
    l.Open(source, abandoned);
    auto find = [&l](AVMediaType type) {
        int found = av_find_best_stream(l.format.get(), type, -1, -1, nullptr, 0);
        bool isCover = found >= 0 && l.format->streams[found]->disposition & AV_DISPOSITION_ATTACHED_PIC;
        return isCover ? -1 : found;
    };
    int sound = find(AVMEDIA_TYPE_AUDIO), picture = find(AVMEDIA_TYPE_VIDEO);
    if (sound < 0 && picture < 0) throw MediaError::LoadFailed;
    l.track = track == Track::Sound ? sound : picture;
    bool statesLength = l.track < 0 || l.format->streams[l.track]->duration != AV_NOPTS_VALUE; // Else see HasBrokenOff.
    for (unsigned i = 0; statesLength && i < l.format->nb_streams; ++i)
        if (int(i) != l.track) l.format->streams[i]->discard = AVDISCARD_ALL;
    if (l.track < 0) return;

    const AVCodecParameters* parameters = l.format->streams[l.track]->codecpar;
    const AVCodec* codec = avcodec_find_decoder(parameters->codec_id);
    l.codec.reset(avcodec_alloc_context3(codec));
    l.codec->max_pixels = MostPixels;
    l.codec->pkt_timebase = l.format->streams[l.track]->time_base;
    if (!codec || avcodec_parameters_to_context(l.codec.get(), parameters) < 0 || avcodec_open2(l.codec.get(), codec, nullptr) < 0)
        throw MediaError::DecodeFailed;
}

Decoder::~Decoder() = default;

bool Decoder::HasTrack() const { return library->track >= 0; }

double Decoder::Length() const { return library->format->duration > 0 ? double(library->format->duration) / AV_TIME_BASE : 0; }

void Decoder::Seek(double seconds) {
    Library& l = *library;
    l.from = l.next = std::max(seconds, 0.0);
    std::int64_t start = l.format->start_time == AV_NOPTS_VALUE ? 0 : l.format->start_time;
    avformat_seek_file(l.format.get(), -1, INT64_MIN, start + std::int64_t(l.from * AV_TIME_BASE),
                       start + std::int64_t(l.from * AV_TIME_BASE), 0);
    if (l.codec) avcodec_flush_buffers(l.codec.get());
    l.resampler.reset();
    l.isDrained = false;
}

// A damaged packet costs its own moment only; a file of nothing else fails, and so does one that breaks off.
bool Decoder::Library::NextFrame() {
    for (;;) {
        int got = avcodec_receive_frame(codec.get(), frame.get());
        if (got == 0) {
            any = true;
            return true;
        }
        if (isDrained) {
            if ((!any && from <= 0) || HasBrokenOff()) throw MediaError::DecodeFailed;
            return false;
        }
        int read = av_read_frame(format.get(), packet.get());
        if (read < 0 && read != AVERROR_EOF) throw MediaError::DecodeFailed;
        if (read < 0) { // At the end of the file, the decoder still holds some frames.
            isDrained = true;
            avcodec_send_packet(codec.get(), nullptr);
        } else {
            NotePacketEnd();
            if (packet->stream_index == track) avcodec_send_packet(codec.get(), packet.get());
        }
        av_packet_unref(packet.get());
    }
}

void Decoder::Library::NotePacketEnd() {
    if (packet->pts == AV_NOPTS_VALUE) return;
    double unit = av_q2d(format->streams[packet->stream_index]->time_base);
    readUntil = std::max(readUntil, (double(packet->pts) + double(packet->duration)) * unit);
}

// Returns whether the track has ended well before the end that the file states for it. A Matroska file states only the length
// of its longest track, so there the packets of all tracks count.
bool Decoder::Library::HasBrokenOff() const {
    constexpr double Tolerance = 0.5; // In seconds.
    const AVStream& stream = *format->streams[track];
    if (format->duration_estimation_method == AVFMT_DURATION_FROM_BITRATE) return false;
    if (stream.duration == AV_NOPTS_VALUE) return std::max(readUntil, from) < double(format->duration) / AV_TIME_BASE - Tolerance;
    return std::max(next, from) < double(stream.duration) * av_q2d(stream.time_base) - Tolerance;
}

double Decoder::Library::FrameTime() const {
    if (frame->best_effort_timestamp == AV_NOPTS_VALUE) return next;
    double start = format->start_time == AV_NOPTS_VALUE ? 0 : double(format->start_time) / AV_TIME_BASE;
    return frame->best_effort_timestamp * av_q2d(format->streams[track]->time_base) - start;
}

bool Decoder::Next(MediaPiece& piece) {
    Library& l = *library;
    while (l.track >= 0 && l.NextFrame()) {
        const bool isPicture = l.codec->codec_type == AVMEDIA_TYPE_VIDEO;
        piece.time = l.FrameTime();
        if (isPicture ? l.TakePicture(piece) : l.TakeSound(piece)) return true;
    }
    return l.resampler && l.TakeRestOfSound(piece);
}

bool Decoder::Library::TakePicture(MediaPiece& piece) {
    const AVStream& stream = *format->streams[track];
    piece.length = frame->pkt_duration * av_q2d(stream.time_base);
    if (piece.length <= 0) piece.length = DivideOrZero(1, float(av_q2d(stream.avg_frame_rate)));
    next = piece.time + piece.length;
    if (next <= from) return false;
    Picture(piece.pixels);
    return true;
}

static double SecondsOf(const std::vector<float>& stereoSamples) { return double(stereoSamples.size() / 2) / SoundRate; }

bool Decoder::Library::TakeSound(MediaPiece& piece) {
    FitResampler();
    Resample(piece.samples, frame->extended_data, frame->nb_samples);
    piece.length = SecondsOf(piece.samples);
    next = piece.time + piece.length;
    if (piece.time < from) {
        size_t early = std::min(size_t(std::lround((from - piece.time) * SoundRate)) * 2, piece.samples.size());
        piece.samples.erase(piece.samples.begin(), piece.samples.begin() + early);
        piece.time = from;
        piece.length = next - from;
    }
    return !piece.samples.empty();
}

bool Decoder::Library::TakeRestOfSound(MediaPiece& piece) {
    Resample(piece.samples, nullptr, 0);
    resampler.reset();
    piece.time = next;
    piece.length = SecondsOf(piece.samples);
    return !piece.samples.empty();
}

void Decoder::Library::FitResampler() {
    const AVFrame& f = *frame;
    if (resampler && f.sample_rate == resampledRate && f.ch_layout.nb_channels == resampledChannels && f.format == resampledFormat) return;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO, given = f.ch_layout;
    if (given.order == AV_CHANNEL_ORDER_UNSPEC) av_channel_layout_default(&given, f.ch_layout.nb_channels);
    SwrContext* made = nullptr;
    swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_FLT, SoundRate, &given, AVSampleFormat(f.format), f.sample_rate, 0, nullptr);
    resampler.reset(made);
    constexpr double full[] = {1, 1}; // A mono track plays at full level on both sides.
    if (made && given.nb_channels == 1) swr_set_matrix(made, full, 1);
    if (!made || swr_init(made) < 0) throw MediaError::DecodeFailed;
    resampledRate = f.sample_rate;
    resampledChannels = f.ch_layout.nb_channels;
    resampledFormat = f.format;
}

void Decoder::Library::Resample(std::vector<float>& samples, std::uint8_t** data, int count) {
    int room = std::max(swr_get_out_samples(resampler.get(), count), 0);
    samples.resize(size_t(room) * 2);
    auto* to = reinterpret_cast<std::uint8_t*>(samples.data());
    int got = swr_convert(resampler.get(), &to, room, const_cast<const std::uint8_t**>(data), count);
    if (got < 0) throw MediaError::DecodeFailed;
    samples.resize(size_t(got) * 2);
}

// Returns the width of the present frame in square pixels.
int Decoder::Library::ShownWidth() const {
    constexpr double MostStretch = 4;
    AVRational shape = av_guess_sample_aspect_ratio(format.get(), format->streams[track], frame.get());
    double stretch = shape.num > 0 ? std::clamp(av_q2d(shape), 1 / MostStretch, MostStretch) : 1;
    return std::max(1, int(std::lround(frame->width * stretch)));
}

void Decoder::Library::Picture(Pixels& pixels) {
    const AVFrame& f = *frame;
    int width = ShownWidth();
    scaler = sws_getCachedContext(scaler, f.width, f.height, AVPixelFormat(f.format), width, f.height, AV_PIX_FMT_RGBA, SWS_BILINEAR,
                                  nullptr, nullptr, nullptr);
    if (!scaler) throw MediaError::DecodeFailed;
    constexpr int Unchanged = 1 << 16; // Of contrast and saturation.
    const int* matrix = sws_getCoefficients(f.colorspace);
    sws_setColorspaceDetails(scaler, matrix, f.color_range == AVCOL_RANGE_JPEG, matrix, true, 0, Unchanged, Unchanged);

    pixels.width = width;
    pixels.height = f.height;
    pixels.isOpaque = true;
    size_t size = size_t(width) * f.height * 4;
    pixels.rgba.resize(size + 128); // The library writes whole blocks, even past the end of the last row.
    std::uint8_t* rows[] = {pixels.rgba.data()};
    int pitch[] = {width * 4};
    sws_scale(scaler, f.data, f.linesize, 0, f.height, rows, pitch);
    pixels.rgba.resize(size);
    for (int turns = QuarterTurnsOf(*format->streams[track]); turns > 0; --turns) TurnClockwise(pixels);
}

} // namespace engine
