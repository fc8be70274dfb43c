/*
 * Checks chat at the table in both directions: how often the player's own faces go out, and how
 * words and faces from another seat are shown. Received messages pass through ReceiveChat, and
 * Shown then looks up the result by node name under the effect root.
 */
#include "client/fish/panels/GameUIEmoji.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct GameUIEmojiTest : TableFixture {
	enum Kind { WORDS, FACE };

	// A neighbour says something.
	static void ReceiveChat(Kind kind, const Text &msg)
	{
		constexpr int SEAT_OPPOSITE = 3;
		Receive("table_chat", {{"gameId", FISH_GAME}, {"seatId", SEAT_OPPOSITE}, {"isFace", int(kind == FACE)}, {"msg", msg}});
		App::Run(0.1f);
	}

	static Ref<Node> Shown(const char *name) { return FindByTag("EffectRoot")->Find(name); }
};

TEST_F(GameUIEmojiTest, APlayerSendsAFaceEachThreeSeconds)
{
	App::Run(0.1f);
	// The tries come after 0, 2 and 3.2 seconds. The second is refused and must not restart the
	// wait, so the third goes out and makes two requests.
	for(float pause : {2.f, 1.2f, 0.1f}) {
		FindAny<GameUIEmoji>()->SelectEmoji(3);
		App::Run(pause);
	}
	EXPECT_EQ(server->Count("table_chat"), 2);
}

TEST_F(GameUIEmojiTest, WordsTakeAsMuchRoomAsTheyNeedAndNoMoreThanThereIs)
{
	constexpr Vec2 LEAST_SIZE{169, 92};
	constexpr float MAX_HEIGHT = 250;
	ReceiveChat(WORDS, "Hi");
	EXPECT_EQ(Shown("text")->size, LEAST_SIZE);
	EXPECT_LT(Shown("text")->localPos.y, 200) << "below the seat opposite";
	ReceiveChat(WORDS, "Has anybody seen the golden whale, or has it gone home for today already?");
	EXPECT_GT(Shown("text")->size.x, LEAST_SIZE.x);
	ReceiveChat(WORDS, Text(60, '\n') + "<size=90>" + Text(5000, 'W'));
	EXPECT_LT(Shown("text")->size.y, MAX_HEIGHT) << "nobody covers the table with words";
}

TEST_F(GameUIEmojiTest, AFaceTakesThePlaceOfWordsForAWhile)
{
	constexpr float SHOWN_SECONDS = 5;
	ReceiveChat(WORDS, "Hi");
	ReceiveChat(FACE, "3");
	EXPECT_FALSE(Shown("text"));
	EXPECT_TRUE(Shown("emoji"));
	// Five seconds after a face that can't be read, no face may be left, neither the earlier one
	// nor a new one.
	ReceiveChat(FACE, "no number");
	App::Run(SHOWN_SECONDS);
	EXPECT_FALSE(Shown("emoji"));
}
