/*
 * Collects wings in the ways that the game offers and checks that each one in the table ends up
 * among the saved wings. Sign-ins and exchanges over 62 days, purchases with medals and boxes won
 * in a fight all add to the same account. ConvertHours has to run before the final check, which
 * reads the saved end times.
 */
#include "sandbox/shared/Wings.h"
#include "client/core/ItemId.h"
#include "client/tables/Weapons.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

struct WingsTest : TalkingSandbox {};

TEST_F(WingsTest, AllAreGivenBySomething)
{
	Account &account = server->account;
	// Starts these two at zero, so that what the account began with can't pass for a gift.
	for(int itemId : {ItemId::WING_WIND, ItemId::WING_ICE})
		account.Set(itemId, 0);
	account.Set(CurrencyId::MEDALS, 10'000);

	for(int day = 0; day < 62; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		Ask("month_checkin_fish", "checkin_new");
		account.Set(ItemId::COOKIE, 100);
		Ask("activity_fish", "theme_exchange_reward", {{"theme_exchange_id", "5"}});
	}

	for(const char *goods : {"MEDALX300X07", "MEDALX400X08"}) {
		Ask("store_fish", "buy", {{"prodId", goods}});
		Receive(0);
		Ask("game", "prod_list");
		EXPECT_EQ(Receive().find(Text(R"("id":")") + goods), Text::npos) << "nobody needs them twice";
	}

	account.Set(ItemId::TORPEDO_SHARK, 1000);
	for(int shot = 0; shot < 100; ++shot)
		Ask("game", "hitNian", {{"hitTimes", 10}});
	for(int box = ItemId::WINGBOX_ICE; box <= ItemId::WINGBOX_LIGHT; ++box) {
		// The count is read once, so a box that fails to open can't make this loop endless.
		for(int64_t left = account.Count(box); left > 0; --left)
			Ask("game", "use_wing_box", {{"itemId", ItemId::ToServer(box)}});
	}

	server->Feature<Wings>().ConvertHours();
	for(int wing : Config::configWingsDic.rows.Keys())
		EXPECT_TRUE(account.Read(Saved::OWNED_WINGS).endTimes.contains(wing)) << wing;
}
