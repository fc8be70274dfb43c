/*
 * Renders the device's mix into a WAV file, step by step with the game's clock, and writes a
 * tab-separated list beside it. Begin opens both files and gives alDevice a loopback device, which
 * mixes only on request. From then on Advance turns the passed time into samples, has them mixed
 * and appends them. The open sound file is the sign that a recording runs.
 */
#include "AudioRecorder.h"

#include "AlDevice.h"
#include "engine/scene/Time.h"

#include <AL/alext.h>

using namespace std;

namespace Engine {
namespace {
	struct RecordingFiles {
		// The WAV file.
		ofstream sound;
		// The list of the sounds in it.
		ofstream names;
		int64_t micros = 0;
	};
	RecordingFiles &recording = Service<RecordingFiles>();

	template <class T> T FindFunction(const char *name) { return reinterpret_cast<T>(alcGetProcAddress(nullptr, name)); }

	// Rounds down, so callers convert running totals and subtract: two steps of 16,000
	// microseconds give 705 and then 706 samples (705.6 and 1411.2), and no fraction is lost.
	int64_t SamplesIn(int64_t micros) { return micros * AlDevice::SAMPLE_RATE / Time::SECOND; }

	void WriteWavHeader(ostream &out, uint32_t bytes)
	{
		// The block's size, plain samples of two channels, the samples and the bytes in a second, and the bits and bytes of a sample.
		constexpr uint32_t FORMAT[] = {16, 2 << 16 | 1, AlDevice::SAMPLE_RATE, AlDevice::SAMPLE_RATE * 4, 16 << 16 | 4};
		auto writeNumber = [&](uint32_t number) { out.write(reinterpret_cast<const char *>(&number), 4); };
		out.seekp(0) << "RIFF";
		// The size leaves out the first 8 of the header's 44 bytes, hence 36 more than the
		// samples.
		writeNumber(bytes + 36);
		out << "WAVEfmt ";
		ranges::for_each(FORMAT, writeNumber);
		out << "data";
		writeNumber(bytes);
	}
}

bool AudioRecorder::Begin(const Text &file)
{
	constexpr ALCint DEVICE_FORMAT[] = {
		ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, AlDevice::SAMPLE_RATE, 0};
	auto open = FindFunction<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
	recording.sound.open(file, ios::binary);
	recording.names.open(file + ".txt");
	// Reserves the header's place, so that the first samples land behind it.
	WriteWavHeader(recording.sound, 0);
	return recording.sound && open && alDevice.UseDevice(open(nullptr), DEVICE_FORMAT);
}

bool AudioRecorder::IsRunning() { return recording.sound.is_open(); }

void AudioRecorder::Advance(int64_t micros)
{
	if(!IsRunning())
		return;

	static const auto render = FindFunction<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
	const int64_t before = SamplesIn(recording.micros);
	recording.micros += micros;
	const int64_t after = SamplesIn(recording.micros);

	// Each entry holds a sample of both channels.
	vector<uint32_t> samples(size_t(after - before));
	render(alDevice.Device(), samples.data(), ALCsizei(samples.size()));
	recording.sound.write(reinterpret_cast<const char *>(samples.data()), streamsize(samples.size() * 4));
	WriteWavHeader(recording.sound, uint32_t(after * 4));
	// The header leaves the write position at byte 44, where the next samples would overwrite the
	// first ones.
	recording.sound.seekp(0, ios::end);
}

void AudioRecorder::WriteLine(const Text &what)
{
	if(recording.names.is_open())
		recording.names << double(recording.micros) / 1e6 << '\t' << what << endl;
}
}
