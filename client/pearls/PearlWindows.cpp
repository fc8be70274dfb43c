// The windows of the pearl activity: the task's progress, its gifts, and an offer for players without coins.
#include "PearlGift.h"
#include "client/View.h"
#include "client/models/PearlGiftData.h"
#include "client/season/Competitiondata.h"
#include "client/season/Competitionsetreward.h"
#include "client/season/SeasonItems.h"
#include "client/store/CouponSale.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/windows/SpinLockingWindow.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
namespace {
	void FillRewards(Ref<Node> row, const vector<MsgGrowUpRewardItemData> &items)
	{
		SeasonRewards rewards;
		for(const MsgGrowUpRewardItemData &item : items) {
			auto reward = New<SeasonReward>();
			reward->name = item.name;
			reward->count = item.count;
			rewards.Add(reward);
		}
		Competitionsetreward::Fill(row, rewards, 0);
	}

	// In the competition, pearls have another name on holidays.
	Text WhereToFindPearls() { return SeasonItems::WhereToFind(Config::Str("string_prop_name4")); }
}

// The introduction, for the lobby and the slots hall.
class ActivityPearlGiftBox : public WindowBase {
public:
	void OnStart() override
	{
		timeLeft->Start(PearlGiftData::IsRunning() ? PearlGiftData::TaskTimeLeft() : PearlGiftData::lobbyCountDown(),
			{this, &ActivityPearlGiftBox::OnOver});
		const TaskInfo *task = PearlGiftData::RunningTask();
		where->text = task && task->AreAllDone() ? Config::Str("string_pearl_all") : WhereToFindPearls();
	}

	void OnOver()
	{
		MessageTip::ShowText("string_pearls_over");
		CloseWindow();
	}

	Ref<Countdown> timeLeft;
	Ref<Label> where;
};

// The task's progress and its reward.
class ActivityPearlGiftBoxGame : public NS_SLOTS::SpinLockingWindow {
public:
	void OnStart() override
	{
		countDownText->Start(PearlGiftData::TaskTimeLeft());
		ShowTask();
	}

	void RefreshUI(Args) { ShowTask(); }

	void ShowTask()
	{
		const TaskInfo *task = PearlGiftData::RunningTask();
		if(!task)
			return;

		const bool isFinished = task->AreAllDone();
		_slider->fillAmount = task->require_peal_count > 0 ? min(task->current_peal_count / task->require_peal_count, 1.f) : 1;
		sliderText->text = Texts::Format("{0}/{1}", ToInt32(task->current_peal_count), ToInt32(task->require_peal_count));

		_slider->node->Parent()->SetActive(!isFinished);
		btnGet->SetActive(PearlGiftData::IsGiftDue());
		hint->SetActive(!PearlGiftData::IsGiftDue() && !isFinished);
		hint->FindFirst<LabelBase>(WITH_HIDDEN)->text = WhereToFindPearls();
		done->SetActive(isFinished);
		if(isFinished)
			head->text = Config::Str("string_pearl_all");
		FillRewards(rewards, task->items);
	}

	void OnBtnGet()
	{
		PearlGift::Claim();
		CloseWindow();
	}

	void HidePearlActivityWindow(Args) { CloseWindow(); }

	Ref<Image> _slider;
	Ref<Label> head, sliderText;
	Ref<Countdown> countDownText;
	Ref<Node> rewards, btnGet, hint, done;
};

// Two packs for players without coins: the first one costs coupons, the second one is free after that purchase.
class ActivityPearlBankruptGift : public WindowBase {
public:
	void OnStart() override
	{
		timeText->Start(PearlGiftData::msgPearBankruptGift().countdown, {this, &ActivityPearlBankruptGift::CloseWindow});
		ShowPacks();
	}

	void RefrushUIFunc(Args) { ShowPacks(); }

	void ShowPacks()
	{
		const MsgPearBankruptGiftInfo *paidPack = PearlGiftData::PaidPack();
		const MsgPearBankruptGiftInfo *freePack = PearlGiftData::FreePack();
		if(!paidPack)
			return CloseWindow();

		FillRewards(paidRewards, paidPack->list);
		price->text = to_string(paidPack->exchange_count);
		packsLeft->text = Texts::Format("{0}/{1}", max(paidPack->buy_limit - paidPack->buy_count, 0), paidPack->buy_limit);
		buyButton->SetActive(!IsSoldOut(*paidPack));
		soldOut->SetActive(IsSoldOut(*paidPack));

		gift2->SetActive(freePack != nullptr);
		if(freePack)
			FillRewards(freeRewards, freePack->list);
		freeButton->SetActive(IsSoldOut(*paidPack));
		SetFreePackLocked(!IsSoldOut(*paidPack));
	}

	void OnBuyFunc()
	{
		const MsgPearBankruptGiftInfo *pack = PearlGiftData::PaidPack();
		if(pack && !IsSoldOut(*pack)) {
			CouponSale::Offer({.order = pack->product_id,
								  .name = "遗迹礼包",
								  .price = pack->exchange_count,
								  .subject = {.picture = "pack"}},
				"string_goumaiyijilibao");
		}
	}

	void OnFreeBuyFunc()
	{
		const MsgPearBankruptGiftInfo *paidPack = PearlGiftData::PaidPack(), *freePack = PearlGiftData::FreePack();
		if(!paidPack || !freePack)
			return;
		if(IsSoldOut(*paidPack))
			return PearlGift::ClaimFree(freePack->product_id);
		Audio::PlayEffect("activity_pearlgift_freegift_lock");
		img_lock->Play("shake");
	}

	void OnFinished(Args) { CloseWindow(); }

	Ref<Countdown> timeText;
	Ref<Node> gift2, paidRewards, freeRewards, buyButton, freeButton, soldOut, effect_kai;
	Ref<Label> price, packsLeft;
	Ref<Animator> img_lock;

private:
	void SetFreePackLocked(bool isLocked)
	{
		if(img_lock->node->IsActive() == isLocked)
			return;
		img_lock->node->SetActive(isLocked);
		effect_kai->SetActive(!isLocked);
		if(!isLocked)
			Audio::PlayEffect("activity_pearlgift_freegift_unlock");
	}

	static bool IsSoldOut(const MsgPearBankruptGiftInfo &pack) { return pack.buy_count >= pack.buy_limit; }
};

REFLECT(ActivityPearlGiftBox, WindowBase) { FIELDS(timeLeft, where); }

REFLECT(ActivityPearlGiftBoxGame, NS_SLOTS::SpinLockingWindow)
{
	FIELDS(_slider, head, sliderText, countDownText, rewards, btnGet, hint, done);
	METHODS(OnBtnGet);
	ON_EVENT("ZHENZHU_UPDATE_TASK", RefreshUI);
	ON_EVENT("evt_pearl_hide_window", HidePearlActivityWindow);
}

REFLECT(ActivityPearlBankruptGift, WindowBase)
{
	FIELDS(timeText, gift2, paidRewards, freeRewards, buyButton, freeButton, soldOut, effect_kai, price, packsLeft, img_lock);
	METHODS(OnBuyFunc, OnFreeBuyFunc);
	ON_EVENT("ZHENZHU_BANKRUPT_GIFTINFO", RefrushUIFunc);
	ON_EVENT("ZHENZHU_BANKRUPT_FINISH_GIFT", OnFinished);
}
}
