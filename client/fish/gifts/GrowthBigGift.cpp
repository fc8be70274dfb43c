/*
 * Shows the growth fund as a scrolling list of steps, each with a free gift and one for the fund's
 * buyers. The page requests the data when it starts, draws the steps that ActivityGrowthBigGift
 * already holds, and listens for new data and for the purchase. Its buttons send requests or open
 * the window that sells the fund; a cell changes only when the shared state has changed. The first
 * time there are steps to show, the list scrolls to the one that matters next.
 */
#include "GrowthBigGift.h"

#include "GiftSender.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/store/StoreSender.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	using enum GrowUpItemData::State;
	constexpr const char *BUNDLE = "ui_activity_growth_big_gift";

	// The server's name for all four crystals of the forge.
	constexpr const char *CRYSTALS = "crystal";

	// A step may lack one of its gifts, which then has an empty item name, so the state alone does
	// not tell.
	bool IsReady(const GrowUpItemData &reward) { return !reward.item.empty() && reward.state == READY; }
	bool IsDiamonds(const GrowUpItemData &reward) { return Config::GetMoneyId(reward.item) == CurrencyId::DIAMONDS; }

	Text MultipleOf(const GrowUpItemData &reward)
	{
		Obj<Config::Weapon> weapon = Config::GetWeapon(reward.weaponId);
		return weapon ? Texts::Format(Config::Str("string_Xbei"), {Numbers::Format(weapon->multiple)}) : "";
	}

	Text GetItemName(const GrowUpItemData &reward)
	{
		// This name stands for a group of four items, so it is handled before the lookup of a
		// single item.
		if(reward.item == CRYSTALS)
			return Config::Str("string_yijilibao_siseshuijing");
		if(IsDiamonds(reward))
			return Config::Str("string_zuanshi");
		return Config::Str(Config::items.Get(Config::GetItemId(reward.item), &Config::Item::itemName));
	}

	Text GetItemDesc(const GrowUpItemData &reward)
	{
		if(reward.item == CRYSTALS)
			return Config::Str("string_yijilibao_siseshuijingmiaoshu");
		if(IsDiamonds(reward))
			return Config::Str("string_goumaidaojuduanzaopaotai");
		return Config::Str(Config::items.Get(Config::GetItemId(reward.item), &Config::Item::itemDesc));
	}

	// The more diamonds, the larger the heap. Amounts between 50 and 70 lie in none.
	Heap HeapOf(const GrowUpItemData &reward)
	{
		if(!IsDiamonds(reward))
			return Heap::NONE;
		// So 49 is small, 50 medium, 60 none, 70 large and 71 the greatest.
		if(reward.count < 50)
			return Heap::SMALL;
		if(reward.count == 50)
			return Heap::MEDIUM;
		if(reward.count < 70)
			return Heap::NONE;
		return reward.count == 70 ? Heap::LARGE : Heap::GREATEST;
	}
}

void GrowthBigGiftItem::SetData(const GrowthStep &step)
{
	// The free gift's cannon stands for the whole step: both claim buttons send this id.
	weaponId = step.free.weaponId;
	multiple->text = MultipleOf(step.free);
	// Relies on the order of the states: each one after CLOSED shows the mark.
	finished->SetActive(step.free.state > CLOSED);

	Show(
		{
			.button = btnUp,
			.check = checkUp,
			.root = cellUp,
			.count = countUp,
			.icon = iconUp,
			.pointer = pointerUp,
		},
		step.free);
	Show(
		{
			.button = btnFund,
			.check = checkFund,
			.root = cellFund,
			.count = countFund,
			.icon = iconFund,
			.pointer = pointerFund,
		},
		step.fund);

	btnBuyFund->SetActive(!ActivityGrowthBigGift::isUnlock());
}

void GrowthBigGiftItem::OnBtnUp() { NetSender::GrowthBigGiftGet(weaponId, NetSender::FREE_GIFT); }
void GrowthBigGiftItem::OnBtnFund() { NetSender::GrowthBigGiftGet(weaponId, NetSender::BUYERS_GIFT); }
void GrowthBigGiftItem::OnBtnBuyFund() { Popup::Show(BUNDLE, "buy"); }

void GrowthBigGiftItem::Show(const Cell &cell, const GrowUpItemData &data)
{
	const bool hasReward = !data.item.empty();
	cell.root->SetActive(hasReward);
	cell.button->SetActive(IsReady(data));
	cell.check->SetActive(hasReward && data.state == CLAIMED);
	// The padlock is optional, as a cell's template may have no such node.
	if(Ref<Node> padlock = cell.root->Find("wait"))
		padlock->SetActive(data.state == CLOSED);
	// The switches above must also run for a missing gift, to hide what an earlier SetData has
	// shown in this row.
	if(!hasReward)
		return;

	const int id = Config::GetItemId(data.item);
	// The crystals have a picture id of their own. HeapOf matters for diamonds alone and gives
	// NONE for other items.
	cell.icon->sprite = ItemPicture::Of(data.item == CRYSTALS ? ItemId::CRYSTALS : id, HeapOf(data));
	cell.count->text = Readable::FormatItemCount(id, data.count);
	cell.pointer->title = GetItemName(data);
	cell.pointer->desc = GetItemDesc(data);
}

void GrowthBigGift::OnStart()
{
	if(Obj<Config::ProductConf> fund = Config::GetProductBy("growth_fund", Config::ProductConf::COUPONS))
		BI::Report(POP_SHOW_GIFT, {{"price", int(fund->price)}, {"proj_product_id", fund->id}, {"pop_name", "GrowthBigGift"}});
	// ShowSteps does not wait for the answer: Apply triggers "evt_grow_up_update" when it arrives.
	NetSender::RequestGrowthFund();
	ShowSteps();
}

void GrowthBigGift::OnBtnBuy() { Popup::Show(BUNDLE, "buy"); }
void GrowthBigGift::OnBtnGetAll() { NetSender::GrowthBigGiftGetAll(); }

void GrowthBigGift::OnScroll(Vec2 position)
{
	constexpr float SCROLL_TOLERANCE = 0.02f;
	// The position runs from 0 at the left end to 1 at the right. The tolerance hides an arrow
	// near its end, too: the left one at 0.01, the right one at 0.99.
	btnLeft->SetActive(position.x > SCROLL_TOLERANCE);
	btnRight->SetActive(position.x < 1 - SCROLL_TOLERANCE);
}

void GrowthBigGift::ShowSteps()
{
	btnBuy->SetActive(!ActivityGrowthBigGift::isUnlock());
	lockFund->SetActive(!ActivityGrowthBigGift::isUnlock());
	btnGetAll->SetActive(ranges::any_of(ActivityGrowthBigGift::steps(),
		[](const GrowthStep &step) { return IsReady(step.free) || IsReady(step.fund); }));
	// Without the fund, the button takes what every player gets.
	const char *what = ActivityGrowthBigGift::isUnlock() ? "string_fund_collect" : "string_fund_collect_free";
	// The button may just have been switched off, so the search has to include hidden nodes.
	btnGetAll->FindFirst<LabelBase>(WITH_HIDDEN)->text = Config::Str(what);
	content->Fill(int(ActivityGrowthBigGift::steps().size()), {this, &GrowthBigGift::Show});
	// As long as there are no steps, hasScrolled stays false and a later update can still scroll.
	// After that, updates leave the list where the player has moved it.
	if(ActivityGrowthBigGift::steps().empty() || hasScrolled)
		return;

	hasScrolled = true;
	// ScrollToNext measures the content, whose width is right only after the new rows have been
	// laid out.
	AfterLayout(&GrowthBigGift::ScrollToNext);
}

optional<int> GrowthBigGift::FirstStepIn(GrowUpItemData::State state)
{
	const vector<GrowthStep> &steps = ActivityGrowthBigGift::steps();
	// One of the two gifts in that state is enough, and the first such step in the list wins.
	auto found = ranges::find_if(steps, [=](const GrowthStep &step) { return step.free.state == state || step.fund.state == state; });
	return found == steps.end() ? nullopt : optional(int(found - steps.begin()));
}

void GrowthBigGift::Show(int i, Ref<Node> row) { row->Get<GrowthBigGiftItem>()->SetData(ActivityGrowthBigGift::steps()[i]); }

// Scrolls to the first reward that is ready, else to the next one.
void GrowthBigGift::ScrollToNext()
{
	// If no gift is ready or closed, this is the first step.
	const int next = FirstStepIn(READY).value_or(FirstStepIn(CLOSED).value_or(0));
	const float length = content->node->WholeSize().x;
	const float range = length - scrollView->node->WholeSize().x;
	const float stepWidth = length / float(max<size_t>(ActivityGrowthBigGift::steps().size(), 1));
	// With 10 steps in a length of 2000 and a view of 800, the range is 1200. Step 3 starts at
	// 600, which gives 0.5; step 8 starts at 1600 and is clamped to 1. If everything fits into the
	// view, the range is not positive, and there is nothing to scroll or to divide by.
	if(range > 0)
		ScrollTo(clamp(float(next) * stepWidth / range, 0.f, 1.f));
}

void GrowthBigGift::ScrollTo(float fraction)
{
	constexpr float SCROLL_SECONDS = 0.5f;
	Tween::ScrollTo(scrollView, {fraction, 0}, SCROLL_SECONDS);
}

void GrowthBigGiftBuy::OnEnable() { btnBuy->SetActive(!ActivityGrowthBigGift::isUnlock()); }

// The template sets text keys.
void GrowthBigGiftBuyIcon::OnStart()
{
	// Replaces the keys by their texts in the same fields, so this must run only once per icon.
	title = Config::Str(title);
	desc = Config::Str(desc);
}

void GrowthBigGiftBtn::OnBtnGrowthBigGift()
{
	NetSender::RequestGrowthFund();
	ActivityUtils::PopActivity(ActivityName::GROWTH_FUND);
}

REFLECT(GrowthBigGiftItem, Component)
{
	FIELDS(multiple, countUp, countFund, finished, btnUp, btnFund, checkUp, checkFund, cellUp, cellFund, btnBuyFund, iconUp, iconFund,
		pointerUp, pointerFund);
	METHODS(OnBtnUp, OnBtnFund, OnBtnBuyFund);
}

REFLECT(GrowthBigGift, Component)
{
	FIELDS(btnBuy, btnGetAll, lockFund, btnLeft, btnRight, scrollView, content);
	METHODS(OnBtnBuy, OnBtnGetAll, OnBtnLeft, OnBtnRight, OnScroll);
	ON_EVENT("evt_grow_up_update", OnEvtUpdate);
	// A purchase changes isUnlock without a call of Apply, so the page needs this second event.
	ON_EVENT("evt_buy_grow_up_sucess", OnEvtUpdate);
}

REFLECT(GrowthBigGiftBuy, OfferWindow)
{
	FIELDS(btnBuy);
	ON_EVENT("evt_buy_grow_up_sucess", OnBought);
}

REFLECT(GrowthBigGiftBuyIcon, ActivityTipsPointer) {}
REFLECT(GrowthBigGiftBtn, Component) { METHODS(OnBtnGrowthBigGift); }
}
