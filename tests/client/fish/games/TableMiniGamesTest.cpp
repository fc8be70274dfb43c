/*
 * Plays the small card games of a table against a sandbox server and compares three amounts: what
 * the account holds, what the player is shown, and what the game's own label says. Open seats the
 * player, notes the balance and starts a game, so it has to run before Won or ExpectEnd mean
 * anything. The account is paid during a game while the shown balance lags behind until the end.
 * The last two tests leave the games themselves and look at dropped cards and at repeated taps on
 * the card button.
 */
#include "sandbox/table/TableMiniGames.h"
#include "client/fish/games/MermaidGame.h"
#include "client/fish/games/PhantomChief.h"
#include "client/fish/games/XiaoGeiMuCardDrop.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/account/TestSettings.h"
#include "tests/client/fish/table/PreparedTable.h"

using namespace std;
using namespace Rivu;

struct TableMiniGamesTest : PreparedTable {
	// Sits down with that many cards for a small game, and opens it.
	void Open(int game, int cards = 1)
	{
		server->account.Write(TestSettings::CARD_GAME, game);
		SitWith(TableMiniGames::CARDS, cards);
		// Noted before the start request, so that whatever the game pays from here on counts as
		// won.
		coinsBefore = Coins();
		NetSender::Call("StartMiniGame", {});
		App::Run(3);
		ASSERT_EQ(Popup::GetListViewCount(), 1);
	}

	static void Turn(int coin) { NetSender::Call("MermaidDraw", {to_string(coin), int(XiaoGeiMu::MERMAID)}); }

	int64_t Won() const { return Coins() - coinsBefore; }

	// One of two cards is used up, and the player has what it has won.
	void ExpectEnd() const
	{
		EXPECT_EQ(ShownCoins(), Coins());
		EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 1);
		EXPECT_FALSE(Popup::IsAnyOpen());
	}

	int64_t coinsBefore = 0;
};

TEST_F(TableMiniGamesTest, TheMermaidPaysWithEachCoinAndShowsItAtTheEnd)
{
	Open(XiaoGeiMu::MERMAID, 2);
	EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 2) << "until the first touch";

	for(int coin = 0; coin < 12; ++coin) {
		Turn(coin);
		App::Run(0.2f);
	}
	EXPECT_GT(Won(), 0);
	EXPECT_EQ(ShownCoins(), coinsBefore) << "during the game";
	App::Run(5);
	EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), Won());
	App::Run(6);
	ExpectEnd();
}

TEST_F(TableMiniGamesTest, ADoubleTapOpensOneChest)
{
	Open(XiaoGeiMu::CHESTS, 2);
	// No frame runs between the two requests, so the second leaves before the client has handled
	// an answer to the first.
	for(const char *chest : {"2", "3"})
		NetSender::Call("OpenChest", {chest});
	App::Run(7);
	EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Won());
	FindAny<PhantomChief>()->OnBtnStart();
	App::Run(14);
	EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Won());
	EXPECT_EQ(ShownCoins(), coinsBefore);
	App::Run(10);
	ExpectEnd();
}

TEST_F(TableMiniGamesTest, WhoIsThrownOutOfASmallGameKeepsTheFindsAndGetsTheRest)
{
	Open(XiaoGeiMu::MERMAID);
	Turn(0);
	App::Run(1);
	// This is the whole balance, not the winnings, so the check below asks for a further payment
	// on top of the first coin.
	const int64_t found = Coins();
	ASSERT_GT(found, coinsBefore);

	server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(1);
	EXPECT_FALSE(FindAny<MermaidGame>());
	EXPECT_GT(Coins(), found);
	EXPECT_LT(ShownCoins(), Coins()) << "told first";

	App::Run(12);
	EXPECT_EQ(ShownCoins(), Coins());
}

TEST_F(TableMiniGamesTest, ACoinWhoseAnswerWasLostIsTurnedByTheNextTap)
{
	Open(XiaoGeiMu::MERMAID);
	// One in one loses every answer, and zero below ends the losses. The prize is drawn directly
	// at the server, so it is paid while the client hears nothing.
	NetworkFaults::LoseOneIn(1);
	server->Feature<TableMiniGames>().DrawPrize(0);
	App::Run(1);
	NetworkFaults::LoseOneIn(0);

	const int64_t found = Won();
	ASSERT_GT(found, 0);

	// Coin 0 is already paid, so both taps may reveal it but must not raise the winnings.
	for(int taps = 0; taps < 2; ++taps)
		Turn(0);
	App::Run(4);
	EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), found);
	EXPECT_EQ(Won(), found);
}

TEST_F(TableMiniGamesTest, EachOfTwoBossesDropsItsCardAtTheEndOfItsShow)
{
	constexpr int BOSSES[] = {7001, 7002};
	// Both drops are announced before either show ends, so the second must not replace the first.
	for(int boss : BOSSES)
		Raise(CardDropped{.seatId = 2, .fishId = boss, .isRecovery = false});
	for(int boss : BOSSES)
		Raise(BossShowOver{.fishId = boss});
	App::Run(0.3f);
	EXPECT_EQ(FindByTag("View")->FindAll<XiaoGeiMuCardDrop>().Size(), 2);
}

TEST_F(TableMiniGamesTest, ACardThatIsTappedTwiceIsOneCard)
{
	SitWith(TableMiniGames::CARDS, 2);
	App::Run(1);
	ASSERT_EQ(XiaoGeiMu::cardNum(), 2);
	for(int tap = 0; tap < 3; ++tap) {
		// Looked up anew in each round, because the button may be gone after an earlier press.
		if(Ref<Node> card = FindByName("mini_game_card"))
			card->Get<Button>()->Press();
		App::Run(0.3f);
	}
	EXPECT_EQ(server->Count("table_call2_miniGame_start"), 1);
	EXPECT_EQ(XiaoGeiMu::cardNum(), 1);
}
