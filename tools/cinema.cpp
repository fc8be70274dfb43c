// Makes a film of a template and a piece of music:  cinema tools/films/regatta.yaml bg_lobby 7 content/ui_regatta/regatta.mp4 40
// The last number says how coarse its pictures may be; without it they are small enough for a slow line. One more number is the film's
// width: a film that plays in a window is sharpest when it is as wide as its place there.
// Its pictures come from the game's own painter, so that a film is changed like any other view.
#include "client/View.h"
#include "engine/assets/Templates.h"
#include "engine/audio/AudioClip.h"
#include "tests/stage/Stage.h"

#include <thread>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

using namespace std;
using namespace Rivu;

namespace {
constexpr int FRAME_RATE = 25;
// Colours as sharp as the light: sparks and flags are small.
constexpr AVPixelFormat PIXEL_FORMAT = AV_PIX_FMT_YUV444P;

struct FilmFormat {
	const char *coarseness = "48";
	int width = Screen::MIN_WIDTH;

	// Even, as the codec wants it.
	int Height() const { return width * Screen::MIN_HEIGHT / Screen::MIN_WIDTH / 2 * 2; }
};

void Check(int result, const char *what)
{
	if(result < 0)
		throw Error(Text(what) + " failed");
}

// Most of the codecs' objects are freed by the address of their pointer.
template <auto FREE> struct Deleter {
	template <class T> void operator()(T *object) const
	{
		if constexpr(requires { FREE(&object); })
			FREE(&object);
		else
			FREE(object);
	}
};
using Frame = unique_ptr<AVFrame, Deleter<&av_frame_free>>;
using Packet = unique_ptr<AVPacket, Deleter<&av_packet_free>>;
using Codec = unique_ptr<AVCodecContext, Deleter<&avcodec_free_context>>;
using Scaler = unique_ptr<SwsContext, Deleter<&sws_freeContext>>;

// One stream of the film: frames go in, packets into the file.
struct Track {
	Track(AVFormatContext *film, const char *name)
		: film(film), stream(avformat_new_stream(film, nullptr)), codec(avcodec_alloc_context3(avcodec_find_encoder_by_name(name)))
	{
		if(film->oformat->flags & AVFMT_GLOBALHEADER)
			codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
	}

	void Open()
	{
		Check(avcodec_open2(codec.get(), nullptr, nullptr), "the codec");
		Check(avcodec_parameters_from_context(stream->codecpar, codec.get()), "the stream");
		stream->time_base = codec->time_base;
	}

	// Null ends the stream.
	void Write(const Frame &frame)
	{
		Check(avcodec_send_frame(codec.get(), frame.get()), "a frame");
		const Packet packet(av_packet_alloc());
		while(!avcodec_receive_packet(codec.get(), packet.get())) {
			av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
			packet->stream_index = stream->index;
			Check(av_interleaved_write_frame(film, packet.get()), "writing");
		}
	}

	AVFormatContext *film;
	AVStream *stream;
	Codec codec;
};

// Closes and frees the film, however its making ends.
struct FilmFile {
	explicit FilmFile(const char *file) { Check(avformat_alloc_output_context2(&context, nullptr, nullptr, file), "the file"); }
	FilmFile(const FilmFile &) = delete;

	~FilmFile()
	{
		avio_closep(&context->pb);
		avformat_free_context(context);
	}

	AVFormatContext *context = nullptr;
};

void OpenPictures(Track &pictures, const FilmFormat &format)
{
	AVCodecContext *codec = pictures.codec.get();
	codec->width = format.width;
	codec->height = format.Height();
	codec->time_base = {1, FRAME_RATE};
	codec->pix_fmt = PIXEL_FORMAT;
	codec->thread_count = int(thread::hardware_concurrency());
	av_opt_set(codec->priv_data, "crf", format.coarseness, 0);
	// A film of some seconds takes about a minute.
	av_opt_set(codec->priv_data, "cpu-used", "4", 0);
	av_opt_set(codec->priv_data, "row-mt", "1", 0);
	pictures.Open();
}

void OpenSound(Track &sound, const AudioClip::Samples &music)
{
	AVCodecContext *codec = sound.codec.get();
	codec->sample_rate = music.rate;
	av_channel_layout_default(&codec->ch_layout, music.channels);
	codec->sample_fmt = AV_SAMPLE_FMT_FLTP;
	codec->bit_rate = 64000;
	codec->time_base = {1, music.rate};
	sound.Open();
}

Frame NewPictureFrame(const FilmFormat &format)
{
	Frame frame(av_frame_alloc());
	frame->format = PIXEL_FORMAT;
	frame->width = format.width;
	frame->height = format.Height();
	Check(av_frame_get_buffer(frame.get(), 0), "memory");
	return frame;
}

Frame NewSoundFrame(const Track &sound)
{
	Frame frame(av_frame_alloc());
	frame->format = AV_SAMPLE_FMT_FLTP;
	Check(av_channel_layout_copy(&frame->ch_layout, &sound.codec->ch_layout), "memory");
	frame->sample_rate = sound.codec->sample_rate;
	frame->nb_samples = sound.codec->frame_size;
	Check(av_frame_get_buffer(frame.get(), 0), "memory");
	return frame;
}

// Writes the next part of the music. It fades out in the last second before `end`.
void FillSound(const Frame &frame, const AudioClip::Samples &music, int64_t start, int64_t end)
{
	Check(av_frame_make_writable(frame.get()), "memory");
	for(int channel = 0; channel < music.channels; ++channel) {
		auto *samples = reinterpret_cast<float *>(frame->data[channel]);
		for(int i = 0; i < frame->nb_samples; ++i) {
			const int64_t at = start + i;
			const float volume = clamp(float(end - at) / float(music.rate), 0.f, 1.f) / 32768;
			samples[i] = volume * music.data[size_t(at * music.channels + channel) % music.data.size()];
		}
	}
	frame->pts = start;
}

void MakeFilm(const Text &view, const Text &musicName, float seconds, const char *file, const FilmFormat &format)
{
	Window window;
	Stage stage(&window);
	stage.Enter("none");
	Instantiate(*Templates::Read(view));

	FilmFile film(file);
	Track pictures(film.context, "libaom-av1"), sound(film.context, "aac");
	const AudioClip::Samples music = AudioClip::ByName(musicName)->Read();
	OpenPictures(pictures, format);
	OpenSound(sound, music);
	Check(avio_open(&film.context->pb, file, AVIO_FLAG_WRITE), "the file");
	Check(avformat_write_header(film.context, nullptr), "the file");

	const Scaler scaler(sws_getContext(Screen::MIN_WIDTH, Screen::MIN_HEIGHT, AV_PIX_FMT_RGBA, format.width, format.Height(), PIXEL_FORMAT,
		SWS_LANCZOS, nullptr, nullptr, nullptr));
	const Frame frame = NewPictureFrame(format);
	const Frame soundFrame = NewSoundFrame(sound);
	const int64_t soundEnd = int64_t(seconds * float(music.rate));
	int64_t soundPosition = 0;

	for(int i = 0; i < int(seconds * FRAME_RATE); ++i) {
		App::RunFrame(1.f / FRAME_RATE);
		stage.window->Show(stage.painter);
		Pixels picture = stage.window->Picture();
		const uint8_t *rows[] = {reinterpret_cast<const uint8_t *>(picture.data.data())};
		int widths[] = {picture.width * 4};
		Check(av_frame_make_writable(frame.get()), "memory");
		sws_scale(scaler.get(), rows, widths, 0, picture.height, frame->data, frame->linesize);
		frame->pts = i;
		pictures.Write(frame);

		for(; soundPosition * FRAME_RATE < int64_t(i + 1) * music.rate; soundPosition += soundFrame->nb_samples) {
			FillSound(soundFrame, music, soundPosition, soundEnd);
			sound.Write(soundFrame);
		}
	}

	pictures.Write(nullptr);
	sound.Write(nullptr);
	Check(av_write_trailer(film.context), "the file");
}
}

int main(int argc, char **argv)
{
	if(argc < 5 || argc > 7) {
		fprintf(stderr, "cinema <template> <music> <seconds> <file.mp4> [coarseness] [width]\n");
		return 1;
	}

	FilmFormat format;
	if(argc > 5)
		format.coarseness = argv[5];
	if(argc > 6)
		format.width = max(atoi(argv[6]), 2) / 2 * 2;

	av_log_set_level(AV_LOG_WARNING);
	if(RunGuarded("film", [&] { MakeFilm(argv[1], argv[2], stof(argv[3]), argv[4], format); }))
		return 0;
	fprintf(stderr, "%s\n", Log::TakeLines().back().c_str());
	return 1;
}
