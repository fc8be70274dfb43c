#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/fish/gifts/Sign.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/PlayMovie.h"
#include "client/ui/Popup.h"
#include "client/ui/Rating.h"
#include "engine/video/VideoPlayer.h"
#include "sandbox/Sandbox.h"

using namespace std;
using namespace Rivu;

namespace {
struct RatingWindow : StageFixture {
	struct Server : Sandbox {
		void OnRequest(const Json &request) override
		{
			if(request.At("params").At("action").ToText() == "five_star_praise")
				rating = request.At("params");
			Sandbox::OnRequest(request);
		}

		Json rating;
	};

	void SetUp() override
	{
		StageFixture::SetUp();
		server->Connect({});
		NetCenter::UseLocalServer(server);
	}

	void TearDown() override
	{
		NetCenter::UseLocalServer(nullptr);
		StageFixture::TearDown();
	}

	Obj<Server> server = New<Server>();
};
}

TEST_F(RatingWindow, SuggestionsAreSentWithTheirTopics)
{
	Show("  /popup: { Popup, pin: fill }\n");
	Ref<RatingSuggest> letter = Popup::Show("ui_rating", "rating_suggest")->Get<RatingSuggest>();
	App::RunFrame(0.01f);

	Text words;
	for(int i = 0; i < 60; ++i)
		words += "好";
	letter->suggest->SetText(words);
	EXPECT_EQ(Texts::Length(letter->suggest->GetText()), 50);
	EXPECT_EQ(letter->count->text, "50/50");

	letter->toggles.At(1)->SetOn(true);
	letter->toggles.At(3)->SetOn(true);
	letter->OnBtnSubmit();
	EXPECT_EQ(server->rating.At("index").Dump(), "[1,3]");
	EXPECT_EQ(server->rating.At("type").As<int>(), 2);

	App::Run(0.5f);
	EXPECT_FALSE(letter);
	EXPECT_EQ(FindByName("tips")->Get<MeshLabel>()->text.empty(), false);
	EXPECT_FALSE(Rating::showMessageBox);
}

// The film loads when the lobby opens, and starts after the server's answer.
TEST_F(RatingWindow, AFilmOpensTheLobbyOnAFeast)
{
	Arrange(Sign::showStartVideo) = Arrange(Sign::festivalCheckIn) = Arrange(Sign::canSign) = true;
	int exp = exchange(Arrange(Me::exp), 5);
	stage.Enter("lobby");
	Ref<Node> film = FindByName("play_movie_popup");
	ASSERT_TRUE(film);
	EXPECT_FALSE(film->Find("mask")->IsActive());
	EXPECT_FALSE(film->Get<PlayMoviePopup>()->targetUI->IsEnabled());

	App::Run(0.2f);
	if(!film->Get<PlayMoviePopup>()->targetUI->IsEnabled()) {
		const Json noNotices{
			{"action", "flap_your_face"},
			{"code", 0},
			{"state", false},
			{"notice_list", Json::Array()},
		};
		NetCenter::Deliver({{"cmd", "game"}, {"result", noNotices}});
	}

	App::Run(1);
	EXPECT_TRUE(film->Find("mask")->IsActive());
	EXPECT_EQ(film->localScale.x, 1);
	EXPECT_TRUE(film->Get<PlayMoviePopup>()->targetUI->texture);

	film->Find("anchor/side/topUI/btn_skip")->Get<Button>()->Press();
	App::Run(0.7f);
	EXPECT_FALSE(film);

	Arrange(Sign::showStartVideo) = Arrange(Sign::festivalCheckIn) = Arrange(Sign::canSign) = false;
	Arrange(Me::exp) = exp;
	stage.Enter("none");
}

TEST_F(RatingWindow, ABrokenFilmClosesItsWindow)
{
	Show("  /popup: { Popup, pin: fill }\n");
	Ref<Node> film = Popup::Show("ui_regatta", "film");
	film->Get<VideoPlayer>()->clip = New<TextAsset>();
	film->Get<PlayMovie>()->PlayFunc();
	App::Run(0.1f);
	EXPECT_FALSE(film);
}
