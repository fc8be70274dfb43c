/*
 * Checks that a suggestion reaches the server with its topics and a limited length. A sandbox
 * server stands in for the real one and keeps the parameters of the rating request, which the test
 * reads after submitting the letter.
 */
#include "tests/stage/StageFixture.h"

#include "client/net/NetCenter.h"
#include "client/ui/questions/Rating.h"
#include "client/ui/windows/Popup.h"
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
			// The request is passed on after it is noted, so the client still gets its usual
			// answer.
			Sandbox::OnRequest(request);
		}

		Json rating;
	};

	void SetUp() override
	{
		StageFixture::SetUp();
		server->line.Connect({});
		NetCenter::UseLocalServer(server);
	}

	void TearDown() override
	{
		// NetCenter outlives the fixture, so it has to let go of this server before the test ends.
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
	// The limit counts characters and not bytes: each of these takes three bytes in UTF-8, and 50
	// of the 60 are kept.
	EXPECT_EQ(Texts::Length(letter->suggest->GetText()), 50);
	EXPECT_EQ(letter->count->text, "50/50");

	letter->toggles.At(1)->SetOn(true);
	letter->toggles.At(3)->SetOn(true);
	letter->OnBtnSubmit();
	// Topics are sent as the positions of their toggles, counted from zero.
	EXPECT_EQ(server->rating.At("index").Dump(), "[1,3]");
	EXPECT_EQ(server->rating.At("type").As<int>(), 2);

	App::Run(0.5f);
	EXPECT_FALSE(letter);
	EXPECT_EQ(FindByName("tips")->Get<MeshLabel>()->text.empty(), false);
	EXPECT_FALSE(Rating::showMessageBox);
}
