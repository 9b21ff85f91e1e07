/*
 * Encodes sound, and pictures if there are any, into a media file through the FFmpeg libraries.
 * WriteMedia opens the tracks before it writes the header, since the header describes their
 * streams; then come the frames, the sound and the trailer. Each track is ended with a null frame,
 * which brings out what its encoder still holds. Errors travel as strings until WriteMedia turns
 * them into a ContentError for the file.
 */
#include "tools/content/media_file.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <memory>

namespace content {

namespace {

// Lets unique_ptr release the library's objects, also when an error unwinds. The free functions
// want the address of a pointer, and the by-value parameter provides one.
struct Deleter {
    void operator()(AVFormatContext* file) const {
        // Freeing the context does not close the file beneath it, so that comes first.
        if (file->pb) avio_closep(&file->pb);
        avformat_free_context(file);
    }

    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }

    void operator()(AVFrame* frame) const { av_frame_free(&frame); }

    void operator()(AVPacket* packet) const { av_packet_free(&packet); }

    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Owned = std::unique_ptr<T, Deleter>;

} // namespace

// Throws the library's description of the error, if there is one.
static void Check(int result) {
    // The library reports errors as negative numbers; zero and above mean success.
    if (result >= 0) return;
    char text[AV_ERROR_MAX_STRING_SIZE];
    throw std::string(av_make_error_string(text, sizeof text, result));
}

namespace {

// One track of the file, with its encoder.
class Track {
  public:
    // The stream belongs to the file's context and is freed with it, so Add must not be called
    // after that.
    Track(AVFormatContext* file, AVCodecID id) : file(file), stream(avformat_new_stream(file, nullptr)) {
        const AVCodec* encoder = avcodec_find_encoder(id);
        if (!encoder) throw std::string("no encoder for ") + avcodec_get_name(id);
        codec.reset(avcodec_alloc_context3(encoder));
        // Some containers keep the codec's setup once in the file header, and the encoder has to
        // know this before it is opened.
        if (file->oformat->flags & AVFMT_GLOBALHEADER) codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        codec->flags |= AV_CODEC_FLAG_BITEXACT; // The same recipe must give the same bytes.
    }

    // Call this once the codec's settings are complete.
    void Open() {
        Check(avcodec_open2(codec.get(), nullptr, nullptr));
        // Opening fills in values that the container needs, such as the codec's setup data, so the
        // copy comes after it.
        avcodec_parameters_from_context(stream->codecpar, codec.get());
        stream->time_base = codec->time_base;
    }

    // Null ends the track.
    void Add(const AVFrame* frame) {
        Check(avcodec_send_frame(codec.get(), frame));
        Owned<AVPacket> packet(av_packet_alloc());
        // A frame may yield no packet or several, because encoders hold frames back. The loop
        // takes what is ready before the next frame is sent.
        while (avcodec_receive_packet(codec.get(), packet.get()) == 0) {
            // Writing the header may change the stream's time base. If it became 1/12288, time 1
            // of a 1/24 track would turn into 512.
            av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
            packet->stream_index = stream->index;
            // This call takes over the packet's data and leaves it blank, so the loop can use it
            // again.
            Check(av_interleaved_write_frame(file, packet.get()));
        }
    }

    Owned<AVCodecContext> codec;

  private:
    AVFormatContext* file;
    AVStream* stream;
};

} // namespace

static std::unique_ptr<Track> OpenPictureTrack(AVFormatContext* file, const Frames& frames) {
    auto track = std::make_unique<Track>(file, AV_CODEC_ID_H264);
    AVCodecContext& codec = *track->codec;
    codec.width = frames.width;
    codec.height = frames.height;
    codec.pix_fmt = AV_PIX_FMT_YUV420P;
    // One tick is one frame, so AddFrames can use the frame's index as its time.
    codec.time_base = {1, FilmRate};
    codec.framerate = {FilmRate, 1};
    codec.bit_rate = 600'000;
    // At least one key frame a second lets a player seek without decoding from far back.
    codec.gop_size = FilmRate;
    av_opt_set(codec.priv_data, "preset", "veryfast", 0);
    track->Open();
    return track;
}

static std::unique_ptr<Track> OpenSoundTrack(AVFormatContext* file, AVCodecID id, int channels) {
    constexpr int BitRatePerChannel = 64'000;
    auto track = std::make_unique<Track>(file, id);
    AVCodecContext& codec = *track->codec;
    // Planar floats: each channel has a plane of its own, which AddSound fills.
    codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
    codec.sample_rate = SoundRate;
    codec.time_base = {1, SoundRate};
    av_channel_layout_default(&codec.ch_layout, channels);
    codec.bit_rate = channels * BitRatePerChannel;
    track->Open();
    return track;
}

static void AddSound(Track& track, const Audio& sound) {
    constexpr int DefaultFrameSize = 1024; // For codecs that take frames of any size.
    // The encoder sets its frame size when it is opened. At 1024, two seconds of 88200 samples
    // make 86 full frames and a last one of 136.
    int frameSize = track.codec->frame_size ? track.codec->frame_size : DefaultFrameSize;
    int length = int(sound.FrameCount());
    for (int start = 0; start < length; start += frameSize) {
        Owned<AVFrame> frame(av_frame_alloc());
        frame->nb_samples = std::min(frameSize, length - start);
        frame->format = track.codec->sample_fmt;
        frame->sample_rate = SoundRate;
        frame->ch_layout = track.codec->ch_layout;
        frame->pts = start;
        av_frame_get_buffer(frame.get(), 0);
        for (int channel = 0; channel < sound.channels; ++channel) {
            auto* target = reinterpret_cast<float*>(frame->data[channel]);
            // Splits alternating channels: in stereo, sample 5 of the right channel is
            // samples[11].
            for (int i = 0; i < frame->nb_samples; ++i) target[i] = sound.samples[size_t(start + i) * sound.channels + channel];
        }
        track.Add(frame.get());
    }
    track.Add(nullptr);
}

static void AddFrames(Track& track, const Frames& frames) {
    // The size stays the same; only the pixel format is converted.
    Owned<SwsContext> scaler(sws_getContext(frames.width, frames.height, AV_PIX_FMT_BGRA, frames.width, frames.height, AV_PIX_FMT_YUV420P,
                                            SWS_BILINEAR, nullptr, nullptr, nullptr));
    Owned<AVFrame> frame;
    for (int i = 0; i < frames.count; ++i) {
        if (const unsigned char* pixels = frames.draw(i)) {
            // A new picture gets a new frame, as the encoder may still refer to the old one's
            // buffer. After a null the previous frame is sent again with a later time, so the
            // first draw must return pixels.
            frame.reset(av_frame_alloc());
            frame->width = frames.width;
            frame->height = frames.height;
            frame->format = AV_PIX_FMT_YUV420P;
            av_frame_get_buffer(frame.get(), 0);
            int stride = frames.width * 4;
            sws_scale(scaler.get(), &pixels, &stride, 0, frames.height, frame->data, frame->linesize);
        }
        frame->pts = i;
        track.Add(frame.get());
    }
    track.Add(nullptr);
}

void WriteMedia(const Path& file, const Audio& sound, const Frames& frames) try {
    create_directories(file.parent_path());
    // The prefix keeps the extension, from which the library chooses the container. Since the new
    // file lies in the same folder, the rename puts it in place only when it is complete.
    Path temporary = file.parent_path() / ("new." + file.filename().string());
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* context = nullptr;
    Check(avformat_alloc_output_context2(&context, nullptr, nullptr, temporary.c_str()));
    Owned<AVFormatContext> output(context);
    output->flags |= AVFMT_FLAG_BITEXACT;

    bool isFilm = frames.count > 0;
    std::unique_ptr<Track> pictureTrack = isFilm ? OpenPictureTrack(context, frames) : nullptr;
    std::unique_ptr<Track> soundTrack = OpenSoundTrack(context, isFilm ? AV_CODEC_ID_AAC : AV_CODEC_ID_VORBIS, sound.channels);

    Check(avio_open(&output->pb, temporary.c_str(), AVIO_FLAG_WRITE));
    Check(avformat_write_header(context, nullptr));
    if (isFilm) AddFrames(*pictureTrack, frames);
    AddSound(*soundTrack, sound);
    Check(av_write_trailer(context));
    // It must be closed before the rename, so that buffered bytes reach it.
    output.reset(); // This closes the file.
    rename(temporary, file);
} catch (const std::string& error) {
    throw ContentError{file, 1, error};
}

} // namespace content
