#include "StoreGoods.h"

#include "CouponSale.h"
#include "Maths.h"
#include "Me.h"
#include "Numbers.h"
#include "PlayerMessages.h"
#include "Readable.h"
#include "RoomList.h"
#include "StoreSender.h"
#include "View.h"
#include "Weapons.h"

using namespace std;

namespace Rivu {
vector<StoreGoods> StoreGoods::Shelf(Kind kind)
{
	vector<StoreGoods> shelf;
	if(kind == COUPONS)
		for(const auto &pack : Store::conchShopLists)
			shelf.push_back({pack.id, pack.innerId, 0, pack.vipPoint, pack.hydtNum, pack.dbsNum});
	else
		for(const auto &goods : kind == COINS ? Store::chipShopLists : Store::diamondShopLists)
			shelf.push_back({goods.id, goods.innerId, goods.finalNum});
	// A limit against wrong data, as each product creates a card.
	constexpr size_t MAX_PRODUCTS = 60;
	shelf.resize(min(shelf.size(), MAX_PRODUCTS));
	for(StoreGoods &goods : shelf)
		if(Obj<Config::ConfigShop> row = goods.Row(); row && goods.finalNum < row->number)
			goods.finalNum = row->number;
	auto price = [](const StoreGoods &goods) { return goods.Row() ? ToInt64(goods.Row()->price) : 0; };
	auto smallest = ranges::min_element(shelf, {},
		[&](const StoreGoods &goods) { return price(goods) ? price(goods) : numeric_limits<int64_t>::max(); });
	for(StoreGoods &goods : shelf)
		goods.usualNum = price(*smallest)
			? Numbers::Round(double(smallest->finalNum) / double(price(*smallest)) * double(price(goods)), 3)
			: goods.finalNum;
	return shelf;
}

int64_t StoreGoods::CoinsFor(int price)
{
	vector<StoreGoods> shelf = Shelf(COINS);
	erase_if(shelf, [](const StoreGoods &goods) { return !goods.Row() || goods.Row()->price <= 0; });
	if(shelf.empty())
		return 0;
	// Uses the rate of the product with the nearest price.
	const StoreGoods &nearest = *ranges::min_element(shelf, {}, [&](const StoreGoods &goods) { return abs(goods.Row()->price - price); });
	return llround(double(nearest.finalNum) * price / nearest.Row()->price);
}

Text StoreGoods::UnlockedBy(int64_t diamonds)
{
	int32_t now = Config::GetWeaponWithin(Me::weaponId, Me::diamond), then = Config::GetWeaponWithin(Me::weaponId, Me::diamond + diamonds);
	if(Text room = RoomBetween(now, then); !room.empty())
		return room;
	return now == then
		? ""
		: Texts::Format(Config::Str("string_cannon_up_to"), {Numbers::Format(Config::weapons.Get(then, &Config::Weapon::multiple))});
}

Text StoreGoods::RoomBetween(int weaponId, int better)
{
	const RoomList::RoomInfo *room = RoomList::BestFor(better);
	return room && room->minWeapon > weaponId ? Texts::Format(Config::Str("string_opens_room"), {room->roomName}) : "";
}

Text StoreGoods::NameOf(int kind)
{
	return Config::Str(kind == COINS ? "string_jinbi" : kind == DIAMONDS ? "string_zuanshi" : "string_dianquan");
}

void StoreGoods::Buy() const
{
	Obj<Config::ConfigShop> row = Row();
	if(!row)
		return;
	if(row->shop_type == COUPONS)
		return NetSender::OrderTransaction(id);
	// Lower case, as the name stands in the middle of a sentence.
	Text number = Numbers::Format(finalNum), name = Texts::Lower(NameOf(row->shop_type));
	int price = ToInt32(row->price);
	CouponSale::Offer(id, number, name, price,
		Texts::Format(Config::Str("string_xiaohaodianquanduihuan"), {Numbers::Format(price), number, name}));
}

void GoodsArt::Show(const Text &goods_icon)
{
	auto kind = [](const Text &icon) { return icon.substr(0, icon.rfind('_')); };
	Ref<Node> fitting;
	for(Ref<Node> art : arts) {
		art->SetActive(false);
		if(art->name <= goods_icon && kind(art->name) == kind(goods_icon))
			fitting = art;
	}
	if(fitting)
		fitting->SetActive(true);
}

void GoodsBonus::SetData(const Text &id, int64_t share, int64_t added)
{
	prodId = id;
	number = share;
	hasCoins = added > 0;
	hasThing = false;
	more->text = "+" + Readable::FormatNumber(added);
	Show();
}

void GoodsBonus::OnGoldAddition(Args args)
{
	int64_t added = number / 100 * args.At(0).As<int64_t>();
	if(added <= 0)
		return;
	hasCoins = true;
	more->text = "+" + Readable::FormatNumber(added);
	Show();
}

void GoodsBonus::OnThemeAddition(Args args)
{
	MsgShopThemeAddition all;
	all.Read(args.At(0).As<Json>());
	if(!all.items.Has(prodId))
		return;
	hasThing = true;
	icon->sprite = Asset::LoadSprite("atlas_icon", all.items.At(prodId).itemIcon);
	count->text = all.items.At(prodId).itemCount;
	Show();
}

void GoodsBonus::Show()
{
	constexpr float TURN_SECONDS = 2.5f;
	coins->SetActive(hasCoins);
	thing->SetActive(hasThing && !hasCoins);
	Cancel(&GoodsBonus::TakeTurns);
	if(hasCoins && hasThing)
		CallEvery(&GoodsBonus::TakeTurns, TURN_SECONDS, TURN_SECONDS);
}

void GoodsBonus::TakeTurns()
{
	coins->SetActive(!coins->IsActive());
	thing->SetActive(!coins->IsActive());
}

void GoodsCard::SetItemData(const StoreGoods &given)
{
	goods = given;
	Obj<Config::ConfigShop> row = goods.Row();
	node->SetActive(bool(row));
	if(!row)
		return;
	bool isForMoney = row->shop_type == StoreGoods::COUPONS;
	art->Show(row->goods_icon);
	best->SetActive(row->purchaseLimite == "best" || row->popular == "best");
	ticketIcon->SetActive(!isForMoney);
	textPrice->text = (isForMoney ? "$" : "") + Numbers::Format(ToInt64(row->price));
	vipPoint->SetActive(goods.vipPoint > 0);
	pointNumber->text = "VIP +" + to_string(goods.vipPoint);
	bonus->SetData(goods.id, row->shop_type == StoreGoods::COINS ? goods.finalNum : 0);
	// The bonus of larger packs.
	ShowAmount(*row, goods.finalNum - goods.usualNum);
}

REFLECT(GoodsArt, Component) { FIELDS(arts); }

REFLECT(GoodsBonus, Component)
{
	FIELDS(coins, thing, more, count, icon);
	ON_EVENT("buy_gold_addition", OnGoldAddition);
	ON_EVENT("shop_theme_addition", OnThemeAddition);
}

REFLECT(GoodsCard, Component)
{
	FIELDS(art, bonus, best, ticketIcon, vipPoint, textPrice, pointNumber);
	METHODS(OnBtnItem);
}
}
