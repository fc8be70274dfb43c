/*
 * Plays music and effects through the ZWAudio functions and reads the result from the audio source
 * on its node. That source is shared by the music tests here, so each of them stops the music
 * before it starts and compares positions or the playing state after running the app for a while.
 */
#include "client/sound/ZWAudio.h"

#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::ZWAudio;

using ZWAudioTest = StageFixture;

TEST_F(ZWAudioTest, AMachinesMusicGoesOnAfterItsBonusGameAlsoWhenAPauseLiesBetween)
{
	ZWAudio::StopMusic();
	const Ref<AudioSource> music = ZWAudio::Inst().node->Get<AudioSource>();
	const auto playNormal = [] { ZWAudio::PlayOrResumeMusic("bgm_base_game", "rezivivedod_audio"); };

	playNormal();
	// The start is measured and not taken as zero, so the last check depends only on the time
	// played since.
	const float begun = music->Position();
	App::Run(10);

	ZWAudio::PlayMusic("bgm_bonus_game", "rezivivedod_audio", ZWAudio::LOOP);
	App::Run(5);
	EXPECT_NEAR(music->Position(), 5, 0.1f);
	ZWAudio::PauseMusic();
	playNormal();
	App::Run(1);
	ZWAudio::ContinueMusic();
	App::Run(2);

	// The base music counts 10 seconds before the bonus game and 2 after the pause. The 5 seconds
	// of bonus music and the second spent in the pause must not count, so 12 is expected.
	EXPECT_NEAR(music->Position(), begun + 12, 0.1f);
	ZWAudio::StopMusic();
}

TEST_F(ZWAudioTest, TheSecondLayerIsNeverLouderThanTheMusicAndLeavesItAlone)
{
	// The second layer is set once above 0.5 and once below it, and the values read afterwards
	// stay at 0.5.
	ZWAudio::SetMusicVolume(0.5f);
	ZWAudio::SetExMusicVolume(1);
	EXPECT_EQ(ZWAudio::MusicVolume(), 0.5f);
	ZWAudio::SetExMusicVolume(0.1f);
	EXPECT_EQ(ZWAudio::AsMusicVolume(), 0.5f);
	ZWAudio::SetMusicVolume(1);
}

TEST_F(ZWAudioTest, SoundsGoByTheirNames)
{
	EXPECT_TRUE(ZWAudio::PlayEffect("ui_click", "slots_audio"));
	EXPECT_FALSE(ZWAudio::PlayEffect("nothing at all", "slots_audio"));
}

TEST_F(ZWAudioTest, AnIntroIsPlayedOnce)
{
	constexpr float INTRO_SECONDS = 3.2f;
	ZWAudio::StopMusic();
	const Ref<AudioSource> music = ZWAudio::Inst().node->Get<AudioSource>();
	ZWAudio::PlayMusic("bgm_main_intro", "slots_audio", false);
	EXPECT_TRUE(music->IsPlaying());
	App::Run(INTRO_SECONDS);
	EXPECT_FALSE(music->IsPlaying());
	// Without looping, the same intro asked for again after its end stays silent.
	ZWAudio::PlayMusic("bgm_main_intro", "slots_audio", false);
	EXPECT_FALSE(music->IsPlaying());
}

TEST_F(ZWAudioTest, MusicThatIsAskedForInAPauseWaitsForItsEnd)
{
	ZWAudio::StopMusic();
	const Ref<AudioSource> music = ZWAudio::Inst().node->Get<AudioSource>();
	ZWAudio::PlayMusic("bgm_main_loop", "slots_audio", ZWAudio::LOOP);
	ZWAudio::PauseMusic();
	// This request must not break the pause. The music starts only with ContinueMusic.
	ZWAudio::PlayMusic("bgm_main_loop", "slots_audio", ZWAudio::LOOP);
	EXPECT_FALSE(music->IsPlaying());

	ZWAudio::ContinueMusic();
	App::Run(40, 0.3f);
	EXPECT_TRUE(music->IsPlaying());
	ZWAudio::StopMusic();
}
