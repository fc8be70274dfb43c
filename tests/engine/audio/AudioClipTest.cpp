/*
 * Writes small sound files into the temporary folder and checks which of them AudioClip::From
 * accepts. One test builds WAV files by hand around eight bytes of samples, the other packs
 * silence as Vorbis. The process id in the file names keeps test processes that run side by side
 * apart.
 */
#include "engine/audio/AudioClip.h"

#include "engine/core/Limits.h"
#include "tests/stage/VorbisWriter.h"

using namespace std;

TEST(AudioClip, AHeaderThatMakesNoSenseIsNoSound)
{
	Text file = testing::TempDir() + "damaged" + to_string(getpid()) + ".wav";
	auto wav = [&](uint16_t channels, uint32_t rate) {
		auto number = [](auto n) { return Text(reinterpret_cast<const char *>(&n), sizeof n); };
		Text format = number(uint16_t(1)) + number(channels) + number(rate) + number(rate * channels * 2);
		format += number(uint16_t(channels * 2)) + number(uint16_t(16));
		Text samples(8, 'x');
		// The RIFF size counts what follows it: 4 bytes for WAVE, 24 for the format chunk and 16
		// for the data chunk make 44.
		Text header = "RIFF" + number(uint32_t(44)) + "WAVEfmt " + number(uint32_t(format.size())) + format;
		ofstream(file, ios::binary) << header << "data" << number(uint32_t(samples.size())) << samples;
		return AudioClip::From("wav", file);
	};

	EXPECT_TRUE(wav(1, 32000));
	for(auto [channels, rate] : {pair{1, 0u}, {0, 32000u}, {2, 0x7FFFFFFFu}, {65535, 32000u}})
		EXPECT_FALSE(wav(uint16_t(channels), rate)) << channels << " " << rate;
	filesystem::remove(file);
}

// Silence packs so well that a small file can fill the memory.
TEST(AudioClip, HoursOfSilenceAreNoSound)
{
	constexpr int RATE = 8000;
	auto silence = [](double seconds) {
		Rivu::VorbisWriter writer(1, RATE);
		for(double second = 0; second < seconds; ++second)
			writer.Write(vector<float>(RATE));
		return writer.Finish();
	};

	Text file = testing::TempDir() + "silence" + to_string(getpid()) + ".ogg";
	// Both files stay below 1 MiB, so the size of a file can't tell them apart; the decoded length
	// has to.
	for(double seconds : {2., Limits::SOUND_SECONDS + 10}) {
		Text bytes = silence(seconds);
		EXPECT_LT(bytes.size(), 1u << 20);
		ofstream(file, ios::binary) << bytes;
		EXPECT_EQ(bool(AudioClip::From("silence", file)), seconds < Limits::SOUND_SECONDS);
	}
	filesystem::remove(file);
}
