/*
 * Follows the shows of caught bosses from the catch to the payment, for the player and for a robot
 * at the same table. The server pays at once, but the wallet holds an own win back until its sum
 * has been seen, so many tests compare HandlerPlayerProperty::gold with the sandbox account at
 * both moments. Own shows take the stage one after another, and others' play in a small bubble
 * beside it. Further tests cover what interrupts or delays a show: a leaving player, the way to
 * the lobby, a hunt, other notices, and a table that comes twice.
 */
#include "BossFixture.h"
#include "client/core/Numbers.h"
#include "client/fish/bosses/BossWinnings.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/bosses/GameEffectBossPanelRoundGain.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/panels/BenefitView.h"
#include "client/fish/places/TablePrompt.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/skills/SkillFire.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "client/ui/windows/UI.h"
#include "client/ui/windows/WindowBase.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/table/BossVisits.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

using BossShowsTest = BossFixture;

TEST_F(BossShowsTest, SixteenAtOncePayWhatTheAccountSaysAndLeaveNothingBehind)
{
	vector<int> bosses;
	for(const char *track : {"boss_mermaid", "boss_crocodile", "boss_hound", "boss_iron_shark", "boss_angler", "boss_dragon_turtle",
			"boss_storm_dragon", "boss_bull", "boss_phoenix", "boss_jiuweihu", "boss_zhubajie", "boss_nezha", "boss_sunwukong",
			"boss_fire_dragon", "boss_caishen", "boss_chest"})
		table->fishes.SendGroup(track);
	Advance(10);
	for(Ref<FishNode> fish : GameView::GetFishesInScreen())
		bosses.push_back(fish->fishId());
	// Every fish on screen is taken for a boss, so exactly sixteen also means that nothing else
	// swims here.
	ASSERT_EQ(bosses.size(), 16u);

	int64_t before = HandlerPlayerProperty::gold();
	const int64_t other = table->seats.CoinsOf(ROBOT);
	// Every third boss, from the first on, goes to the robot: six of them, and ten to the player.
	// The rounds run from 0 to 4 and start over.
	for(size_t i = 0; i < bosses.size(); ++i)
		Catch(bosses[i], i % 3 ? 1 : ROBOT, int(i % 5));
	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "all is held back until it has been seen";

	Advance(2);
	// Shows of the player's own wait for each other, the last ones for a minute. The stage is empty for a moment after the last hit.
	map<int, int> emptySteps;
	// Ten own shows in a row need this long. The clock goes on to the end even if all are over
	// sooner, so late leftovers would be noticed too.
	for(float t = 0; t < 133; t += 0.5f) {
		for(Ref<GameEffectBossBase> show : GameEffect::inst->node->FindAll<GameEffectBossBase>()) {
			// A show that has ended may linger without anything on stage. One that has not ended
			// may be empty in a single sample, but not in two in a row, which are half a second
			// apart.
			const bool isSeen = ended[show->fishId()] || show->HasPartOnStage();
			int &empty = emptySteps[show->fishId()];
			empty = isSeen ? 0 : empty + 1;
			EXPECT_LT(empty, 2) << show->fishResId() << " has left its stage after " << t;
		}
		Advance(0.5f);
	}

	// Exactly one end for each: a second could pay twice, and none would hold the coins back.
	for(int fishId : bosses)
		EXPECT_EQ(ended[fishId], 1);
	EXPECT_GT(table->seats.CoinsOf(ROBOT), other);
	// The robot's coins as the client shows them must match the server's, just like the player's
	// own.
	EXPECT_EQ(Game::players.Get(ROBOT)->CurrentCoins(), table->seats.CoinsOf(ROBOT));
	ExpectNothingLeft();
}

TEST_F(BossShowsTest, RoundsCountUpToWhatWasPaid)
{
	for(int seatId : {1, ROBOT}) {
		for(const char *school : {"school_clown_1", "school_blue_2", "turtles_1"})
			table->fishes.SendGroup(school);

		int boss = Come("boss_mermaid");
		int64_t before = HandlerPlayerProperty::gold();
		const int64_t won = Catch(boss, seatId, 2);
		int64_t last = 0;
		Ref<GameEffectBossPanelRoundGain> panel;

		// The loop ends with the show, or after 30 seconds if the show hangs.
		for(int i = 0; i < 60 && !ended[boss]; ++i) {
			Advance(0.5f);
			if(!panel)
				panel = FindAny<GameEffectBossPanelRoundGain>();
			// The panel appears some time after the catch. Until then there is no gain to compare.
			if(!panel)
				continue;
			// The gain may stand still between two samples but must not fall.
			EXPECT_GE(panel->gain(), last);
			EXPECT_LE(panel->amountsSum(), won) << "single amounts never tell more than there is";
			last = panel->gain();
		}

		// The last gain read has to be the whole win, not a part that rounding has cut short.
		EXPECT_EQ(last, won);
		// The label lags behind the gain on purpose: the gain is complete, while the number is
		// still counting up to it.
		EXPECT_NE(panel->number->text->text, Numbers::Format(won)) << "nothing would happen until the end";
		Advance(1.2f);
		EXPECT_EQ(panel->number->text->text, Numbers::Format(won));
		EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "not before the player has seen it";
		Advance(12);
		ExpectNothingLeft();
	}

	// One catch for each seat makes at least three calls on average.
	EXPECT_GE(server->Count("table_call_boss_round_show"), 6) << "for the own seat, and for the robot that is played here";
}

// He fills the stage until his act begins, and leaves room for the score and for the buttons of a narrow screen.
TEST_F(BossShowsTest, ABeatenBossComesBackAsLargeAsHeSwam)
{
	constexpr float FALLEN_AT_SECONDS = 2.5f, LEAST_SHARE = 0.9f, STAGE_WIDTH = 700;
	for(const char *track : {"boss_hound", "boss_dragon_turtle", "boss_mermaid"}) {
		const int boss = Come(track);
		// The size is measured while the boss still swims, because the catch removes the fish.
		const auto [least, most] = GameView::GetFish(boss)->Bounds();
		// The bounds are in units of the view and are turned into those of the UI, in which the
		// picture is measured too.
		const float swam = Position::View2UI(most - least).x;
		Catch(boss);
		Advance(FALLEN_AT_SECONDS);
		Ref<Node> picture = FindByName("fallen_boss")->Find("giant/him/picture");
		// Dividing by the canvas scale gives canvas units. A picture 600 wide at a world scale of
		// 1 counts as 300 on a canvas scaled by 2.
		const float width = picture->WholeSize().x * picture->WorldScale().x / UI::canvas()->WorldScale().x;
		EXPECT_GT(width, swam * LEAST_SHARE) << track;
		EXPECT_LT(width, STAGE_WIDTH) << track;
		Advance(60);
		ExpectNothingLeft();
	}
}

TEST_F(BossShowsTest, AMessageHidesNeitherTheBossNorHisSum)
{
	Catch(Come("boss_phoenix"));
	Advance(8);
	MessageTip::Inst()->Show("saved", 2);
	Advance(0.5f);
	const Ref<GameEffectBossPanelRoundGain> panel = FindAny<GameEffectBossPanelRoundGain>();
	ASSERT_TRUE(panel);
	const Ref<Node> message = FindByName("message_tips")->Find("bg"), sum = panel->number->node;
	// The message's edge at plus half its height is compared with the sum's edge at minus half, so
	// the two may not even touch.
	EXPECT_LT(Touch::ToScreen(*message, {0, message->WholeSize().y / 2}).y, Touch::ToScreen(*sum, {0, -sum->WholeSize().y / 2}).y);
}

TEST_F(BossShowsTest, CoinsAreCountedBeforeTheFirstBlow)
{
	constexpr float SECONDS_TO_COUNTING = 2.2f;
	// The seats alternate, so the first and third boss are the player's and the second is the
	// robot's.
	int seatId = 1;

	for(const char *track : {"boss_hound", "boss_bull", "boss_jiuweihu"}) {
		int boss = Come(track);
		const int64_t won = Catch(boss, seatId);
		Advance(SECONDS_TO_COUNTING);
		Ref<GameEffectBossPanelRoundGain> panel = FindAny<GameEffectBossPanelRoundGain>();
		ASSERT_TRUE(panel) << track;
		EXPECT_NE(panel->number->text->text, "") << track;
		// A sixtieth of 1,234,567 is 20,576, the least that has to be counted at this point. The
		// next line makes sure that something is left to count.
		EXPECT_GE(panel->gain(), won / 60) << track << " brings more than small change";
		EXPECT_LT(panel->gain(), won) << track << " has the rest of its show for it";
		while(!ended[boss])
			Advance(1);
		Advance(12);
		seatId = seatId == 1 ? ROBOT : 1;
	}
}

// The wallet shows the win only after the show, but the player can already fire with it.
TEST_F(BossShowsTest, AHeldBackWinPreventsBankruptcy)
{
	int boss = Come("boss_hound");
	// The account is cut down before the catch, so that the shots below soon use up what the
	// wallet shows.
	server->account.Set(CurrencyId::COINS, 500);
	Advance(0.5f);
	const int64_t won = Catch(boss, 1, 1);
	const int64_t cost = Game::players.Me()->curWeapon().costGold;
	EXPECT_EQ(HandlerPlayerProperty::gold(), 500);

	constexpr int SHOTS = 6;
	for(int shot = 0; shot < SHOTS; ++shot) {
		FindAny<SkillFire>()->OnTouchBegin({0, 100});
		FindAny<SkillFire>()->OnTouchEnd();
		Advance(0.5f);
	}

	// The server has both the 500 and the win, and charges every one of the six shots to them.
	EXPECT_EQ(server->account.Coins(), 500 + won - SHOTS * cost);
	// The shots cost more than 500, so the visible wallet stops at 0 and does not go negative or
	// reveal the win.
	EXPECT_EQ(HandlerPlayerProperty::gold(), 0);
	// An empty wallet would normally bring up the help for bankrupt players, but the held back win
	// still counts as money.
	EXPECT_FALSE(FindAny<BenefitGame>());
	// Nor may the cannon drop to a cheaper level because of the 0 in the wallet.
	EXPECT_EQ(Game::players.Me()->curWeapon().costGold, cost) << "the player can pay for it";

	Advance(30);
	ExpectNothingLeft();
}

TEST_F(BossShowsTest, EachBossHasMusicOfItsOwn)
{
	constexpr float SECONDS_TO_BEGINNING = 4.5f;
	for(const char *track : {"boss_hound", "boss_bull", "boss_zhubajie", "boss_fire_dragon", "boss_caishen"}) {
		int boss = Come(track);
		Catch(boss);
		Advance(SECONDS_TO_BEGINNING);
		EXPECT_TRUE(music.ends_with("boss_event_start")) << track << " has " << music;
		// The next boss waits until this show is gone, or his own would queue behind it and his
		// music would come too late for the check.
		while(FindAny<GameEffectBossBase>())
			Advance(1);
	}
}

TEST_F(BossShowsTest, ASingleRoundIsShownInABall)
{
	int boss = Come("boss_hound");
	int64_t before = HandlerPlayerProperty::gold();
	// With 0 rounds written there is no round panel, and the sum flies in a ball.
	const int64_t won = Catch(boss, 1, 0);
	// The show is over after 5.5 seconds, yet the coins stay back until the ball with the sum is
	// there, by second 7.
	Advance(5.5f);
	EXPECT_EQ(ended[boss], 1);
	EXPECT_EQ(HandlerPlayerProperty::gold(), before);

	Advance(1.5f);
	ASSERT_TRUE(FindAny<GameEffectCarrierBallFloatNumber>());
	EXPECT_EQ(FindAny<GameEffectCarrierBallFloatNumber>()->text->text, Numbers::Format(won));
	EXPECT_EQ(HandlerPlayerProperty::gold(), before + won) << "once";

	Advance(8);
	ExpectNothingLeft();
}

TEST_F(BossShowsTest, AFishThatALaserHasCaughtEndsItsEntrance)
{
	const int boss = Come("boss_angler", 8);
	EXPECT_TRUE(FindByName("1505_effect"));
	// The fish dies without going through Catch, so no show takes over and the entrance has to
	// clean up after itself.
	GameView::FishDie(boss, DieReason::CATCH, 1);
	Advance(2);
	EXPECT_FALSE(FindByName("1505_effect"));
	ExpectNothingLeft();
}

TEST_F(BossShowsTest, AShowEndsWhenItsPlayerLeaves)
{
	const int boss = Come("boss_hound", 8);
	// The robot is the winner, so that he can leave while the player's own client goes on showing
	// the table.
	Catch(boss, ROBOT);
	Advance(8);
	ASSERT_TRUE(GameEffectBossBase::IsShowRunning());
	Raise(PlayerLeft{.userId = Game::players.Get(ROBOT)->userId, .seatId = ROBOT});
	Advance(1);
	EXPECT_EQ(ended[boss], 1);
	ExpectNothingLeft();
}

TEST_F(BossShowsTest, TheLobbyTellsWhatAnUnfinishedShowHasBrought)
{
	const int waiting = Come("boss_hound", 8), boss = Come("boss_nezha", 8);
	// Nezha is caught first and takes the stage. The hound came earlier but was caught second, so
	// his show waits and has not begun when the table is left.
	Catch(boss);
	Catch(waiting);
	Advance(9);
	ASSERT_TRUE(GameEffectBossBase::IsShowRunning());
	ASSERT_EQ(ended[boss], 0);

	table->Leave();
	App::Run(1);
	// Both count as ended, the waiting one too, or its win would stay held back in the lobby.
	EXPECT_EQ(ended[boss], 1);
	EXPECT_EQ(ended[waiting], 1);
	EXPECT_FALSE(GameEffectBossBase::IsShowRunning());

	// The way back to the lobby may ask a host that does not exist.
	for(int i = 0; i < 1000 && Where::IsBetweenScenes(); ++i) {
		App::Run(0.1f);
		Threads::WaitForOthers();
	}
	App::Run(0.5f);
	EXPECT_EQ(Me::gold(), server->account.Coins());

	// One for each boss.
	for(int window = 0; window < 2; ++window) {
		Ref<Node> reward = FindByName("reward_coin");
		ASSERT_TRUE(reward);
		// Closing the first window makes room for the second, which shows the other boss's win.
		reward->Get<WindowBase>()->CloseWindow();
		App::Run(1);
	}
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

// Others' wins are small during the player's show, and stand beside it. His own next show waits for its end.
TEST_F(BossShowsTest, OwnShowsTakeTheStageOneAfterAnother)
{
	int others = Come("boss_hound");
	int first = Come("boss_crocodile");
	int second = Come("boss_mermaid");
	Catch(others, ROBOT);
	Catch(first);
	Catch(second);
	Advance(1);

	for(Ref<Node> child : GameEffect::inst->node->Children()) {
		// The layer also holds effects that are no shows, and shows with seat 0. Both are passed
		// over.
		if(Ref<GameEffectBossBase> show = child->Get<GameEffectBossBase>(); show && show->seatId()) {
			EXPECT_EQ(show->IsInBubble(), show->fishId() == others);
			EXPECT_EQ(TableStage::IsOnStage(show->node), show->fishId() == first);
		}
	}

	// While the player's own show has the stage, even a win of a million gets the small form.
	GameEffect::BigWin(1'000'000, 0);
	EXPECT_TRUE(FindByName("gold_bigwin_small"));

	while(!ended[first])
		Advance(0.5f);
	Advance(5);
	EXPECT_TRUE(FindByName("gold_bigwin")) << "the player reads the own sum in the middle";
	// The big sum delays the second show: the stage is free, but nobody takes it until the sum has
	// been read.
	EXPECT_TRUE(TableStage::IsFree());
	// The second condition keeps the loop from running forever if the show should end without ever
	// taking the stage.
	while(TableStage::IsFree() && !ended[second])
		Advance(0.5f);
	EXPECT_FALSE(FindByName("gold_bigwin"));
	EXPECT_EQ(TableStage::CurrentShow()->Get<TableShow>()->fishId(), second);
	Advance(45);
	EXPECT_EQ(ended[second], 1);
	ExpectNothingLeft();
}

// The side buttons and the cards wait for the end of either.
TEST_F(BossShowsTest, ABossStaysThePlayersOwnWhenALaterOneHasGone)
{
	const int first = Come("boss_hound", 8), second = Come("boss_crocodile", 8);
	Catch(first);
	Advance(1);
	ASSERT_EQ(TableShow::OwnBosses().size(), 1u);
	const Ref<TableShow> show = TableShow::OwnBosses().front();
	Catch(second);
	Advance(1);
	ASSERT_EQ(TableShow::OwnBosses().size(), 2u);
	// The later show is torn down in the middle, as if its table part had gone. The list must drop
	// just that one and keep the first, which still runs.
	DestroyNow(TableShow::OwnBosses().back()->node);
	EXPECT_EQ(TableShow::OwnBosses(), vector{show});
}

TEST_F(BossShowsTest, BossesAndWinsMakeRoomWhileTheSeaBeastIsHunted)
{
	Ref<Node> bar = NewNode("bar");
	TableStage::SetHunt(bar);
	Come("boss_iron_shark", 8);
	EXPECT_FALSE(FindByName("boss_coming_1504"));

	// The sum is a hundred shots at the current cannon, so the test holds for any cost of the
	// weapon.
	const int64_t shots = 100 * Game::players.Me()->curWeapon().costGold;
	GameEffect::BigWin(shots, 0);
	EXPECT_TRUE(FindByName("gold_bigwin_small"));

	// The hunt lasts as long as its bar exists, so destroying the node ends it.
	DestroyNow(bar);
	Advance(1);
	// The shark's delayed notice may run now. The win has to wait for it, or it would again be
	// shown small.
	while(NoticeQueue::IsShowRunning())
		Advance(0.5f);
	GameEffect::BigWin(shots, 0);
	EXPECT_TRUE(FindByName("gold_bigwin"));

	Advance(20);
	// Ten shots' worth gets the plain win instead of the big one, though the stage is free.
	GameEffect::BigWin(shots / 10, 0);
	EXPECT_TRUE(FindByName("gold_win")) << "ten shots are worth no fanfare";
}

// Windows that have nothing to do with the hunt wait, unless the player opens them.
TEST_F(BossShowsTest, OtherWindowsWaitDuringAHunt)
{
	Ref<TablePrompt> prompt = NewNode("prompt", UI::Effect())->Add<TablePrompt>();
	// Each look waits three seconds first, enough for the prompt to slide in or out.
	auto isSeen = [&] {
		Advance(3);
		return prompt->IsInSight();
	};

	EXPECT_TRUE(isSeen());
	TableStage::SetHunt(NewNode("hunt", UI::Effect()));
	EXPECT_FALSE(isSeen());

	// This stands for a prompt the player has opened himself, which the hunt must not hide.
	// Letting go of it hides it again while the hunt goes on.
	prompt->KeepInSight(true);
	EXPECT_TRUE(isSeen());
	prompt->KeepInSight(false);
	EXPECT_FALSE(isSeen());

	Destroy(TableStage::HuntBar());
	EXPECT_TRUE(isSeen());
}

// Adds a way to make a boss drop coins without being caught, for the tests about bosses that swim
// away.
struct EscapedBossTest : BossShowsTest {
	// Shoots at the boss until it has dropped some coins. Returns their sum.
	int64_t DropCoins(int boss)
	{
		constexpr int SHOTS = 90;
		const int64_t before = server->account.Coins();
		for(int shot = 0; shot < SHOTS; ++shot) {
			// With "luck" each shot would catch the boss, so the server hears of the hit alone.
			server->Feature<BossVisits>().OnBossHit(OWN_SEAT, boss, {CannonLevel::X100});
			// The server has been told directly, so the client hears of the same hit through the
			// event. It needs this to know that the player has shot at the boss.
			Raise(BulletHit{.seatId = OWN_SEAT, .bulletId = shot, .fishId = boss});
			Advance(0.1f);
		}

		const int64_t dropped = server->account.Coins() - before;
		// Ninety shots have to bring back more than the price of nine, a bound low enough for
		// chance drops.
		EXPECT_GT(dropped, SHOTS * ConfigTables::WeaponCost(CannonLevel::X100) / 10);
		Advance(4);
		return dropped;
	}
};

TEST_F(EscapedBossTest, TheNoticeOfItsCoinsWaitsForOthers)
{
	constexpr float NOTICE_SECONDS = 4;
	const int boss = Come("boss_mermaid");
	const int64_t dropped = DropCoins(boss);
	Ref<Node> otherNotice = NewNode("other", GameEffect::inst->node);
	// Any node can block the queue as long as it exists. This one stands for another notice.
	NoticeQueue::BlockWhileShown(otherNotice);
	GameView::FishDie(boss, DieReason::EXIT);
	// Ten seconds are well over the four for which a notice is shown, so it must still be waiting
	// and not have come and gone unseen.
	Advance(10);
	EXPECT_FALSE(FindAny<BossEscapeNotice>());

	DestroyNow(otherNotice);
	Advance(1);
	Ref<BossEscapeNotice> notice = FindAny<BossEscapeNotice>();
	ASSERT_TRUE(notice);
	// The notice tells the sum that the server has really paid out, counted from the account.
	EXPECT_EQ(notice->sum->text, Numbers::Format(dropped));
	Advance(NOTICE_SECONDS);
	EXPECT_FALSE(notice);
}

TEST_F(EscapedBossTest, NobodyIsToldWhoHasNotShotAtIt)
{
	// No hit comes before the exit, so there is no sum to tell and no notice at all.
	GameView::FishDie(Come("boss_hound"), DieReason::EXIT);
	Advance(1);
	EXPECT_FALSE(FindAny<BossEscapeNotice>());
}

// On a bad line the client asks for a seat again, and gets the same table twice: its fish come anew.
TEST_F(BossShowsTest, ABossOfATableThatComesTwiceHasOneShow)
{
	const int boss = Come("boss_mermaid");
	const int kind = GameView::GetFish(boss)->fishResId();
	EventCenter::Trigger("table_info");
	// The same kind comes with the same id, as in a table sent twice. The entrance or show from
	// the first time must not stay beside the new one.
	AddFish(kind, boss);
	App::Run(0.1f);
	EXPECT_EQ(GameEffect::inst->node->FindAll<GameEffectBossBase>().Size(), 1);
}
