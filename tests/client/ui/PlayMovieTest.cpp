/*
 * Checks that a film opens the lobby when the conditions of a feast are met, and that a film that
 * cannot be played closes its window. The conditions and the local server have to be in place
 * before the lobby is entered.
 */
#include "client/ui/scenes/PlayMovie.h"
#include "client/fish/gifts/Sign.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "engine/video/VideoPlayer.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using PlayMovieTest = StageFixture;

// The film loads when the lobby opens, and starts after the server's answer.
TEST_F(PlayMovieTest, AFilmOpensTheLobbyOnAFeast)
{
	Arrange(Sign::showStartVideo) = Arrange(Sign::festivalCheckIn) = true;
	Arrange(Sign::nextSignInDay) = 0;
	Arrange(Me::exp) = 5;
	Obj<Sandbox> server = New<Sandbox>();
	server->line.Connect({});
	NetCenter::UseLocalServer(server);
	stage.Enter("lobby");
	Ref<Node> film = FindByName("play_movie_popup");
	ASSERT_TRUE(film);
	EXPECT_FALSE(film->Find("mask")->IsActive());
	// The film has its window from the start, but the picture stays off until playing begins.
	EXPECT_FALSE(film->Get<PlayMoviePopup>()->targetUI->IsEnabled());

	App::Run(1.2f);
	EXPECT_TRUE(film->Find("mask")->IsActive());
	EXPECT_EQ(film->localScale.x, 1);
	EXPECT_TRUE(film->Get<PlayMoviePopup>()->targetUI->texture);

	film->Find("anchor/side/topUI/btn_skip")->Get<Button>()->Press();
	App::Run(0.7f);
	EXPECT_FALSE(film);
}

TEST_F(PlayMovieTest, ABrokenFilmClosesItsWindow)
{
	// Popup::Show needs a root for its windows, and this test enters no scene that brings one.
	Show("  /popup: { Popup, pin: fill }\n");
	Ref<Node> film = Popup::Show("ui_regatta", "film");
	// An empty asset takes the place of the clip, so playing it must fail.
	film->Get<VideoPlayer>()->clip = New<TextAsset>();
	film->Get<PlayMovie>()->PlayFunc();
	App::Run(0.1f);
	EXPECT_FALSE(film);
}
