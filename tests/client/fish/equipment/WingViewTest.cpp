/*
 * Checks the text for the time a wing has left, and the button below it, on both sides of each
 * limit between units. Each case stores an expiry time, selects the wing through an event and
 * reads the page.
 */
#include "client/fish/equipment/WingView.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Wing.h"
#include "client/models/GameConfig.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using WingViewTest = CannonFixture;

TEST_F(WingViewTest, WingsTellHowLongTheyLast)
{
	Enter("lobby", CannonLevel::X900, 0);
	Arrange(GameConfig::wingConfig) = {ItemId::WING_TIME, ItemId::WING_ICE};
	// The clock takes milliseconds, the expiry times below are seconds: 1,700,000,000 plus the
	// time left. Frozen, it cannot slip past a limit during the test.
	Clock::Freeze(1'700'000'000'000);
	Ref<WingView> page = Asset::LoadPrefab<WingView>(Popup::Root(), "ui_lobby", "wing");
	ASSERT_TRUE(page);

	constexpr const char *A_MINUTE = "string_youxiaoqishengyu1fen", *MINUTES = "string_youxiaoqishengyuXfen",
						 *HOURS = "string_youxiaoqishengyuXxiaoshi", *DAYS = "string_youxiaoqishengyuXtian";
	struct {
		int wing;
		int64_t left;
		const char *text;
		int count = 0;
	} cases[] = {
		{ItemId::WING_TIME, 59, A_MINUTE},
		{ItemId::WING_TIME, 60, MINUTES, 1},
		{ItemId::WING_TIME, 3599, MINUTES, 59},
		{ItemId::WING_TIME, 3600, HOURS, 1},
		{ItemId::WING_TIME, 86399, HOURS, 23},
		{ItemId::WING_TIME, 86400, DAYS, 1},
		{ItemId::WING_ICE, 5, "永久"},
		{ItemId::WING_TIME, 0, ""},
		{ItemId::WING_ICE, -5, ""},
	};

	// Counts round down, so 3599 s give 59 minutes and 3600 s give 1 hour.
	for(const auto &[wing, left, text, count] : cases) {
		const Text words = Texts::Format(Config::Str(text), {count});
		SCOPED_TRACE(testing::Message() << wing << " for " << left);
		Arrange(Wing::wingsInfo) = {{wing, 1'700'000'000 + left}};
		EventCenter::Trigger("click_wing_item", {wing});
		// A hidden label counts as empty, so it does not matter whether an expired wing hides or
		// clears it.
		EXPECT_EQ(page->lebTimeText->node->IsActive() ? page->lebTimeText->text : "", words);
		EXPECT_EQ(page->btnText->text, Config::Str(left > 0 ? "string_zhuangbei" : "string_huoqu"));
	}
}
