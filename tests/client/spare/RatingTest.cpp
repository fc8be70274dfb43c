/*
 * Fills in the suggestion form, submits it to a recording server and delivers the server's answer
 * by hand. The request must carry the chosen topics, and the answer must close the form and show a
 * tip.
 */
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/StageFixture.h"

#include "client/net/NetCenter.h"
#include "client/spare/Rating.h"
#include "client/ui/windows/Popup.h"

using namespace std;
using namespace Rivu;

using RatingTest = StageFixture;

TEST_F(RatingTest, SuggestionsAreSentWithTheirTopics)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	Show("  /popup: { Popup, pin: fill }\n");
	Ref<RatingSuggest> form = Popup::Show("ui_rating", "rating_suggest")->Get<RatingSuggest>();
	App::RunFrame(0.01f);

	Text words;
	for(int i = 0; i < 60; ++i)
		words += "好";
	// Sixty characters go in and fifty stay. The limit counts characters, not bytes, of which each
	// of these takes three in UTF-8.
	form->suggest->SetText(words);
	EXPECT_EQ(Texts::Length(form->suggest->GetText()), 50);
	EXPECT_EQ(form->count->text, "50/50");

	form->toggles.At(1)->SetOn(true);
	form->toggles.At(3)->SetOn(true);
	form->OnBtnSubmit();
	const Json params = server->latest.At("params");
	// Topics are sent as positions counted from zero, so they equal the indices switched on above.
	EXPECT_EQ(params.At("index").Dump(), "[1,3]");
	EXPECT_EQ(params.At("type").As<int>(), 2);

	NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "five_star_praise"}, {"code", 0}}}});
	App::Run(0.5f);
	// The reference turns false once the window is destroyed.
	EXPECT_FALSE(form);
	EXPECT_EQ(FindByName("tips")->Get<MeshLabel>()->text.empty(), false);
	EXPECT_FALSE(Rating::showMessageBox());
}
