/*
 * Works out what the bag lacks for the next cannon and buys it in a chain of orders, one colour at
 * a time. Offer asks the player; on consent Buy fills the queue, OrderNext sends the front order,
 * and OnBought removes it and sends the next. The front must stay the order under way, since
 * OnBought takes the item and count from it.
 */
#include "ForgeCrystals.h"

#include "client/View.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/store/SlotsStore.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/requests/RequestButton.h"
#include "client/wallet/GainLedger.h"

using namespace std;

namespace Rivu {
int ForgeCrystals::Needed(int color)
{
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId());
	if(!step)
		return 0;
	switch(color) {
		case ItemId::CRYSTAL_RED: return step->redcrystal;
		case ItemId::CRYSTAL_BLUE: return step->bluecrystal;
		case ItemId::CRYSTAL_YELLOW: return step->yellowcrystal;
		case ItemId::CRYSTAL_PURPLE: return step->purplecrystal;
		default: return 0;
	}
}

// A surplus counts as 0: needing 5 with 8 in the bag gives -3, which is raised to 0.
int ForgeCrystals::Missing(int color) { return int(max<int64_t>(Needed(color) - Bag::Count(color), 0)); }
// The step is checked first because Needed returns 0 for every colour without one, which would
// pass for complete.
bool ForgeCrystals::AreComplete() { return Config::GetForge(Me::weaponId()) && ranges::none_of(COLORS, &Missing); }

void CrystalPurchase::Offer(Ref<Button> forgeButton)
{
	button = forgeButton;
	deque<Order> missing;
	int64_t count = 0, price = 0;
	for(int color : ForgeCrystals::COLORS) {
		if(const int lacking = ForgeCrystals::Missing(color)) {
			missing.push_back({.itemId = color, .count = lacking});
			count += lacking;
			// Widened before multiplying, so that the product is not computed in int.
			price += int64_t(lacking) * Config::items.Get(color, &Config::Item::price);
		}
	}
	// The diamonds must cover the crystals and the forging: at 300 and 200, a player with 499 is
	// sent to the shop.
	if(Obj<Config::Forge> step = Config::GetForge(Me::weaponId()); step && Me::diamond() >= price + step->diamond) {
		MessageBox::AskAbout({.picture = "four-crystals", .count = count}, Texts::Format(Config::Str("string_forge_buy"), {count, price}),
			"string_goumai", {this, [this, missing] { Buy(missing); }});
	}
	else {
		MessageBox::AskAbout({.picture = "four-crystals"}, Config::Str("string_shuijingbuzu2"), "string_qianwangshangcheng",
			{this, &CrystalPurchase::ShowShopView});
	}
}

// One order is done: sends the next, or gives up after an error.
void CrystalPurchase::OnBought(int error)
{
	// OnDisable empties the queue, so an answer that comes later sends no further order.
	if(orders.empty() || !RequestTracker::IsAnswerTo(request))
		return;
	// A copy, because pop_front destroys the element.
	const Order bought = orders.front();
	orders.pop_front();
	if(error)
		return orders.clear();
	GainLedger::MarkSeen(bought.itemId, bought.count);
	OrderNext();
}

void CrystalPurchase::ShowShopView() { NS_SLOTS::SlotsStore::ShowCrystals(); }

void CrystalPurchase::Buy(const deque<Order> &agreed)
{
	orders = agreed;
	OrderNext();
}

void CrystalPurchase::OrderNext()
{
	if(orders.empty())
		return;
	const Order &next = orders.front();
	auto send = [&] { NetSender::BagBuyItem(next.count, Config::GetServeId(next.itemId)); };
	RequestButton::Send(button, [&] { request = RequestTracker::Watch(send); });
}

REFLECT(CrystalPurchase, Component) { ON_EVENT("bag_item_buy", OnBought); }
}
