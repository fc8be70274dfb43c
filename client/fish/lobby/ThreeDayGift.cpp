/*
 * Shows a new player's daily gifts as ThreeDayGiftModel describes them. OnRefresh derives the
 * whole picture from the model, at the start and at each refresh event, so a tap only has to send
 * the request. The news line runs beside this in a routine of its own. Once a reward has been
 * shown, the window closes if the gift counts as taken.
 */
#include "ThreeDayGift.h"

#include "ThreeDayGiftModel.h"
#include "Tween.h"
#include "View.h"

namespace Rivu {
using Model = ThreeDayGiftModel;

void ThreeDayGift::OnStart()
{
	OnRefresh({});
	Run(&ThreeDayGift::MoveAnim);
}

void ThreeDayGift::OnRefresh(Args)
{
	for(Ref<Node> part : {img_ly, img_title_ly})
		part->SetActive(Model::isEndorse);
	for(Ref<Node> part : {img_fish, img_title_fish})
		part->SetActive(!Model::isEndorse);
	btnGetReward->SetActive(!Model::isRewardGeted);
	btnNextDay->SetActive(Model::isRewardGeted);
	// With three days, day 2 promises another gift, while day 3 gets the other text.
	btnNextDay->FindFirst<LabelBase>(true)->text = Config::Str(Model::reward_day < anims.Size()
			? "string_three_days_next"
			: "string_yilingqu");
	// Days count from 1, the lists from 0. If day 2 is due, day 1 is masked and day 2 animated;
	// once it is taken, day 2 is masked too and no animation is left.
	for(int day = 1; day <= anims.Size(); ++day) {
		anims.At(day - 1)->SetActive(day == Model::reward_day && !Model::isRewardGeted);
		masks.At(day - 1)->SetActive(day < Model::reward_day || (day == Model::reward_day && Model::isRewardGeted));
	}
}

void ThreeDayGift::OnBtnGetReward()
{
	if(!Model::isRewardGeted)
		Model::ReqGetReward();
}

void ThreeDayGift::OnRewardClose(Args)
{
	if(Model::isRewardGeted)
		CloseWindow();
}

// Each line comes up, rests, and leaves upwards.
Routine ThreeDayGift::MoveAnim()
{
	constexpr float STEP = 50, MOVE = 0.4f, REST = 1.5f;
	for(;;) {
		// Asked on each turn, to refill the lines in time. Without a line the turn still takes its
		// 0.4 + 1.5 + 0.4 = 2.3 seconds.
		Model::ReqLedInfo();
		txt_1->ShowPlain(Model::NextLed());
		txt_1->node->localPos.y = -STEP;
		Tween::MoveY(txt_1->node, 0, MOVE);
		// The tween runs beside the routine, so the wait covers the move as well as the rest.
		co_await Seconds(MOVE + REST);
		Tween::MoveY(txt_1->node, STEP, MOVE);
		co_await Seconds(MOVE);
	}
}

REFLECT(ThreeDayGift, WindowBase)
{
	FIELDS(img_ly, img_title_ly, img_fish, img_title_fish, btnGetReward, btnNextDay, anims, masks, txt_1);
	METHODS(OnBtnGetReward);
	ON_EVENT("EVT_REFRESH_THREE_DAY_UI", OnRefresh);
	ON_EVENT("lottery_reward_ani_finish", OnRewardClose);
}
}
