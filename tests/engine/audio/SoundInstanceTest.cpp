#include "engine/audio/SoundInstance.h"

#include "tests/stage/StageFixture.h"

using namespace std;

struct SoundInstanceTest : StageFixture {
	static constexpr float FRAME_SECONDS = 0.02f;
};

TEST_F(SoundInstanceTest, EventsOfABankPlayByThemselvesFollowAndFade)
{
	EXPECT_FALSE(SoundBanks::Load("no bank"));
	ASSERT_TRUE(SoundBanks::Load(
		R"({"name": "test", "events": { "event:/coin": {}, "event:/near": {"clips": ["coin"], "loop": true, "reach": [1, 3]},
		"event:/music": {"loop": true, "fade": 0.5,
			"parameters": {"boss": {"clips": ["bg_lobby", "bg_game"]}, "speed": {"pitch": [1, 2], "seek": 1}}},
		"snapshot:/quiet": {"othersVolume": 0.2} }})"));
	SoundEvent coin = SoundBanks::FindEvent("coin");
	SoundEvent music = SoundBanks::FindEvent("event:/music");
	EXPECT_TRUE(coin.IsOneshot() && !music.IsOneshot() && SoundBanks::FindEvent("near").Is3D() &&
		SoundBanks::FindEvent("snapshot:/quiet").IsSnapshot());

	SoundInstance one(coin);
	SoundInstance loop(music);
	SoundInstance none(SoundBanks::FindEvent("snapshot:/nothing"));

	for(SoundInstance *i : {&one, &loop, &none}) {
		i->SetVolume(0.5f);
		i->Start();
		i->SetParameter("boss", 1);
		i->SetParameter(7, 1);
		i->Release();
	}

	EXPECT_FALSE(none.IsValid());
	App::Run(AudioClip::ByName("coin")->length - 0.1f, FRAME_SECONDS);
	EXPECT_TRUE(one.IsValid());
	App::Run(0.2f, FRAME_SECONDS);
	EXPECT_FALSE(one.IsValid());

	App::Run(30, 0.3f);
	EXPECT_EQ(loop.GetState(), SoundInstance::PLAYING);
	loop.Stop();
	App::Run(0.4f, FRAME_SECONDS);
	EXPECT_EQ(loop.GetState(), SoundInstance::STOPPING);
	App::Run(0.2f, FRAME_SECONDS);
	EXPECT_FALSE(loop.IsValid());

	SoundBanks::Unload("test");
	EXPECT_FALSE(SoundBanks::FindEvent("snapshot:/quiet").IsValid());
}

// One of them has an entry of its own.
TEST_F(SoundInstanceTest, ManyCatchesAtOncePlayOneSound)
{
	ASSERT_TRUE(SoundBanks::Load(R"({"name": "catches", "events": {"event:/get_*": {"gap": 0.05}, "event:/get_coins*": {"gap": 0.05}}})"));
	auto plays = [](const char *name) {
		SoundInstance made(SoundBanks::FindEvent(name));
		made.Start();
		return made.GetState() == SoundInstance::PLAYING;
	};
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
	EXPECT_EQ(near.GetState(), SoundInstance::STOPPED);
	SoundBanks::Unload("near");
}
