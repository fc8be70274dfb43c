/*
 * Checks which sounds play, how loud, and from where they go on. Effects borrow emitters from a
 * pool and give them back when they end, while music has one emitter on the Audio node that
 * outlives the scenes. LobbyMusic and GameMusic change its piece when bosses come and go, and the
 * tests follow this by event name and position. Audio lasts from test to test, so many of them
 * stop the music before or after their work.
 */
#include "client/sound/Audio.h"
#include "client/core/EventCenter.h"
#include "client/fish/table/FishManager.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/Track.h"
#include "client/sound/LobbyMusic.h"
#include "client/sound/RepeatedSound.h"
#include "client/sound/SoundPool.h"
#include "client/sound/VolumeSettings.h"
#include "client/sound/ZWAudio.h"
#include "client/tables/Config.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using AudioTest = StageFixture;

TEST_F(AudioTest, SoundsGoByTheirNamesAndEnd)
{
	Audio::InitAudio();
	EXPECT_FALSE(Audio::PlayEffect("no such sound"));
	Audio::Emitter fire = Audio::PlayEffect("fire1");
	Audio::Emitter second = Audio::PlayEffect("catch_1101");
	ASSERT_TRUE(fire && second);
	// An emitter that is still playing must not be handed out again, or the second sound would cut
	// off the first.
	EXPECT_NE(fire, second);

	App::Run(3);
	EXPECT_FALSE(fire->IsPlaying());
	EXPECT_TRUE(FmodSound::FmodSound3D::pool->CurrentUsing().empty());
}

TEST_F(AudioTest, ASoundFollowsItsFishAndEndsSoonAfterIt)
{
	Audio::InitAudio();
	Ref<Node> fish = NewNode("fish");
	fish->localPos = {3, 1, 7};
	Audio::Emitter swim = Audio::PlayEffect("swim_1101", true, fish);
	App::RunFrame(0.025f);
	// The sound takes over x and y of the fish, but stays at depth 0.
	EXPECT_EQ(swim->node->localPos, (Vec3{3, 1, 0}));
	DestroyNow(fish);
	App::Run(3);
	EXPECT_FALSE(swim->node->IsActive());
}

TEST_F(AudioTest, MusicGoesOnUntilItIsStopped)
{
	Audio::InitAudio();
	// If the piece were still on from another test, PlayMusic would return nothing and the test
	// would fail at its first check.
	Audio::StopMusic();
	Audio::Emitter music = Audio::PlayMusic("bg_lobby");
	ASSERT_TRUE(music);
	EXPECT_FALSE(Audio::PlayMusic("bg_lobby")) << "it plays already";
	EXPECT_FALSE(Audio::PlayMusic("no such music"));
	App::Run(60, 0.3f);
	EXPECT_TRUE(music->IsPlaying());

	Audio::StopMusic();
	EXPECT_TRUE(Audio::PlayMusic("bg_lobby"));
	Audio::StopMusic();
}

TEST_F(AudioTest, NoSoundBeginsInAPause)
{
	Audio::InitAudio();
	Audio::PauseEffect();
	EXPECT_FALSE(Audio::PlayEffect("fire"));
	Audio::ContinueEffect();
	EXPECT_TRUE(Audio::PlayEffect("fire"));
	Audio::StopEffect();
}

TEST_F(AudioTest, MusicThatComesInAPauseWaitsForItsEnd)
{
	Audio::InitAudio();
	Audio::PlayMusic("bg_game");
	Audio::PauseMusic();
	// A short sound serves as music, so that its end can be seen. It still counts as playing after
	// 3 seconds of pause, and is over within 3 seconds once the pause ends.
	Audio::Emitter music = Audio::PlayMusic("catch_1101");
	App::Run(3);
	EXPECT_TRUE(music->IsPlaying());

	Audio::ContinueMusic();
	App::Run(3);
	EXPECT_FALSE(music->IsPlaying());
	Audio::StopMusic();
}

TEST_F(AudioTest, AScenesMusicGoesOnWhereItStoppedAndABosssBeginsAnew)
{
	Audio::InitAudio();
	Audio::StopMusic();
	Show("  /music: { LobbyMusic }\n");
	Ref<FmodSound::FmodSoundStudioEmitter> music = Audio::Inst().node->Get<FmodSound::FmodSoundStudioEmitter>();
	// The music may not be at its very start here, so all later positions are measured from this
	// one.
	const float begun = music->Position();
	App::Run(20);

	// The boss's 5 seconds do not count for the scene. Its music stops at 20, goes on from there
	// for 10 seconds, stops at 30 and reaches 40 at the end of the loop. The boss's piece is at 5
	// both times, so it began at 0 again.
	for(float left : {begun + 20, begun + 30}) {
		EXPECT_NEAR(music->Position(), left, 0.1f);
		EventCenter::Trigger("special_game_music_begin", {"bg_boss_coming"});
		App::Run(5);
		EXPECT_NEAR(music->Position(), 5, 0.1f);
		EventCenter::Trigger("special_game_music_end", {"bg_boss_coming"});
		App::Run(10);
	}

	// Another scene was on meanwhile.
	DestroyNow(scene);
	// The other piece uses the same emitter, so the position of 40 must have been kept apart from
	// it and from the destroyed scene.
	Audio::PlayMusic("bg_login");
	App::Run(3);
	Audio::StopMusic();
	Show("  /music: { LobbyMusic }\n");
	EXPECT_NEAR(music->Position(), begun + 40, 0.1f);
	Audio::StopMusic();
}

TEST_F(AudioTest, ABosssMusicGoesOnAfterAnotherBosssShow)
{
	Audio::InitAudio();
	Show("  /music: { LobbyMusic }\n");
	Ref<FmodSound::FmodSoundStudioEmitter> music = Audio::Inst().node->Get<FmodSound::FmodSoundStudioEmitter>();
	auto begin = [](const char *piece) { EventCenter::Trigger("special_game_music_begin", {piece}); };
	auto end = [](const char *piece) { EventCenter::Trigger("special_game_music_end", {piece}); };

	begin("bg_boss_coming");
	App::Run(10);
	begin("boss_event_start");
	App::Run(5);
	end("boss_event_start");
	App::Run(2);
	// 10 seconds before the other show and 2 after it; the 5 in between belong to the other piece.
	EXPECT_NEAR(music->Position(), 12, 0.1f);

	begin("boss_event_start");
	// Ends while the other piece is the one to be heard. Its position must be forgotten all the
	// same, or the next boss would go on at 12.
	end("bg_boss_coming");
	end("boss_event_start");
	begin("bg_boss_coming");
	App::Run(2);
	EXPECT_NEAR(music->Position(), 2, 0.1f) << "the next boss's begins anew";
	Audio::StopMusic();
}

TEST_F(AudioTest, ABossThatComesSoonAfterTheLastOneKeepsItsMusic)
{
	Config::Init();
	Audio::InitAudio();
	Show("  /music: { GameMusic }\n");
	Ref<FmodSound::FmodSoundStudioEmitter> music = Audio::Inst().node->Get<FmodSound::FmodSoundStudioEmitter>();
	const Text usual = music->EventName();
	// The kind of fish the wave begins with, by which the music knows that a fish that is born or
	// gone is the boss.
	const int kind = Track::GetWaves("boss_hound")->front().fishResId;
	auto comeAndGo = [kind](int boss) {
		Raise(FishBorn{.fishId = boss, .fishResId = kind});
		Raise(FishGone{.fishId = boss, .fishResId = kind});
	};

	EventCenter::Trigger("track_coming", {"boss_hound"});
	const Text announcement = music->EventName();
	EXPECT_NE(announcement, usual);
	// The first boss leaves, and two seconds later the next is announced. The farewell to the
	// first must not end the music of the second, even some seconds later.
	comeAndGo(1);
	App::Run(2);
	EventCenter::Trigger("track_coming", {"boss_hound"});
	App::Run(5);
	EXPECT_EQ(music->EventName(), announcement);

	comeAndGo(2);
	App::Run(5);
	EXPECT_EQ(music->EventName(), usual);
	Audio::StopMusic();
}

TEST_F(AudioTest, ShotsOnEndBecomeSofterUntilThereIsAPause)
{
	Audio::InitAudio();
	RepeatedSound shots;

	// Fires every 0.2 seconds and returns the volume of the last shot. With 0.1 seconds that is a
	// single shot, with 2 seconds about ten.
	auto fire = [&](float seconds) {
		float volume = 0;
		for(float at = 0; at < seconds; at += 0.2f) {
			volume = shots.PlaySofter("fire1")->Volume();
			App::Run(0.2f);
		}
		return volume;
	};

	const float first = fire(0.1f);
	const float last = fire(2);
	EXPECT_EQ(first, VolumeSettings::effects.CurrentVolume());
	// The volume falls, but not without limit: it stays above half of the first shot's.
	EXPECT_LT(last, first * 0.65f);
	EXPECT_GT(last, first * 0.5f);

	App::Run(1);
	EXPECT_EQ(fire(0.1f), first);
}

TEST_F(AudioTest, ASoundThatGoesOnIsNotTheOneBeforeIt)
{
	Audio::InitAudio();
	Audio::StopEffect();
	Audio::Emitter emitter = Audio::PlayEffect("fire1");
	App::Run(3);
	ASSERT_FALSE(emitter->IsPlaying());

	// The pool hands out the same emitter again. Nothing left over from the short sound may end
	// the long one, which has to last 30 seconds.
	EXPECT_EQ(Audio::PlayEffect("boss_bg_1504"), emitter);
	App::Run(30, 0.3f);
	EXPECT_TRUE(emitter->IsPlaying());
	Audio::StopEffect();
}

TEST_F(AudioTest, ABosssMusicPlaysOnWhenTheFishAreSentAnew)
{
	Config::Init();
	Audio::InitAudio();
	Show("  /music: { GameMusic }\n");
	Ref<FmodSound::FmodSoundStudioEmitter> music = Audio::Inst().node->Get<FmodSound::FmodSoundStudioEmitter>();
	const Text usual = music->EventName();

	TableClock clock;
	clock.Start(0);
	FishManager fish;
	const TableInfo::Group boss{.grpId = "boss_hound", .enT = 60, .fishesStartId = 1};
	fish.Cache(boss, clock);
	const Text announcement = music->EventName();
	EXPECT_NE(announcement, usual);
	App::Run(5);

	FishSync sync;
	sync.groups = {boss};
	// Sent twice, as the group must be recognised each time. A new start would put the position
	// back to 0.
	for(int i = 0; i < 2; ++i)
		fish.SyncFish(sync, clock);
	EXPECT_EQ(music->EventName(), announcement);
	EXPECT_NEAR(music->Position(), 5, 0.1f);

	// An answer without the group means that the boss was called off, and the usual music returns
	// at once, without a frame in between.
	fish.SyncFish({}, clock);
	EXPECT_EQ(music->EventName(), usual) << "the boss does not come";
	Audio::StopMusic();
}
