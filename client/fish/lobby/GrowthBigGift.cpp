/*
 * Shows a row of steps, each with two rewards: one from the list gunUpReward and one from
 * growUpFundReward, which goes with a fund that can be bought. Both lists and the unlock flag live
 * in ActivityGrowthBigGift, and OnEvtUpdate redraws everything from there when the window starts,
 * when the lists change and when the fund is bought. Claiming only sends a request and changes
 * nothing here.
 */
#include "GrowthBigGift.h"

#include "BI.h"
#include "Listen.h"
#include "LobbySender.h"
#include "Popup.h"
#include "Products.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// The order counts: anything above AHEAD has been reached, whether it is taken or not.
	enum { AHEAD, READY, TAKEN };
	constexpr const char *BUNDLE = "ui_activity_growth_big_gift";
	using Fund = ActivityGrowthBigGift;
}

void GrowthBigGiftItem::Show(const Half &half, const GrowUpItemData &data)
{
	// Without a valid reward this half hides its cell, button and check, and its icon and texts
	// are left as they were.
	half.cell->SetActive(data.valid);
	half.button->SetActive(data.valid && data.state == READY);
	half.check->SetActive(data.valid && data.state == TAKEN);
	if(!data.valid)
		return;
	// This icon is drawn from another atlas, under another name.
	bool isWing = data.itemIcon == "icon_wing_06";
	half.icon->sprite = isWing ? Asset::LoadSprite("atlas_wing", "wing_3906") : Asset::LoadSprite("atlas_icon", data.itemIcon);
	half.count->text = data.itemCount;
	half.pointer->title = data.itemName;
	half.pointer->desc = data.itemDesc;
}

void GrowthBigGiftItem::SetData(const GrowUpItemData &up, const GrowUpItemData &fund)
{
	weaponId = up.weaponId;
	multiple->text = up.multiple;
	// The first list alone decides this: its reward is ready or taken. The fund's state has no
	// say.
	finished->SetActive(up.state > AHEAD);
	Show({btnUp, checkUp, cellUp, countUp, iconUp, pointerUp}, up);
	Show({btnFund, checkFund, cellFund, countFund, iconFund, pointerFund}, fund);
	btnBuyFund->SetActive(!Fund::isUnlock);
}

// Uses the weapon that SetData has stored, so a row must be filled before it can claim.
void GrowthBigGiftItem::Claim(int type) { NetSender::GrowthBigGiftGet(weaponId, type); }
void GrowthBigGiftItem::OnBtnBuyFund() { Popup::Show(BUNDLE, "buy"); }

void GrowthBigGift::OnStart()
{
	if(Obj<Config::ProductConf> fund = Config::GetProductBy("growth_fund", Config::ProductConf::COUPONS))
		BI::ReportBi(POP_SHOW_GIFT, {"price", int(fund->price), "proj_product_id", fund->id, "pop_name", "GrowthBigGift"});
	NetSender::SendGameMsg("grow_up_fund_list");
	// Draws what is already held, without waiting for the answer to the request.
	OnEvtUpdate({});
}

// The shorter list sets the length: with 10 and 8 entries there are 8 steps. Show relies on this
// when it indexes both lists unchecked.
int GrowthBigGift::Steps() { return int(min(Fund::gunUpReward.size(), Fund::growUpFundReward.size())); }

void GrowthBigGift::OnEvtUpdate(Args)
{
	btnBuy->SetActive(!Fund::isUnlock);
	lockFund->SetActive(!Fund::isUnlock);
	auto waits = [](const GrowUpItemData &step) { return step.valid && step.state == READY; };
	btnGetAll->SetActive(ranges::any_of(Fund::gunUpReward, waits) || ranges::any_of(Fund::growUpFundReward, waits));
	content->Fill(Steps(), {this, &GrowthBigGift::Show});
	// The flag is set only once there are steps, so an empty first draw does not use up the one
	// automatic scroll. Later updates leave the player's position alone.
	if(Steps() && !exchange(hasScrolled, true))
		CallIn(&GrowthBigGift::ToFirst, 0.1f);
}

void GrowthBigGift::Show(int i, Ref<Node> row)
{
	row->Get<GrowthBigGiftItem>()->SetData(Fund::gunUpReward[size_t(i)], Fund::growUpFundReward[size_t(i)]);
}

// To the first reward that is ready, else to the next one.
void GrowthBigGift::ToFirst()
{
	// The search ends at the first ready step; next remembers the first one still ahead. If step 0
	// is taken, step 1 ahead and step 2 ready, the target is 2. With neither found it scrolls to
	// the start.
	int next = -1, target = -1;
	for(int i = 0; i < Steps() && target < 0; ++i) {
		int up = Fund::gunUpReward[size_t(i)].state, fund = Fund::growUpFundReward[size_t(i)].state;
		if(up == READY || fund == READY)
			target = i;
		else if(next < 0 && (up == AHEAD || fund == AHEAD))
			next = i;
	}
	// Scrolling takes a share of the hidden width. With 20 steps on a content of 2000 and a view
	// of 800, a step is 100 and the room 1200: step 6 goes to 0.5, and step 15 would be 1.25 and
	// is held at 1. Without room everything is in view already.
	float step = content->node->Size().x / float(max(Steps(), 1)), room = content->node->Size().x - scrollView->node->Size().x;
	if(room > 0)
		ScrollTo(clamp(float(max(target < 0 ? next : target, 0)) * step / room, 0.f, 1.f));
}

void GrowthBigGift::ScrollTo(float part) { Tween::ScrollTo(scrollView, {part, 0}, 0.5f); }

void GrowthBigGift::OnScroll(Vec2 position)
{
	// Within 2 percent of an end, the arrow towards it is hidden.
	constexpr float SCROLL_TOLERANCE = 0.02f;
	btnLeft->SetActive(position.x > SCROLL_TOLERANCE);
	btnRight->SetActive(position.x < 1 - SCROLL_TOLERANCE);
}

void GrowthBigGift::OnBtnBuy() { Popup::Show(BUNDLE, "buy"); }
void GrowthBigGift::OnBtnGetAll() { NetSender::GrowthBigGiftGetAll(); }

void GrowthBigGiftBuy::OnEvtUpdate(Args) { btnBuy->SetActive(!Fund::isUnlock); }

// The template sets text keys.
void GrowthBigGiftBuyIcon::OnStart()
{
	title = Config::Str(title);
	desc = Config::Str(desc);
}

void GrowthBigGiftBtn::OnBtnGrowthBigGift()
{
	NetSender::SendGameMsg("grow_up_fund_list");
	ActivityUtils::PopActivity("成长基金");
}

// Stands apart from the windows, so the flag is kept even when none is open. OnEvtUpdate hears the
// same event and reads this flag, so it shows the purchase only if this has run first.
LISTEN("evt_buy_grow_up_sucess", Args) { Fund::isUnlock = true; }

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
