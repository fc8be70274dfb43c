/*
 * Shows the reward tiers of a top-up offer and claims them. The data lives in
 * SlotsAccumulateChargeModel: enabling the page requests it and draws what is already there, and
 * the info event draws it again. A claim only sends a request; the reward event then shows the
 * rewards and leads to another request for the info, which updates the tiers. A timer watches for
 * the end of the offer and then requests the activities.
 */
#include "AccumulateCharge.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/ServerClock.h"
#include "client/net/CommonSender.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/widgets/ShowAmount.h"

#include <ranges>

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr const char *UI_CHARGE = "slots_accumulate_charge";
}

void AccumulateChargeItem::SetItemContent(const Tier &tier)
{
	id = tier.id;
	state = tier.state;
	// Closed tiers show the top-up so far, others a full bar: with a target of 500 and 300 topped
	// up, a closed tier shows 300 / 500 and a fill of 0.6.
	const int sum = state == Tier::CLOSED ? min(SlotsAccumulateChargeModel::state().topUpSum, tier.target) : tier.target;

	target->text = Numbers::Format(tier.target);
	progressTMP->text = Numbers::Format(sum) + " / " + Numbers::Format(tier.target);
	fillImg->fillAmount = tier.target > 0 ? float(sum) / float(tier.target) : 0;
	rechargeTMP->text = "";

	noGetBtn->SetActive(state == Tier::CLOSED);
	getBtn->SetActive(state == Tier::READY);
	getDoneImg->SetActive(state == Tier::CLAIMED);
	goBtn->SetActive(false);

	// Icons without a reward are hidden, and rewards beyond the last icon are not shown. `counts`
	// and `tips` share the index, so they need an element for each icon in use.
	for(int i = 0; i < icons.Size(); ++i) {
		const Tier::Item *item = i < ssize(tier.rewards) ? &tier.rewards[i] : nullptr;
		icons.At(i)->node->Parent()->SetActive(item);
		if(!item)
			continue;
		icons.At(i)->sprite = Asset::LoadSprite("atlas_icon", item->icon);
		ShowAmount(counts.At(i), item->count);
		tips.At(i)->DescribeItem(Config::GetItemId(item->name));
	}
}

// Call this after SetItemContent, which clears this text and hides the button that leads to the
// store.
void AccumulateChargeItem::SetItemDesc(int count)
{
	rechargeTMP->text = Texts::Format(Config::Str("string_accumulate_conch_claim"), {Numbers::Format(count)});
	noGetBtn->SetActive(false);
	goBtn->SetActive(true);
}

void AccumulateChargeItem::OnNoGetBtnClick() { MessageBox::ShowText("string_conch_under"); }

void AccumulateChargeItem::OnGoBtnClick() { LobbyPopGifts::OpenStore(ShopType::CHIP); }

void AccumulateChargeItem::OnGetBtnClick()
{
	if(state == Tier::READY)
		SlotsMsgFactory::SlotsAccumulateChargeGetRewardByID(id);
}

void AccumulateChargeMain::OnEnable()
{
	SlotsMsgFactory::SlotsAccumulateChargeGetInfo();
	ShowTiers();
}

void AccumulateChargeMain::OnReward(const Rewards &rewards)
{
	// Remembered until the reward animation has finished; OnRewardSeen then sends the request.
	if(rewards.HasAny([](const MsgGiftItem &item) { return item._id == ItemId::GANGZHU; }))
		isShowbBllinko = true;
	GameReward::ShowReward(rewards);
}

void AccumulateChargeMain::OnRewardSeen()
{
	// Reading the flag also clears it, so later animations do not send the request again.
	if(exchange(isShowbBllinko, false))
		NetSender::RequestProPinball();
}

void AccumulateChargeMain::OnCoupons() { SlotsMsgFactory::SlotsAccumulateChargeGetInfo(); }

void AccumulateChargeMain::OnGetAllBtnClick() { SlotsMsgFactory::SlotsAccumulateChargeGetRewardByALL(); }

void AccumulateChargeMain::ShowTiers()
{
	const AccumulateChargeState &offer = SlotsAccumulateChargeModel::state();
	const vector<AccumulateChargeItem::Tier> &tiers = offer.rewards_info;
	activityTimeTMP->text = Config::Str("string_accumulate_charge_time") + " " + Readable::Timestamp2Range(offer.startTime, offer.endTime);

	const size_t count = offer.VisibleTiers();
	AddTiers(count);
	// With no visible tier, count - 1 would wrap around and index far outside the list.
	if(count)
		ShowBest(tiers[count - 1]);

	auto isReady = [](const AccumulateChargeItem::Tier &tier) { return tier.state == AccumulateChargeItem::Tier::READY; };
	// For a single reward its row's button is enough.
	getAllBtn->SetActive(ranges::count_if(tiers | views::take(count), isReady) > 1);

	// This method runs again at each info event, so the previous timer goes before a new one
	// starts. An offer without an end time gets none.
	Cancel(&AccumulateChargeMain::UpdateWhenOver);
	if(offer.endTime != Moment::NONE)
		CallEvery(&AccumulateChargeMain::UpdateWhenOver, 1);
}

void AccumulateChargeMain::ShowBest(const AccumulateChargeItem::Tier &tier)
{
	for(int i = 0; i < bestIcons.Size(); ++i) {
		const bool isUsed = i < ssize(tier.rewards);
		bestIcons.At(i)->node->Parent()->SetActive(isUsed);
		if(!isUsed)
			continue;
		bestIcons.At(i)->sprite = Asset::LoadSprite("atlas_icon", tier.rewards[size_t(i)].icon);
		ShowAmount(bestCounts.At(i), tier.rewards[size_t(i)].count);
	}
}

// Lists the unclaimed tiers first, then a reminder if the offer has more tiers than are visible,
// then the claimed ones.
void AccumulateChargeMain::AddTiers(size_t count)
{
	using Tier = AccumulateChargeItem::Tier;
	const vector<Tier> &tiers = SlotsAccumulateChargeModel::state().rewards_info;
	DestroyChildren(content);

	bool isNext = true;
	for(const Tier &tier : tiers | views::take(count)) {
		if(tier.state == Tier::CLAIMED)
			continue;
		Ref<AccumulateChargeItem> row = AddTier(tier);
		// Only the first closed tier whose row has loaded tells how much is missing: a target of
		// 500 with 300 topped up gives 200.
		if(isNext && row && tier.state == Tier::CLOSED) {
			row->SetItemDesc(tier.target - SlotsAccumulateChargeModel::state().topUpSum);
			isNext = false;
		}
	}

	if(count < tiers.size()) {
		if(Ref<Node> reminder = Asset::LoadPrefab(content, UI_CHARGE, "AccumulateChargeRemind"))
			reminder->Find("desc")->Get<Label>()->text = Config::Str("string_accumulate_charge_remind");
	}

	for(const Tier &tier : tiers | views::take(count)) {
		if(tier.state == Tier::CLAIMED)
			AddTier(tier);
	}
}

Ref<AccumulateChargeItem> AccumulateChargeMain::AddTier(const AccumulateChargeItem::Tier &tier)
{
	Ref<AccumulateChargeItem> row = Asset::LoadPrefab<AccumulateChargeItem>(content, UI_CHARGE, "AccumulateChargeItem");
	if(row)
		row->SetItemContent(tier);
	return row;
}

void AccumulateChargeMain::UpdateWhenOver()
{
	if(ServerClock::NowSeconds() <= SlotsAccumulateChargeModel::state().endTime)
		return;
	// The timer stops here, so that the request is not repeated each second.
	Cancel(&AccumulateChargeMain::UpdateWhenOver);
	// The answer lists the activities that run now.
	NetSender::RequestActivities();
}

GIFT("accumulate_charge") { SlotsMsgFactory::SlotsAccumulateChargeGetRewardByALL(); }
// The tiers tell which rewards are claimed.
LISTEN("evt_slots_accumulate_charge_reward") { SlotsMsgFactory::SlotsAccumulateChargeGetInfo(); }

REFLECT(AccumulateChargeItem, Component)
{
	FIELDS(rechargeTMP, progressTMP, target, fillImg, noGetBtn, goBtn, getBtn, getDoneImg, icons, counts, tips);
	METHODS(OnNoGetBtnClick, OnGoBtnClick, OnGetBtnClick);
}

REFLECT(AccumulateChargeMain, Component)
{
	FIELDS(activityTimeTMP, content, getAllBtn, bestIcons, bestCounts);
	METHODS(OnGetAllBtnClick);
	ON_EVENT("evt_slots_accumulate_charge_info", ShowTiers);
	ON_EVENT("evt_slots_accumulate_charge_reward", OnReward);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
	ON_EVENT("evt_conch_charge_success", OnCoupons);
}
}
