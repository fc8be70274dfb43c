/*
 * Draws the three-day gift window from the model's state and keeps its news ticker running. A
 * press on the button only sends a request: the window changes once the model has taken the answer
 * and the refresh event leads to ShowGifts again.
 */
#include "ThreeDayGift.h"

#include "GiftSender.h"
#include "ThreeDayGiftModel.h"
#include "client/View.h"
#include "engine/anim/Tween.h"

namespace Rivu {
void ThreeDayGift::OnStart()
{
	ShowGifts();
	Run(&ThreeDayGift::MoveAnim);
}

void ThreeDayGift::OnBtnGetReward()
{
	if(!ThreeDayGiftModel::gifts().isRewardGeted)
		NetSender::ClaimThreeDayGift();
}

void ThreeDayGift::OnRewardClose()
{
	if(ThreeDayGiftModel::gifts().isRewardGeted)
		CloseWindow();
}

void ThreeDayGift::ShowGifts()
{
	const ThreeDayGifts &gifts = ThreeDayGiftModel::gifts();
	for(Ref<Node> part : {img_ly, img_title_ly})
		part->SetActive(gifts.isEndorse);
	for(Ref<Node> part : {img_fish, img_title_fish})
		part->SetActive(!gifts.isEndorse);

	btnGetReward->SetActive(!gifts.isRewardGeted);
	btnNextDay->SetActive(gifts.isRewardGeted);
	// The last day has no next one: with three marks, days 1 and 2 announce another gift, day 3
	// does not. The label is searched among hidden nodes too, since btnNextDay is inactive until
	// today's claim.
	const bool hasNext = gifts.reward_day < todayMarks.Size();
	btnNextDay->FindFirst<LabelBase>(WITH_HIDDEN)->text = Config::Str(hasNext ? "string_three_days_next" : "string_yilingqu");

	// On day 2 before the claim, day 1 bears the claimed mark and day 2 today's mark; after it,
	// both bear the claimed mark.
	for(int day = 1; day <= todayMarks.Size(); ++day) {
		const bool isToday = day == gifts.reward_day;
		todayMarks.At(day - 1)->SetActive(isToday && !gifts.isRewardGeted);
		claimedMarks.At(day - 1)->SetActive(day < gifts.reward_day || (isToday && gifts.isRewardGeted));
	}
}

// Each piece of news comes up, rests, and leaves upwards.
Routine ThreeDayGift::MoveAnim()
{
	constexpr float DISTANCE = 50;
	constexpr float MOVE_SECONDS = 0.4f, REST_SECONDS = 1.5f;
	while(true) {
		// An answer to this request can only feed later rounds. With no news left, the round runs
		// with an empty line.
		ThreeDayGiftModel::ReqLedInfo();
		txt_1->ShowPlain(ThreeDayGiftModel::TakeNews());
		txt_1->node->localPos.y = -DISTANCE;
		Tween::MoveY(txt_1->node, 0, MOVE_SECONDS);
		co_await Seconds(MOVE_SECONDS + REST_SECONDS);
		Tween::MoveY(txt_1->node, DISTANCE, MOVE_SECONDS);
		co_await Seconds(MOVE_SECONDS);
	}
}

REFLECT(ThreeDayGift, WindowBase)
{
	FIELDS(img_ly, img_title_ly, img_fish, img_title_fish, btnGetReward, btnNextDay, todayMarks, claimedMarks, txt_1);
	METHODS(OnBtnGetReward);
	ON_EVENT("EVT_REFRESH_THREE_DAY_UI", OnRefresh);
	ON_EVENT("lottery_reward_ani_finish", OnRewardClose);
}
}
