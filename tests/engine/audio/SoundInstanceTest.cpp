/*
 * Loads small sound banks from JSON, starts instances of their events and runs the app's frames to
 * see when they end. A SoundInstance is made from what SoundBanks::FindEvent returns, and its
 * state changes as App::Run lets time pass. Each bank is unloaded under its name at the end of its
 * test, so that its events don't reach the next one.
 */
#include "engine/audio/SoundInstance.h"

#include "tests/stage/StageFixture.h"

using namespace std;

struct SoundInstanceTest : StageFixture {
	static constexpr float FRAME_SECONDS = 0.02f;
};

TEST_F(SoundInstanceTest, ABankDescribesItsEventsUntilItIsUnloaded)
{
	EXPECT_FALSE(SoundBanks::Load("no bank"));
	ASSERT_TRUE(SoundBanks::Load(R"({"name": "kinds", "events": { "event:/coin": {}, "event:/near": {"loop": true, "reach": [1, 3]},
		"snapshot:/quiet": {"othersVolume": 0.2} }})"));
	// The prefix "event:/" may be left out, but the snapshot is looked up by its full name.
	EXPECT_TRUE(SoundBanks::FindEvent("coin").IsOneshot());
	EXPECT_FALSE(SoundBanks::FindEvent("event:/near").IsOneshot());
	EXPECT_TRUE(SoundBanks::FindEvent("near").Is3D());
	EXPECT_TRUE(SoundBanks::FindEvent("snapshot:/quiet").IsSnapshot());

	SoundBanks::Unload("kinds");
	EXPECT_FALSE(SoundBanks::FindEvent("snapshot:/quiet").IsValid());
}

TEST_F(SoundInstanceTest, ASoundEndsByItselfAndMusicFadesOut)
{
	ASSERT_TRUE(SoundBanks::Load(R"({"name": "test", "events": { "event:/coin": {}, "event:/music": {"loop": true, "fade": 0.5,
		"parameters": {"boss": {"clips": ["bg_lobby", "bg_game"]}, "speed": {"pitch": [1, 2], "seek": 1}}} }})"));
	SoundInstance coin(SoundBanks::FindEvent("coin"));
	SoundInstance music(SoundBanks::FindEvent("event:/music"));
	// No bank has this event. The instance takes the same calls as the others, which must do
	// nothing.
	SoundInstance none(SoundBanks::FindEvent("snapshot:/nothing"));
	for(SoundInstance *i : {&coin, &music, &none}) {
		i->SetVolume(0.5f);
		i->Start();
		i->SetParameter("boss", 1);
		i->SetParameter(7, 1);
		// Releasing doesn't end a sound: the music still plays 30 seconds later.
		i->Release();
	}
	EXPECT_FALSE(none.IsValid());

	App::Run(AudioClip::ByName("coin")->length - 0.1f, FRAME_SECONDS);
	EXPECT_TRUE(coin.IsValid());
	// The two runs end 0.1 seconds past the clip's length.
	App::Run(0.2f, FRAME_SECONDS);
	EXPECT_FALSE(coin.IsValid());

	App::Run(30, 0.3f);
	EXPECT_EQ(music.GetState(), SoundInstance::PLAYING);
	music.Stop();
	// The fade takes 0.5 seconds: after 0.4 the music is still stopping, after 0.6 it is gone.
	App::Run(0.4f, FRAME_SECONDS);
	EXPECT_EQ(music.GetState(), SoundInstance::STOPPING);
	App::Run(0.2f, FRAME_SECONDS);
	EXPECT_FALSE(music.IsValid());
	SoundBanks::Unload("test");
}

// The sounds of coins have an entry of their own.
TEST_F(SoundInstanceTest, ManyCatchesAtOncePlayOneSound)
{
	ASSERT_TRUE(SoundBanks::Load(R"({"name": "catches", "events": {"event:/get_*": {"gap": 0.05}, "event:/get_coins*": {"gap": 0.05}}})"));
	auto plays = [](const char *name) {
		SoundInstance made(SoundBanks::FindEvent(name));
		made.Start();
		return made.GetState() == SoundInstance::PLAYING;
	};
	// The second get_a and get_b fall into the gap of the shared pattern. The name get_coins fits
	// both patterns, but the longer one counts, with a gap of its own.
	EXPECT_TRUE(plays("get_a") && !plays("get_a") && !plays("get_b") && plays("get_coins"));
	App::Run(0.06f, FRAME_SECONDS);
	EXPECT_TRUE(plays("get_b"));
	SoundBanks::Unload("catches");
}

TEST_F(SoundInstanceTest, ASoundGoesOnWhenItsNodeIsGone)
{
	ASSERT_TRUE(SoundBanks::Load(R"({"name": "near", "events": {"event:/near": {"clips": ["coin"], "loop": true, "reach": [1, 3]}}})"));
	Ref<Node> shark = NewNode("shark");
	SoundInstance near(SoundBanks::FindEvent("near"));
	near.Attach(shark);
	near.Start();
	App::RunFrame(FRAME_SECONDS);

	DestroyNow(shark);
	App::Run(1);
	EXPECT_EQ(near.GetState(), SoundInstance::PLAYING);
	near.Stop(false);
	// No frame has run since the call, so the stop takes effect at once.
	EXPECT_EQ(near.GetState(), SoundInstance::STOPPED);
	SoundBanks::Unload("near");
}
