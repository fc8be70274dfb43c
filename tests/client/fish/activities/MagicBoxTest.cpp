/*
 * Tests the magic box window and its cards against a local sandbox server. SetUp links the client
 * to the sandbox account, enters the lobby, and delivers the box's state and rewards before it
 * takes or opens the window. A slot answer then starts a light, and the place and the coins are
 * shown once it has stopped. The remaining tests feed in odd answers and lists of free places, and
 * hide a card in the middle of its turn.
 */
#include "client/View.h"
#include "client/fish/activities/ActivityMagicBox.h"
#include "client/fish/activities/ActivitySender.h"
#include "client/fish/activities/AllMagicData.h"
#include "client/fish/activities/FlipCard.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct MagicBoxTest : testing::Test {
	void SetUp() override
	{
		stage.SkipFrames();
		stage.Enter("none");

		NetCenter::UseLocalServer(server);
		// Client and sandbox must agree on the user and the coins before the sync, since the tests
		// compare the wallet with the sandbox account.
		Arrange(Me::userId) = Account::USER_ID;
		Arrange(Me::gold) = server->account.Coins();
		HandlerPlayerProperty::SyncUserData();

		stage.Enter("lobby");
		App::Run(1);
		ReceiveMessage("game_data");

		// All places but 1 and 30 are free.
		ReceiveMessage("game_get_magicbox_info");
		ReceiveMessage("game_get_magicbox_rewards");
		App::Run(1);

		// The lobby may have opened the window by itself already. That one is used, so that there
		// are not two of them.
		if(Ref<Node> open = FindByName("activity_magicbox"))
			window = open->Get<ActivityMagicBox>();
		else
			window = Popup::Show<ActivityMagicBox>("ui_activity_magic_box", "activity_magicbox");
		App::Run(0.5f);
	}

	void ReceiveMessage(const Text &name) { NetCenter::Deliver(server->BookMessage(name)); }

	// Places count from 1 and items from 0, so place 7 is item 6.
	bool IsWon(int pos) const { return window->items.At(pos - 1)->mask->IsActive(); }

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Ref<ActivityMagicBox> window;
};

TEST_F(MagicBoxTest, ALightRunsBeforeThePrizeIsShownAndPaid)
{
	EXPECT_TRUE(IsWon(1));
	EXPECT_FALSE(IsWon(7));

	int64_t before = HandlerPlayerProperty::gold();
	ReceiveMessage("game_magicbox_slot");
	// After two seconds the light is still running, so neither the mark on place 7 nor the wallet
	// may give the result away.
	App::Run(2);
	EXPECT_TRUE(window->slotAnim_mask->IsActive());
	EXPECT_FALSE(IsWon(7));
	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "it would tell what has been won";

	App::Run(15);
	EXPECT_FALSE(window->slotAnim_mask->IsActive());
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

TEST_F(MagicBoxTest, ImpossibleAnswersWinNothing)
{
	// Place 30 has been won before, place 7 comes without rewards, and place 99 lies outside the
	// box. None of them may start the light.
	const Json RESULTS[] = {
		Json{{"pos", 30}, {"rewards", Json::Array({{{"name", "user:chip"}, {"count", 5}}})}},
		Json{{"pos", 7}, {"rewards", Json::Array()}},
		Json{{"pos", 99}, {"rewards", Json::Array({{{"name", "user:chip"}, {"count", 5}}})}},
	};
	for(const Json &res : RESULTS) {
		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "magicbox_slot"}, {"code", 0}, {"res", res}}}});
		App::Run(0.1f);
		EXPECT_FALSE(window->slotAnim_mask->IsActive()) << res.Dump();
	}
}

// While the light runs, the server may report that only the won place is left, or none at all.
TEST_F(MagicBoxTest, TheLightStopsWhenNoFieldIsLeft)
{
	// The lists hold the won place alone, the same place twice, nothing, and two places that do
	// not exist. In each case a search for another free place to light would find none.
	for(vector<int> left : {vector<int>{7}, {7, 7}, {}, {0, 99}}) {
		// Every round begins with three free places, so that the light can start before the list
		// shrinks under it.
		Arrange(AllMagicData::msgMagicBoxInfo)->canUsePos = {7, 8, 9};
		NetSender::RequestMagicSlotResult();
		ReceiveMessage("game_magicbox_slot");
		App::Run(0.5f);
		ASSERT_TRUE(window->slotAnim_mask->IsActive());
		Arrange(AllMagicData::msgMagicBoxInfo)->canUsePos = left;
		App::Run(4);
		EXPECT_FALSE(window->slotAnim_mask->IsActive());
	}

	Arrange(AllMagicData::msgMagicBoxInfo) = {};
	ReceiveMessage("game_magicbox_slot");
	EXPECT_FALSE(window->slotAnim_mask->IsActive()) << "of a box that nobody knows";
}

TEST_F(MagicBoxTest, ACardThatIsHiddenWhileItTurnsLiesFlatLater)
{
	Ref<FlipCard> card = window->node->FindFirst<FlipCard>();
	ASSERT_TRUE(card);
	card->FlipToFront();
	// The card is caught in mid-turn, more than ten degrees from flat. Hiding it there must reset
	// the angle, or it would stay askew when shown again.
	App::Run(0.3f);
	EXPECT_GT(abs(card->bg->localEuler.y), 10);
	card->node->SetActive(false);
	App::Run(0.1f);
	EXPECT_EQ(card->bg->localEuler, Vec3());
}
