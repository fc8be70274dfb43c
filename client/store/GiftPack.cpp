/*
 * Fills a pack's card from the server's data and handles its purchase. SetData stores the pack and
 * then draws content, price and sold-out state from that copy; the countdown later switches the
 * card to sold out by itself. The price in coupons decides much of this: zero or less makes the
 * pack free, which changes its texts, hides its items and turns the button into a claim.
 */
#include "GiftPack.h"

#include "CouponSale.h"
#include "GoodsCard.h"
#include "Store.h"
#include "StoreEx.h"
#include "StoreSender.h"
#include "Unlocks.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Products.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/ActivityTips.h"
#include "client/ui/widgets/GameRedDot.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *PACK_NAME = "礼包";

	// Compares the payment too, as best packs exist for coupons and for money: OnBtn asks for the
	// first kind, the frame for the second.
	bool IsBestPack(const Text &prodId, Config::ProductConf::Payment payment)
	{
		Obj<Config::ProductConf> product = Config::GetProduct(prodId);
		return product && product->delivery == "best_pack" && product->prodType == payment;
	}

	// A pack's id ends with the number of its row in the table of goods.
	Obj<Config::ConfigShop> TableRowOf(const Text &prodId)
	{
		constexpr size_t ROW_DIGITS = 5;
		if(prodId.size() < ROW_DIGITS)
			return nullptr;
		// "QX28P000610102" ends with "10102", so it leads to row 10102. Ids that are too short or
		// don't end with a number have no row, and callers must expect null.
		const optional<int> row = Texts::ParseInt32(prodId.substr(prodId.size() - ROW_DIGITS));
		if(!row)
			return nullptr;
		return Config::GetStoreConfig(*row);
	}

	Text DescribeLimit(const ShopPacks::Package &package)
	{
		if(package.IsUnavailable())
			return "";
		// Asked before IsDaily, so a pack that is both gets the text for packs sold once.
		if(package.IsSoldOnce())
			return Texts::Format(Config::Str("string_zhongshenxiangouXci"), {package.purchasesLeft});
		return package.IsDaily() ? Texts::Format(Config::Str("string_meirixiangouXci"), {package.purchasesLeft}) : "";
	}

	// Daily packs are named after what their diamonds unlock. Packs sold once keep their names, as several have equal diamonds.
	Text NameOf(const ShopPacks::Package &package)
	{
		const bool keepsName = package.IsUnavailable() || package.IsSoldOnce();
		const Text unlocked = keepsName ? "" : Unlocks::By(package.diamonds);
		// The description is used only when nothing was unlocked by name. One that is a plain
		// number is no key for a text, so the name stays empty.
		if(!unlocked.empty() || package.desc.empty() || Texts::ParseInt64(package.desc))
			return unlocked;
		return Config::Str(package.desc);
	}

	int VipPoints(const Text &prodId)
	{
		const auto *gift = Store::FindGift(prodId);
		return gift ? gift->vipPoint : 0;
	}

	void ShowMark(Ref<Node> mark, bool isShown, const Text &markText)
	{
		if(!mark)
			return;
		mark->SetActive(isShown);
		// The search includes hidden nodes, since the mark may just have been switched off.
		if(Ref<LabelBase> text = mark->FindFirst<LabelBase>(WITH_HIDDEN))
			text->text = markText;
	}
}

void GiftPack::SetData(const ShopPacks::Package &package)
{
	pack = package;
	ShowContent();
	ShowPrice();
	if(redDot)
		redDot->SetDotName("gift_store_" + pack.prodId);
	// Comes before the countdown starts, so that a countdown which is over at once has the last
	// word through OnOver.
	ShowGone(pack.IsUnavailable());
	soldOut->FindFirst<LabelBase>(WITH_HIDDEN)->text = Config::Str(IsFree() ? "string_yilingqu" : "string_new_store_soldout");
	// A sold-out pack gets no end time, as there is nothing left to wait for.
	countdown->StartUntil(pack.soldOut ? Moment::NONE : pack.endTime, {this, &GiftPack::OnOver});
}

void GiftPack::OnBtn()
{
	if(IsFree())
		NetSender::ClaimFreePack(pack.prodId);
	// Always sold together with a pack of coupons, whatever the player's balance.
	else if(IsBestPack(pack.prodId, Config::ProductConf::COUPONS))
		StoreEx::Buy({.order = pack.prodId, .name = PACK_NAME, .price = PriceInCoupons()});
	else {
		CouponSale::Offer({.order = pack.prodId, .name = PACK_NAME, .price = PriceInCoupons(), .subject = {.picture = "pack"}},
			"string_xiaohaodianquanduanhuanlibao");
	}
}

void GiftPack::OnSoldOut()
{
	if(IsFree())
		MessageBox::ShowText("string_fail_received");
	else
		MessageBox::ShowText(pack.IsSoldOnce() ? "string_libaoshouqin1" : "string_libaoshouqin2");
}

// Rounds to whole coupons: at 100 coupons per dollar, 4.99 gives 499. A price below half a coupon
// rounds to 0, and IsFree then holds.
int GiftPack::PriceInCoupons() const { return int(lround(pack.price * GameRules::COUPONS_PER_DOLLAR)); }

void GiftPack::ShowGone(bool isGone)
{
	soldOut->SetActive(isGone);
	title->node->SetActive(!isGone);
	if(Ref<Node> buy = node->Find("buy"))
		buy->SetActive(!isGone);
}

void GiftPack::ShowContent()
{
	const Text name = NameOf(pack);
	const Text limit = DescribeLimit(pack);
	// The dot stands only between two texts that both exist; with one missing, the other stands
	// alone.
	title->text = name + (name.empty() || limit.empty() ? "" : " · ") + limit;
	chips->text = Numbers::Format(pack.chip_count);
	chips->node->SetActive(pack.chip_count > 0);
	if(storeCoins) {
		const int64_t coins = StoreGoods::CoinsFor(PriceInCoupons());
		storeCoins->text = Numbers::Format(coins);
		// The comparison shows only when it favours the pack: 500 coins from the store beside 800
		// in the pack are shown, 800 beside 800 are not.
		storeCoins->node->SetActive(coins > 0 && coins < pack.chip_count);
	}

	// An empty list for free packs makes ShowItems hide all cells, including those left from an
	// earlier pack.
	ShowItems(IsFree() ? vector<ShopPacks::Item>() : pack.items);
	if(hint) {
		hint->text = pack.tips.empty() ? "" : Config::Str(pack.tips);
		hint->node->SetActive(!pack.tips.empty());
	}
	if(bonus)
		bonus->SetData({.id = pack.prodId, .bonusCoins = pack.addition});
}

void GiftPack::ShowPrice()
{
	const Obj<Config::ConfigShop> row = TableRowOf(pack.prodId);
	// The table's picture goes before the server's, which serves packs without a row.
	if(art)
		art->Show(row ? row->goods_icon : pack.icon);
	ticketIcon->SetActive(!IsFree());
	price->text = IsFree() ? Config::Str("string_mianfei") : Numbers::Format(PriceInCoupons());
	// The row holds a fraction: 0.25 becomes "+25%". Without a row the mark is hidden and its text
	// emptied.
	ShowMark(percent, row && row->percent > 0 && !IsFree(), row ? "+" + to_string(lround(row->percent * 100)) + "%" : "");
	const int points = VipPoints(pack.prodId);
	ShowMark(vipPoint, points > 0, "VIP +" + to_string(points));
	if(frame)
		frame->SetActive(IsBestPack(pack.prodId, Config::ProductConf::MONEY) && !pack.IsUnavailable());
}

void GiftPack::ShowItems(const vector<ShopPacks::Item> &content)
{
	// Runs over the cells, not the content: spare cells are hidden, and items beyond the last cell
	// are not shown.
	for(int i = 0; i < items.Size(); ++i) {
		const bool isUsed = i < ssize(content);
		items.At(i)->SetActive(isUsed);
		if(isUsed)
			ShowItem(items.At(i), content[i]);
	}
}

void GiftPack::ShowItem(Ref<Node> cell, const ShopPacks::Item &item)
{
	constexpr float BORDERS_WIDTH = 16;
	// A cell 100 high is at least 93 wide; a count 120 wide stretches it to 136 with the borders.
	constexpr float MIN_ASPECT = 0.93f;
	cell->Find("icon")->Get<Image>()->sprite = ItemPicture::InPack(item.itemId);
	Ref<Label> count = cell->Find("count")->Get<Label>();
	count->text = (item.itemId == CurrencyId::DIAMONDS ? "" : "x") + Readable::FormatCount(item.count);
	// The cell is as wide as its text.
	cell->size.x = max(cell->size.y * MIN_ASPECT, count->PreferredWidth() + BORDERS_WIDTH);
	count->node->size.x = cell->size.x;

	Ref<ActivityTipsPointer> tips = cell->Get<ActivityTipsPointer>();
	if(!tips)
		return;
	tips->DescribeItem(item.itemId);
	// Has to follow DescribeItem, so that the worth replaces the general description. A worth of 0
	// leaves that in place.
	if(item.worth)
		tips->desc = Texts::Format(Config::Str("string_card_worth"), {Numbers::Format(item.worth)});
}

REFLECT(GiftPack, Component)
{
	FIELDS(title, chips, storeCoins, price, hint, items, soldOut, ticketIcon, percent, vipPoint, frame, countdown, redDot, art, bonus);
	METHODS(OnBtn, OnSoldOut);
}
}
