// Makes a film of a template and a piece of music:  cinema tools/films/regatta.yaml music/lobby 7 content/ui_regatta/regatta.mp4
// Its pictures come from the game's own painter, so that a film is changed like any other view.
#include "AudioClip.h"
#include "Stage.h"
#include "Templates.h"
#include "View.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

using namespace std;
using namespace Rivu;

namespace {
constexpr int WIDTH = 848, HEIGHT = 480, RATE = 25;

void Check(int result, const char *what)
{
	if(result < 0)
		throw Error(Text(what) + " failed");
}

// One stream of the film: frames go in, packets into the file.
struct Track {
	Track(AVFormatContext *film, const char *name)
		: film(film), stream(avformat_new_stream(film, nullptr)), codec(avcodec_alloc_context3(avcodec_find_encoder_by_name(name)))
	{
		if(film->oformat->flags & AVFMT_GLOBALHEADER)
			codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
	}

	~Track() { avcodec_free_context(&codec); }

	void Open()
	{
		Check(avcodec_open2(codec, nullptr, nullptr), "the codec");
		Check(avcodec_parameters_from_context(stream->codecpar, codec), "the stream");
		stream->time_base = codec->time_base;
	}

	void Write(AVFrame *frame)
	{
		Check(avcodec_send_frame(codec, frame), "a frame");
		AVPacket *packet = av_packet_alloc();
		while(!avcodec_receive_packet(codec, packet)) {
			av_packet_rescale_ts(packet, codec->time_base, stream->time_base);
			packet->stream_index = stream->index;
			Check(av_interleaved_write_frame(film, packet), "writing");
		}
		av_packet_free(&packet);
	}

	AVFormatContext *film;
	AVStream *stream;
	AVCodecContext *codec;
};

void Make(const Text &view, const Text &music, float seconds, const char *file)
{
	Stage stage(&Window::Open(1136, 640));
	stage.Enter("none");
	Instantiate(*Templates::Read(view));

	AVFormatContext *film = nullptr;
	struct Freed {
		AVFormatContext *&film;
		~Freed() { avformat_free_context(film); }
	} freed{film};
	Check(avformat_alloc_output_context2(&film, nullptr, nullptr, file), "the file");
	Track pictures(film, "libx264"), sound(film, "aac");
	AVCodecContext *p = pictures.codec, *s = sound.codec;
	p->width = WIDTH;
	p->height = HEIGHT;
	p->time_base = {1, RATE};
	p->pix_fmt = AV_PIX_FMT_YUV420P;
	av_opt_set(p->priv_data, "crf", "30", 0);
	av_opt_set(p->priv_data, "tune", "animation", 0);
	av_opt_set(p->priv_data, "preset", "veryslow", 0);
	AudioClip::Samples notes = AudioClip::ByName(music)->Read();
	s->sample_rate = notes.rate;
	av_channel_layout_default(&s->ch_layout, notes.channels);
	s->sample_fmt = AV_SAMPLE_FMT_FLTP;
	s->bit_rate = 64000;
	s->time_base = {1, notes.rate};
	pictures.Open();
	sound.Open();
	Check(avio_open(&film->pb, file, AVIO_FLAG_WRITE), "the file");
	Check(avformat_write_header(film, nullptr), "the file");

	SwsContext *scale = sws_getContext(1136, 640, AV_PIX_FMT_RGBA, WIDTH, HEIGHT, AV_PIX_FMT_YUV420P, SWS_LANCZOS, nullptr, nullptr,
		nullptr);
	AVFrame *frame = av_frame_alloc(), *part = av_frame_alloc();
	frame->format = AV_PIX_FMT_YUV420P;
	frame->width = WIDTH;
	frame->height = HEIGHT;
	Check(av_frame_get_buffer(frame, 0), "memory");
	part->format = AV_SAMPLE_FMT_FLTP;
	Check(av_channel_layout_copy(&part->ch_layout, &s->ch_layout), "memory");
	part->sample_rate = notes.rate;
	part->nb_samples = s->frame_size;
	Check(av_frame_get_buffer(part, 0), "memory");
	int64_t heard = 0, all = int64_t(seconds * float(notes.rate));
	for(int i = 0; i < int(seconds * RATE); ++i) {
		App::RunFrame(1.f / RATE);
		stage.window->Show(stage.painter);
		Pixels picture = stage.window->Picture();
		const uint8_t *rows[] = {reinterpret_cast<const uint8_t *>(picture.data.data())};
		int widths[] = {picture.width * 4};
		Check(av_frame_make_writable(frame), "memory");
		sws_scale(scale, rows, widths, 0, picture.height, frame->data, frame->linesize);
		frame->pts = i;
		pictures.Write(frame);
		for(; heard * RATE < int64_t(i + 1) * notes.rate; heard += part->nb_samples) {
			Check(av_frame_make_writable(part), "memory");
			for(int c = 0; c < notes.channels; ++c) {
				for(int n = 0; n < part->nb_samples; ++n) {
					int64_t at = heard + n;
					// The sound fades out in the last second.
					float loud = clamp(float(all - at) / float(notes.rate), 0.f, 1.f) / 32768;
					reinterpret_cast<float *>(part->data[c])[n] = loud * notes.data[size_t(at * notes.channels + c) % notes.data.size()];
				}
			}
			part->pts = heard;
			sound.Write(part);
		}
	}
	pictures.Write(nullptr);
	sound.Write(nullptr);
	Check(av_write_trailer(film), "the file");
	avio_closep(&film->pb);
	av_frame_free(&frame);
	av_frame_free(&part);
	sws_freeContext(scale);
}
}

int main(int count, char **words)
{
	if(count != 5) {
		fprintf(stderr, "cinema <template> <music> <seconds> <file.mp4>\n");
		return 1;
	}
	av_log_set_level(AV_LOG_WARNING);
	return !RunGuarded("film", [&] { Make(words[1], words[2], stof(words[3]), words[4]); }) &&
		fprintf(stderr, "%s\n", Log::TakeLines().back().c_str());
}
