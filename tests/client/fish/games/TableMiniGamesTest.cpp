#include "sandbox/table/TableMiniGames.h"
#include "client/fish/games/MermaidGame.h"
#include "client/fish/games/PhantomChief.h"
#include "client/fish/games/XiaoGeiMu.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/ui/Popup.h"
#include "client/ui/RollingNumber.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/account/TestSettings.h"
#include "tests/client/fish/table/PreparedTable.h"

using namespace std;
using namespace Rivu;

struct TableMiniGamesTest : PreparedTable {};

TEST_F(TableMiniGamesTest, BothSmallGamesPayWithEachDrawAndShowItAtTheEnd)
{
	for(int card : {XiaoGeiMu::MERMAID, XiaoGeiMu::CHESTS}) {
		SCOPED_TRACE(card);
		server->account.Write(TestSettings::CARD_GAME, card);
		SitWith(TableMiniGames::CARDS, 2);

		const int64_t before = Paid();
		NetSender::Call("StartMiniGame", {});
		App::Run(3);
		ASSERT_EQ(Popup::GetListViewCount(), 1);
		EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 2) << "until he has touched something";

		if(card == XiaoGeiMu::MERMAID) {
			for(int coin = 0; coin < 12; ++coin) {
				NetSender::Call("MermaidDraw", {to_string(coin), card});
				App::Run(0.2f);
			}
			EXPECT_GT(Paid(), before);
			EXPECT_EQ(Shown(), before) << "while he plays";
			App::Run(5);
			EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), Paid() - before);
			App::Run(6);
		}
		else {
			// A double tap opens one chest.
			for(const char *chest : {"2", "3"})
				NetSender::Call("OpenChest", {chest});
			App::Run(7);
			EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Paid() - before);
			FindAny<PhantomChief>()->OnBtnStart();
			App::Run(14);
			EXPECT_EQ(FindAny<PhantomChief>()->textScore->Amount(), Paid() - before);
			EXPECT_EQ(Shown(), before);
			App::Run(10);
		}

		EXPECT_EQ(Shown(), Paid());
		EXPECT_EQ(server->account.Read(TableMiniGames::CARDS), 1);
		EXPECT_FALSE(Popup::IsAnyOpen());
	}
}

TEST_F(TableMiniGamesTest, WhoIsThrownOutOfASmallGameKeepsWhatHeHasFoundAndGetsTheRest)
{
	server->account.Write(TestSettings::CARD_GAME, int(XiaoGeiMu::MERMAID));
	SitWith(TableMiniGames::CARDS, 1);
	const int64_t before = Paid();
	NetSender::Call("StartMiniGame", {});
	App::Run(3);

	NetSender::Call("MermaidDraw", {"0", int(XiaoGeiMu::MERMAID)});
	App::Run(1);
	const int64_t found = Paid();
	ASSERT_GT(found, before);

	server->Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(1);
	EXPECT_FALSE(FindAny<MermaidGame>());
	EXPECT_GT(Paid(), found);
	EXPECT_LT(Shown(), Paid()) << "told first";

	App::Run(12);
	EXPECT_EQ(Shown(), Paid());
}

TEST_F(TableMiniGamesTest, ACoinWhoseAnswerWasLostIsTurnedByTheNextTap)
{
	server->account.Write(TestSettings::CARD_GAME, int(XiaoGeiMu::MERMAID));
	SitWith(TableMiniGames::CARDS, 1);
	const int64_t before = Paid();
	NetSender::Call("StartMiniGame", {});
	App::Run(3);

	NetworkFaults::LoseOneIn(1);
	server->Feature<TableMiniGames>().DrawPrize(0);
	App::Run(1);
	NetworkFaults::LoseOneIn(0);

	const int64_t found = Paid() - before;
	ASSERT_GT(found, 0);

	for(int taps = 0; taps < 2; ++taps)
		NetSender::Call("MermaidDraw", {"0", int(XiaoGeiMu::MERMAID)});
	App::Run(4);
	EXPECT_EQ(FindAny<MermaidGame>()->textScore->Amount(), found);
	EXPECT_EQ(Paid() - before, found);
}
