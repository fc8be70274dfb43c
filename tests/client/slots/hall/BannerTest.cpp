/*
 * Sends banners of great wins around a spin and checks when they show. The player's own wait for
 * the end of the machine's show, those of others come at once unless a reel may win, and one left
 * behind appears in the hall. The moment of delivery matters, so each test spins first and sends
 * its banners while the reels turn.
 */
#include "client/slots/hall/Banner.h"

#include "client/core/EventCenter.h"
#include "client/player/Me.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

namespace {
constexpr int64_t ANN = 77, BEA = 78;

// The server tells of great wins while the player is at a machine.
struct Banners : testing::Test {
	static void Deliver(int id, int64_t user, const char *name)
	{
		const Json banner{
			{"banner_id", id},
			{"userId", user},
			{"gameId", MachineNumber::LION_GOLD},
			{"chip", 5000},
			{"win_type", "mega"},
			{"name", name},
			{"showCount", 1},
		};
		// Raised directly as an event, then given half a second to appear.
		EventCenter::Trigger("banner", {banner});
		App::Run(0.5f);
	}

	// The name on the banner of that template; empty without one.
	static Text ShownName(const char *banner)
	{
		Ref<Node> shown = FindByName(banner);
		// A banner that is in the scene but switched off counts as none.
		return shown && shown->IsActive() ? shown->Get<BannerItem>()->m_userName->text : Text();
	}

	SlotsPlayer player{"VadudodAvuz"};
};
}

TEST_F(Banners, OfTheOwnWinsFollowTheMachinesShowUntilTheNextSpin)
{
	constexpr const char *OWN = "banner_small";
	constexpr float BANNER_SECONDS = 4;
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	Deliver(1, Me::userId(), "Me");
	Deliver(2, Me::userId(), "Me again");
	EXPECT_EQ(ShownName(OWN), "") << "the reels still turn";

	ASSERT_TRUE(player.PlayUntilReady());
	EXPECT_EQ(ShownName(OWN), "Me");
	// Both own banners use the same place, so the second follows when the time of the first is
	// over.
	App::Run(BANNER_SECONDS);
	EXPECT_EQ(ShownName(OWN), "Me again");

	ASSERT_TRUE(SlotsPlayer::Spin());
	// A tenth of a second is enough: the new spin must clear the banner at once.
	App::Run(0.1f);
	EXPECT_EQ(ShownName(OWN), "") << "as if this spin had won it";
}

TEST_F(Banners, OfOthersWaitWhileAReelMayWin)
{
	constexpr const char *NEWS = "banner_news";
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	Deliver(1, ANN, "Ann");
	EXPECT_EQ(ShownName(NEWS), "Ann") << "not as if the player had won it";

	EventCenter::Trigger("evt_near_win");
	Deliver(2, BEA, "Bea");
	// Empty means that Bea has to wait, and also that Ann's banner has made way.
	EXPECT_EQ(ShownName(NEWS), "");
}

TEST_F(Banners, OfAWinThatThePlayerHasLeftShowInTheHallOnce)
{
	constexpr const char *IN_THE_HALL = "banner_item";
	constexpr float BANNER_SECONDS = 4;
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	Deliver(1, Me::userId(), "Me");
	Deliver(1, Me::userId(), "Me");
	// Leaves while the reels turn, so the banner has not been seen at the machine.
	LoadScene("slotsHall");
	App::Run(2);
	EXPECT_EQ(ShownName(IN_THE_HALL), "Me");
	App::Run(BANNER_SECONDS);
	EXPECT_EQ(ShownName(IN_THE_HALL), "") << "the server has sent it twice";
}
