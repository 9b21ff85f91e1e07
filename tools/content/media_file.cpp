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

struct Free {
    void operator()(AVFormatContext* file) const {
        if (file->pb) avio_closep(&file->pb);
        avformat_free_context(file);
    }

    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }

    void operator()(AVFrame* frame) const { av_frame_free(&frame); }

    void operator()(AVPacket* packet) const { av_packet_free(&packet); }

    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
template <class T> using Owned = std::unique_ptr<T, Free>;

class Track {
  public:
    Track(AVFormatContext* file, AVCodecID id) : file(file), stream(avformat_new_stream(file, nullptr)) {
        const AVCodec* kind = avcodec_find_encoder(id);
        if (!kind) throw std::string("no encoder for ") + avcodec_get_name(id);
        codec.reset(avcodec_alloc_context3(kind));
        if (file->oformat->flags & AVFMT_GLOBALHEADER) codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        codec->flags |= AV_CODEC_FLAG_BITEXACT; // the same recipe makes the same bytes
    }

    void Open() {
        if (int error = avcodec_open2(codec.get(), nullptr, nullptr)) throw Text(error);
        avcodec_parameters_from_context(stream->codecpar, codec.get());
        stream->time_base = codec->time_base;
    }

    void Add(const AVFrame* frame) { // none: that was all
        if (int error = avcodec_send_frame(codec.get(), frame)) throw Text(error);
        Owned<AVPacket> packet(av_packet_alloc());
        while (!avcodec_receive_packet(codec.get(), packet.get())) {
            av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
            packet->stream_index = stream->index;
            if (int error = av_interleaved_write_frame(file, packet.get())) throw Text(error);
        }
    }

    static std::string Text(int error) {
        char text[AV_ERROR_MAX_STRING_SIZE];
        return av_make_error_string(text, sizeof text, error);
    }

    Owned<AVCodecContext> codec;

  private:
    AVFormatContext* file;
    AVStream* stream;
};

void AddSound(Track& track, const std::vector<float>& sound) {
    int step = track.codec->frame_size ? track.codec->frame_size : 1024;
    for (int at = 0; at < int(sound.size()); at += step) {
        Owned<AVFrame> frame(av_frame_alloc());
        frame->nb_samples = std::min<int>(step, int(sound.size()) - at);
        frame->format = track.codec->sample_fmt;
        frame->sample_rate = SoundRate;
        frame->ch_layout = track.codec->ch_layout;
        frame->pts = at;
        av_frame_get_buffer(frame.get(), 0);
        std::copy_n(&sound[at], frame->nb_samples, reinterpret_cast<float*>(frame->data[0]));
        track.Add(frame.get());
    }
    track.Add(nullptr);
}

void AddFrames(Track& track, const Frames& frames) {
    Owned<SwsContext> scaler(sws_getContext(frames.width, frames.height, AV_PIX_FMT_BGRA, frames.width, frames.height, AV_PIX_FMT_YUV420P,
                                            SWS_BILINEAR, nullptr, nullptr, nullptr));
    Owned<AVFrame> frame;
    for (int i = 0; i < frames.count; ++i) {
        if (const unsigned char* pixels = frames.draw(i)) {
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

} // namespace

void WriteMedia(const Path& file, const std::vector<float>& sound, const Frames& frames) try {
    create_directories(file.parent_path());
    Path next = file.parent_path() / ("new." + file.filename().string());
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* made = nullptr;
    if (int error = avformat_alloc_output_context2(&made, nullptr, nullptr, next.c_str()); error < 0) throw Track::Text(error);
    Owned<AVFormatContext> out(made);
    out->flags |= AVFMT_FLAG_BITEXACT;

    std::unique_ptr<Track> picture;
    if (frames.count) {
        picture = std::make_unique<Track>(made, AV_CODEC_ID_H264);
        AVCodecContext& codec = *picture->codec;
        codec.width = frames.width;
        codec.height = frames.height;
        codec.pix_fmt = AV_PIX_FMT_YUV420P;
        codec.time_base = {1, FilmRate};
        codec.framerate = {FilmRate, 1};
        codec.bit_rate = 600'000;
        codec.gop_size = FilmRate;
        av_opt_set(codec.priv_data, "preset", "veryfast", 0);
        picture->Open();
    }
    Track voice(made, frames.count ? AV_CODEC_ID_AAC : AV_CODEC_ID_VORBIS);
    voice.codec->sample_fmt = AV_SAMPLE_FMT_FLTP;
    voice.codec->sample_rate = SoundRate;
    voice.codec->time_base = {1, SoundRate};
    voice.codec->ch_layout = AV_CHANNEL_LAYOUT_MONO;
    voice.codec->bit_rate = 64'000;
    voice.Open();

    if (int error = avio_open(&out->pb, next.c_str(), AVIO_FLAG_WRITE); error < 0) throw Track::Text(error);
    if (int error = avformat_write_header(made, nullptr); error < 0) throw Track::Text(error);
    if (picture) AddFrames(*picture, frames);
    AddSound(voice, sound);
    if (int error = av_write_trailer(made)) throw Track::Text(error);
    out.reset();
    rename(next, file);
} catch (const std::string& error) {
    throw ContentError{file, 1, error};
}

} // namespace content
