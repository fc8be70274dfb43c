/*
 * Encodes samples with libvorbis and gathers the Ogg pages in memory. The constructor writes the
 * three header packets, Write adds sound, and Finish ends the stream and returns the bytes, so it
 * is called once and last.
 */
#pragma once

#include "engine/core/Texts.h"

#include <vorbis/vorbisenc.h>

namespace Rivu {
// Writes a sound as an Ogg Vorbis file, for tests that need one.
class VorbisWriter {
public:
	VorbisWriter(int channels, int rate) : channels(channels)
	{
		vorbis_info_init(&info);
		vorbis_comment_init(&comment);
		// Variable bit rate at quality 0, on a scale from -0.1 to 1.
		vorbis_encode_init_vbr(&info, channels, rate, 0);
		vorbis_analysis_init(&state, &info);
		vorbis_block_init(&state, &block);
		// Streams in one file need numbers of their own.
		ogg_stream_init(&stream, channels);

		ogg_packet heads[3];
		vorbis_analysis_headerout(&state, &comment, heads, heads + 1, heads + 2);
		for(ogg_packet &head : heads)
			Add(head);
	}

	VorbisWriter(const VorbisWriter &) = delete;

	~VorbisWriter()
	{
		// In reverse order of the setup, since the block refers to the state and the state to the
		// info.
		ogg_stream_clear(&stream);
		vorbis_block_clear(&block);
		vorbis_dsp_clear(&state);
		vorbis_comment_clear(&comment);
		vorbis_info_clear(&info);
	}

	// All channels get the same samples, between -1 and 1.
	void Write(const std::vector<float> &samples)
	{
		// An empty list would end the stream, as Finish does.
		float **to = vorbis_analysis_buffer(&state, int(samples.size()));
		for(int channel = 0; channel < channels; ++channel)
			std::ranges::copy(samples, to[channel]);
		Encode(int(samples.size()));
	}

	Text Finish()
	{
		// A count of 0 tells the encoder that no more samples follow, which releases the last
		// packets.
		Encode(0);
		return bytes;
	}

private:
	void Encode(int count)
	{
		vorbis_analysis_wrote(&state, count);
		while(vorbis_analysis_blockout(&state, &block) == 1) {
			vorbis_analysis(&block, nullptr);
			vorbis_bitrate_addblock(&block);
			ogg_packet packet;
			while(vorbis_bitrate_flushpacket(&state, &packet))
				Add(packet);
		}
	}

	void Add(ogg_packet &packet)
	{
		ogg_page page;
		ogg_stream_packetin(&stream, &packet);
		// Flushing gives each packet pages of its own, so the sound starts on a new page after the
		// headers, as the format demands.
		while(ogg_stream_flush(&stream, &page)) {
			bytes.append(reinterpret_cast<char *>(page.header), size_t(page.header_len));
			bytes.append(reinterpret_cast<char *>(page.body), size_t(page.body_len));
		}
	}

	const int channels;
	vorbis_info info;
	vorbis_comment comment;
	vorbis_dsp_state state;
	vorbis_block block;
	ogg_stream_state stream;
	Text bytes;
};
}
