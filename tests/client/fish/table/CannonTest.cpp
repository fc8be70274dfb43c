/*
 * Checks which cannon the player holds after taps, long presses, a lack of coins or a change of
 * room, and whether a touch fires it. The tests call the handlers of the plus and minus buttons
 * and of the fire control directly, let the game run, and then read the cannon in the client and
 * the shots in the server's statistics. Each test first sits down with SitAt, which makes a new
 * server, so earlier account values are gone.
 */
#include "AnySeatFixture.h"
#include "client/core/CannonLevel.h"
#include "client/fish/panels/PlayerChangeMultiple.h"
#include "client/fish/skills/SkillFire.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"

using namespace std;
using namespace Rivu;

struct CannonTest : AnySeatFixture {
	using Button = void (PlayerChangeMultiple::*)();

	// Returns the cannon that the player holds then.
	static int Press(Button button)
	{
		(*FindAny<PlayerChangeMultiple>().*button)();
		App::Run(0.3f);
		return Game::players.Me()->curWeapon().weaponId;
	}

	// Starts the repetition, lets it run for 4 s in short frames, and lets go. Without OnRelease
	// the cannon would go on changing after the method has returned.
	static int Hold(Button button)
	{
		(*FindAny<PlayerChangeMultiple>().*button)();
		App::Run(4, 0.02f);
		FindAny<PlayerChangeMultiple>()->OnRelease();
		return Game::players.Me()->curWeapon().weaponId;
	}

	static constexpr auto LESS = &PlayerChangeMultiple::OnBtnSubMultiple;
	static constexpr auto MORE = &PlayerChangeMultiple::OnBtnAddMultiple;
};

TEST_F(CannonTest, ACannonGoesRoundItsSteps)
{
	SitAt(1);
	EXPECT_EQ(Press(MORE), CannonLevel::X500);
	EXPECT_EQ(Press(LESS), CannonLevel::X400);
	// The steps form a ring of the owned cannons, so one step down from the lowest leads to X900,
	// the best one here.
	Game::players.Me()->Select(CannonLevel::FIRST);
	EXPECT_EQ(Press(LESS), CannonLevel::X900) << "below the lowest is the highest";
}

// The player looks at the next cannon, which is still locked.
struct LockedCannonLookTest : CannonTest {
	void SetUp() override
	{
		SitAt(1);
		Game::players.Me()->Select(CannonLevel::X900);
		ASSERT_EQ(Press(MORE), CannonLevel::X1000);
	}
};

TEST_F(LockedCannonLookTest, GoesOnWhileThePlayerTapsOnAndEndsAtTheFirstCannon)
{
	// A second tap right after the first still shows X1000. Only after a pause does a tap go on,
	// round to the first cannon.
	EXPECT_EQ(Press(MORE), CannonLevel::X1000);
	App::Run(2);
	EXPECT_EQ(Press(MORE), CannonLevel::FIRST);
}

TEST_F(LockedCannonLookTest, FiresNothingUntilThePlayerGoesOnWithTheBestCannon)
{
	App::Run(2);
	EXPECT_EQ(table->seats.StatsOf(1).shots, 0);

	// The touch changes back to the best cannon and fires it, all without a question. One shot
	// must come of it, not none and not two.
	FindAny<SkillFire>()->OnTouchBegin({0, 100});
	App::Run(0.1f);
	FindAny<SkillFire>()->OnTouchEnd({0, 100});
	EXPECT_EQ(Game::players.Me()->curWeapon().weaponId, CannonLevel::X900);
	EXPECT_FALSE(FindAny<MessageBox>());
	App::Run(1);
	EXPECT_EQ(table->seats.StatsOf(1).shots, 1);
}

TEST_F(CannonTest, LateAnswersDoNotTakeBackWhatWasPressed)
{
	SitAt(1);
	Game::players.Me()->Select(CannonLevel::FIRST);
	// No frame runs between the taps, so no answer of the server can arrive. Each step must start
	// from the cannon the client already shows: FIRST, X900, X800, X700.
	for(int i = 0; i < 3; ++i)
		(*FindAny<PlayerChangeMultiple>().*LESS)();
	// The answers arrive during these 0.4 s. An older one must not bring X900 or X800 back, not
	// even for a frame.
	for(int i = 0; i < 20; ++i) {
		EXPECT_EQ(Game::players.Me()->curWeapon().weaponId, CannonLevel::X700);
		App::Run(0.02f);
	}
}

TEST_F(CannonTest, AButtonThatIsHeldStopsAtTheLastCannon)
{
	SitAt(1);
	// A single tap goes round at the lowest cannon, but a held button stops there, and likewise at
	// the best one.
	EXPECT_EQ(Hold(&PlayerChangeMultiple::OnHoldLess), Game::minMultiple());
	EXPECT_EQ(Hold(&PlayerChangeMultiple::OnHoldMore), Game::players.Me()->maxWeapon().weaponId);
	App::Run(0.1f);
	EXPECT_EQ(Press(LESS), CannonLevel::X800);
}

TEST_F(CannonTest, WhoRunsLowTakesAWeakerCannonByItself)
{
	SitAt(1);
	// Without fish, all shots are lost.
	server->account.Set(CurrencyId::COINS, 1000);
	App::Run(0.5f);
	HandlerPlayerProperty::SyncUserData();

	PlayerInfo &me = *Game::players.Me();
	const int64_t before = me.curWeapon().costGold;
	ASSERT_EQ(before, 400);

	for(int shot = 0; shot < 2; ++shot) {
		FindAny<SkillFire>()->OnTouchBegin({0, 100});
		FindAny<SkillFire>()->OnTouchEnd();
		App::Run(0.5f);
	}
	// Two shots at 400 leave 1000 - 800 = 200, too little for a third.
	EXPECT_EQ(HandlerPlayerProperty::gold(), 200);
	EXPECT_EQ(me.curWeapon().costGold, before) << "what flies may still bring more";

	table->fishes.SendGroup("octopus_1");
	for(int i = 0; i < 60 && table->seats.StatsOf(1).hits < 2; ++i)
		App::Run(1);
	ASSERT_EQ(table->seats.StatsOf(1).hits, 2);
	App::Run(3);
	// Both shots have hit now, so nothing more can come in. Whatever they brought, the cannon must
	// be one that the player can pay.
	EXPECT_LE(me.curWeapon().costGold, HandlerPlayerProperty::gold());
	EXPECT_TRUE(FindAny<SkillFire>()->OnTouchBegin({0, 100}));
}

// The player's last cannon, adjusted to the room, to the owned cannons, and to the coins.
TEST_F(CannonTest, HisCannonFollowsHim)
{
	struct {
		int room, best, last;
		int64_t coins;
		int held;
	} cases[] = {
		{RoomKind::SHALLOW_BAY, CannonLevel::FIRST, CannonLevel::X400, 1'000'000, CannonLevel::FIRST},
		{RoomKind::SHALLOW_BAY, CannonLevel::X900, CannonLevel::X100, 1'000'000, CannonLevel::X100},
		{RoomKind::SHALLOW_BAY, CannonLevel::X900, CannonLevel::X700, 100, CannonLevel::FIRST},
		{RoomKind::SHALLOW_BAY, CannonLevel::X900, CannonLevel::X700, 20'000, CannonLevel::X200},
		{RoomKind::CORAL_GARDEN, CannonLevel::X300, CannonLevel::FIRST, 1'000'000, CannonLevel::X100},
		{RoomKind::ABYSS, CannonLevel::X18000, CannonLevel::X40, 9'000'000, CannonLevel::X5000},
	};

	for(const auto &c : cases) {
		for(int seatId : {1, 4}) {
			SitAt(seatId);
			// These values are written after SitAt, which has made a new account. The second
			// SitDown below then reads them.
			server->account.Write(TestSettings::ROOM, c.room);
			server->account.Write(Saved::BEST_CANNON, c.best);
			server->account.Write(Saved::LAST_CANNON, c.last);
			server->account.Set(CurrencyId::COINS, c.coins);
			table->SitDown();
			App::Run(0.5f);
			EXPECT_EQ(Game::players.Me()->curWeapon().weaponId, c.held) << c.room << ", seat " << seatId;
			EXPECT_TRUE(FindAny<SkillFire>()->OnTouchBegin({0, 100}));
			FindAny<SkillFire>()->OnTouchEnd();
		}
	}
}

TEST_F(CannonTest, NobodyFiresFromASeatThatIsNotHis)
{
	SitAt(1);
	// The seat now belongs to another user in the client's eyes, so the touch must not reach the
	// server as a shot.
	Game::players.Me()->userId = 77;
	FindAny<SkillFire>()->OnTouchBegin({0, 100});
	App::Run(0.5f);
	EXPECT_EQ(table->seats.StatsOf(1).shots, 0);
}
