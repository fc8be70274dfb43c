#include "GrowthGift.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/rewards/Gifts.h"
#include "client/store/CouponSale.h"
#include "client/store/StoreSender.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/AmountText.h"
#include "client/ui/MessageBox.h"
#include "client/ui/SideTab.h"

using namespace std;

namespace Rivu {
namespace {
	using Package = GrowthGiftInfo::Package;
	using Level = GrowthGiftInfo::Level;
	using Stat = Level::Stat;

	// The first level is paid at once, the others with better cannons. Null if there is none.
	const Level *LevelAtOnce(const Package &package) { return package.levels.empty() ? nullptr : &package.levels[0]; }
	span<const Level> LaterLevels(const Package &package) { return span(package.levels).subspan(package.levels.empty() ? 0 : 1); }

	bool HasReady(const Package &package)
	{
		return package.bought && ranges::any_of(package.levels, [](const auto &level) { return level.stat == Stat::READY; });
	}
}

GIFT("growth_gift")
{
	for(const Package &package : GrowthGiftData::packages()) {
		for(const Level &level : package.levels) {
			if(package.bought && level.stat == Stat::READY)
				NetSender::GrowthGiftGet(package.packageId, level.levelId);
		}
	}
}

void GrowthGiftLevel::SetData(int32_t package, bool isBought, const GrowthGiftInfo::Level &level)
{
	packageId = package;
	packageBought = isBought;
	levelId = level.levelId;
	reachText->text = Config::Str("string_growthgift_reach") + " " + Numbers::Format(level.multiple) +
		Config::Str("string_growthgift_multipe");
	btnGet->SetActive(level.stat == Stat::READY);

	// When grey, a tap asks to buy the pack first.
	btnGet->Get<Image>()->grey = btnGet->FindFirst<Label>(WITH_HIDDEN)->grey = !isBought;
	btnGet->Find("lock")->SetActive(!isBought);
	received->SetActive(level.stat == Stat::COLLECTED);
	later->SetActive(level.stat == Stat::CLOSED);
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
	constexpr int HEAP_SIZE = 2;
	icons.At(cell)->sprite = Asset::LoadSprite("atlas_icon", Config::GetHeapIcon(item._id, HEAP_SIZE));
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
	const vector<Package> &packages = GrowthGiftData::packages();
	if(packages.empty())
		return;
	BI::Report(POP_SHOW_GIFT,
		{{"proj_product_id", packages.back().packageId}, {"price", packages.back().price}, {"pop_name", "GrowthGift"}});
	auto unfinished = ranges::find_if_not(packages, &GrowthGiftData::IsOver);
	SelectPackage(unfinished == packages.end() ? 0 : int(unfinished - packages.begin()));
}

void GrowthGift::OnEventGrowthGiftInfo(Args)
{
	if(SelectedPackage())
		return SelectPackage(selectIndex);
	EventCenter::Trigger("growth_gift_done");
	CloseWindow();
}

void GrowthGift::OnSelect(Args args) { SelectPackage(ReadArgs<TabPressed>(args).id); }

void GrowthGift::OnBtnGet()
{
	const Package *package = SelectedPackage();
	if(const Level *level = package ? LevelAtOnce(*package) : nullptr)
		NetSender::GrowthGiftGet(package->packageId, level->levelId);
}

void GrowthGift::OnBtnBuy()
{
	const Package *package = SelectedPackage();
	if(!package)
		return;
	auto buy = [id = package->packageId] { NetSender::BuyGrowthGift(id); };
	CouponSale::Offer({.order = buy, .name = package->packageName, .price = package->price, .subject = {.picture = "pack"}},
		"string_xiaohaodianquanduanhuanlibao");
}

// nullptr if the server has withdrawn the pack meanwhile.
const GrowthGiftInfo::Package *GrowthGift::SelectedPackage() const
{
	return size_t(selectIndex) < GrowthGiftData::packages().size() ? &GrowthGiftData::packages()[selectIndex] : nullptr;
}

void GrowthGift::SelectPackage(int index)
{
	selectIndex = index;
	ShowTabs();
	const Package &package = GrowthGiftData::packages()[index];
	const Level *first = LevelAtOnce(package);

	price->text = Numbers::Format(package.price);
	titleReward->text = Texts::Format(Config::Str("string_growthgift_value"), {Readable::FormatNumber(int64_t(package.value) * 10'000)});
	gold->text = first && first->items.Size() ? Numbers::Format(first->items.At(0)._count) : "";

	btnBuy->SetActive(!package.bought);
	btnGet->SetActive(package.bought && first && first->stat == Stat::READY);
	received->SetActive(package.bought && first && first->stat == Stat::COLLECTED);
	levelRoot->Fill(int(LaterLevels(package).size()), {this, &GrowthGift::ShowLevel});
}

void GrowthGift::ShowTabs()
{
	for(Ref<Node> oldTab : exchange(toggleList, {}))
		DestroyNow(oldTab);

	const vector<Package> &packages = GrowthGiftData::packages();
	for(size_t i = 0; i < packages.size(); ++i) {
		Ref<Node> copy = Instantiate(tab, tab->Parent());
		copy->SetActive(true);
		copy->Get<SideTab>()->SetData({
			.id = int32_t(i),
			.name = Config::Str(packages[i].packageName),
			.isSelected = int(i) == selectIndex,
			.isDue = HasReady(packages[i]),
		});
		toggleList.push_back(copy);
	}
}

void GrowthGift::ShowLevel(int i, Ref<Node> row)
{
	const Package &package = GrowthGiftData::packages()[selectIndex];
	row->Get<GrowthGiftLevel>()->SetData(package.packageId, package.bought, LaterLevels(package)[size_t(i)]);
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
	ON_EVENT("on_click_growth_gift", OnSelect);
}
}
