/*
 * Sets off drills, bombs, hammers, lasers, golden palms and dragon plates at a sandbox table, and
 * checks that their shows end cleanly and agree with the server's account. A usual test sends fish
 * in, advances until they are in sight, gives the catch to a seat, and taps to fire what waits for
 * a tap. The order matters, because a catch needs a visible fish and a tap counts only once the
 * weapon has arrived. Most checks then compare three views of the same win: the account, the
 * client's own figures and the amounts on titles and wheels.
 */
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/SkillId.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/GoldEffects.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/seats/PlayerWeapon.h"
#include "client/fish/seats/RobotModel.h"
#include "client/fish/skills/SkillButtons.h"
#include "client/fish/skills/SkillFire.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/weapons/GameEffectDragonPlate.h"
#include "client/net/NetSender.h"
#include "client/tables/FishTables.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/table/CrabWeapons.h"
#include "sandbox/table/LasersAndBombs.h"
#include "sandbox/table/TableLoot.h"
#include "tests/stage/Memory.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

namespace {
struct SpecialWeaponsTest : TableFixture {
	void SetUp() override
	{
		// Nine of each is ample, as three rounds of UseAll take at most two of one kind from the
		// player.
		for(int weapon : {ItemId::LASER1, ItemId::LASER3, ItemId::NBOMB, ItemId::SUPER_NBOMB})
			server->account.Set(weapon, 9);
		TableFixture::SetUp();
		// Throws away what the setup has logged, so that a later TakeLines returns only lines of
		// the test itself.
		Log::TakeLines();
	}

	void TearDown() override
	{
		TableFixture::TearDown();
		Log::TakeLines();
	}

	void Advance(float seconds) { App::Run(seconds, 0.05f); }

	// The id of a visible fish of that kind.
	int Find(int kind) const
	{
		// With several of a kind in sight the first one is taken, so a caught fish must be gone
		// before the next search.
		for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
			if(fish->fishResId() == kind)
				return fish->fishId();
		}
		// Zero stands for no fish, and Give fails on it.
		return 0;
	}

	void Touch(Vec2 at)
	{
		const Vec2 pixel = Position::UI2Screen(at);
		// Press and release at one point, without dragging, make a tap. The pointer wants screen
		// pixels, while the tests give places in UI coordinates.
		const Pointer finger{.finger = 0, .pos = pixel, .pressPos = pixel, .isDragging = false};
		Ref<TouchEngine> engine = FindByName("touch")->Get<TouchEngine>();
		engine->OnPointerDown(finger);
		engine->OnPointerUp(finger);
	}

	static constexpr int KINDS[] = {
		FishKind::DRILL_CRAB, FishKind::BOMB_CRAB, FishKind::HAMMER_CRAB, FishKind::GOLDEN_PALM, FishKind::DRAGON_PLATE};

	// Lets a fish of that kind swim in, on one of its tracks.
	void Send(int kind, int track = 2) { table->fishes.SendGroup("special_" + to_string(kind) + "_" + to_string(track)); }

	// Catches a fish of that kind for the seat, with its special weapon and some coins.
	void Give(int seatId, int kind)
	{
		int fishId = Find(kind);
		// This assertion leaves only Give. The calling test goes on, with the failure recorded.
		ASSERT_TRUE(fishId) << kind;
		TableLoot::Caught caught{
			.seatId = seatId,
			.fishId = fishId,
			.kind = kind,
			.shot = {CannonLevel::FIRST, 1},
			.multipleIndex = 0,
			.win = 500,
			.items = Json::Array(),
		};
		// These steps stand in for a real hit: the prize with its weapon, the message of the
		// catch, the coins for the seat, and the fish leaving the server's table. The 500 coins
		// have to be the same in the prize, the message and the payment, or the client's sum
		// drifts away from the account.
		TableLoot::GivePrize(*server, caught);
		server->Send({{"cmd", "catch_success"}, {"seatId", seatId}, {"bulletId", 0}, {"weaponId", CannonLevel::FIRST}, {"fishId", fishId},
			{"dirx", 0}, {"diry", 1}, {"items", {{{"itemId", ItemId::COIN}, {"count", 500}}}}});
		table->seats.PayWin(seatId, 500);
		table->fishes.Remove(fishId);
		// Gives the client time to take the caught fish away before another Give looks for the
		// same kind.
		Advance(0.2f);
	}

	void GiveAll(int seatId)
	{
		for(int kind : KINDS)
			Give(seatId, kind);
	}

	// Uses all special weapons at once, and waits for their end.
	void UseAll(SkillId::Id laser, SkillId::Id bomb)
	{
		// Two tracks bring two fish of each kind, ten in all, which is just what the two calls of
		// GiveAll below use up.
		for(int track : {2, 3}) {
			for(int kind : KINDS)
				Send(kind, track);
		}
		Advance(5);

		for(const char *school : {"school_clown_1", "school_blue_2", "turtles_1", "jellies_2", "whale_1"})
			table->fishes.SendGroup(school);
		Advance(4);

		// Both seats get their weapons before any skill is used, so that the shows of player and
		// neighbour overlap as much as possible.
		GiveAll(ROBOT);
		GiveAll(Game::seatId());
		NetSender::UseSkill(laser, false);
		NetSender::UseSkill(bomb, false);
		for(SkillId::Id skillId : {laser, SkillId::NBOMB})
			server->Feature<LasersAndBombs>().Use(ROBOT, skillId, SkillPayment::ITEM);

		Advance(0.5f);
		EXPECT_TRUE(Game::play.isSkillLaser() && Game::play.isSkillDrill());
		EXPECT_GE(GameEffect::inst->node->ChildCount(), 14);

		// The server has known of the neighbour's skills for half a second. Now the client's model
		// of that seat uses them, too.
		for(SkillId::Id skillId : {laser, SkillId::NBOMB})
			RobotModel::UseSkill(table->seats.UserIdOf(ROBOT), skillId);
		// Each tap fires a weapon that waits for one. The player's great shows come one after another.
		constexpr int TAPS = 14, SHOW_SECONDS = 120;
		for(int i = 0; i < TAPS; ++i) {
			// The taps move over six places, x = -150, -90, -30, 30, 90 and 150, and then start
			// again: the eighth, with i = 7, lands at 1 * 60 - 150 = -90.
			Touch({float(i % 6) * 60 - 150, 90});
			Advance(1);
		}
		// The taps have taken 14 of the 120 seconds, so 106 remain for the shows.
		Advance(SHOW_SECONDS - TAPS);
	}

	// The amount on a panel or wheel; none before it shows one.
	static optional<int64_t> AmountOn(Ref<Node> panel)
	{
		Ref<LabelBase> text = panel ? panel->FindFirst<LabelBase>() : nullptr;
		Text digits = text ? text->text : "";
		// Drops separators and words, so "1,234" becomes 1234. A text without digits counts as no
		// amount, which is not the same as an amount of 0.
		erase_if(digits, [](char c) { return !isdigit(c); });
		return digits.empty() ? nullopt : optional<int64_t>(stoll(digits));
	}

	// All nodes of the current shows whose names end so.
	static vector<Ref<Node>> FindShown(string_view nameEnd)
	{
		vector<Ref<Node>> found;
		for(Ref<Node> node : GameEffect::inst->node->Descendants()) {
			// The end of a name is enough: "_turntable" finds "gold_turntable" as well as
			// "gold_bomb_turntable".
			if(node->name.ends_with(nameEnd))
				found.push_back(node);
		}
		return found;
	}

	// The neighbour's seat. It must not be the player's, since tests compare the coins of both.
	static constexpr int ROBOT = 2;
};

// Crabs whose weapons end with a wheel that shows their sum.
struct CrabWheelsTest : SpecialWeaponsTest {
	static constexpr int CRABS[] = {FishKind::DRILL_CRAB, FishKind::BOMB_CRAB, FishKind::HAMMER_CRAB};
	// What a catch pays besides the weapon.
	static constexpr int64_t COINS_OF_CATCH = 500;

	void SetUp() override
	{
		SpecialWeaponsTest::SetUp();
		for(int kind : CRABS) {
			// Two crabs of each kind, because the test gives every kind twice to one seat.
			for(int track : {2, 3})
				Send(kind, track);
		}
		Advance(6);
		for(const char *school : {"school_clown_1", "school_blue_2", "school_sprat_1", "jellies_2"})
			table->fishes.SendGroup(school);
		Advance(3);
	}

	// Lets the game go on, and notes what the wheels show.
	void WatchWheels(int seconds)
	{
		constexpr float STEP_SECONDS = 0.1f;
		for(float watched = 0; watched < float(seconds); watched += STEP_SECONDS) {
			Advance(STEP_SECONDS);
			for(Ref<Node> wheel : FindShown("_turntable")) {
				// Each look overwrites the one before, so a wheel that counts up leaves its final
				// sum. The entry stays when the wheel has closed, and wheels that come one after
				// another can still be added up.
				if(optional<int64_t> amount = wheel->name.starts_with("gold_") ? AmountOn(wheel) : nullopt)
					lastAmounts[wheel] = *amount;
			}
		}
	}

	int64_t SumOfWheels() const
	{
		int64_t sum = 0;
		for(const auto &[wheel, amount] : lastAmounts)
			sum += amount;
		return sum;
	}

	// The last amount on each wheel.
	unordered_map<Ref<Node>, int64_t> lastAmounts;
};
}

TEST_F(SpecialWeaponsTest, PayWhatTheAccountSaysAndLeaveNothingBehind)
{
	size_t before = 0;
	for(int round = 0; round < 3; ++round) {
		const int64_t own = server->account.Coins();
		const int64_t other = table->seats.CoinsOf(ROBOT);
		if(round % 2)
			UseAll(SkillId::LASER1, SkillId::NBOMB);
		else
			UseAll(SkillId::LASER3, SkillId::SUPER_NBOMB);

		EXPECT_GT(server->account.Coins(), own);
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
		EXPECT_GT(table->seats.CoinsOf(ROBOT), other);
		EXPECT_EQ(Game::players.Get(ROBOT)->CurrentCoins(), table->seats.CoinsOf(ROBOT));

		// Naming each node that is left tells more than a wrong count would.
		for(Ref<Node> child : GameEffect::inst->node->Children())
			ADD_FAILURE() << child->name << " stays";
		EXPECT_EQ(FindByName("Root3D")->localPos, Vec3()) << "the table lies still again";
		EXPECT_FALSE(Game::play.isSkillLaser() || Game::play.isSkillDrill());
		EXPECT_TRUE(Game::play.allowFire());
		const size_t now = MemoryInUse();
		// Only the third round is held against the second. What the first rounds load for good is
		// no leak, but growth of 100,000 or more after that is.
		if(round == 2)
			EXPECT_LT(now, before + 100'000);
		before = now;
	}
}

// Dragon plates hide the table.
TEST_F(SpecialWeaponsTest, TheCannonWaitsUntilTheLastDragonPlateHasClosed)
{
	constexpr int SHOW_SECONDS = 90;
	for(int track : {2, 3})
		Send(FishKind::DRAGON_PLATE, track);
	Advance(6);
	Give(Game::seatId(), FishKind::DRAGON_PLATE);
	// The second plate comes four seconds after the first, so the end of one show must not free
	// the cannon while the other still runs.
	Advance(4);
	Give(Game::seatId(), FishKind::DRAGON_PLATE);

	int blockedSeconds = 0;
	for(int i = 0; i < SHOW_SECONDS; ++i) {
		Advance(1);
		if(FindAny<GameEffectDragonPlate>()) {
			EXPECT_FALSE(Game::play.allowFire()) << i;
			++blockedSeconds;
		}
	}
	// Without this the loop would pass even if no plate had ever opened.
	EXPECT_GT(blockedSeconds, 10);
	EXPECT_TRUE(Game::play.allowFire());
}

// Each weapon goes off, and shows only its own win.
TEST_F(CrabWheelsTest, TwoOfAKindAtOneSeatComeOneAfterTheOther)
{
	constexpr size_t WHEELS = 2 * size(CRABS);
	const int64_t before = server->account.Coins();
	// One crab of each kind, then the same again, so that every weapon meets a second one of its
	// kind at the seat.
	for(int i = 0; i < 2; ++i) {
		for(int kind : CRABS)
			Give(Game::seatId(), kind);
	}

	// Both drills have reached the cannon after three seconds. Each tap fires one.
	table->fishes.SendGroup("school_clown_1");
	// Time passes through WatchWheels from here on, since a plain Advance could miss a wheel's
	// last amount.
	WatchWheels(4);
	Touch({-30, 90});
	WatchWheels(2);
	EXPECT_TRUE(Game::players.Me()->isDrill()) << "the second one waits";
	Touch({30, 90});
	WatchWheels(4);
	// Ninety more seconds, with a fresh school every ten, so that the later weapons still find
	// fish.
	for(int i = 0; i < 9; ++i) {
		table->fishes.SendGroup("school_clown_1");
		WatchWheels(10);
	}

	EXPECT_EQ(lastAmounts.size(), WHEELS);
	// The catches themselves paid 6 * 500 = 3000 coins, which no wheel shows. Wheels and catches
	// together must make up the whole gain.
	EXPECT_EQ(SumOfWheels() + int64_t(WHEELS) * COINS_OF_CATCH, server->account.Coins() - before);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	EXPECT_FALSE(Game::play.isSkillDrill());
}

TEST_F(SpecialWeaponsTest, ADrillWaitsForATapWhenItsCrabHasCome)
{
	Send(FishKind::SUPER_DRILL_CRAB);
	Advance(9);
	Give(Game::seatId(), FishKind::SUPER_DRILL_CRAB);
	Advance(1);
	EXPECT_EQ(FindByName("drill_panel")->FindFirst<LabelBase>()->text, Config::Str("string_fish1406"));
	// Makes 2.8 seconds since the catch message, when the title is up but the drill has not
	// arrived.
	Advance(1.8f);
	EXPECT_FALSE(FindByName("tap_to_fire")) << "the crab is on its way";
	// Twelve seconds after the catch the drill is at the cannon and asks for its tap.
	Advance(9.2f);
	EXPECT_TRUE(FindByName("tap_to_fire"));
	EXPECT_TRUE(Game::play.isSkillDrill());
}

// The drill waits until automatic fire sets it off, so the hammer's title and wheel come up beside its own.
TEST_F(SpecialWeaponsTest, TitlesAndSumsOfTwoStandBesideEachOther)
{
	constexpr Vec2 TITLE_SIZE{262, 60}, WHEEL_SIZE{190, 190};
	for(int kind : {FishKind::SUPER_DRILL_CRAB, FishKind::DRILL_CRAB})
		Send(kind);
	Advance(9);
	for(int kind : {FishKind::SUPER_DRILL_CRAB, FishKind::DRILL_CRAB})
		Give(Game::seatId(), kind);
	Advance(12);
	// By now the drill is ready and has had no tap, so automatic fire is what sets it off.
	Game::play.SwitchAuto(true);

	size_t mostAtOnce = 0;
	for(int i = 0; i < 300; ++i) {
		Advance(0.1f);
		vector<pair<Ref<Node>, Vec2>> panels;
		for(Ref<Node> title : FindShown("_panel"))
			panels.emplace_back(title, TITLE_SIZE);
		for(Ref<Node> wheel : FindShown("_turntable"))
			panels.emplace_back(wheel, WHEEL_SIZE);
		mostAtOnce = max(mostAtOnce, panels.size());

		for(const auto &[panel, size] : panels) {
			for(const auto &[other, otherSize] : panels) {
				const Vec3 distance = panel->localPos - other->localPos;
				// Two panels overlap when their centres are closer than half the sum of their
				// sizes, in both directions. A title and a wheel collide below (262 + 190) / 2 =
				// 226 across and (60 + 190) / 2 = 125 up or down.
				const bool isCovered = abs(distance.x) * 2 < size.x + otherSize.x && abs(distance.y) * 2 < size.y + otherSize.y;
				if(panel != other && isCovered)
					ADD_FAILURE() << panel->name << " covers " << other->name << ", " << distance.x << " " << distance.y;
			}
		}
	}

	// Proves that two panels did stand there together, as a single one could not cover anything.
	EXPECT_GE(mostAtOnce, 2u);
	EXPECT_FALSE(Game::play.isSkillDrill());
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

// The title grows with each burst, up to the sum that the wheel shows in the end.
TEST_F(SpecialWeaponsTest, ATitleCountsTheWinsOfACrabSoFar)
{
	Send(FishKind::BOMB_CRAB);
	for(const char *group : {"school_clown_1", "school_blue_2", "turtles_1", "jellies_2"})
		table->fishes.SendGroup(group);
	Advance(9);
	Give(Game::seatId(), FishKind::BOMB_CRAB);

	int64_t counted = 0, total = 0;
	// Runs until the wheel shows a sum, or for 30 seconds at most.
	for(int i = 0; i < 300 && !total; ++i) {
		Advance(0.1f);
		// The title is still read in the step that ends the loop, so the last count belongs to the
		// same moment as the total.
		total = AmountOn(FindByName("gold_bomb_turntable")).value_or(0);
		if(int64_t now = AmountOn(FindByName("bomb_panel")).value_or(0)) {
			EXPECT_GE(now, counted);
			counted = now;
		}
		for(Ref<GameEffectGoldFly> coins : GameEffect::inst->node->FindAll<GameEffectGoldFly>()) {
			// The title already counts these wins, so the flying coins must not show the amount
			// again. Only coins that tell it beside the fish may.
			if(coins->caught().amountPlace != AmountPlace::BESIDE_FISH)
				EXPECT_EQ(coins->gold_text->text, "0") << "told twice";
		}
	}

	EXPECT_GT(counted, 0);
	EXPECT_EQ(total, counted);
}

// Includes a neighbour who fires while the crab is still on its way.
TEST_F(SpecialWeaponsTest, ANeighboursDrillDoesNotComeBack)
{
	Send(FishKind::DRILL_CRAB);
	Advance(7);
	// The id is needed for the shot below, and has to be looked up before Give takes the crab
	// away.
	const int crab = Find(FishKind::DRILL_CRAB);
	Give(ROBOT, FishKind::DRILL_CRAB);
	EXPECT_TRUE(Game::players.Get(ROBOT)->isDrill());
	// Fired right after the catch, long before the drill could have reached the neighbour's
	// cannon.
	NetSender::DrillFire({0.3f, -0.2f}, crab, Config::fishes.Get(FishKind::DRILL_CRAB, &Config::Fish::weapon), ROBOT);
	// Eight seconds are enough for a late arrival to show itself, as a drill needs about three.
	for(int i = 0; i < 80; ++i) {
		Advance(0.1f);
		ASSERT_FALSE(Game::players.Get(ROBOT)->isDrill()) << i;
	}
}

TEST_F(SpecialWeaponsTest, ADrillComesEvenIfItsCrabHasLeftTheScreen)
{
	// The message comes without a Give, so the drill has to appear with no crab to fly in from.
	Receive("drill_get", {{"userId", Me::userId()}, {"seatId", Game::seatId()}, {"fishId", 987}});
	Advance(4);
	EXPECT_TRUE(FindByName("drill_panel"));
	EXPECT_TRUE(Game::play.isSkillDrill());
	Touch({0, 90});
	Advance(60);
	EXPECT_FALSE(Game::play.isSkillDrill());
}

TEST_F(SpecialWeaponsTest, ANewSkinWaitsUntilTheSpecialWeaponHasFired)
{
	auto changeSkin = [](int skinId) {
		Receive("chgGunCrg", {{"userId", Me::userId()}, {"seatId", Game::seatId()}, {"reason", 0}, {"crgId", skinId}});
	};

	EventCenter::Trigger("drill_set", {Game::seatId()});
	// The skin arrives while the drill is mounted. It must be kept and put on when the drill has
	// fired, not dropped, and the same holds for the laser below.
	changeSkin(2);
	EXPECT_TRUE(FindAny<PlayerWeaponDrill>());
	Raise(DrillFired{.seatId = Game::seatId(), .aim = {}});
	EXPECT_FALSE(FindAny<PlayerWeaponDrill>());
	EXPECT_TRUE(FindByName("cannon_2"));

	Raise(LaserReady{.seatId = Game::seatId(), .skillId = SkillId::LASER1});
	changeSkin(3);
	EXPECT_TRUE(FindAny<PlayerWeaponLaser>());
	Raise(LaserEnded{.seatId = Game::seatId()});
	EXPECT_TRUE(FindByName("cannon_3"));
}

// Whichever seat has won the sums, and wherever they stand.
TEST_F(SpecialWeaponsTest, GreatSumsCoverSmallOnes)
{
	Ref<GameEffect> effects = GameEffect::inst;
	Ref<Node> show = effects->AddEffect("show");
	effects->KeepWheelInFront(NewNode("wheel", show));
	effects->GoldTurntable({.seatId = Game::seatId(), .gold = 90'000});
	effects->GoldTurntable({.seatId = ROBOT, .gold = 80'000});
	// The small sum is added last, yet has to end up as the first child, before the show with its
	// wheel and both great sums.
	effects->GoldNum(Game::seatId(), {}, 500);
	vector<Text> order;
	for(Ref<Node> child : effects->node->Children())
		order.push_back(child->name);
	// The neighbour's wheel lies in a frame.
	EXPECT_EQ(order, (vector<Text>{"gold_num", "show", "gold_turntable", "frame"}));
}

// Whichever answer is lost, the cannon fires again and the next weapon works.
TEST_F(SpecialWeaponsTest, ALostAnswerStopsNoCannon)
{
	// The show of a drill ends within a minute, and the bomb's button is free again after 75 seconds.
	constexpr float DRILL_SECONDS = 62, BUTTON_SECONDS = 76;
	Ref<UI_Nbomb> button = FindAny<UI_Nbomb>();
	for(const char *lost :
		{"table_call_skill_drill_fire", "table_call_skill_drill_explode", "table_call_skill_shot", "table_call_skill_explode"}) {
		// Two of the answers belong to a drill, which needs a crab. The other two belong to the
		// bomb, which starts with its button.
		bool isDrill = string_view(lost).find("drill") != string_view::npos;

		Send(FishKind::DRILL_CRAB);
		Advance(7);
		if(isDrill)
			Give(Game::seatId(), FishKind::DRILL_CRAB);
		else
			button->OnClick();
		Advance(4);

		// Set only now, so that the weapon gets ready undisturbed and just the answer to the tap
		// is lost.
		server->lost = {lost};
		Touch({40, 90});
		Advance(isDrill ? DRILL_SECONDS : BUTTON_SECONDS);
		server->lost.clear();

		for(Ref<Node> child : GameEffect::inst->node->Children())
			ADD_FAILURE() << child->name << " stays: " << lost;
		EXPECT_FALSE(Game::play.isSkillDrill()) << lost;

		// One tap must add exactly one shot. None would mean a blocked cannon, and more would mean
		// that something still fires by itself.
		int shots = table->seats.StatsOf(Game::seatId()).shots;
		Touch({0, 100});
		Advance(1);
		EXPECT_EQ(table->seats.StatsOf(Game::seatId()).shots, shots + 1) << lost;
		EXPECT_EQ(button->maskImage->fillAmount, 0) << "ready again: " << lost;
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	}
}

// Diamonds, skill items and crystals fly to the player, too.
TEST_F(SpecialWeaponsTest, RichFishBringMoreThanCoins)
{
	server->account.Write(TestSettings::LUCK, 1);
	Account::Counts before = server->account.ItemCounts();
	set<int> gone;
	int bulletId = 1;

	for(int round = 0; round < 8; ++round) {
		for(const char *track : {"whale_1", "whale_3", "shark_2", "dolphins_1", "seals_2"})
			table->fishes.SendGroup(track);
		Advance(7);
		for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
			// Inserting fails for an id that is already known, so a fish that stays in sight for
			// several rounds is hit only once.
			if(gone.insert(fish->fishId()).second) {
				// The server has to know the bullet before it can hit, so both calls use the same
				// id, which moves on only after the hit.
				table->Fire(Game::seatId(), CannonLevel::FIRST, {}, bulletId);
				table->OnBulletHit(Game::seatId(), bulletId++, fish->fishId(), {0, 1});
			}
		}
		Advance(1);
	}

	// Prizes still in flight have to land before the client's counts can match the account.
	Advance(30);
	int changed = 0;
	// An item that was not there before reads as 0 here, so a first one counts as a change.
	for(const auto &[itemName, count] : server->account.ItemCounts())
		changed += count != before[itemName];

	EXPECT_GT(changed, 4);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	EXPECT_EQ(HandlerPlayerProperty::diamond(), server->account.Count(CurrencyId::DIAMONDS));
	for(int itemId : {ItemId::LOCK, ItemId::FREEZE, ItemId::SUMMON, ItemId::FURY, ItemId::LASER1, ItemId::LASER2})
		EXPECT_EQ(HandlerPlayerProperty::GetItemCount(itemId), server->account.Count(itemId)) << itemId;
	EXPECT_EQ(GameEffect::inst->node->ChildCount(), 0);
}

// The server has told nobody of the catch, but the show removes the fish.
TEST_F(SpecialWeaponsTest, AFishRemovedByItsShowAloneBlocksNothing)
{
	for(int kind : {FishKind::BOMB_CRAB, FishKind::GOLDEN_PALM})
		Send(kind);
	Advance(9);

	// Goes round Give on purpose: no message of a catch is sent and the fish stays on the server's
	// table, so only the show takes it off the screen.
	server->Feature<CrabWeapons>().GiveBomb({.seatId = Game::seatId(),
		.fishId = Find(FishKind::BOMB_CRAB),
		.weaponId = CannonLevel::FIRST});
	server->Feature<CrabWeapons>().GivePalm({.seatId = Game::seatId(),
		.fishId = Find(FishKind::GOLDEN_PALM),
		.weaponId = CannonLevel::FIRST});
	Advance(40);

	// Forgets what the shows have logged. Each line after this comes from the fish that swim in
	// later, and fails the test.
	Log::TakeLines();
	table->fishes.SendGroup("turtles_1");
	Advance(6);
	EXPECT_FALSE(GameView::GetFishesInScreen().empty());
	for(const Text &line : Log::TakeLines())
		ADD_FAILURE() << line;
}

// A neighbour's crab and bombs burst in the water, and a boss that swims there stays in sight.
TEST_F(SpecialWeaponsTest, NeighboursWeaponsStayBehindBosses)
{
	server->account.Write(TestSettings::CALM, true);
	Send(FishKind::BOMB_CRAB);
	table->fishes.SendGroup("boss_zhubajie");
	Advance(9);
	Give(ROBOT, FishKind::BOMB_CRAB);
	server->Feature<LasersAndBombs>().Use(ROBOT, SkillId::NBOMB, SkillPayment::ITEM);
	Advance(0.5f);
	RobotModel::UseSkill(table->seats.UserIdOf(ROBOT), SkillId::NBOMB);

	const Ref<FishNode> boss = GameView::GetFish(Find(1527));
	ASSERT_TRUE(boss);
	set<Text> seen;
	for(int i = 0; i < 20; ++i) {
		Advance(0.4f);
		for(const char *name : {"1402", "fish_explode_custom", "e_hedan_super_fly", "e_hedan_super_explode"}) {
			for(Ref<Node> part : FindShown(name)) {
				seen.insert(name);
				const Ref<Canvas> layer = part->FindAbove<Canvas>();
				// Behind the boss means the lowest layer, order 0, and a greater depth than the
				// boss has.
				EXPECT_TRUE(layer->order == 0 && layer->node->WorldPos().z > boss->node->WorldPos().z) << name;
			}
		}
	}
	// All four parts must have been seen, for a part that never shows up would pass the check
	// above unnoticed.
	EXPECT_EQ(seen.size(), 4);
}

// Two would read as one lump. One may only fly past the other.
TEST_F(SpecialWeaponsTest, NeighboursCrabsStandApart)
{
	constexpr float CRAB_WIDTH = 126, PASSING_SECONDS = 0.35f, STEP_SECONDS = 0.1f;
	for(int track : {1, 2, 3})
		Send(FishKind::BOMB_CRAB, track);
	Advance(9);
	for(int i = 0; i < 3; ++i)
		Give(ROBOT, FishKind::BOMB_CRAB);
	Advance(1);

	map<pair<Node *, Node *>, float> secondsTogether;
	for(int i = 0; i < 400; ++i) {
		Advance(STEP_SECONDS);
		const vector<Ref<Node>> crabs = FindShown("1402");
		for(Ref<Node> one : crabs) {
			for(Ref<Node> other : crabs) {
				const float distance = (Position::GetNodePositionUI(*one) - Position::GetNodePositionUI(*other)).Length();
				float &seconds = secondsTogether[{one.Get(), other.Get()}];
				// Counts how long two crabs have been too close without a break, and starts again
				// at 0 once they part. With steps of 0.1 seconds three in a row are allowed, and
				// the fourth exceeds 0.35.
				seconds = one != other && distance < CRAB_WIDTH ? seconds + STEP_SECONDS : 0;
				EXPECT_LT(seconds, PASSING_SECONDS);
			}
		}
	}
	// Three crabs at once make 3 * 3 = 9 entries, as a pair counts in both orders and each crab
	// also meets itself. If only two ever overlapped in time, there would be fewer.
	EXPECT_GE(secondsTogether.size(), 9u);
}
