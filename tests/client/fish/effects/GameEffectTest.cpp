/*
 * Plays the effects of wins at a running table and checks what the player sees of them: amounts,
 * wheels, flying coins, shakes and the balance. A win usually goes through GameEffect::inst with a
 * Catch, whose holdId ties it to coins that Wallet keeps out of the shown balance until they land.
 * The effects become nodes below the node of GameEffect, so the tests find them there with FindAll
 * or FindAny after App::Run has let time pass. Scenes and shows are stood in for by empty nodes,
 * which occupy the stage until DestroyNow removes them.
 */
#include "client/fish/effects/GameEffect.h"

#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/FlyingCoins.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/effects/GoldEffects.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/fish/effects/LaserCards.h"
#include "client/fish/effects/LayerPart.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/models/Bag.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/sound/SoundPool.h"
#include "client/ui/scenes/SceneEffects.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "client/wallet/Wallet.h"
#include "engine/scene/App.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Memory.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

struct GameEffectTest : TableFixture {
	void SetUp() override
	{
		TableFixture::SetUp();
		// Drops what setting up the table has logged, so that a test which reads the log finds
		// just its own lines.
		Log::TakeLines();
	}
};

namespace {
Obj<MsgCommonItem> NewItem(int itemId)
{
	auto item = New<MsgCommonItem>();
	item->itemId = itemId;
	item->itemCount = 2;
	return item;
}

int64_t AmountOf(Text digits)
{
	// The separators must go first, because stoll stops at the first character that isn't a digit.
	// A leading plus is accepted, so "+3,600" gives 3600. A text without a number would throw.
	erase(digits, ',');
	return stoll(digits);
}
}

TEST_F(GameEffectTest, CoinsOfACatchReachTheWalletWhenTheyLand)
{
	GameEffect &effects = *GameEffect::inst;

	constexpr int64_t COINS = 77;
	constexpr float MAX_SHOW_SECONDS = 60;
	struct {
		void (GameEffect::*show)(const Catch &);
		// The coins are still in the air, and have landed.
		float secondsInAir, secondsUntilLanded;
	} const SHOWS[] = {
		{&GameEffect::GoldFly, 1, 3},
		{&GameEffect::GoldPieNodelay, 0.5f, 3},
		{&GameEffect::GoldTurntable, 2.5f, 11},
	};

	for(const auto &[show, secondsInAir, secondsUntilLanded] : SHOWS) {
		const int64_t before = HandlerPlayerProperty::gold();
		Arrange(Me::gold) += COINS;
		// The player's true balance already has the coins; the hold keeps them out of the shown
		// one until they land. It covers 77 coins while the effect is told 72, so the last check
		// proves that the balance follows the hold and not the amount on show.
		const int holdId = Wallet::HoldBack(CurrencyId::COINS, COINS, MAX_SHOW_SECONDS);
		(effects.*show)({.seatId = Game::seatId(),
			.fishResId = FishKind::SHARK,
			.fishPos = {100, 50},
			.gold = 72,
			.weaponId = CannonLevel::FIRST,
			.holdId = holdId});

		App::Run(secondsInAir);
		EXPECT_EQ(HandlerPlayerProperty::gold(), before);
		App::Run(secondsUntilLanded - secondsInAir);
		EXPECT_EQ(HandlerPlayerProperty::gold(), before + COINS);
	}
}

// Fish that are caught at once. All amounts are readable, and tell what was paid.
struct BlastAmountsTest : GameEffectTest {
	struct Blast {
		Vec2 firstFish, distance;
		AmountPlace amountPlace = AmountPlace::BESIDE_FISH;
	};

	// Returns how many amounts the player sees.
	size_t Show(const Blast &blast)
	{
		constexpr int FISH = 24, COLUMNS = 6, ROWS = 4;
		int64_t paid = 0;
		for(int i = 0; i < FISH; ++i) {
			const int64_t coins = 1200 * (i + 1);
			// The 24 payouts rise from 1,200 to 28,800 coins and make 360,000 together, so a catch
			// that is left out or counted twice changes the sum.
			paid += coins;
			GameEffect::inst->GoldFly({.seatId = Game::seatId(),
				.fishResId = FishKind::BLUEFIN + i % 8,
				.fishPos = blast.firstFish + Vec2{float(i % COLUMNS), float(i % ROWS)} * blast.distance,
				.gold = coins,
				.weaponId = CannonLevel::X100,
				.amountPlace = blast.amountPlace});
		}
		App::Run(1);

		int64_t shown = 0;
		vector<Rect> places;
		for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
			const LabelBase &amount = *coins->gold_text;
			// An amount at scale 0 can't be seen, so it counts neither as shown nor as taking up
			// room.
			if(amount.node->localScale.x == 0)
				continue;
			shown += AmountOf(amount.text);
			const Rect place = PlaceOf(amount);
			EXPECT_TRUE(IsOnScreen(place)) << amount.text;
			EXPECT_TRUE(ranges::none_of(places, [&](const Rect &other) { return place.Overlaps(other); })) << amount.text;
			places.push_back(place);
		}
		EXPECT_EQ(shown, paid);
		return places.size();
	}

	static Rect PlaceOf(const LabelBase &amount)
	{
		// The position is the middle of the label. The height is taken as 0.8 of the font size,
		// and the width is what the text needs, so the rectangle encloses the figures and not the
		// node's box.
		const Vec3 middle = amount.node->localPos;
		const Vec2 half = Vec2{amount.PreferredWidth(), amount.fontSize * 0.8f} * 0.5f;
		return {middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y};
	}

	static bool IsOnScreen(const Rect &place)
	{
		// Positions count from the middle of the screen, so its edges lie at plus and minus half
		// its size.
		const Vec2 half = Position::SizeUI() * 0.5f;
		return place.left >= -half.x && place.right <= half.x && place.bottom >= -half.y && place.top <= half.y;
	}
};

TEST_F(BlastAmountsTest, FishThatDieCloseTogetherShareOne) { EXPECT_EQ(Show({.firstFish = {60, 40}, .distance = {9, 9}}), 1u); }

TEST_F(BlastAmountsTest, StayOnTheScreenInItsCorner)
{
	// The first fish lies 20 units inside the corner and the last column 45 further, so fish die
	// up to 25 units beyond the side edge, and 7 beyond the top, while their sum still has to fit
	// on the screen.
	EXPECT_EQ(Show({.firstFish = Position::SizeUI() * 0.5f - Vec2{20, 20}, .distance = {9, 9}}), 1u);
}

TEST_F(BlastAmountsTest, AddUpFromAllOverTheTable) { EXPECT_EQ(Show({.firstFish = {-400, -150}, .distance = {160, 130}}), 1u); }

TEST_F(BlastAmountsTest, OfOneWeaponAddUp)
{
	EXPECT_EQ(Show({.firstFish = {-400, -150}, .distance = {160, 130}, .amountPlace = AmountPlace::IN_SUM}), 1u);
}

TEST_F(BlastAmountsTest, OfOneWeaponGoOnAddingUpWhereItsBeamCrossesThem)
{
	auto strike = [] {
		GameEffect::inst->GoldFly({.seatId = Game::seatId(),
			.fishResId = FishKind::BLUEFIN,
			.fishPos = {60, 40},
			.gold = 1200,
			.weaponId = CannonLevel::X100,
			.amountPlace = AmountPlace::IN_SUM});
		App::Run(0.4f);
	};
	strike();
	// The beam's image lies right over the sum that the first strike has left. The next two
	// strikes must still join that sum, 3 x 1,200 = 3,600, instead of opening another beside the
	// beam.
	Ref<Node> beam = NewNode("beam", GameEffect::inst->node);
	beam->Add<Image>();
	beam->size = {400, 400};
	beam->localPos = FindAny<GameEffectGoldFly>()->gold_text->node->localPos;
	strike();
	strike();

	vector<Text> amounts;
	for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
		if(coins->gold_text->node->localScale.x > 0 && coins->gold_text->color.a > 0)
			amounts.push_back(coins->gold_text->text);
	}
	EXPECT_EQ(amounts, vector<Text>{"+3,600"});
}

// Shots that hit a shoal one after another leave one sum, and no pile of them.
TEST_F(BlastAmountsTest, OfSeveralShotsAtOneShoalAddUp)
{
	for(int shot = 0; shot < 3; ++shot) {
		GameEffect::inst->GoldFly({.seatId = Game::seatId(),
			.fishResId = FishKind::BLUEFIN,
			.fishPos = {60, 40 + 50.f * float(shot)},
			.gold = 1200,
			.weaponId = CannonLevel::X100});
		App::Run(0.3f);
	}
	vector<Text> amounts;
	for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
		if(coins->gold_text->node->localScale.x > 0)
			amounts.push_back(coins->gold_text->text);
	}
	EXPECT_EQ(amounts, vector<Text>{"+3,600"});
}

TEST_F(GameEffectTest, WinsWithoutRoomAddUpInOneSumAndMakeWayForTheOwnShow)
{
	constexpr int64_t GAIN = 1200;
	Ref<Node> panel = NewNode("panel", GameEffect::inst->node);
	// With the panel's place reserved around the fish, the wins find no room of their own there.
	WinPanelPlaces::Reserve(panel, {470, 360}, {{0, 85}});

	auto win = [](bool isRecovery) {
		GameEffect::inst->GoldFly({.seatId = Game::seatId(),
			.fishResId = FishKind::CRAB,
			.fishPos = {20, 90},
			.gold = GAIN,
			.weaponId = CannonLevel::X100,
			.isRecovery = isRecovery});
	};

	auto shownSums = [] {
		vector<Text> sums;
		for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
			// The text "0" marks an amount that stays empty because its coins are told elsewhere.
			if(coins->gold_text->text != "0")
				sums.push_back(coins->gold_text->text);
		}
		return sums;
	};

	for(int i = 0; i < 3; ++i) {
		win(true);
		App::Run(0.4f);
	}
	EXPECT_EQ(shownSums(), vector{"+" + Numbers::Format(3 * GAIN)});

	// From then on the show's total is the only sum, and the balance tells what else comes in.
	Ref<Node> show = NewNode("show", GameEffect::inst->node);
	ShowEntry::TakeStage(show);
	for(bool isRecovery : {true, false})
		win(isRecovery);
	App::Run(0.4f);
	// The sum from before may still exist, but it has to be faded out; the two new wins must not
	// show one.
	for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>())
		EXPECT_TRUE(coins->gold_text->text == "0" || coins->gold_text->color.a == 0) << coins->gold_text->text;
	DestroyNow(show);
	DestroyNow(panel);
	App::Run(8);
}

TEST_F(GameEffectTest, OwnWheelsComeOneAfterAnother)
{
	// Both wheels are asked for at once, and the second has to wait. It is looked at 5 seconds
	// after the start, when the first has gone, so there is just one wheel at either look.
	for(int64_t coins : {5000, 7000})
		GameEffect::inst->GoldTurntable({.seatId = Game::seatId(), .fishResId = FishKind::SHARK, .gold = coins, .weaponId = 2201});
	for(int64_t coins : {5000, 7000}) {
		App::Run(1);
		SharedList<Ref<GameEffectTurntable>> wheels = GameEffect::inst->node->FindAll<GameEffectTurntable>();
		ASSERT_EQ(wheels.Size(), 1);
		EXPECT_EQ(wheels.At(0)->scores().back(), coins);
		App::Run(3);
	}
	App::Run(4);
	EXPECT_FALSE(FindAny<GameEffectTurntable>());
}

TEST_F(GameEffectTest, GreatCatchesDuringAShowAreToldOverTheBalanceAfterIt)
{
	const int64_t before = HandlerPlayerProperty::gold();
	auto win = [](int64_t coins) {
		Arrange(Me::gold) += coins;
		GameEffect::inst->GoldTurntable({
			.seatId = Game::seatId(),
			.fishResId = FishKind::SHARK,
			.gold = coins,
			.weaponId = CannonLevel::X100,
			.holdId = Wallet::HoldBack(CurrencyId::COINS, coins, 3),
		});
	};
	Ref<Node> show = NewNode("show", GameEffect::inst->node);
	ShowEntry::TakeStage(show);
	App::Run(1);
	win(21'600);
	win(5000);
	// This is longer than the 3 seconds given to HoldBack, so the show itself must keep the coins
	// back.
	App::Run(5);
	EXPECT_EQ(HandlerPlayerProperty::gold(), before);

	DestroyNow(show);
	App::Run(2);
	// After the show the two wins, 21,600 and 5,000, come into the balance together as 26,600
	// without a wheel on screen. IsWheelDue stays true for a while yet, and has to end by itself.
	EXPECT_TRUE(GameEffect::IsWheelDue());
	EXPECT_FALSE(FindAny<GameEffectTurntable>());
	EXPECT_EQ(HandlerPlayerProperty::gold(), before + 26'600);
	App::Run(4);
	EXPECT_FALSE(GameEffect::IsWheelDue());
}

TEST_F(GameEffectTest, OthersAmountsAddUpAtTheirCannon)
{
	auto catchAt = [](int seatId, Vec2 at) {
		GameEffect::inst
			->GoldFly({.seatId = seatId, .fishResId = FishKind::CRAB, .fishPos = at, .gold = 1200, .weaponId = CannonLevel::X100});
		return GameEffect::inst->node->FindAll<GameEffectGoldFly>();
	};
	catchAt(2, {});
	catchAt(2, {300, 100});
	SharedList<Ref<GameEffectGoldFly>> all = catchAt(Game::seatId(), {});

	App::Run(0.5f);
	// FindAll gives the amounts in the order of the catches here: the neighbour's two and then the
	// player's own. The first takes in the second, 1,200 + 1,200, and the second stays at "0".
	const Ref<LabelBase> others = all.At(0)->gold_text, own = all.At(2)->gold_text;
	EXPECT_EQ(others->text, "+2,400");
	EXPECT_EQ(all.At(1)->gold_text->text, "0");
	const Vec2 cannon = Position::GetSeatPositionUI(Position::GetRelativeSeat(2));
	// The sum stands within 200 units of the cannon, yet further to the side than its barrel is
	// long, so it doesn't lie where he shoots.
	EXPECT_LT((others->node->localPos.Flat() - cannon).Length(), 200);
	EXPECT_GT(abs(others->node->localPos.x - cannon.x), Position::BARREL_LENGTH) << "in his line of fire";
	EXPECT_GT(own->fontSize, others->fontSize);
}

TEST_F(GameEffectTest, ANeighboursPlateIsNeverWithoutItsFigures)
{
	const Catch crab{.seatId = 2, .fishResId = FishKind::CRAB, .gold = 1200, .weaponId = CannonLevel::X100};
	GameEffect::inst->GoldFly(crab);
	App::Run(1.7f);
	// Taken before the second catch, so that it is the old amount whose fading is watched.
	const Ref<LabelBase> figures = FindAny<GameEffectGoldFly>()->gold_text;
	const Ref<Image> plate = figures->node->Find("plate")->Get<Image>();
	ASSERT_EQ(plate->color.a, 1);
	// The next sum takes its place.
	GameEffect::inst->GoldFly(crab);
	for(int frame = 0; frame < 10; ++frame) {
		// Going on in steps of 0.02 seconds catches a plate that fades earlier or later than its
		// figures, which a longer run would step over.
		App::Run(0.02f, 0.02f);
		EXPECT_NEAR(plate->color.a, figures->color.a, 0.01f);
	}
	EXPECT_EQ(plate->color.a, 0);
}

TEST_F(GameEffectTest, SmallAmountsLeaveAGreatCatchVisible)
{
	constexpr int GREAT_FISH = 9000;
	auto catchAt = [](Vec2 at) {
		GameEffect::inst->GoldFly({
			.seatId = Game::seatId(),
			.fishResId = FishKind::CRAB,
			.fishPos = at,
			.gold = 1200,
			.weaponId = CannonLevel::X100,
		});
	};
	AddFish(FishKind::SHARK, GREAT_FISH);
	App::Run(0.1f);
	const Vec2 place = GameView::GetCatchPosUI(GREAT_FISH, Game::seatId()).value();
	const Vec2 elsewhere{place.x > 0 ? -300.f : 300.f, 0};
	// One amount stands at the place before the great catch and another comes after it; both have
	// to make way. The third lies on the other half of the table and stays.
	catchAt(place);
	App::Run(0.1f);
	GameView::FishDie(GREAT_FISH, DieReason::CATCH, Game::seatId());
	ASSERT_EQ(GameView::GreatCatches().size(), 1u);
	catchAt(place);
	catchAt(elsewhere);
	App::Run(0.5f);

	vector<float> shownAt;
	for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
		if(coins->gold_text->text != "0" && coins->gold_text->color.a > 0)
			shownAt.push_back(coins->gold_text->node->localPos.x);
	}
	ASSERT_EQ(shownAt.size(), 1u);
	EXPECT_NEAR(shownAt[0], elsewhere.x, 60);
}

// The player's own cannon doesn't affect a neighbour's wheel.
TEST_F(GameEffectTest, WheelsCountUpToThePayout)
{
	GameEffect &effects = *GameEffect::inst;
	// A cannon that none of the cases names, so a wheel that reads it instead of the Catch's
	// weaponId would show wrong steps.
	Game::players.Me()->Select(CannonLevel::X5000);

	struct {
		void (GameEffect::*show)(const Catch &);
		int weaponId;
		int64_t coins;
		// Amounts that must have been on show while the wheel counts. With 21,600 they are one
		// half, two thirds and the whole; with 1,080 two thirds and the whole.
		vector<int64_t> steps;
	} cases[] = {
		{&GameEffect::GoldTurntable, CannonLevel::X100, 21'600, {10'800, 14'400, 21'600}},
		{&GameEffect::FloatTurntable, CannonLevel::FIRST, 1080, {720, 1080}},
		{&GameEffect::GoldTurntable, CannonLevel::X100, 24'000, {12'000, 16'000, 24'000}},
		{&GameEffect::FloatTurntable, CannonLevel::FIRST, 800, {800}},
		{&GameEffect::GoldTurntable, 2201, 5000, {5000}},
	};

	for(const auto &c : cases) {
		(effects.*c.show)({.seatId = 2, .fishResId = FishKind::SHARK, .gold = c.coins, .weaponId = c.weaponId});

		set<int64_t> seen;
		int64_t last = 0;
		for(int i = 0; i < 140 && effects.node->ChildCount(); ++i) {
			App::Run(0.1f, 0.05f);
			for(Ref<Node> node : effects.node->Descendants()) {
				const bool isAmount = node->name == "numberText" || node->name == "text";
				Ref<LabelBase> text = isAmount ? node->Get<LabelBase>() : nullptr;
				if(!text || text->text.empty())
					continue;
				last = AmountOf(text->text);
				seen.insert(last);
			}
		}

		EXPECT_EQ(last, c.coins);
		// The set is sorted, so its last entry is the greatest amount seen: the count may not
		// overshoot the payout.
		EXPECT_EQ(*seen.rbegin(), c.coins);
		for(int64_t amount : c.steps)
			EXPECT_TRUE(seen.contains(amount)) << amount;
	}
}

TEST_F(GameEffectTest, OtherPlayersWinsAreSmallerAndNamed)
{
	float sizes[2];
	for(int seatId : {1, 2}) {
		GameEffect::inst->GoldTurntable({.seatId = seatId, .fishResId = FishKind::SHARK, .gold = 21'600, .weaponId = CannonLevel::X100});
		App::Run(1);
		sizes[seatId - 1] = FindByName("turntable")->WorldScale().x;
		Ref<Node> winner = FindByName("winner");
		const Text expectedName = Game::IsOwnSeat(seatId) ? "" : Game::players.Get(seatId)->name;
		EXPECT_EQ(winner ? winner->FindFirst<LabelBase>()->text : "", expectedName);
		App::Run(20);
		EXPECT_EQ(GameEffect::inst->node->ChildCount(), 0);
	}

	// Seat 1 is the player's own, so its wheel is the measure: a neighbour's has 0.6 of its size,
	// give or take one hundredth.
	EXPECT_NEAR(sizes[1], sizes[0] * 0.6f, 0.01f * sizes[0]);
}

TEST_F(GameEffectTest, SeveralTorpedoesAreAnnouncedOnce)
{
	Bag::ChangeData({.userId = Me::userId(), .itm = {{ItemId::TORPEDO_SHARK, 5}}});
	for(int i = 0; i < 3; ++i)
		Raise(RewardDropped{.items = {NewItem(ItemId::TORPEDO_SHARK)}});

	int windows = 0;
	for(int i = 0; i < 60; ++i) {
		App::Run(1);
		if(Ref<Node> window = FindByName("drop_torpedo")) {
			++windows;
			DestroyNow(window);
		}
	}
	EXPECT_EQ(windows, 1);
}

TEST_F(GameEffectTest, ATableThatIsPushedAtTheEndOfAShakeLiesStillAfterwards)
{
	// The jolt comes at four moments near the end of the shake, so that the two movements overlap
	// in different ways. Whatever is left over between them would shift the table for good, hence
	// the exact comparison with zero.
	for(float moment : {1.2f, 1.25f, 1.3f, 1.35f}) {
		TableShake::ShakeStrongly();
		App::Run(moment);
		TableShake::Jolt({0.05f, 0});
		App::Run(0.5f);
		EXPECT_EQ(FindByName("Root3D")->localPos, Vec3()) << moment;
	}
}

TEST_F(GameEffectTest, BetterFishGiveMoreCoins)
{
	// At 3 there is one coin and at 3.5 there are two; 250 gives 8 and 251 already 10, with 9 left
	// out.
	for(auto [value, coins] : {pair(3.f, 1), {3.5f, 2}, {6, 2}, {7, 3}, {12, 4}, {20, 5}, {50, 6}, {150, 7}, {250, 8}, {251, 10}})
		EXPECT_EQ(GameEffectGoldFly::GetGoldFlyCount(value), coins) << value;
}

namespace {
// Plays every effect once, until all have ended.
void PlayAll(GameEffect &effects)
{
	const Catch c{.seatId = 2,
		.fishId = 1,
		.fishResId = FishKind::GOLDEN_WHALE,
		.fishPos = {-560, 310},
		.gold = 123456,
		.weaponId = CannonLevel::X100};

	effects.GoldFly(c);
	effects.GoldFlyFake(c);
	effects.GoldPie(c);
	effects.GoldTurntable(c);
	effects.GoldScroll(c);
	effects.FloatScroll(c);
	effects.FloatTurntable(c);
	effects.GoldNum(1, {}, 500);
	effects.BigWin(1'234'567, 0);
	effects.PearlFly({}, {400, 200}, nullptr, 12);
	GameEffect::CompetitionFly(effects.node, {}, {400, 200}, 4);
	effects.BeastLoseHp({}, 120, 7);
	effects.BossComing();

	for(auto burst : {&GameEffect::Explode_Flash, &GameEffect::Gold_Explode, &GameEffect::Star_Particle_Small,
			&GameEffect::Star_Particle_Big, &GameEffect::Smoke_Particle, &GameEffect::Firework_Particle, &GameEffect::Firework_Blue,
			&GameEffect::Firework_Yellow, &GameEffect::Coin_Particle})
		(effects.*burst)({50, 50}, 1);

	effects.GoldEruptionFall();
	effects.Summon({-300, 0}, {300, 0});
	effects.FreezeEffect();
	for(int seatId = 1; seatId <= 4; ++seatId) {
		effects.LockEffect(seatId);
		effects.FuryEffect(seatId);
	}

	for(int kind : {FishKind::BOMB_CRAB, FishKind::GOLDEN_PALM, FishKind::SKY_HOUND})
		Raise(SpecialFishComing{.fishId = 1, .fishResId = kind});
	for(int itemId : {ItemId::LOCK, ItemId::CRYSTAL_PURPLE})
		Raise(RewardDropped{.items = {NewItem(itemId)}});

	Asset::LoadPrefab<GameEffectDropLaser>(effects.node, "effect", "drop_laser")->Play(1, {.itemId = ItemId::LASER2, .count = 5}, {});
	Asset::LoadPrefab<GameEffectLaserDrop>(effects.node, "effect", "bigwin_laser")->Play(0, 0, {.itemId = ItemId::LASER2});
	GameEffectFakeCoin::PlayAveragePos(1, {.columns = 2, .rows = 2, .stray = 20}, GameEffectFakeCoin::TO_BALANCE);
	effects.ScreenShake_1();
	effects.ScreenShakeCustomize(1.2f, 0.3f);
	effects.ScreenShake_2();

	// Five seconds are enough for the shakes to end. The other effects get 20 seconds in all,
	// after which just the four marks of FuryEffect, one per seat, are left; they last until
	// UnFuryEffect.
	App::Run(5);
	EXPECT_EQ(FindByName("Root3D")->localPos, Vec3()) << "the table lies still again";
	EXPECT_FALSE(TableShake::isCustomizeShake());
	App::Run(15);
	EXPECT_EQ(effects.node->ChildCount(), 4) << "the marks stay";

	for(int seatId = 1; seatId <= 4; ++seatId)
		effects.UnFuryEffect(seatId);
	App::Run(1);
}
}

TEST_F(GameEffectTest, NothingOfTheLastWinFliesOverABoss)
{
	constexpr float NOTICED_SECONDS = 0.1f;
	GameEffect::inst->GoldFly({.seatId = Game::seatId(), .fishResId = FishKind::CRAB, .gold = 1200});
	GameEffect::CompetitionFly(GameEffect::inst->node, {}, {300, 0}, 3);
	Ref<GameEffectGoldFly> win = FindAny<GameEffectGoldFly>();
	Ref<GameEffectCompetitionDropFlyRevision> items = FindAny<GameEffectCompetitionDropFlyRevision>();
	// The win must be seen first, since an alpha of 0 afterwards proves nothing if it was never
	// visible.
	App::Run(NOTICED_SECONDS);
	for(const Ref<Node> &flying : {win->node, items->node})
		EXPECT_EQ(flying->Get<LayerPart>()->Alpha(), 1);

	Ref<Node> entrance = NewNode("entrance", GameEffect::inst->node);
	TableStage::BeginScene(entrance);
	App::Run(NOTICED_SECONDS);
	for(const Ref<Node> &flying : {win->node, items->node})
		EXPECT_EQ(flying->Get<LayerPart>()->Alpha(), 0);
	DestroyNow(entrance);
}

TEST_F(GameEffectTest, AnItemWonBehindAShowLandsAfterIt)
{
	constexpr float SCENE_SECONDS = 8, LANDED_SECONDS = 4;
	Ref<Node> scene = NewNode("scene", GameEffect::inst->node);
	TableStage::BeginScene(scene);
	const int holdId = Wallet::HoldBack(ItemId::LOCK, 2, 5);
	Ref<GameEffectItemFly> item = GameEffect::LoadOnLayer<GameEffectItemFly>("effect", "item_fly");
	item->Play({.to = {300, 0}, .seatId = Game::seatId(), .holdId = holdId}, {.itemId = ItemId::LOCK, .itemCount = 2});
	// The scene lasts 8 seconds and the hold was made for 5, yet the 2 items stay held back, as
	// nothing has landed.
	App::Run(SCENE_SECONDS);
	EXPECT_EQ(Wallet::GetHold(holdId).Count(), 2);

	DestroyNow(scene);
	App::Run(LANDED_SECONDS);
	EXPECT_EQ(Wallet::GetHold(holdId).Count(), 0);
	EXPECT_FALSE(item);
}

// Each effect has its template, and ends by itself without leaving nodes, sounds or memory behind.
TEST_F(GameEffectTest, AllEffectsEndAndLeaveNothingBehind)
{
	GameEffect &effects = *GameEffect::inst;
	auto nodes = [] { return FindByName("Canvas")->Descendants().Size(); };

	// The first round also clears effects that came with the table.
	PlayAll(effects);
	const int before = nodes();
	size_t memoryBefore = 0;

	for(int round = 0; round < 3; ++round) {
		PlayAll(effects);
		EXPECT_EQ(effects.node->ChildCount(), 0);
		EXPECT_EQ(nodes(), before);
		EXPECT_FALSE(BloomTrigger::IsAnyActive() || BlurTrigger::IsAnyActive());
		for(Ref<FmodSound::FmodSound3D> sound : FmodSound::FmodSound3D::pool->CurrentUsing())
			EXPECT_FALSE(sound && sound->IsPlaying()) << sound->EventName();
		const size_t now = MemoryInUse();
		// The earlier rounds may still fill caches and pools, so the memory is compared just
		// between the second and the third.
		if(round == 2)
			EXPECT_LT(now, memoryBefore + 20'000);
		memoryBefore = now;
	}

	// ReportBI lines are expected. Any other line logged since SetUp counts as a failure.
	for(const Text &line : Log::TakeLines()) {
		if(!line.starts_with("ReportBI"))
			ADD_FAILURE() << line;
	}
}
