// Reads films with the usual codecs out of memory, so that nothing in a film can name another file.
#include "engine/core/Limits.h"
#include "engine/video/Film.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cstring>

using namespace std;

namespace {
constexpr int MAX_SIDE = 1280;
constexpr int RATE = 44100;
// A few bytes can promise a picture of gigabytes. The library refuses more than that at once, wherever it wants it.
constexpr size_t MAX_ALLOCATED_BYTES = 64 << 20;

// The library's free functions take the address of a pointer and clear it; here that is the local
// copy.
template <auto FREE> struct Deleter {
	template <class T> void operator()(T *t) const { FREE(&t); }
};
using Format = unique_ptr<AVFormatContext, Deleter<&avformat_close_input>>;
using Codec = unique_ptr<AVCodecContext, Deleter<&avcodec_free_context>>;
using Picture = unique_ptr<AVFrame, Deleter<&av_frame_free>>;
using Packet = unique_ptr<AVPacket, Deleter<&av_packet_free>>;
using Converter = unique_ptr<SwrContext, Deleter<&swr_free>>;

// One stream of the film, decoded from its beginning.
class Stream {
public:
	// Keeps a reference to the bytes, which must outlive the stream. The library gets `this` for
	// its callbacks, so a stream must stay where it was built. After any early return `codec` is
	// empty, and IsGood tells so.
	Stream(const string &bytes, AVMediaType kind) : bytes(bytes)
	{
		constexpr int BLOCK_BYTES = 1 << 16;
		io = avio_alloc_context(static_cast<uint8_t *>(av_malloc(BLOCK_BYTES)), BLOCK_BYTES, 0, this, &Read, nullptr, &Seek);

		AVFormatContext *opened = avformat_alloc_context();
		opened->pb = io;
		// All data comes through Read and Seek, so no protocol is needed. The listed formats are
		// containers that hold their streams themselves, unlike playlists.
		opened->format_whitelist = av_strdup("mov,mp4,m4a,3gp,3g2,mj2,matroska,webm");
		opened->protocol_whitelist = av_strdup("none");
		// The function frees the context when it fails.
		if(avformat_open_input(&opened, "", nullptr, nullptr))
			return;
		format.reset(opened);

		const AVCodec *decoder = nullptr;
		if(avformat_find_stream_info(opened, nullptr) < 0)
			return;
		const int index = av_find_best_stream(opened, kind, -1, -1, &decoder, 0);
		if(index < 0 || !decoder)
			return;
		source = opened->streams[index];

		codec.reset(avcodec_alloc_context3(decoder));
		codec->thread_count = 2;
		codec->max_pixels = int64_t(Engine::Limits::WEB_PICTURE_SIDE) * Engine::Limits::WEB_PICTURE_SIDE;
		if(avcodec_parameters_to_context(codec.get(), source->codecpar) < 0 || avcodec_open2(codec.get(), decoder, nullptr) < 0)
			codec.reset();
	}

	~Stream()
	{
		// The format still refers to `io`, so it closes first. Closing it does not free a reader
		// that the caller supplied. The buffer is taken from `io`, because the library may have
		// replaced the one from the constructor.
		codec.reset();
		format.reset();
		av_freep(&io->buffer);
		avio_context_free(&io);
	}

	bool IsGood() const { return bool(codec); }

	// Asks the decoder for a picture first, and feeds it one more packet when it wants input. The
	// returned frame belongs to the stream and is overwritten by the next call.
	AVFrame *Next()
	{
		while(codec) {
			const int frameError = avcodec_receive_frame(codec.get(), picture.get());
			if(!frameError)
				return picture.get();
			if(frameError != AVERROR(EAGAIN))
				return nullptr;

			// At the end of the data an empty packet is sent below. The decoder then hands out the
			// frames that it held back, and after them reports its end, which returns null.
			const int packetError = av_read_frame(format.get(), packet.get());
			if(!packetError && packet->stream_index != source->index) {
				av_packet_unref(packet.get());
				continue;
			}

			// Broken packets are skipped.
			avcodec_send_packet(codec.get(), packetError ? nullptr : packet.get());
			av_packet_unref(packet.get());
		}
		return nullptr;
	}

	double TimeOf(const AVFrame &frame) const
	{
		if(frame.best_effort_timestamp == AV_NOPTS_VALUE)
			return 0;
		// Some streams do not begin at 0. With a start of 1024, a time base of 1/1024 and a
		// timestamp of 3072, the frame is shown at 2 seconds.
		const int64_t start = source->start_time == AV_NOPTS_VALUE ? 0 : source->start_time;
		return double(frame.best_effort_timestamp - start) * av_q2d(source->time_base);
	}

	double Length() const { return format->duration == AV_NOPTS_VALUE ? 0 : double(format->duration) / AV_TIME_BASE; }

	Codec codec;

private:
	static int Read(void *self, uint8_t *to, int size)
	{
		auto &stream = *static_cast<Stream *>(self);
		const size_t count = min(size_t(size), stream.bytes.size() - stream.at);
		memcpy(to, stream.bytes.data() + stream.at, count);
		stream.at += count;
		// The library wants its end code here, not a count of 0.
		return count ? int(count) : AVERROR_EOF;
	}

	static int64_t Seek(void *self, int64_t offset, int whence)
	{
		auto &stream = *static_cast<Stream *>(self);
		auto size = int64_t(stream.bytes.size());
		// A question for the size, which must not move the position.
		if(whence == AVSEEK_SIZE)
			return size;

		int64_t to = offset;
		if(whence == SEEK_CUR)
			to += int64_t(stream.at);
		else if(whence == SEEK_END)
			to += size;

		// The end itself is a valid place, where Read reports the end. `at` must never pass the
		// size, or the unsigned subtraction in Read would wrap around.
		if(to < 0 || to > size)
			return -1;
		stream.at = size_t(to);
		return to;
	}

	const string &bytes;
	size_t at = 0;
	AVIOContext *io;
	Format format;
	// The stream of `format` that is decoded.
	const AVStream *source = nullptr;
	Picture picture{av_frame_alloc()};
	Packet packet{av_packet_alloc()};
};

class Reader : public Engine::Film {
public:
	explicit Reader(const string &film) : bytes(film), video(bytes, AVMEDIA_TYPE_VIDEO)
	{
		if(!IsGood())
			return;
		length = video.Length();
		ReadSound();
	}

	~Reader() override { sws_freeContext(scale); }
	bool IsGood() const { return video.IsGood() && video.codec->width > 0 && video.codec->height > 0; }

	bool Next(Frame &frame, double from) override
	{
		AVFrame *picture = video.Next();
		// Late pictures are decoded, since later ones may build on them, but not scaled.
		while(picture && video.TimeOf(*picture) < from)
			picture = video.Next();
		if(!picture || picture->width <= 0 || picture->height <= 0)
			return false;

		frame.time = video.TimeOf(*picture);
		// A multiple of 16: the scaler leaves out the rest of a row.
		frame.width = max(min(picture->width, MAX_SIDE) & ~15, 16);
		// Keeps the proportions: 1920 by 1080 becomes 1280 by 720. The product is taken in 64
		// bits, as it could overflow an int.
		frame.height = max(1, int(int64_t(picture->height) * frame.width / picture->width));
		if(frame.height > MAX_SIDE)
			return false;

		// Reuses the scaler while sizes and format stay the same. Otherwise the old one is freed
		// and another returned, so the result must be stored.
		scale = sws_getCachedContext(scale, picture->width, picture->height, AVPixelFormat(picture->format), frame.width, frame.height,
			AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
		if(!scale)
			return false;

		frame.pixels.resize(size_t(frame.width) * size_t(frame.height));
		uint8_t *rows[] = {reinterpret_cast<uint8_t *>(frame.pixels.data())};
		// The bytes from one row to the next, at 4 for a pixel.
		int widths[] = {frame.width * 4};
		sws_scale(scale, picture->data, picture->linesize, 0, picture->height, rows, widths);
		return true;
	}

private:
	void ReadSound()
	{
		// A second stream over the same bytes with its own position, so that reading the whole
		// sound does not move the video forward.
		Stream audio(bytes, AVMEDIA_TYPE_AUDIO);
		if(!audio.IsGood() || length > Engine::Limits::FILM_SECONDS)
			return;

		rate = RATE;
		AVChannelLayout stereo;
		av_channel_layout_default(&stereo, 2);
		AVCodecContext &codec = *audio.codec;
		SwrContext *created = nullptr;
		const int creationError = swr_alloc_set_opts2(&created, &stereo, AV_SAMPLE_FMT_S16, RATE, &codec.ch_layout, codec.sample_fmt,
			codec.sample_rate, 0, nullptr);
		// Takes ownership before the error check, so the early return frees it as well.
		const Converter converter(created);
		if(creationError || swr_init(converter.get()))
			return;

		while(AVFrame *part = audio.Next()) {
			// An upper bound, which includes samples that the converter still holds from earlier
			// parts.
			const int room = swr_get_out_samples(converter.get(), part->nb_samples);
			// `sound` counts both ears, so a second takes 2 * 44100 = 88200 values. The check is
			// needed although the length was tested, as the stated length may be wrong. What was
			// read so far is kept.
			if(room <= 0 || double(sound.size()) > 2 * RATE * Engine::Limits::FILM_SECONDS)
				break;

			const size_t oldSize = sound.size();
			sound.resize(oldSize + size_t(room) * 2);
			auto *to = reinterpret_cast<uint8_t *>(sound.data() + oldSize);
			auto **from = const_cast<const uint8_t **>(part->extended_data);
			const int frames = swr_convert(converter.get(), &to, room, from, part->nb_samples);
			// Cuts off the unused room. With room for 1100 and 1024 converted, 2200 values were
			// added and 2048 stay; an error gives a negative count and adds none.
			sound.resize(oldSize + size_t(max(frames, 0)) * 2);
		}
	}

	// The reader's own copy, as it goes on decoding after OpenFilm has returned. It must stand
	// before `video`, which refers to it from its construction on.
	const string bytes;
	Stream video;
	SwsContext *scale = nullptr;
};
}

// The plain C name is what the player looks up in the library, and the signature must match
// Film::Open. The caller owns the result and deletes it.
extern "C" Engine::Film *OpenFilm(const string &bytes)
{
	av_log_set_level(AV_LOG_QUIET);
	// Holds for the whole library, and must come before the Reader, whose constructor already
	// opens and decodes.
	av_max_alloc(MAX_ALLOCATED_BYTES);
	auto film = make_unique<Reader>(bytes);
	return film->IsGood() ? film.release() : nullptr;
}
