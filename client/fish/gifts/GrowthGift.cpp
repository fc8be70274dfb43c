/*
 * Shows the packs held in GrowthGiftData and sends the player's claims and purchases to the
 * server. Nothing here changes a pack: a button sends a request, and the window redraws when
 * "growth_gift_info" tells that new packs are stored. The window keeps the index of the selected
 * pack and looks the pack up again on each use, because an answer replaces the whole list.
 * SelectPackage redraws everything: tabs, prices, the level paid at once, and a row for each later
 * level.
 */
#include "GrowthGift.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/store/CouponSale.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/widgets/ShowAmount.h"
#include "client/ui/widgets/SideTab.h"

using namespace std;

namespace Rivu {
namespace {
	using Pack = GrowthGiftInfo::Pack;
	using Level = GrowthGiftInfo::Level;
	using Stat = Level::Stat;

	// The first level is paid at once, the others with better cannons. Null if there is none.
	const Level *LevelAtOnce(const Pack &pack) { return pack.levels.empty() ? nullptr : &pack.levels[0]; }
	// An offset of 1 is out of range for an empty span, so a pack without levels uses 0. Otherwise
	// row 0 is levels[1].
	span<const Level> LaterLevels(const Pack &pack) { return span(pack.levels).subspan(pack.levels.empty() ? 0 : 1); }

	// Levels of a pack that is not bought raise no red dot, even when they are READY.
	bool HasReady(const Pack &pack)
	{
		return pack.bought && ranges::any_of(pack.levels, [](const auto &level) { return level.stat == Stat::READY; });
	}
}

void GrowthGiftLevel::SetData(const Pack &pack, const Level &level)
{
	// The ids are copied because OnBtnGet runs later, when the list that holds the pack may have
	// been replaced.
	packageId = pack.packageId;
	packageBought = pack.bought;
	levelId = level.levelId;
	reachText->text = Config::Str("string_growthgift_reach") + " " + Numbers::Format(level.multiple) +
		Config::Str("string_growthgift_multipe");
	// A level that is READY shows its button even before the purchase; packageBought then decides
	// between claim and hint.
	btnGet->SetActive(level.stat == Stat::READY);

	// When grey, a tap asks to buy the pack first.
	btnGet->Get<Image>()->grey = btnGet->FindFirst<Label>(WITH_HIDDEN)->grey = !packageBought;
	btnGet->Find("lock")->SetActive(!packageBought);
	received->SetActive(level.stat == Stat::CLAIMED);
	later->SetActive(level.stat == Stat::CLOSED);
	// Cells beyond the level's items are hidden: with three cells and two items, the third goes.
	// The others are switched on again, in case an earlier level hid them.
	for(int i = 0; i < items.Size(); ++i) {
		items.At(i)->SetActive(i < level.items.Size());
		if(i < level.items.Size())
			SetItem(level.items.At(i), i);
	}
}

void GrowthGiftLevel::OnBtnGet()
{
	if(packageBought)
		NetSender::GrowthGiftGet(packageId, levelId);
	else
		MessageBox::ShowText("string_xiangoumailibao");
}

void GrowthGiftLevel::SetItem(const MsgGiftItem &item, int cell)
{
	icons.At(cell)->sprite = ItemPicture::Of(item._id, Heap::SMALL);
	ShowAmount(counts.At(cell), item._count);
	items.At(cell)->Get<ActivityTipsPointer>()->DescribeItem(item._id);
}

void GrowthGiftBtn::OnBtnGrowthGift()
{
	NetSender::RequestGrowthGifts();
	OnClick();
}

// Selects the first pack with rewards left.
void GrowthGift::OnStart()
{
	const vector<Pack> &packs = GrowthGiftData::packs();
	if(packs.empty())
		return;
	BI::Report(POP_SHOW_GIFT, {{"proj_product_id", packs.back().packageId}, {"price", packs.back().price}, {"pop_name", "GrowthGift"}});
	// If the first pack is over and the second is not, this gives index 1. If all are over, the
	// first pack is shown.
	auto unfinished = ranges::find_if_not(packs, &GrowthGiftData::IsOver);
	SelectPackage(unfinished == packs.end() ? 0 : int(unfinished - packs.begin()));
}

void GrowthGift::OnEventGrowthGiftInfo()
{
	// The selection is a position: index 2 with only two packs left finds none, and the window
	// closes.
	if(SelectedPack())
		return SelectPackage(selectIndex);
	EventCenter::Trigger("growth_gift_done");
	CloseWindow();
}

void GrowthGift::OnBtnGet()
{
	const Pack *pack = SelectedPack();
	if(const Level *level = pack ? LevelAtOnce(*pack) : nullptr)
		NetSender::GrowthGiftGet(pack->packageId, level->levelId);
}

void GrowthGift::OnBtnBuy()
{
	const Pack *pack = SelectedPack();
	if(!pack)
		return;
	// Captures the id by value, so the order does not depend on a pack pointer that a new list
	// would invalidate.
	auto buy = [id = pack->packageId] { NetSender::BuyGrowthGift(id); };
	CouponSale::Offer({.order = buy, .name = pack->packageName, .price = pack->price, .subject = {.picture = "pack"}},
		"string_xiaohaodianquanduanhuanlibao");
}

// nullptr if the server has withdrawn the pack meanwhile.
const GrowthGiftInfo::Pack *GrowthGift::SelectedPack() const
{
	// The cast turns a negative index into a huge number, so one comparison checks both bounds.
	return size_t(selectIndex) < GrowthGiftData::packs().size() ? &GrowthGiftData::packs()[selectIndex] : nullptr;
}

void GrowthGift::SelectPackage(int index)
{
	// Must come first, since ShowTabs and ShowLevel read selectIndex. The index has to be that of
	// an existing pack.
	selectIndex = index;
	ShowTabs();
	// Packs tell their value in tens of thousands of coins.
	constexpr int64_t VALUE_UNIT = 10'000;
	const Pack &pack = GrowthGiftData::packs()[index];
	const Level *first = LevelAtOnce(pack);

	price->text = Numbers::Format(pack.price);
	// A value of 50 is shown as 500,000 coins. VALUE_UNIT makes the product 64 bits wide.
	titleReward->text = Texts::Format(Config::Str("string_growthgift_value"), {Readable::FormatNumber(pack.value * VALUE_UNIT)});
	gold->text = first && first->items.Size() ? Numbers::Format(first->items.At(0)._count) : "";

	btnBuy->SetActive(!pack.bought);
	btnGet->SetActive(pack.bought && first && first->stat == Stat::READY);
	received->SetActive(pack.bought && first && first->stat == Stat::CLAIMED);
	levelRoot->Fill(int(LaterLevels(pack).size()), {this, &GrowthGift::ShowLevel});
}

void GrowthGift::ShowTabs()
{
	// exchange empties toggleList before the old tabs are destroyed, so it holds no dead nodes
	// when the new ones are added. The template itself is not in the list and survives.
	for(Ref<Node> oldTab : exchange(toggleList, {}))
		DestroyNow(oldTab);

	const vector<Pack> &packs = GrowthGiftData::packs();
	for(size_t i = 0; i < packs.size(); ++i) {
		Ref<Node> copy = Instantiate(tab, tab->Parent());
		copy->SetActive(true);
		copy->Get<SideTab>()->SetData({
			.id = int(i),
			.name = Config::Str(packs[i].packageName),
			.isSelected = int(i) == selectIndex,
			.hasRedDot = HasReady(packs[i]),
		});
		toggleList.push_back(copy);
	}
}

void GrowthGift::ShowLevel(int i, Ref<Node> row)
{
	const Pack &pack = GrowthGiftData::packs()[selectIndex];
	row->Get<GrowthGiftLevel>()->SetData(pack, LaterLevels(pack)[size_t(i)]);
}

REFLECT(GrowthGiftLevel, Component)
{
	FIELDS(reachText, btnGet, received, later, items, icons, counts);
	METHODS(OnBtnGet);
}

REFLECT(GrowthGiftBtn, PopupButton) { METHODS(OnBtnGrowthGift); }

REFLECT(GrowthGift, WindowBase)
{
	FIELDS(tab, btnBuy, btnGet, received, gold, price, titleReward, levelRoot);
	METHODS(OnBtnGet, OnBtnBuy);
	ON_EVENT("growth_gift_info", OnEventGrowthGiftInfo);
	ON_EVENT("on_click_growth_gift", SelectPackage);
}
}
