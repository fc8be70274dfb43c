/*
 * A local web host serves portraits, and the tests look at which addresses the client asks it for
 * and which row a picture ends up in.
 */
#include "client/assets/WebPictures.h"

#include "client/core/Deployment.h"
#include "engine/scene/App.h"
#include "tests/stage/ContentHost.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

struct WebPicturesTest : testing::Test, ContentHost {};

TEST_F(WebPicturesTest, PortraitsComeFromOurOwnHostsOnly)
{
	Ref<Image> head = NewNode("head")->Add<Image>();

	// In the first round the game's server is elsewhere, which makes the local host a foreign one,
	// and the head stays empty.
	for(const Text &server : {Text("https://elsewhere.invalid/"), web.Url()}) {
		Deployment::UseServer(server);
		WebPictures::SetHeadSprite(web.Url() + "u2d/avatar/mia.png", head);
		if(server == web.Url())
			Until([&] { return !head->sprite.empty(); });
		EXPECT_EQ(head->sprite.empty(), server != web.Url());
	}

	WebPictures::SetHeadSprite(web.Url() + "u2d/avatar/../../pay/order1.png", head);
	App::Run(0.1f);
	web.Update();
	// The one request is that of the loop's second round; the path that climbs out of the avatar
	// folder sends none.
	EXPECT_EQ(web.requestedPaths.size(), 1u);
	DestroyNow(head->node);
}

TEST_F(WebPicturesTest, APortraitThatComesLateLandsOnNobodyElse)
{
	Deployment::UseServer(web.Url());
	Ref<Image> row = NewNode("row")->Add<Image>();
	for(const Text &next : {Text(), Text("https://any.invalid/u2d/avatar/fox.png")}) {
		WebPictures::ShowPlayer("Mia", web.Url() + "u2d/avatar/mia.png", false, row);
		WebPictures::ShowPlayer("Jonas", next, false, row);
		const Text shown = row->sprite;
		for(int i = 0; i < 50; ++i) {
			App::RunFrame(0.01f);
			web.Update();
			Threads::WaitForOthers();
		}
		EXPECT_EQ(row->sprite, shown) << next;
	}
	DestroyNow(row->node);
}
