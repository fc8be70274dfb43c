/*
 * Fills the window of the pack from one server message and counts down its sale once a second.
 * SetData keeps the price and product id that OnBtnBuy later hands to CouponSale, so it has to run
 * before the player can buy. The "weapon_gift_buy" event closes the window.
 */
#include "WeaponPromotion.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/platform/Utils.h"
#include "client/store/CouponSale.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/tips/ActivityTips.h"

using namespace std;

namespace Rivu {
void WeaponPromotion::SetData(const MsgWeaponPrivilege &msg, TimeLeft timeLeft)
{
	saleTimeLeft = timeLeft;
	if(saleTimeLeft > 0) {
		Tick();
		CallEvery(&WeaponPromotion::Tick, 1);
	}

	nPrice = msg.price;
	prodId = msg.prodId;
	value->text = msg.value;
	price->text = Numbers::Format(nPrice);

	// Stops at the shorter of slots and items: with 4 icons and 6 items the last two are not
	// shown. The counts and pointers may be shorter lists still, so each has its own check.
	for(int i = 0; i < min(icons.Size(), int(msg.items.size())); ++i) {
		const MsgWeaponPrivilege::Item &item = msg.items[i];
		icons.At(i)->sprite = ItemPicture::Of(Config::GetItemId(item.name), Heap::GREATEST);
		if(i < counts.Size())
			counts.At(i)->text = Readable::FormatNumber(item.itemCount);
		const Obj<Config::Item> described = Utils::GetItem(item.name);
		if(i < pointer.Size() && described) {
			pointer.At(i)->title = Config::Str(described->itemName);
			pointer.At(i)->desc = Config::Str(described->itemDesc);
		}
	}
}

void WeaponPromotion::OnBtnBuy()
{
	CouponSale::Offer({.order = prodId, .name = "特权礼包", .price = nPrice, .subject = {.picture = "pack"}}, "string_goumaitequanlibao");
}

void WeaponPromotion::Tick()
{
	if(saleTimeLeft < 1) {
		time->text = "";
		// Ends the timer but leaves the window open.
		return Cancel(&WeaponPromotion::Tick);
	}
	time->text = Texts::Format(Config::Str("stringXhoulibaociaoshi"), {Readable::FormatCountdown(saleTimeLeft)});
}

REFLECT(WeaponPromotion, WindowBase)
{
	FIELDS(value, time, price, icons, counts, pointer);
	METHODS(OnBtnBuy);
	ON_EVENT("weapon_gift_buy", CloseWindow);
}
}
