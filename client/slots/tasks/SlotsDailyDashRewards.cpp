/*
 * Draws the track as a scrolling row of columns and lets the player claim its rewards. ShowTrack
 * fills the list from the model, ShowStep draws one column with its piece of the bar and up to two
 * items, and MoveContentOffset scrolls to what matters. An item sends its own claim; the answer
 * comes back as DashRewardClaimed, on which the item marks itself and the page requests the track
 * anew. Free and paid rewards are matched by their points and not by their position in the lists.
 */
#include "SlotsDailyDashRewards.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/widgets/ShowAmount.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"
#include "engine/core/Maths.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	const DashTrack &Track() { return SlotsDailyDashModel::track(); }

	// Whether the row has a reward at these points that was not claimed yet.
	bool IsUnclaimed(float points, const DashRow &row)
	{
		// The rows needn't have the same steps, so a reward missing at these points counts as
		// nothing to claim.
		auto reward = ranges::find(row.steps, points, &SlotsDailyDashPassReward::points);
		return reward != row.steps.end() && !row.IsClaimed(*reward);
	}

	// How much of the way to this step the player's points cover, from 0 to 1; 0 after the last step.
	float PassedShare(size_t step)
	{
		// With steps at 100, 200 and 400 and 250 points, step 1 gives 1, step 2 gives (250 - 200)
		// / 200 = 0.25, and step 3 is past the end and gives 0. The way to step 0 starts at 0
		// points.
		const vector<SlotsDailyDashPassReward> &steps = Track().paysPassRewards.steps;
		if(step >= steps.size())
			return 0;
		const float previous = step ? steps[step - 1].points : 0;
		const float points = steps[step].points - previous;
		// Two steps at the same points would divide by zero.
		return points > 0 ? clamp((Track().points - previous) / points, 0.f, 1.f) : 0;
	}
}

void SlotsDailyDashPassRewardItem::SetRewardItemData(const SlotsDailyDashPassReward &item, ItemType itemType)
{
	curItem = item;
	item_type = itemType;
	const bool isPaid = item_type == PAID;
	// A paid reward needs the points and the pass, a free one just the points. The lock below
	// covers both reasons.
	const bool isOpen = item.points <= Track().points && (!isPaid || SlotsDailyDashModel::pass().isOwned);
	const bool isClaimed = (isPaid ? Track().paysPassRewards : Track().freePassRewards).IsClaimed(item);
	isCanCollect = isOpen && !isClaimed;

	paid_bg->SetActive(isPaid);
	free_bg->SetActive(!isPaid);
	Img_item_icon->sprite = item.Icon();
	// A multiplier, if there is one, is shown in place of the amount.
	if(item.multi)
		Text_count->text = "x" + to_string(item.multi);
	else
		ShowAmount(Text_count, item.reward_count);
	Go_suo->SetActive(!isOpen);
	Img_can_claim->SetActive(isCanCollect);
	Go_complete->SetActive(isClaimed);
	Go_mask->SetActive(isClaimed);
}

void SlotsDailyDashPassRewardItem::OnBtnCollect()
{
	if(isCanCollect)
		SlotsMsgFactory::DoSlotsDailyTaskSysGetPassReward(ToInt32(curItem.points), item_type);
}

// Marks the reward as claimed before the new track arrives.
void SlotsDailyDashPassRewardItem::OnEvtDailyDashGetPassReward(const DashRewardClaimed &claimed)
{
	// A claim reaches the other items, too; the one with the same points in the same row takes it.
	if(curItem.points != claimed.points || item_type != claimed.itemType)
		return;
	// Stops further taps from sending a claim for a reward that is already paid.
	isCanCollect = false;
	Img_can_claim->SetActive(false);
	Go_complete->SetActive(true);
	Go_mask->SetActive(true);
}

void SlotsDailyDashPassRewardItem::OnPointerDown(const Pointer &)
{
	// A reward that can be claimed shows no tip, as a press on it is meant to take it.
	if(!isCanCollect && !curItem.reward_desc.empty())
		Raise(DashRewardTip{.point = node->WorldPos(), .key = curItem.reward_desc});
}

void SlotsDailyDashPassRewardItem::OnPointerUp(const Pointer &) { EventCenter::Trigger("evt_daily_dash_item_tips_hide"); }
// Hides the tip as soon as the finger slides off, without waiting for it to lift.
void SlotsDailyDashPassRewardItem::OnPointerExit(const Pointer &) { EventCenter::Trigger("evt_daily_dash_item_tips_hide"); }

void SlotsDailyDashRewards::OnEnable()
{
	// Shows the known track at once; the answer to the request draws it again.
	ShowTrack();
	SlotsMsgFactory::RequestSlotsDailyTaskSysPassInfo();
}

// Serves claims as well as the purchase. The page is redrawn when the answer arrives, with the
// claimed lists as the server has them.
void SlotsDailyDashRewards::OnEvtBuyPass() { SlotsMsgFactory::RequestSlotsDailyTaskSysPassInfo(); }

void SlotsDailyDashRewards::OnBtnFortunejar() { Popup::Show("slots_daily_dash", "fortunejar_rule"); }

Text SlotsDailyDashRewards::FormatPoints(float points)
{
	// 12 becomes "12", and 12.5 becomes "12.5".
	const bool isWhole = points == float(ToInt64(points));
	return isWhole ? to_string(ToInt64(points)) : Texts::Format("{0:F1}", {points});
}

void SlotsDailyDashRewards::ShowTrack()
{
	Text_points->text = FormatPoints(Track().points) + " / " + FormatPoints(Track().lastStepPoints);
	TMP_coin_count->text = Numbers::Format(SlotsDailyDashModel::JarCoins());
	Go_suo->SetActive(!SlotsDailyDashModel::pass().isOwned);
	RT_content->Fill(int(Track().paysPassRewards.steps.size()), {this, &SlotsDailyDashRewards::ShowStep});
	// The scroll position refers to the size of the content, which is known only after the layout.
	if(!Track().paysPassRewards.steps.empty())
		AfterLayout(&SlotsDailyDashRewards::MoveContentOffset);
}

void SlotsDailyDashRewards::ShowStep(int index, Ref<Node> column)
{
	const SlotsDailyDashPassReward &step = Track().paysPassRewards.steps.at(index);
	const float fractionBefore = PassedShare(size_t(index));
	const float fractionAfter = PassedShare(size_t(index) + 1);
	Ref<DashStepColumn> shown = column->Get<DashStepColumn>();

	// The way between two steps is split over two columns: the first half gets 2 * share, the
	// second 2 * share - 1. At 0.75 that is 1.5, a full first half, and 0.5 for the second, so the
	// formulas count on fillAmount being cut to the range from 0 to 1. The first column has no
	// neighbour before it and holds its whole way alone.
	shown->before->sprite = index ? "white" : "fill-white";
	shown->before->fillAmount = index ? 2 * fractionBefore - 1 : fractionBefore;
	shown->after->fillAmount = 2 * fractionAfter;
	shown->reached->SetActive(step.points <= Track().points);
	shown->points->text = FormatPoints(step.points);
	shown->paid->SetRewardItemData(step, SlotsDailyDashPassRewardItem::PAID);

	auto free = ranges::find(Track().freePassRewards.steps, step.points, &SlotsDailyDashPassReward::points);
	const bool hasFree = free != Track().freePassRewards.steps.end();
	shown->free->node->SetActive(hasFree);
	if(hasFree)
		shown->free->SetRewardItemData(*free, SlotsDailyDashPassRewardItem::FREE);
}

// Slides to the first reward to take, or else to the current step. Later only if that reward is out of sight.
void SlotsDailyDashRewards::MoveContentOffset()
{
	constexpr float VISIBLE_STEPS = 5;
	constexpr float SCROLL_SECONDS = 0.9f;
	// Positions run from 0 to 1 over the steps that don't fit. With 20 steps, 15 are hidden, and
	// position 0.4 puts step 6 at the left edge. At least 1, so that a short track doesn't divide
	// by zero.
	const float hiddenSteps = max(float(Track().paysPassRewards.steps.size()) - VISIBLE_STEPS, 1.f);
	const float firstVisible = track->Position().x * hiddenSteps;
	const optional<int> dueStep = FirstDue();
	const float firstHidden = firstVisible + VISIBLE_STEPS;
	// Half a step of tolerance: with steps 6 to 10 in view, step 5 and step 11 count as hidden,
	// and a step that is cut off by less than half does not.
	const bool isDueHidden = dueStep && (float(*dueStep) <= firstVisible - 0.5f || float(*dueStep) >= firstHidden - 0.5f);

	if(isPlaced && !isDueHidden)
		return;
	// The first time, the track jumps to its end and slides back from there.
	if(!exchange(isPlaced, true))
		track->SetPosition({1, 1});

	// A due reward goes to the left edge. Otherwise the current step goes near the middle: 8
	// reached steps give 8 - 2.5 = 5.5, and of 15 hidden steps that is about 0.37.
	const float target = dueStep ? float(*dueStep) : float(Track().ReachedPaid()) - VISIBLE_STEPS / 2;
	Tween::ScrollTo(track, {clamp(target / hiddenSteps, 0.f, 1.f), 1}, SCROLL_SECONDS);
}

optional<int> SlotsDailyDashRewards::FirstDue() const
{
	// Goes through the paid row, because the columns are built from it and the result is used as a
	// column's index.
	for(size_t i = 0; i < Track().paysPassRewards.steps.size(); ++i) {
		const float points = Track().paysPassRewards.steps[i].points;
		if(points > Track().points)
			continue;
		if(IsUnclaimed(points, Track().freePassRewards))
			return int(i);
		// Without the pass, an unclaimed paid reward is not due and must not draw the track to it.
		if(SlotsDailyDashModel::pass().isOwned && IsUnclaimed(points, Track().paysPassRewards))
			return int(i);
	}
	return nullopt;
}

REFLECT(SlotsDailyDashPassRewardItem, Component)
{
	FIELDS(paid_bg, free_bg, Img_can_claim, Img_item_icon, Go_suo, Go_complete, Go_mask, Text_count);
	METHODS(OnBtnCollect);
	HEARS(DashRewardClaimed, OnEvtDailyDashGetPassReward);
}

REFLECT(DashStepColumn, Component) { FIELDS(before, after, reached, points, paid, free); }

REFLECT(SlotsDailyDashRewards, Component)
{
	FIELDS(Text_points, track, RT_content, TMP_coin_count, Go_suo);
	METHODS(OnBtnFortunejar);
	ON_EVENT("evt_daily_task_system_get_pass_info", OnEvtGetPassInfo);
	ON_EVENT("evt_daily_task_system_get_safe_box_reward", OnEvtGetPassInfo);
	HEARS(DashRewardClaimed, OnEvtBuyPass);
	ON_EVENT("evt_daily_task_system_buy_pass", OnEvtBuyPass);
}
}
