#include "client/fish/panels/GameUIEmoji.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;
using GameUIEmojiTest = TableFixture;

TEST_F(GameUIEmojiTest, ChatAppearsBesideItsSeatForAWhile)
{
	Ref<GameUIEmoji> chat = FindAny<GameUIEmoji>();
	App::Run(0.1f);
	for(float pause : {2.f, 1.2f, 0.1f}) {
		chat->SelectEmoji(3);
		App::Run(pause);
	}
	EXPECT_EQ(server->Count("table_chat"), 2) << "a face each three seconds";
	App::Run(6);

	Ref<Node> layer = FindByTag("EffectRoot");
	constexpr int OTHER_SEAT = 3;
	auto receiveChat = [](bool isFace, const Text &msg) {
		Receive("table_chat", {{"gameId", FISH_GAME}, {"seatId", OTHER_SEAT}, {"isFace", int(isFace)}, {"msg", msg}});
		App::Run(0.1f);
	};
	auto receiveText = [&](const Text &text) { receiveChat(false, text); };
	auto receiveFace = [&](const Text &number) { receiveChat(true, number); };

	EXPECT_FALSE(layer->Find("emoji"));
	receiveText("Hi");
	EXPECT_EQ(layer->Find("text")->size, (Vec2{169, 92}));
	EXPECT_LT(layer->Find("text")->localPos.y, 200) << "below the seat opposite";

	receiveText("Has anybody seen the golden whale, or has it gone home for today already?");
	EXPECT_GT(layer->Find("text")->size.x, 169);
	receiveText(Text(60, '\n') + "<size=90>" + Text(5000, 'W'));
	EXPECT_LT(layer->Find("text")->size.y, 250) << "nobody covers the table with words";

	receiveFace("3");
	EXPECT_FALSE(layer->Find("text")) << "one at a time";
	EXPECT_TRUE(layer->Find("emoji"));
	receiveFace("no number");
	App::Run(5);
	EXPECT_FALSE(layer->Find("emoji"));
}
