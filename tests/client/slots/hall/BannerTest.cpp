#include "client/slots/hall/Banner.h"

#include "client/core/EventCenter.h"
#include "client/player/Me.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

TEST(Banners, ComeOnceAndTheOwnOneWaitsForTheShow)
{
	SlotsPlayer player("VadudodAvuz");

	auto deliverBanner = [](int id, int64_t user, const char *name) {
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
	};

	auto shownName = [](const char *name = "banner_small") {
		Ref<Node> banner = FindByName(name);
		return banner && banner->IsActive() ? banner->Get<BannerItem>()->m_userName->text : Text();
	};

	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	deliverBanner(1001, Me::userId, "Me");
	deliverBanner(1005, Me::userId, "Me again");
	App::Run(0.2f);
	EXPECT_EQ(shownName(), "") << "the reels still turn";

	deliverBanner(1002, 77, "Ann");
	deliverBanner(1002, 77, "Ann");
	App::Run(0.5f);
	EXPECT_EQ(shownName("banner_news"), "Ann") << "not as if he had won it himself";

	ASSERT_TRUE(player.PlayUntilReady());
	EXPECT_EQ(shownName(), "Me");
	App::Run(4);
	EXPECT_EQ(shownName(), "Me again");
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.1f);
	EXPECT_EQ(shownName(), "") << "as if this spin had won it";

	// The sum of the last spin stands there for a moment.
	App::Run(0.4f);
	EventCenter::Trigger("evt_near_win");
	deliverBanner(1004, 78, "Bea");
	App::Run(0.5f);
	EXPECT_EQ(shownName("banner_news"), "") << "a reel may win";

	deliverBanner(1003, Me::userId, "I");
	LoadScene("slotsHall");
	App::Run(2);
	EXPECT_EQ(shownName("banner_item"), "I") << "he has left before he saw it";
}
