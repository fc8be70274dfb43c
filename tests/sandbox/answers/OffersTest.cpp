/*
 * Checks when the timed offers of the shop begin and end, and that a pack delivers what it lists.
 * The player comes from StrongPlayer, logged in and with a strong cannon. Offers start when the
 * client asks for their pages, not when the cashier looks up goods, so the tests send those
 * requests first wherever they need a running offer.
 */
#include "StrongPlayer.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "engine/core/DateTime.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/Cashier.h"

using namespace std;
using namespace Rivu;

struct OffersTest : StrongPlayer {
	// The saved end of each offer under test. One test expects them near the present, another
	// expects none to be stored.
	static inline const SavedValue<int64_t> ENDS[]{
		Saved::WHEEL_OFFER_ENDS, Saved::WELCOME_PACK_ENDS, Saved::FORGE_PACK_ENDS, Saved::CANNON_PACK_ENDS};
};

// The clock was ahead by hours or by a year: neither benefits nor offers keep the longer wait.
TEST_F(OffersTest, BenefitsAndOffersComeAfterAClockStoodAhead)
{
	constexpr double WAIT_SECONDS = 60;
	Account &account = server->account;
	// Goes back to the start of a day, so that 36,000 seconds ahead, ten hours, is still the same
	// day, while the year is not.
	Sandbox::SkipTime(-fmod(server->Now(), ServerDay::DAY_SECONDS));
	account.Write(TestSettings::WHEEL_OFFERED, true);
	const char *const offers[] = {"discount_gift_bkrpt", "get_gift_store_shelves", "weapon_privilege", "gift_level_up_get_info"};

	server->Ask("fish_benefits", "login");
	account.Set(CurrencyId::COINS, 0);
	for(double ahead : {36'000., 365. * ServerDay::DAY_SECONDS}) {
		Sandbox::SkipTime(ahead);
		server->Ask("fish_benefits", "login");
		for(const char *offer : offers)
			server->Ask("game", offer);

		// Whatever was saved while the clock was ahead now lies in the future.
		Sandbox::SkipTime(-ahead);
		account.Set(CurrencyId::COINS, 0);
		server->Ask("fish_benefits", "login");
		Sandbox::SkipTime(WAIT_SECONDS);
		for(const char *offer : offers)
			server->Ask("game", offer);
		EXPECT_GT(GainOf("fish_benefits", "get"), 0) << ahead;
		account.Set(CurrencyId::COINS, 0);
		// Two hours of tolerance are enough for an offer that began anew. An end left over from
		// the clock that was ten hours ahead would be far outside.
		for(const SavedValue<int64_t> &end : ENDS)
			EXPECT_NEAR(double(account.Read(end)), server->Now(), 2 * DateTime::HOUR_SECONDS) << end.name;
	}
}

TEST_F(OffersTest, LookingUpGoodsStartsNoOffer)
{
	Account &account = server->account;
	account.Write(Saved::BEST_CANNON, WEAK);

	vector<Text> ids{"QX28TEXGIFTSTORE12101"};
	for(int level = 1; level <= 9; ++level)
		ids.push_back("QX28_GIFT_LEVEL_UP_0" + to_string(level));
	for(const Text &id : Config::products.rows.Keys())
		ids.push_back(id);

	int found = 0;
	for(const Text &id : ids)
		found += server->Feature<Cashier>().FindGoods(id).has_value();
	// Guards against a list of ids that finds nothing, with which the checks below would prove
	// little.
	EXPECT_GT(found, 10);

	for(const SavedValue<int64_t> &end : ENDS)
		EXPECT_FALSE(account.Has(end)) << end.name;
	EXPECT_FALSE(account.Has(Saved::OFFERED_CANNON_PACK));
}

TEST_F(OffersTest, ACannonPackBringsAllThatItLists)
{
	Account &account = server->account;
	account.Set(CurrencyId::COUPONS, 5000);
	server->Ask("game", "gift_level_up_get_info");
	const Json pack =
		server->Rehearse({{"cmd", "game_gift_level_up_get_info"}, {"params", Json::Object()}}).messages.at(0).At("result").At("info").At(0);
	Account::Counts listed;
	for(const Json &reward : pack.At("rewards").Items())
		listed[Config::GetItemId(reward.At("name").ToText())] = reward.At("count").As<int64_t>();

	// Taken after the offer has started and before the purchase, so that the difference holds the
	// delivery alone.
	const Account::Counts before = account.Gains();
	server->Ask("store_fish", "buy", {{"prodId", pack.At("product_id")}});
	for(int item : {CurrencyId::COINS, ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED,
			ItemId::CRYSTAL_RAW}) {
		// The lookup creates a missing item with 0, so an item that the pack doesn't list fails
		// here.
		EXPECT_GT(listed[item], 0) << item;
		// An item that was never gained has no entry before the purchase and counts as 0.
		EXPECT_EQ(account.Gains().at(item) - (before.contains(item) ? before.at(item) : 0), listed[item]) << item;
	}
}
