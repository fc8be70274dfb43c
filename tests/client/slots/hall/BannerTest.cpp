#include "client/slots/hall/Banner.h"

#include "client/core/EventCenter.h"
#include "client/player/Me.h"
#include "client/session/GameLoop.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

namespace {
void DeliverBanner(int id, int64_t user, const char *name)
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
	EventCenter::Trigger("banner", {banner});
}

Text ShownName(const char *name = "banner_small")
{
	Ref<Node> banner = FindByName(name);
	return banner && banner->IsActive() ? banner->Get<BannerItem>()->m_userName->text : Text();
}
}

TEST(Banners, ComeOnceAndTheOwnOneWaitsForTheShow)
{
	GameLoop::Start();
	SlotsPlayer player("VadudodAvuz");

	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	DeliverBanner(1001, Me::userId, "Me");
	App::Run(0.2f);
	EXPECT_EQ(ShownName(), "") << "the reels still turn";

	DeliverBanner(1002, 77, "Ann");
	DeliverBanner(1002, 77, "Ann");
	App::Run(0.5f);
	EXPECT_EQ(ShownName("banner_news"), "Ann") << "not as if he had won it himself";

	ASSERT_TRUE(player.PlayUntilReady());
	EXPECT_EQ(ShownName(), "Me");
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.1f);
	EXPECT_EQ(ShownName(), "") << "as if this spin had won it";

	// The sum of the last spin stands there for a moment.
	App::Run(0.4f);
	EventCenter::Trigger("evt_near_win");
	DeliverBanner(1004, 78, "Bea");
	App::Run(0.5f);
	EXPECT_EQ(ShownName("banner_news"), "") << "a reel may win";

	DeliverBanner(1003, Me::userId, "I");
	LoadScene("slotsHall");
	App::Run(2);
	EXPECT_EQ(ShownName("banner_item"), "I") << "he has left before he saw it";
}

TEST(Banners, TellEachOwnWinOfASpin)
{
	GameLoop::Start();
	SlotsPlayer player("VadudodAvuz");
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	DeliverBanner(1001, Me::userId, "First");
	DeliverBanner(1002, Me::userId, "Second");
	ASSERT_TRUE(player.PlayUntilReady());
	App::Run(0.5f);
	EXPECT_EQ(ShownName(), "Second");
	EXPECT_EQ(ShownName("banner_news"), "First");
}
