#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/bosses/BossEntrances.h"
#include "client/fish/bosses/BossWinnings.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/bosses/GameEffectBossPanelRoundGain.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/effects/TableShake.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/panels/BenefitView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/TablePrompt.h"
#include "client/fish/places/TableSpot.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/skills/SkillFire.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/widgets/RollingNumber.h"
#include "client/ui/windows/UI.h"
#include "client/ui/windows/WindowBase.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/BossVisits.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/TableFixture.h"
#include "tests/stage/Threads.h"

using namespace std;
using namespace Rivu;

namespace {
struct BossShows : TableFixture {
	static constexpr int ROBOT = 2;

	void SetUp() override
	{
		server->account.Write(TestSettings::LUCK, 1);
		TableFixture::SetUp();
		Log::TakeLines();
		ended.clear();
		EventCenter::Listen("boss_end", {&listener, &EventListener::Hear});
		EventCenter::Listen("special_game_music_begin", {&listener, &EventListener::HearMusic});
	}

	void TearDown() override
	{
		EventCenter::Ignore("boss_end", {&listener, &EventListener::Hear});
		EventCenter::Ignore("special_game_music_begin", {&listener, &EventListener::HearMusic});
		TableFixture::TearDown();
		Log::TakeLines();
	}

	void Advance(float seconds) { App::Run(seconds, 0.05f); }

	// Waits for the boss to appear, and returns its id.
	int Come(const char *track, float seconds = 12)
	{
		set<int> before;
		for(Ref<FishNode> fish : GameView::GetFishesInScreen())
			before.insert(fish->fishId);
		table->fishes.SendGroup(track);
		Advance(seconds);
		for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
			if(fish->fishResId > 1500 && !before.contains(fish->fishId))
				return fish->fishId;
		}
		ADD_FAILURE() << track << " has not come";
		return 0;
	}

	// Catches the fish as if by a shot from that seat.
	int64_t Catch(int fishId, int seatId = 1, int rounds = 4)
	{
		constexpr int64_t WIN = 1'234'567;
		server->account.Write(TestSettings::BOSS_ROUNDS, rounds);

		TableServer::Caught caught{
			.seatId = seatId,
			.fishId = fishId,
			.kind = table->fishes.KindOf(fishId),
			.shot = {CannonLevel::X100},
			.multipleIndex = 3,
			.win = WIN,
			.items = Json::Array({{{"itemId", ItemId::COIN}, {"count", WIN}}}),
			.isOwn = seatId == table->seats.OwnSeatId(),
		};

		server->Feature<BossVisits>().TryBeginShow(caught);
		table->fishes.Remove(fishId);
		table->seats.PayWin(seatId, WIN);
		Advance(0.3f);
		return WIN;
	}

	void ExpectNothingLeft()
	{
		for(Ref<Node> child : GameEffect::inst->node->Children())
			ADD_FAILURE() << child->name << " stays";
		EXPECT_FALSE(GameEffectBossBase::IsShowRunning());
		EXPECT_EQ(FindByName("Root3D")->localScale, (Vec3{1, 1, 1}));
		EXPECT_EQ(FindByName("Root3D")->localPos, Vec3());
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	}

	static inline map<int, int> ended;
	static inline Text music;
	struct EventListener : Shared {
		void Hear(Args args) { ++ended[args.At(0).As<int>()]; }
		void HearMusic(Args args) { music = args.At(0).ToText(); }
	};
	static inline EventListener &listener = Service<EventListener>();
};
}

TEST_F(BossShows, SixteenAtOncePayWhatTheAccountSaysAndLeaveNothingBehind)
{
	vector<int> bosses;
	for(const char *track : {"boss_mermaid", "boss_crocodile", "boss_hound", "boss_iron_shark", "boss_angler", "boss_dragon_turtle",
			"boss_storm_dragon", "boss_bull", "boss_phoenix", "boss_jiuweihu", "boss_zhubajie", "boss_nezha", "boss_sunwukong",
			"boss_fire_dragon", "boss_caishen", "boss_chest"})
		table->fishes.SendGroup(track);
	Advance(10);
	for(Ref<FishNode> fish : GameView::GetFishesInScreen())
		bosses.push_back(fish->fishId);
	ASSERT_EQ(bosses.size(), 16u);

	int64_t before = HandlerPlayerProperty::gold();
	const int64_t other = table->seats.CoinsOf(ROBOT);
	for(size_t i = 0; i < bosses.size(); ++i)
		Catch(bosses[i], i % 3 ? 1 : ROBOT, int(i % 5));
	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "all is held back until it has been seen";

	Advance(2);
	for(float t = 0; t < 73; t += 0.5f) {
		for(Ref<GameEffectBossBase> show : GameEffect::inst->node->FindAll<GameEffectBossBase>())
			EXPECT_TRUE(ended[show->fishId] || show->HasPartOnStage()) << show->fishResId << " has left his stage after " << t;
		Advance(0.5f);
	}

	for(int fishId : bosses)
		EXPECT_EQ(ended[fishId], 1);
	EXPECT_GT(table->seats.CoinsOf(ROBOT), other);
	EXPECT_EQ(Game::players.Get(ROBOT)->CurrentCoins(), table->seats.CoinsOf(ROBOT));
	ExpectNothingLeft();
}

TEST_F(BossShows, RoundsCountUpToWhatWasPaid)
{
	for(int seatId : {1, ROBOT}) {
		for(const char *school : {"school_clown_1", "school_blue_2", "turtles_1"})
			table->fishes.SendGroup(school);

		int boss = Come("boss_mermaid");
		int64_t before = HandlerPlayerProperty::gold();
		const int64_t won = Catch(boss, seatId, 2);
		int64_t last = 0;
		Ref<GameEffectBossPanelRoundGain> panel;

		for(int i = 0; i < 60 && !ended[boss]; ++i) {
			Advance(0.5f);
			if(!panel)
				panel = FindAny<GameEffectBossPanelRoundGain>();
			if(!panel)
				continue;
			EXPECT_GE(panel->gain, last);
			EXPECT_LE(panel->amountsSum, won) << "single amounts never tell more than there is";
			last = panel->gain;
		}

		EXPECT_EQ(last, won);
		EXPECT_NE(panel->number->text->text, Numbers::Format(won)) << "nothing would happen until he is told";
		Advance(1.2f);
		EXPECT_EQ(panel->number->text->text, Numbers::Format(won));
		EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "not before he has seen it";
		Advance(12);
		ExpectNothingLeft();
	}

	EXPECT_GE(server->requests["table_call_boss_round_show"], 6) << "for the own seat, and for the robot that is played here";
}

// The player has read the boss's name by then.
TEST_F(BossShows, CoinsAreCountedBeforeHisFirstBlow)
{
	constexpr float SECONDS_TO_COUNTING = 5.5f;
	int seatId = 1;

	for(const char *track : {"boss_hound", "boss_bull", "boss_jiuweihu"}) {
		int boss = Come(track);
		const int64_t won = Catch(boss, seatId);
		Advance(SECONDS_TO_COUNTING);
		Ref<GameEffectBossPanelRoundGain> panel = FindAny<GameEffectBossPanelRoundGain>();
		ASSERT_TRUE(panel) << track;
		EXPECT_NE(panel->number->text->text, "") << track;
		EXPECT_LT(panel->gain, won) << track << " has the rest of his show for it";
		while(!ended[boss])
			Advance(1);
		Advance(12);
		seatId = seatId == 1 ? ROBOT : 1;
	}
}

// The wallet shows the win only after the show, but the player can already fire with it.
TEST_F(BossShows, AHeldBackWinPreventsBankruptcy)
{
	int boss = Come("boss_hound");
	server->account.Set(Account::COINS, 500);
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

	EXPECT_EQ(server->account.Coins(), 500 + won - SHOTS * cost);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 0);
	EXPECT_FALSE(FindAny<BenefitGame>());
	EXPECT_EQ(Game::players.Me()->curWeapon().costGold, cost) << "he can pay for it";

	Advance(30);
	ExpectNothingLeft();
}

TEST_F(BossShows, EachBossHasMusicOfItsOwn)
{
	constexpr float SECONDS_TO_BEGINNING = 4.5f;
	for(const char *track : {"boss_hound", "boss_bull", "boss_zhubajie", "boss_fire_dragon", "boss_caishen"}) {
		int boss = Come(track);
		Catch(boss);
		Advance(SECONDS_TO_BEGINNING);
		EXPECT_TRUE(music.ends_with("boss_event_start")) << track << " has " << music;
		while(FindAny<GameEffectBossBase>())
			Advance(1);
	}
}

TEST_F(BossShows, ASingleRoundIsShownInABall)
{
	int boss = Come("boss_hound");
	int64_t before = HandlerPlayerProperty::gold();
	const int64_t won = Catch(boss, 1, 0);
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

// However a show ends, code that waits for its end goes on, and no coin is lost.
TEST_F(BossShows, ShowsEndWithTheirFishAndWithTheTable)
{
	int boss = Come("boss_angler", 8);
	EXPECT_TRUE(FindByName("1505_effect"));
	GameView::FishDie(boss, DieReason::CATCH, 1);
	Advance(2);
	EXPECT_FALSE(FindByName("1505_effect")) << "a laser has no show for it";
	ExpectNothingLeft();

	boss = Come("boss_hound", 8);
	Catch(boss, ROBOT);
	Advance(8);
	EXPECT_TRUE(GameEffectBossBase::IsShowRunning());
	Raise(PlayerLeft{.userId = Game::players.Get(ROBOT)->userId, .seatId = ROBOT});
	Advance(1);
	EXPECT_EQ(ended[boss], 1) << "nobody goes on counting for him";
	ExpectNothingLeft();

	boss = Come("boss_nezha", 8);
	Catch(boss);
	Advance(9);
	EXPECT_TRUE(GameEffectBossBase::IsShowRunning());
	EXPECT_EQ(ended[boss], 0);

	table->Leave();
	App::Run(1);
	EXPECT_EQ(ended[boss], 1);
	EXPECT_FALSE(GameEffectBossBase::IsShowRunning());

	// The way back to the lobby may ask a host that does not exist.
	for(int i = 0; i < 1000 && Where::IsBetweenScenes(); ++i) {
		App::Run(0.1f);
		Threads::WaitForOthers();
	}
	App::Run(0.5f);
	EXPECT_EQ(Me::gold, server->account.Coins());

	Ref<Node> reward = FindByName("reward_coin");
	ASSERT_TRUE(reward) << "nobody has told what he brought";
	reward->Get<WindowBase>()->CloseWindow();
	App::Run(0.5f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

TEST_F(BossShows, TheNextBossIsAnnouncedWhenTheLastOneHasEnded)
{
	auto isAnnounced = [] { return bool(FindByName("boss_coming_1504")); };
	int boss = Come("boss_crocodile");
	Catch(boss, 1, 1);
	table->fishes.SendGroup("boss_iron_shark");
	Advance(10);
	EXPECT_FALSE(isAnnounced());

	while(!ended[boss])
		Advance(0.5f);
	Advance(1);
	EXPECT_FALSE(isAnnounced()) << "his great sum would cover it";

	for(int i = 0; i < 40 && NoticeQueue::IsShowRunning(); ++i)
		Advance(0.5f);
	Advance(1);
	EXPECT_TRUE(isAnnounced());
}

TEST_F(BossShows, ABossIsAnnouncedBesideTheOneThatSwims)
{
	const int boss = Come("boss_jiuweihu", 14);
	table->fishes.SendGroup("boss_iron_shark");
	Ref<Node> banner;
	for(int i = 0; i < 40 && !banner; ++i) {
		Advance(0.1f);
		banner = FindByName("boss_coming_1504");
	}
	ASSERT_TRUE(banner);
	const Vec2 at = *GameView::GetFishPosUI(boss);
	EXPECT_TRUE(abs(banner->localPos.y - at.y) > 100 || abs(at.x) > 300);
}

// The race starts on time.
TEST_F(BossShows, BossesAreAnnouncedAfterTheTreasureRace)
{
	auto isAnnounced = [] { return bool(FindByName("boss_coming_1504")); };
	ReceiveMessage("cmptt_task_ready");
	table->fishes.SendGroup("boss_iron_shark");
	Advance(7.5f);
	EXPECT_FALSE(isAnnounced());
	ReceiveMessage("cmptt_task_start");
	Advance(2);
	EXPECT_TRUE(isAnnounced());
}

TEST_F(BossShows, ANeighboursShowIsSmallAndHoldsUpNoNotices)
{
	for(int seatId : {ROBOT, 1}) {
		int boss = Come("boss_hound");
		Catch(boss, seatId);
		EXPECT_EQ(FindAny<GameEffectBossBase>()->node->localScale.x < 0.5f, seatId == ROBOT);
		EXPECT_EQ(NoticeQueue::IsShowRunning(), seatId == 1);
		while(!ended[boss])
			Advance(0.5f);
		Advance(12);
	}
}

TEST_F(BossShows, ANeighboursShowGivesWayToTheNextBoss)
{
	constexpr Vec2 BUBBLE{130, 130};
	int first = Come("boss_hound");
	Catch(first, ROBOT);
	Advance(3);
	Ref<Node> show = FindAny<GameEffectBossBase>()->node;

	const int next = Come("boss_jiuweihu", 1);
	// The next boss swims through the place of the show.
	FishNode &fish = *GameView::GetFish(next);
	ASSERT_TRUE(next);

	int covered = 0;
	for(int i = 0; i < 40 && !ended[first]; ++i) {
		Advance(0.25f);
		const Vec2 at = *GameView::GetFishPosUI(next);
		const float reach = Position::View2UI({fish.Radius(), 0}).x;
		covered = TableSpot{nullptr, at, {reach, reach}}.CoveredArea({show->localPos.x, show->localPos.y}, BUBBLE) > 0 ? covered + 1 : 0;
		EXPECT_LT(covered, 4) << "it stays on his face";
	}

	Advance(70);
}

// The show stays above the neighbour's cannon, and is hidden during the entrance scene of another boss.
TEST_F(BossShows, ANeighboursShowIsABubbleWithASum)
{
	constexpr float MAX_DISTANCE = 100;
	int boss = Come("boss_crocodile");
	Catch(boss, ROBOT);
	Advance(8);
	Ref<Node> bubble = FindByName("show_bubble");
	Ref<Node> sum = FindByName("panel_1507");
	Ref<Node> scene = NewNode("scene", UI::canvas());
	ASSERT_TRUE(bubble && sum);

	const float cannon = Position::GetSeatPositionUI(Position::GetRelativeSeat(ROBOT)).x;
	for(Ref<Node> part : {bubble, sum})
		EXPECT_LT(abs(UI::canvas()->ToLocal(part->WorldPos()).x - cannon), MAX_DISTANCE) << part->name;

	for(bool isComing : {true, false}) {
		TableStage::SetScene(isComing ? scene : nullptr);
		Advance(1.5f);
		EXPECT_EQ(FindAny<GameEffectBossBase>()->node->Get<CanvasGroup>()->alpha, isComing ? 0 : 1);
	}

	DestroyNow(scene);
	Advance(70);
	ExpectNothingLeft();
}

TEST_F(BossShows, ANeighboursSumIsSmallOnHisBalanceDuringTheOwnShow)
{
	constexpr float NEAR_DISTANCE = 130;
	const int own = Come("boss_hound");
	const int others = Come("boss_crocodile");
	const Position::RelativeSeat place = Position::GetRelativeSeat(ROBOT);
	Catch(own);
	Advance(8);
	Catch(others, ROBOT);
	Advance(4);

	Ref<Node> sum = FindByName("panel_1507");
	ASSERT_TRUE(sum);
	auto isNear = [&](Vec2 to) {
		const Vec3 at = UI::canvas()->ToLocal(sum->WorldPos());
		return (Vec2{at.x, at.y} - to).Length() < NEAR_DISTANCE;
	};
	const float small = sum->WorldScale().x;
	EXPECT_TRUE(isNear(Position::GetPropertyPositionUI(place)));

	while(!TableStage::IsFree())
		Advance(0.5f);
	Advance(1);
	ASSERT_TRUE(sum);
	EXPECT_TRUE(isNear(Position::GetPositionOverSeatUI(place, 168, 174)));
	EXPECT_GT(sum->WorldScale().x, small * 1.1f);

	Advance(70);
	ExpectNothingLeft();
}

TEST_F(BossShows, ANeighboursNextShowHidesHisLastOne)
{
	const int first = Come("boss_hound");
	const int next = Come("boss_crocodile");
	for(int boss : {first, next}) {
		Catch(boss, ROBOT);
		Advance(3);
	}
	for(Ref<GameEffectBossBase> show : GameEffect::inst->node->FindAll<GameEffectBossBase>()) {
		Ref<CanvasGroup> whole = show->node->Get<CanvasGroup>();
		EXPECT_EQ(whole && whole->alpha == 0, show->fishId == first);
	}
	Advance(70);
	ExpectNothingLeft();
}

// All other wins are small during the show, and stand beside it.
TEST_F(BossShows, TheFirstOwnShowTakesTheStage)
{
	constexpr Vec2 FACE{400, 300}, ABOVE{0, 90};
	int others = Come("boss_hound");
	int first = Come("boss_crocodile");
	int second = Come("boss_mermaid");
	Catch(others, ROBOT);
	Catch(first);
	Catch(second);
	Advance(1);

	for(Ref<Node> child : GameEffect::inst->node->Children()) {
		if(Ref<GameEffectBossBase> show = child->Get<GameEffectBossBase>(); show && show->seatId) {
			EXPECT_EQ(show->IsInBubble(), show->fishId != first);
			const TableSpot face{nullptr, ABOVE, FACE};
			const float covered = face.CoveredArea({show->node->localPos.x, show->node->localPos.y}, {140, 140});
			if(show->IsInBubble())
				EXPECT_EQ(covered, 0) << show->node->name;
		}
	}

	GameEffect::BigWin(1'000'000, 0);
	EXPECT_TRUE(FindByName("gold_bigwin_small"));

	while(!ended[first])
		Advance(0.5f);
	Advance(5);
	EXPECT_TRUE(FindByName("gold_bigwin")) << "he reads his own sum in the middle";
	Advance(40);
	ExpectNothingLeft();
}

TEST_F(BossShows, BossesAndWinsMakeRoomWhileTheSeaBeastIsHunted)
{
	Ref<Node> bar = NewNode("bar");
	TableStage::SetHunt(bar);
	Come("boss_iron_shark", 8);
	EXPECT_FALSE(FindByName("boss_coming_1504"));

	const int64_t shots = 100 * Game::players.Me()->curWeapon().costGold;
	GameEffect::BigWin(shots, 0);
	EXPECT_TRUE(FindByName("gold_bigwin_small"));

	DestroyNow(bar);
	Advance(1);
	while(NoticeQueue::IsShowRunning())
		Advance(0.5f);
	GameEffect::BigWin(shots, 0);
	EXPECT_TRUE(FindByName("gold_bigwin"));

	Advance(20);
	GameEffect::BigWin(shots / 10, 0);
	EXPECT_TRUE(FindByName("gold_win")) << "ten shots are worth no fanfare";
}

// Windows that have nothing to do with the hunt wait, unless the player opens them.
TEST_F(BossShows, OtherWindowsWaitDuringAHunt)
{
	Ref<TablePrompt> prompt = NewNode("prompt", UI::Effect())->Add<TablePrompt>();
	auto isSeen = [&] {
		Advance(3);
		return prompt->IsInSight();
	};

	EXPECT_TRUE(isSeen());
	TableStage::SetHunt(NewNode("hunt", UI::Effect()));
	EXPECT_FALSE(isSeen());

	prompt->KeepInSight(true);
	EXPECT_TRUE(isSeen());
	prompt->KeepInSight(false);
	EXPECT_FALSE(isSeen());

	Destroy(TableStage::HuntBar());
	EXPECT_TRUE(isSeen());
}

// Calls the server's OnBossHit directly: with "luck" each shot would catch the boss.
TEST_F(BossShows, AnEscapedBossHasDroppedSomeCoins)
{
	constexpr int SHOTS = 90;
	const int boss = Come("boss_mermaid");
	const int64_t before = server->account.Coins();
	const int64_t cost = ConfigTables::WeaponCost(CannonLevel::X100);

	for(int i = 0; i < SHOTS; ++i) {
		server->Feature<BossVisits>().OnBossHit(1, boss, {CannonLevel::X100});
		Raise(BulletHit{.seatId = 1, .bulletId = i, .fishId = boss});
		Advance(0.1f);
	}

	const int64_t fallen = server->account.Coins() - before;
	EXPECT_GT(fallen, SHOTS * cost / 10);
	Advance(4);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	ASSERT_TRUE(FindAny<BossSum>());
	EXPECT_EQ(FindAny<BossSum>()->sum->Amount(), fallen) << "all of it, as long as he swims";

	// The player is reading another notice.
	Ref<Node> show = NewNode("show", GameEffect::inst->node);
	NoticeQueue::BlockWhileShown(show);
	GameView::FishDie(boss, DieReason::EXIT);
	Advance(10);
	EXPECT_FALSE(FindAny<BossSum>());

	DestroyNow(show);
	Advance(1);
	Ref<BossEscapeNotice> gone = FindAny<BossEscapeNotice>();
	ASSERT_TRUE(gone);
	EXPECT_EQ(gone->sum->text, Numbers::Format(fallen));
	Advance(4);
	EXPECT_FALSE(gone);

	// Nobody has shot at this boss.
	GameView::FishDie(Come("boss_hound"), DieReason::EXIT);
	Advance(1);
	EXPECT_FALSE(FindAny<BossEscapeNotice>());
}

TEST_F(BossShows, ButtonsMakeWayOnTheSideWhereABossComesIn)
{
	constexpr float FADING_SECONDS = 0.5f, ENTRY_SECONDS = 8;
	table->fishes.SendGroup("boss_hound");
	auto isAtSide = [] { return FocusAreas::IsBossAt(FocusAreas::LEFT) || FocusAreas::IsBossAt(FocusAreas::RIGHT); };
	for(int i = 0; i < 100 && !isAtSide(); ++i)
		Advance(0.05f);
	ASSERT_TRUE(isAtSide());

	const bool isRight = FocusAreas::IsBossAt(FocusAreas::RIGHT);
	Ref<Node> buttons = FindByName("dock_game");
	Ref<Node> near = buttons->Find(isRight ? "right" : "left");
	Ref<Node> far = buttons->Find(isRight ? "left" : "right");

	Advance(FADING_SECONDS);
	EXPECT_EQ(near->Get<CanvasGroup>()->alpha, 0);
	EXPECT_FALSE(near->Get<CanvasGroup>()->blocksTouches) << "a tap there is a shot at him";
	EXPECT_FALSE(far->Get<CanvasGroup>());

	Advance(ENTRY_SECONDS);
	EXPECT_EQ(near->Get<CanvasGroup>()->alpha, 1);
	EXPECT_TRUE(near->Get<CanvasGroup>()->blocksTouches);
}

TEST_F(BossShows, AFrozenShellBurstsLaterByTheTimeInIce)
{
	constexpr float WHIRL_SECONDS = 4.7f;
	auto hasBurst = [] { return FindByName("public_baozha01") != nullptr; };
	auto freeze = [&] { Receive("skill_freeze", {{"seatId", Game::seatId}, {"frozenTime", server->Now()}}); };
	table->fishes.SendGroup("boss_dragon_turtle");
	while(!FindByName("e_longguixuanzhuan_001"))
		Advance(0.05f);

	Advance(1);
	freeze();
	Advance(3);
	freeze();
	Advance(3);
	Receive("freeze_release", {{"releaseTime", server->Now()}});
	Advance(WHIRL_SECONDS - 1.3f);
	EXPECT_FALSE(hasBurst());
	Advance(0.6f);
	EXPECT_TRUE(hasBurst());
}

// On a bad line the client asks for a seat again, and gets the same table twice: its fish come anew.
TEST_F(BossShows, ABossOfATableThatComesTwiceHasOneShow)
{
	const int boss = Come("boss_mermaid");
	const int kind = GameView::GetFish(boss)->fishResId;
	EventCenter::Trigger("table_info");
	AddFish(kind, boss);
	App::Run(0.1f);
	EXPECT_EQ(GameEffect::inst->node->FindAll<GameEffectBossBase>().Size(), 1);
}

TEST_F(BossShows, TheDragonTurtlesShellStandsStillOnAFrozenTable)
{
	Game::clock.Freeze(Game::clock.Now());
	Ref<GameEffectEnter1506> entrance = NewNode("entrance", GameEffect::inst->node)->Add<GameEffectEnter1506>();
	entrance->Begin({.fishResId = FishKind::DRAGON_TURTLE});
	EXPECT_EQ(entrance->node->FindFirst<Animator>()->speed, 0);
	Raise(TableUnfrozen{});
	EXPECT_EQ(entrance->node->FindFirst<Animator>()->speed, 1);
	DestroyNow(entrance->node);
}

// Seats 3 and 4 see the shell turned.
TEST_F(BossShows, TheDragonTurtlesNameStandsUprightInTheSamePlaceForAllSeats)
{
	optional<Vec3> place;
	for(int seatId : {1, 3}) {
		Arrange(Game::seatId) = seatId;
		Ref<GameEffectEnter1506> entrance = NewNode("entrance", GameEffect::inst->node)->Add<GameEffectEnter1506>();
		entrance->Begin({.fishResId = FishKind::DRAGON_TURTLE});
		App::Run(0.2f);
		Ref<Node> name = entrance->node->Find("e_longguixuanzhuan_001/name");
		ASSERT_TRUE(name);
		EXPECT_NEAR(remainder(name->WorldEuler().z, 360.f), 0, 0.01f);
		if(!place)
			place = name->WorldPos();
		EXPECT_LT((name->WorldPos() - *place).Length(), 0.01f);
		DestroyNow(entrance->node);
	}
	Arrange(Game::seatId) = OWN_SEAT;
}
