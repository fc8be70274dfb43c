/*
 * Opens a film, stops it at once and opens it again, then runs frames until the viewer hears of a
 * start. Just one start may be reported, and the player's target must have a texture by then.
 */
#include "engine/core/ThreadPool.h"
#include "engine/scene/App.h"
#include "engine/system/Paths.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoPlayer.h"

using namespace std;

// Runs without a screen, so that the thread checker can watch it.
TEST(FilmOpening, HappensBesideTheFrames)
{
	struct Viewer : Shared {
		void OnStart() { ++starts; }
		int starts = 0;
	};

	Obj<Viewer> viewer = New<Viewer>();
	Ref<Node> film = NewNode("film");
	auto player = film->Add<VideoPlayer>();
	player->target = film->Add<TexturePicture>();
	player->url = Paths::Root() + "content/ui_regatta/regatta.mp4";
	player->onStarted.Add({viewer.Get(), &Viewer::OnStart});

	ThreadPool::SetFrameWaiting(false);
	// The first round stops the film before a frame has run, so its opening may still be under way
	// when the second round plays it again. A start reported for the stopped round would make the
	// count 2.
	for(bool isStopped : {true, false}) {
		player->Play();
		if(isStopped)
			player->Stop();
	}

	// The loop leaves at the first start. The ten seconds merely keep a film that doesn't open
	// from hanging the test.
	for(auto end = chrono::steady_clock::now() + 10s; !viewer->starts && chrono::steady_clock::now() < end; this_thread::sleep_for(1ms))
		App::RunFrame(0.001f);

	EXPECT_EQ(viewer->starts, 1);
	EXPECT_TRUE(player->target->texture);
	DestroyNow(film);
}
