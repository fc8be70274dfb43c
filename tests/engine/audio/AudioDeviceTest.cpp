#include "engine/audio/AudioDevice.h"
#include "engine/audio/AlDevice.h"
#include "engine/audio/Sound.h"

#include "tests/stage/StageFixture.h"

#include <AL/al.h>

using namespace std;

// Plays on a silent sound card. Death tests start a new process, since a fork would lack the threads that make the sounds.
class AudioDeviceTest : public StageFixture {
protected:
	AudioDeviceTest()
	{
		GTEST_FLAG_SET(death_test_style, "threadsafe");
		setenv("ALSOFT_DRIVERS", "null", 1);
	}

	static AudioDevice::Voice Heard(const char *name, bool loop)
	{
		Obj<AudioClip> clip = AudioClip::ByName(name);
		optional<AudioDevice::Voice> voice;
		for(auto end = chrono::steady_clock::now() + 10s; !voice && chrono::steady_clock::now() < end; this_thread::sleep_for(1ms))
			voice = AudioDevice::Play(*clip, loop, {});
		return voice.value();
	}

	// The second at which music is heard now; -1 while there is none.
	static float HeardSecond()
	{
		for(ALuint i = 1; i < 100; ++i) {
			ALint state = 0;
			if(alIsSource(i))
				alGetSourcei(i, AL_SOURCE_STATE, &state);
			float second;
			if(state == AL_PLAYING)
				return alGetSourcef(i, AL_SEC_OFFSET, &second), second;
		}
		return -1;
	}

	// The sounds that the device has in its memory.
	static int CountBuffers()
	{
		int count = 0;
		for(ALuint i = 1; i < 100; ++i)
			count += alIsBuffer(i);
		return count;
	}
};

TEST_F(AudioDeviceTest, PausedSoundsGoOnWhenThePlayerReturns)
{
	auto play = [] {
		const bool isOpen = AudioDevice::Open();
		AudioDevice::Voice voice = Heard("ui_click", true);
		AudioDevice::Pause(true);
		const bool isQuiet = !AudioDevice::Play(*AudioClip::ByName("ui_click"), false, {});
		AudioDevice::Pause(false);
		AudioDevice::Voice next = Heard("coin", false);

		// The exit code names the first fault.
		if(!isOpen)
			_exit(3);
		if(!isQuiet)
			_exit(5);
		_exit(next.source == voice.source ? 6 : 0);
	};
	EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

TEST_F(AudioDeviceTest, SoundsThatFailedAreTriedAgain)
{
	auto play = [] {
		// Without a device there is no room for them.
		const bool hasFailed = !alDevice.FindSound(*AudioClip::ByName("ui_click"), 10s);
		AudioDevice::Open();
		Heard("ui_click", false);
		_exit(hasFailed ? 0 : 1);
	};
	EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

TEST_F(AudioDeviceTest, UnusedSoundsAreFreed)
{
	auto play = [] {
		AudioDevice::Open();
		Heard("bg_lobby", true);
		AudioDevice::Stop(Heard("coin", false));
		AudioDevice::Stop(Heard("ui_click", false));
		const int before = CountBuffers();
		App::Run(100, 10);
		Heard("reward", false);
		const int after = CountBuffers();
		AudioDevice::Stop(Heard("coin", false));
		const bool areFreed = before == 3 && after == 2 && CountBuffers() == 3;
		_exit(areFreed ? 0 : 1);
	};

	EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

// However long the break was, and however long it takes to make the music again.
TEST_F(AudioDeviceTest, MusicThatWasFreedGoesOnWhereItStopped)
{
	auto play = [] {
		constexpr float FRAME_SECONDS = 0.02f, STOP_SECOND = 30;
		AudioDevice::Open();
		Sound music(AudioClip::ByName("bg_lobby"), true);
		auto playUntilHeard = [&] {
			while(HeardSecond() < 0) {
				music.Advance(Time::Micros(FRAME_SECONDS), {});
				this_thread::sleep_for(2ms);
			}
		};

		playUntilHeard();
		music.Advance(Time::Micros(STOP_SECOND), {});
		const float stopped = music.PlayedSeconds();
		music.Silence();
		App::Run(100, 10);
		AudioDevice::Stop(Heard("coin", false));
		const bool isFreed = CountBuffers() == 1;

		playUntilHeard();
		const bool goesOn = abs(HeardSecond() - stopped) < 0.2f && abs(music.PlayedSeconds() - stopped) < 0.2f;
		_exit(!isFreed ? 3 : goesOn ? 0 : 1);
	};
	EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}
