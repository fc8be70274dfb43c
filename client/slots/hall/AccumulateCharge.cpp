/*
 * Shows the tiers of a charging event as rows, with their progress, rewards and buttons. The panel
 * draws what the model holds and rebuilds the whole list whenever new info arrives. Buttons only
 * send requests: a row changes when the model's data has changed and the list is drawn again, and
 * the rewards come by an event of their own.
 */
#include "AccumulateCharge.h"

#include "GameReward.h"
#include "ItemId.h"
#include "Items.h"
#include "LobbyPopGifts.h"
#include "MessageBox.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Readable.h"
#include "ServerClock.h"
#include "SlotsMsgFactory.h"
#include "View.h"
#include "WrappedValue.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	using Sum = SlotsAccumulateChargeModel;
	constexpr const char *UI_CHARGE = "slots_accumulate_charge";
	// Compared with the tier's state as the numbers 0, 1 and 2, so the order must stay.
	enum { TOO_LITTLE, DUE, TAKEN };
}

void AccumulateChargeItem::SetItemContent(const Tier &tier)
{
	id = tier.id;
	state = tier.state;
	// Keeps the progress from passing the target: a sum of 700 for a target of 500 shows as 500 /
	// 500. A tier that is due or taken shows as full, whatever the sum is.
	int32_t sum = state == TOO_LITTLE ? min<int32_t>(Sum::chargeSum, tier.target) : tier.target;
	target->text = Numbers::Format(tier.target);
	progressTMP->text = Numbers::Format(sum) + " / " + Numbers::Format(tier.target);
	// A target of 0 gives an empty bar instead of a division by zero.
	fillImg->fillAmount = tier.target > 0 ? float(sum) / float(tier.target) : 0;
	// This text and the go button belong to SetItemDesc, which must therefore be called after this
	// method.
	rechargeTMP->text = "";
	noGetBtn->SetActive(state == TOO_LITTLE);
	getBtn->SetActive(state == DUE);
	getDoneImg->SetActive(state == TAKEN);
	goBtn->SetActive(false);
	// Icon slots beyond the tier's rewards are hidden with their parent node; rewards beyond the
	// slots are not shown.
	for(int i = 0; i < icons.Size(); ++i) {
		const Tier::Item *item = size_t(i) < tier.rewards.size() ? &tier.rewards[size_t(i)] : nullptr;
		icons.At(i)->node->Parent()->SetActive(item);
		if(!item)
			continue;
		icons.At(i)->sprite = Asset::LoadSprite("atlas_icon", item->icon);
		counts.At(i)->text = Readable::FormatNumber(item->count);
		tips.At(i)->DescribeItem(Config::GetItemId(item->name));
	}
}

void AccumulateChargeItem::SetItemDesc(int32_t count)
{
	rechargeTMP->text = Texts::Format(Config::Str("string_accumulate_conch_claim"), {Numbers::Format(count)});
	noGetBtn->SetActive(false);
	goBtn->SetActive(true);
}

void AccumulateChargeItem::OnNoGetBtnClick() { MessageBox::ShowText("string_conch_under"); }

void AccumulateChargeItem::OnGoBtnClick() { LobbyPopGifts::Open(ShopType::CHIP); }

void AccumulateChargeItem::OnGetBtnClick()
{
	if(state == DUE)
		SlotsMsgFactory::SlotsAccumulateChargeGetRewardByID(id);
}

void AccumulateChargeMain::OnEnable()
{
	SlotsMsgFactory::SlotsAccumulateChargeGetInfo();
	// Draws the stored data at once, so the panel need not wait for the answer, which calls Init
	// again.
	Init({});
}

// Shows only the next of the open tiers; tiers that were taken come last.
void AccumulateChargeMain::Init(Args)
{
	const vector<AccumulateChargeItem::Tier> &tiers = Sum::rewards_info;
	// Init runs for each info event, and without this the rows would pile up.
	DestroyChildren(content);
	activityTimeTMP->text = Config::Str("string_accumulate_charge_time") + " " +
		Readable::Timestamp2Range(Sum::activityStartTime, Sum::activityEndTime);
	size_t limit = size_t(max<int32_t>(Sum::lidmitID, 0));
	// The limit counts from 1. With a limit of 3 and five tiers, three show while the sum is below
	// the third target, and all five from then on. A limit of 0, below 0 or beyond the list hides
	// nothing; the size check also protects the index.
	bool isMore = limit && limit <= tiers.size() && Sum::chargeSum < tiers[limit - 1].target;
	size_t shown = isMore ? limit : tiers.size();
	bool isNext = true, isReady = false;
	for(size_t i = 0; i < shown; ++i) {
		const auto &tier = tiers[i];
		if(tier.state == TAKEN)
			continue;
		Ref<AccumulateChargeItem> row = Add(tier);
		isReady |= tier.state == DUE;
		// The exchange stands last so that the hint is used up only by a loaded row that is still
		// short of its target. At a sum of 300 and a target of 500, that row asks for 200 more.
		if(row && tier.state == TOO_LITTLE && exchange(isNext, false))
			row->SetItemDesc(tier.target - Sum::chargeSum);
	}
	// Comes between the open and the taken rows, and only if the limit really hides a tier: a
	// limit equal to the number of tiers hides none.
	if(Ref<Node> more = isMore && limit < tiers.size() ? Asset::LoadPrefab(content, UI_CHARGE, "AccumulateChargeRemind") : nullptr)
		more->Find("desc")->Get<Label>()->text = Config::Str("string_accumulate_charge_remind");
	for(size_t i = 0; i < shown; ++i)
		if(tiers[i].state == TAKEN)
			Add(tiers[i]);
	getAllBtn->SetActive(isReady);
	// Stops the timer of an earlier Init, so that repeated info does not leave several running. An
	// end time of 0 starts none.
	Cancel(&AccumulateChargeMain::CheckEnd);
	if(Sum::activityEndTime)
		CallEvery(&AccumulateChargeMain::CheckEnd, 1, 1);
}

Ref<AccumulateChargeItem> AccumulateChargeMain::Add(const AccumulateChargeItem::Tier &tier)
{
	Ref<AccumulateChargeItem> row = Asset::LoadPrefab<AccumulateChargeItem>(content, UI_CHARGE, "AccumulateChargeItem");
	if(row)
		row->SetItemContent(tier);
	return row;
}

// When the event is over, the server tells which events run now.
void AccumulateChargeMain::CheckEnd()
{
	if(ServerClock::GetTimeStamp() <= Sum::activityEndTime)
		return;
	// Without this, the request below would go out again every second.
	Cancel(&AccumulateChargeMain::CheckEnd);
	NetSender::SendFishMsg("activity_fish", "update");
}

void AccumulateChargeMain::OnReward(Args args)
{
	const Rewards &won = Unwrap<Rewards>(args.At(0));
	// Adds to the flag and does not overwrite it, so a second reward without this item, arriving
	// before the first was shown, does not lose it.
	for(const MsgGiftItem &item : won)
		isShowbBllinko |= item._id == ItemId::GANGZHU;
	GameReward::ShowReward(won);
}

void AccumulateChargeMain::OnRewardShown(Args)
{
	// Clears the flag as it reads it, so the request goes out once, and not at all after an
	// animation with no such item before it.
	if(exchange(isShowbBllinko, false))
		NetSender::SendBallInkoHeatProInfo(false);
}

void AccumulateChargeMain::OnCoupons(Args) { SlotsMsgFactory::SlotsAccumulateChargeGetInfo(); }

void AccumulateChargeMain::OnGetAllBtnClick() { SlotsMsgFactory::SlotsAccumulateChargeGetRewardByALL(); }

REFLECT(AccumulateChargeItem, Component)
{
	FIELDS(rechargeTMP, progressTMP, target, fillImg, noGetBtn, goBtn, getBtn, getDoneImg, icons, counts, tips);
	METHODS(OnNoGetBtnClick, OnGoBtnClick, OnGetBtnClick);
}

REFLECT(AccumulateChargeMain, Component)
{
	FIELDS(activityTimeTMP, content, getAllBtn);
	METHODS(OnGetAllBtnClick);
	ON_EVENT("evt_slots_accumulate_charge_info", Init);
	ON_EVENT("evt_slots_accumulate_charge_reward", OnReward);
	ON_EVENT("lottery_reward_ani_finish", OnRewardShown);
	ON_EVENT("evt_conch_charge_success", OnCoupons);
}
}
