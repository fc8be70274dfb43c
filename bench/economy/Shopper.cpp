/*
 * Turns a daily allowance into coupons, and coupons into offers or coins; crystals are paid with
 * diamonds instead. BeginDay adds the allowance to what is left of the budget and spends up to
 * half of it, while TryBuyCoins draws on the remainder later. Requests go out through the
 * SimulatedPlayer, and the account in the sandbox shows what they have changed.
 */
#include "Shopper.h"

#include "SimulatedPlayer.h"
#include "client/tables/Weapons.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The price of the smallest packet of coupons, in dollars.
	constexpr int64_t PACKET_DOLLARS = 6;
}

void Shopper::BeginDay(const vector<Text> &offers)
{
	if(!HasMoney())
		return;

	player.Ask("game", "prod_list");
	budget += dollarsPerDay;
	// With a budget of 20, later is 10: one packet leaves 14, a second would leave 8, so the loop
	// stops at 14.
	for(int64_t later = budget / 2; budget - PACKET_DOLLARS >= later;)
		TopUp();

	// Products are bought again only out of plenty, since the player saves for the month card.
	constexpr int64_t PLENTY_OF_COUPONS = 400;
	BuyOffers(offers, Purchases::FIRST);
	if(Coupons() > PLENTY_OF_COUPONS)
		BuyOffers(offers, Purchases::REPEATED);

	if(Timetable::IsOpen(server.account, server.Now(), "store_deal"))
		player.Ask("game", "store_deal_lottery");
}

void Shopper::TopUp()
{
	constexpr const char *SMALLEST_PACKET = "QX28T000601";
	constexpr double DELIVERY_SECONDS = 3;
	player.Ask("store_fish", "order_transaction", {{"prodId", SMALLEST_PACKET}});
	Cashier &cashier = server.Feature<Cashier>();
	cashier.ConfirmPayment(cashier.PlaceOrder(SMALLEST_PACKET));
	budget -= PACKET_DOLLARS;
	player.Advance(DELIVERY_SECONDS);
}

bool Shopper::TryBuyCoins()
{
	constexpr int PACKETS = 5;
	// Five packets take 30 dollars; with less, nothing is spent at all.
	if(budget < PACKETS * PACKET_DOLLARS)
		return false;
	for(int i = 0; i < PACKETS; ++i)
		TopUp();
	player.Ask("store_fish", "buy", {{"prodId", "QX28TEXC0030001"}});
	return true;
}

void Shopper::BuyCrystals()
{
	const int cannon = server.account.Read(Saved::BEST_CANNON);
	const Obj<Config::Forge> step = Config::GetForge(cannon);
	if(!step)
		return;

	// The forge's own price comes first: if it takes 100 diamonds and 3 crystals at 10 are
	// lacking, nothing is bought below 130.
	int64_t price = step->diamond;
	map<int, int64_t> missing;
	for(auto [crystal, needed] : {pair(ItemId::CRYSTAL_PURPLE, step->purplecrystal), {ItemId::CRYSTAL_BLUE, step->bluecrystal},
			{ItemId::CRYSTAL_YELLOW, step->yellowcrystal}, {ItemId::CRYSTAL_RED, step->redcrystal}}) {
		const int64_t lacking = needed - server.account.Count(crystal);
		if(lacking > 0) {
			missing[crystal] = lacking;
			price += lacking * ConfigTables::DiamondPrice(crystal);
		}
	}

	if(server.account.Count(CurrencyId::DIAMONDS) >= price) {
		for(auto [crystal, count] : missing)
			player.Ask("item", "fish_buy", {{"itemId", ItemId::ToServer(crystal)}, {"count", count}});
	}
}

void Shopper::BuyOffers(const vector<Text> &offers, Purchases kind)
{
	for(const Text &offer : offers) {
		const Purchases offerKind = bought.contains(offer) ? Purchases::REPEATED : Purchases::FIRST;
		if(offerKind != kind)
			continue;

		// The player saves for this product instead of buying a cheaper one.
		const int64_t price = stoi(offer);
		const int64_t couponsBefore = Coupons();
		if(couponsBefore < price)
			break;
		player.SendIfDue(offer.substr(offer.find(' ') + 1));
		// Only a drop in coupons proves the purchase. An offer that was not due or was refused
		// stays a first purchase for another day.
		if(Coupons() < couponsBefore)
			bought.insert(offer);
	}
}
}
