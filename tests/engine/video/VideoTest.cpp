/*
 * Plays a film of about seven seconds in a shown scene and checks its pictures and the order of
 * its events. The viewer listens to the player and writes "start ", "stop " and "end " into a log,
 * which the tests compare as a whole, so that a missing, doubled or misplaced event shows. Time
 * passes only through App::RunFrame and App::Run, and events arrive while these run, not inside
 * Play.
 */
#include "engine/system/Paths.h"
#include "tests/stage/StageFixture.h"

#include "engine/system/Files.h"
#include "engine/video/VideoPlayer.h"

using namespace std;

namespace {
struct VideoTest : StageFixture {
	struct Viewer : Shared {
		void OnStart()
		{
			log += "start ";
			// The flag is cleared before the film starts anew. Otherwise the second start would
			// restart the film again, and so on without end.
			if(!exchange(isRestarting, false))
				return;
			player->Stop();
			player->Play();
		}

		void OnEnd() { log += "end "; }

		void StopIt()
		{
			log += "stop ";
			player->Stop();
		}

		Text log;
		bool isRestarting = false;
		Ref<VideoPlayer> player;
	};

	void SetUp() override
	{
		StageFixture::SetUp();
		player = Show("  /film: { VideoPlayer, TexturePicture, size: [848, 480] }\n")->Find("film")->Get<VideoPlayer>();
		player->onStarted.Add({viewer.Get(), &Viewer::OnStart});
		player->onEnded.Add({viewer.Get(), &Viewer::OnEnd});
		player->url = Paths::Root() + "content/ui_regatta/regatta.mp4";
		viewer->player = player;
	}

	Ref<VideoPlayer> player;
	Obj<Viewer> viewer = New<Viewer>();
};
}

TEST_F(VideoTest, FilmsShowTheirPicturesByTheGamesClock)
{
	player->Play();
	EXPECT_EQ(viewer->log, "");
	App::RunFrame(0.1f);
	EXPECT_EQ(viewer->log, "start ");
	EXPECT_NEAR(player->Length(), 7, 0.1f);

	Obj<Texture> first = player->target->texture;
	ASSERT_TRUE(first);
	EXPECT_EQ(first->Width(), 1136);
	App::RunFrame(0.001f);
	EXPECT_EQ(player->target->texture, first);

	player->Pause();
	// A whole second passes, yet a paused film has to keep its picture.
	App::RunFrame(1);
	EXPECT_EQ(player->target->texture, first);

	player->Play();
	// The film has played for 0.101 seconds, so 6.4 more bring it to about 6.5 of 7: a new
	// picture, but no end yet. The next second takes it past the end.
	App::Run(6.4f, 0.4f);
	EXPECT_NE(player->target->texture, first);
	EXPECT_EQ(viewer->log, "start ");
	App::Run(1);
	EXPECT_EQ(viewer->log, "start end ");
	EXPECT_FALSE(player->IsPlaying());
}

TEST_F(VideoTest, FilmsCanBeStoppedAtTheirStartAndBeginAgain)
{
	// StopIt is added after OnStart, and the log expects them to be called in that order.
	player->onStarted.Add({viewer.Get(), &Viewer::StopIt});
	player->Play();
	App::RunFrame(0.1f);
	EXPECT_FALSE(player->IsPlaying());

	player->onStarted.Remove({viewer.Get(), &Viewer::StopIt});
	player->Play();
	App::RunFrame(0.1f);
	EXPECT_TRUE(player->IsPlaying());
	// There is no "end " in the log: stopping a film doesn't count as reaching its end.
	EXPECT_EQ(viewer->log, "start stop start ");
}

TEST_F(VideoTest, FilmsCanBeginAnewAtTheirStart)
{
	viewer->isRestarting = true;
	player->Play();
	App::Run(0.3f, 0.1f);
	// The second "start " comes from the Play inside OnStart, which runs while the player is still
	// reporting the first one.
	EXPECT_EQ(viewer->log, "start start ");
	EXPECT_TRUE(player->IsPlaying());
}

// Code that waits for the end of the film goes on.
TEST_F(VideoTest, FilmsThatAreBrokenEndAtOnce)
{
	Text film = Files::ReadBytes(player->url);
	Text place = Paths::PersistentFile("broken.mp4");
	player->url = place;

	// An empty file, a text, a film cut off after 2000 bytes, and half a film followed by rubbish.
	// Even these report a start before the end, so that listeners for either event go on.
	for(const Text &bytes : {Text(), Text("no film"), film.substr(0, 2000), film.substr(0, film.size() / 2) + Text(film.size() / 4, 'x')}) {
		viewer->log = "";
		Files::WriteBytes(place, bytes);
		player->Play();
		App::Run(9, 0.5f);
		EXPECT_EQ(viewer->log, "start end ") << bytes.size();
	}

	// The film's index stands at its end. The player skips damaged frames before it.
	for(size_t at = 5000; at < film.size() * 3 / 4; at += 997)
		film[at] = char(at);
	viewer->log = "";
	Files::WriteBytes(place, film);
	player->Play();
	// Nine seconds are enough for the whole film, should the player get through the damaged frames
	// at their usual pace.
	App::Run(9, 0.5f);
	EXPECT_EQ(viewer->log, "start end ");
}
