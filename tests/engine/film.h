// Makes a small film: each picture as grey as its time, from black to white, and a tone of half the full height.
#pragma once
#include <array>
#include <cmath>
#include <stdexcept>
#include <string>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/display.h>
#include <libavutil/opt.h>
}

struct FilmOptions {
    double soundFrom = 0, soundUntil = 1e9;
    // The sound is missing between these two times.
    double gapFrom = 0, gapUntil = 0;
    // Makes every picture the red 224 32 32, as BT.709 encodes it.
    bool isRed709 = false;
    int pixelWidth = 1;
    // Marks the film as turned clockwise by a quarter, and makes the upper half of each stored picture white.
    bool isTurned = false;
};

class FilmMaker {
  public:
    // A second has this many pictures, and this many samples of sound.
    static constexpr int Size = 32, Pictures = 25, Rate = 48000;

    FilmMaker(const std::string& path, double seconds, bool hasPicture = true, bool hasSound = true, FilmOptions options = {})
        : options(options) {
        // An mp4 cannot hold this sound, so a film with sound is a Matroska file under any name.
        avformat_alloc_output_context2(&format, nullptr, path.ends_with(".mp4") && !hasSound ? "mp4" : "matroska", path.c_str());
        AVCodecContext* picture = hasPicture ? Add(AV_CODEC_ID_MPEG4) : nullptr;
        AVCodecContext* sound = hasSound ? Add(AV_CODEC_ID_PCM_S16LE) : nullptr;
        avio_open(&format->pb, path.c_str(), AVIO_FLAG_WRITE);
        av_opt_set(format->priv_data, "movflags", "faststart", 0);
        if (avformat_write_header(format, nullptr) < 0) throw std::runtime_error("no film can be written to " + path);
        for (int i = 0; i < int(seconds * Pictures); ++i) {
            if (picture) Picture(picture, i, int(255 * i / (seconds * Pictures)));
            bool isInGap = i >= options.gapFrom * Pictures && i < options.gapUntil * Pictures;
            if (sound && !isInGap && i >= options.soundFrom * Pictures && i < options.soundUntil * Pictures) Sound(sound, i);
        }
        for (AVCodecContext* codec : {picture, sound})
            if (codec) {
                Write(codec, nullptr);
                avcodec_free_context(&codec);
            }
        av_write_trailer(format);
        avio_closep(&format->pb);
        avformat_free_context(format);
    }

  private:
    AVCodecContext* Add(AVCodecID id) {
        AVCodecContext* codec = avcodec_alloc_context3(avcodec_find_encoder(id));
        bool isPicture = codec->codec_type == AVMEDIA_TYPE_VIDEO;
        if (isPicture) {
            codec->width = codec->height = Size;
            codec->pix_fmt = AV_PIX_FMT_YUV420P;
            codec->sample_aspect_ratio = {options.pixelWidth, 1};
            if (options.isRed709) codec->colorspace = AVCOL_SPC_BT709;
        } else {
            codec->sample_rate = Rate;
            codec->sample_fmt = AV_SAMPLE_FMT_S16;
            av_channel_layout_default(&codec->ch_layout, 2);
        }
        codec->time_base = {1, isPicture ? Pictures : Rate};
        codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        avcodec_open2(codec, nullptr, nullptr);
        AVStream* stream = avformat_new_stream(format, nullptr);
        avcodec_parameters_from_context(stream->codecpar, codec);
        stream->time_base = codec->time_base;
        stream->sample_aspect_ratio = codec->sample_aspect_ratio;
        if (options.isTurned) {
            std::uint8_t* matrix = av_stream_new_side_data(stream, AV_PKT_DATA_DISPLAYMATRIX, 9 * sizeof(std::int32_t));
            av_display_rotation_set(reinterpret_cast<std::int32_t*>(matrix), 90);
        }
        return codec;
    }

    void Picture(AVCodecContext* codec, int number, int grey) {
        AVFrame* frame = av_frame_alloc();
        frame->width = frame->height = Size;
        frame->format = codec->pix_fmt;
        frame->pts = number;
        av_frame_get_buffer(frame, 0);
        std::array planes = options.isRed709 ? std::array{79, 109, 212} : std::array{16 + grey * 219 / 255, 128, 128};
        for (int plane = 0; plane < 3; ++plane)
            std::fill_n(frame->data[plane], frame->linesize[plane] * (plane ? Size / 2 : Size), planes[plane]);
        if (options.isTurned) std::fill_n(frame->data[0], frame->linesize[0] * Size / 2, 235);
        Write(codec, frame);
        av_frame_free(&frame);
    }

    void Sound(AVCodecContext* codec, int number) {
        AVFrame* frame = av_frame_alloc();
        frame->nb_samples = Rate / Pictures;
        frame->format = codec->sample_fmt;
        frame->pts = number * frame->nb_samples;
        av_channel_layout_copy(&frame->ch_layout, &codec->ch_layout);
        av_frame_get_buffer(frame, 0);
        auto* samples = reinterpret_cast<std::int16_t*>(frame->data[0]);
        for (int i = 0; i < frame->nb_samples * 2; ++i)
            samples[i] = std::int16_t(16384 * std::sin((frame->pts + i / 2) * 440 * 2 * M_PI / Rate));
        Write(codec, frame);
        av_frame_free(&frame);
    }

    void Write(AVCodecContext* codec, AVFrame* frame) {
        avcodec_send_frame(codec, frame);
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(codec, packet) == 0) {
            AVStream* stream = format->streams[codec->codec_type == AVMEDIA_TYPE_VIDEO ? 0 : format->nb_streams - 1];
            packet->stream_index = stream->index;
            av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
            av_interleaved_write_frame(format, packet);
        }
        av_packet_free(&packet);
    }

    FilmOptions options;
    AVFormatContext* format = nullptr;
};
