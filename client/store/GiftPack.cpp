#include "GiftPack.h"

#include "ActivityTips.h"
#include "CouponSale.h"
#include "GameRedDot.h"
#include "MessageBox.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Products.h"
#include "Purchases.h"
#include "Readable.h"
#include "ServerClock.h"
#include "StoreGoods.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsBest(const Text &prodId, int32_t prodType)
	{
		Obj<Config::ProductConf> product = Config::GetProduct(prodId);
		return product && product->delivery == "best_pack" && product->prodType == prodType;
	}

	// A pack's id ends with the number of its row in the table of goods.
	Obj<Config::ConfigShop> RowOf(const Text &prodId)
	{
		constexpr size_t ROW_DIGITS = 5;
		int32_t row = 0;
		return prodId.size() >= ROW_DIGITS && Texts::TryInt32(prodId.substr(prodId.size() - ROW_DIGITS), row)
			? Config::GetStoreConfig(row)
			: nullptr;
	}

	void Mark(Ref<Node> mark, bool isShown, const Text &words)
	{
		if(!mark)
			return;
		mark->SetActive(isShown);
		if(Ref<LabelBase> text = mark->FindFirst<LabelBase>(true))
			text->text = words;
	}
}

void GiftPack::SetData(const GiftStore::Package &package)
{
	constexpr float COUPONS_PER_COIN = 10;
	prodId = package.prodId;
	limit_type = package.limit_type;
	nPrice = int(lround(package.price * COUPONS_PER_COIN));
	Obj<Config::ConfigShop> row = RowOf(prodId);
	bool isForLife = limit_type == "life", isGone = ShopGiftData::IsGone(package);
	int64_t amount = 0;
	Text name = package.desc.empty() || Texts::TryInt64(package.desc, amount) ? "" : Config::Str(package.desc);
	Text limit = !isGone && (isForLife || limit_type == "perDay")
		? Texts::Format(Config::Str(isForLife ? "string_zhongshenxiangouXci" : "string_meirixiangouXci"), {package.title})
		: "";
	// Daily packs are named after what their diamonds unlock. Packs sold once keep their names, as several have equal diamonds.
	if(Text lead = isGone || isForLife ? "" : StoreGoods::UnlockedBy(package.diamonds); !lead.empty())
		name = lead;
	title->text = name + (name.empty() || limit.empty() ? "" : " · ") + limit;
	chips->text = Numbers::Format(package.chip_count);
	chips->node->SetActive(package.chip_count > 0);
	if(usual) {
		int64_t coins = StoreGoods::CoinsFor(nPrice);
		usual->text = Numbers::Format(coins);
		usual->node->SetActive(coins > 0 && coins < package.chip_count);
	}
	if(art)
		art->Show(row ? row->goods_icon : package.icon);
	ShowItems(package.price > 0 ? package.items : vector<GiftStore::Item>());
	ticketIcon->SetActive(nPrice > 0);
	price->text = nPrice > 0 ? Numbers::Format(nPrice) : Config::Str("string_mianfei");
	if(more)
		more->text = package.tips.empty() ? "" : Config::Str(package.tips);
	Mark(percent, row && row->percent > 0 && nPrice > 0, row ? to_string(lround(row->percent * 100)) + "%" : "");
	if(bonus)
		bonus->SetData(prodId, 0, package.addition);
	auto gift = ranges::find(Store::giftShopLists, prodId, &Store::Shelves::StoreGift::id);
	int32_t vip = gift == Store::giftShopLists.end() ? 0 : gift->vipPoint;
	Mark(vipPoint, vip > 0, "VIP +" + to_string(vip));
	if(frame)
		frame->SetActive(IsBest(prodId, Config::ProductConf::MONEY) && !isGone);
	if(redDot)
		redDot->SetDotName("gift_store_" + prodId);
	soldOut->SetActive(isGone);
	soldOut->FindFirst<LabelBase>(true)->text = Config::Str(nPrice > 0 ? "string_new_store_soldout" : "string_yilingqu");
	countdown->Start(package.soldOut || !package.endTime ? 0 : package.endTime - ServerClock::GetTimeStamp(), {this, &GiftPack::OnOver});
}

void GiftPack::ShowItems(const vector<GiftStore::Item> &all)
{
	for(int i = 0; i < items.Size(); ++i) {
		const GiftStore::Item *item = size_t(i) < all.size() ? &all[size_t(i)] : nullptr;
		items.At(i)->SetActive(item);
		if(item) {
			items.At(i)->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", item->icon);
			Ref<Label> count = items.At(i)->Find("count")->Get<Label>();
			count->text = item->worth ? item->count + " x " + Readable::FormatNumber(item->worth) : "x" + item->count;
			// As wide as the text.
			constexpr float BORDERS = 12, MIN_ASPECT = 0.93f;
			items.At(i)->size.x = count->node->size.x = max(items.At(i)->size.y * MIN_ASPECT, count->PreferredWidth() + BORDERS);
			if(Ref<ActivityTipsPointer> tips = items.At(i)->Get<ActivityTipsPointer>()) {
				tips->DescribeItem(item->itemId);
				if(item->worth)
					tips->desc = Texts::Format(Config::Str("string_card_worth"), {Numbers::Format(item->worth)});
			}
		}
	}
}

void GiftPack::OnBtn()
{
	if(nPrice <= 0)
		NetSender::SendFishMsg("game", NetSender::OnceOnly("gift_store_free_get"), {{"productId", prodId}});
	// Always sold together with a pack of coupons, whatever the player's balance.
	else if(IsBest(prodId, Config::ProductConf::COUPONS))
		StoreEx::Buy(prodId, "", "礼包", float(nPrice));
	else
		CouponSale::Offer(prodId, "", "礼包", nPrice, "string_xiaohaodianquanduanhuanlibao");
}

void GiftPack::OnSoldOut()
{
	MessageBox::ShowText(nPrice <= 0 ? "string_fail_received" : limit_type == "life" ? "string_libaoshouqin1" : "string_libaoshouqin2");
}

REFLECT(GiftPack, Component)
{
	FIELDS(title, chips, usual, price, more, items, soldOut, ticketIcon, percent, vipPoint, frame, countdown, redDot, art, bonus);
	METHODS(OnBtn, OnSoldOut);
}
}
