// The windows of a season: while it runs, and when it is over.
#include "Competitiondata.h"
#include "Countdown.h"
#include "GameReward.h"
#include "Global.h"
#include "Logic.h"
#include "Popup.h"
#include "SeasonRanking.h"
#include "TableSeat.h"
#include "View.h"
#include "WindowBase.h"

namespace Rivu {
using Data = Competitiondata;

// A window of the running season goes with it.
class SeasonWindow : public WindowBase {
public:
	// Refresh is virtual, so a derived window is filled here from the data already held, before a
	// new answer comes.
	void OnStart() override
	{
		cdInfo->Start(Data::leftSeconds);
		Refresh({});
	}
	virtual void Refresh(Args) {}
	void OnClose(Args) { CloseWindow(); }

	Ref<Countdown> cdInfo;
	Ref<Image> slider, propImg;
	Ref<Label> info;

protected:
	void ShowProgress(int64_t has, int64_t needs)
	{
		// 3 of 12 fills a quarter; a target of 0 leaves the bar empty instead of dividing by it.
		slider->fillAmount = needs > 0 ? float(has) / float(needs) : 0;
		info->text = std::to_string(has) + "/" + std::to_string(needs);
		propImg->sprite = Data::PropIcon(Data::type);
	}
};

// What a season is about, for those who have no place in it yet.
class Competitionmainui : public SeasonWindow {
public:
	void Refresh(Args) override
	{
		// Capped at the goal: with 25 collected of 20 it reads "20/20".
		ShowProgress(std::min(Data::curCnt, Data::showRankCnt), Data::showRankCnt);
		des1->text = Texts::Format(Config::Str("string_competition_main_item_" + std::to_string(Data::type)), {Data::showRankCnt});
		for(int i = 0; i < rewards.Size(); ++i) {
			bool isThere = i < Data::finalRewardsInMainUi.Size();
			rewards.At(i)->node->SetActive(isThere);
			// No player's rank is meant here, so place 1 stands in and a chest has its finest
			// look.
			if(isThere)
				rewards.At(i)->setReward(Data::finalRewardsInMainUi.At(i), 1);
		}
		// Hidden from those who already sit at a table or are in the slots scene.
		btn_quickStart->SetActive(!TableSeat::playing && Global::currentScene != "slots_game");
	}
	// Only asks; the figures change when competition_get_base_info is heard and Refresh runs.
	void onDropOnPos(Args) { Competitioncmd::getBaseInfo(); }
	void OnQuickStartFunc() { Logic::EnterRoom(0, true); }

	Ref<Label> des1;
	Ref<Node> btn_quickStart;
	List<Ref<Competitionsetreward>> rewards;
};

// Who has most, and what the player gets for the next that he collects.
class Competitionrank : public SeasonWindow {
public:
	void OnStart() override
	{
		Data::showRankUI = true;
		// Shows the ranking that is already held, then asks for a newer one. The interval is read
		// once here, so a changed refreshInter counts from the next opening.
		SeasonWindow::OnStart();
		Ask();
		CallEvery(&Competitionrank::Ask, float(Data::refreshInter), float(Data::refreshInter));
	}
	void OnDestroy() override
	{
		Data::showRankUI = false;
		WindowBase::OnDestroy();
	}
	void Refresh(Args) override
	{
		// With 8 of 8 rewards taken, the bar gives way to getAllReward.
		bool isAll = Data::getRewardYet >= Data::rewardCnt;
		// The casts cut off fractions: 7.9 of 10 is shown as "7/10". CanGetTaskReward still
		// compares the uncut values.
		ShowProgress(int64_t(Data::progress), int64_t(Data::progressTarget));
		bar->SetActive(!isAll);
		getAllReward->SetActive(isAll);
		getRewardStatus->text = std::to_string(Data::getRewardYet) + "/" + std::to_string(Data::rewardCnt);
		prize->node->SetActive(bool(Data::taskReward));
		if(Data::taskReward)
			prize->setReward(Data::taskReward, 1);
		getRewardBtn->SetActive(Data::CanGetTaskReward());
		rankList->reset(Data::rankList, Data::selfRankInfo, Data::type);
	}
	void flyOnPos(Args) { Ask(); }
	void OnGetBoxReward()
	{
		// Asked again at the touch, because the data may have changed since the button was shown.
		// The button goes in either case, so a second touch sends nothing; the next Refresh brings
		// it back if a reward can still be taken.
		if(Data::CanGetTaskReward())
			Competitioncmd::getTaskReward();
		getRewardBtn->SetActive(false);
	}

	Ref<Competitionranklist> rankList;
	Ref<Competitionsetreward> prize;
	Ref<Label> getRewardStatus;
	Ref<Node> getRewardBtn, getAllReward, bar;

private:
	void Ask() { Competitioncmd::getRankInfo(); }
};

// How it has ended.
class Competitionfinish : public WindowBase {
public:
	void OnStart() override
	{
		// Everything here comes from done, its type too, so the picture fits the season that has
		// ended even when Data::type already belongs to another.
		rankList->reset(Data::done.doneRankList, Data::done.selfDoneRankInfo, Data::done.type);
		// Just one of the two buttons is shown, by whether there is a reward to take.
		getRewardBtn->SetActive(Data::done.CanGetReward);
		confirmBtn->SetActive(!Data::done.CanGetReward);
	}
	// Also for who closes it: a reward is not left behind.
	void showGetRewardWnd()
	{
		// With a reward, the base info is left to Competitiongetreward, which asks for it when it
		// closes. Without one, no further window follows, so it is asked for here.
		if(Data::done.CanGetReward)
			Popup::Show(Data::GetPrefabBundleType(), "get_reward");
		else
			Competitioncmd::getBaseInfo();
		CloseWindow();
	}

	Ref<Competitionranklist> rankList;
	Ref<Node> getRewardBtn, confirmBtn;
};

// The player's own place, and what it brings.
class Competitiongetreward : public WindowBase {
public:
	void OnStart() override
	{
		const Json &self = Data::done.selfDoneRankInfo;
		int32_t place = 0;
		ReadMember(self, true, "rank", place);
		// The first three places have a medal each, and from the fourth on the common one is
		// shown. A place of 0 shows none of them.
		medal->SetActive(place > 3);
		medals.At(0)->SetActive(place == 1);
		medals.At(1)->SetActive(place == 2);
		medals.At(2)->SetActive(place == 3);
		rankNum->text = std::to_string(place);
		rewardDesc->text = Texts::Format(Config::Str("string_competition_reward_desc"), {self.At("name").ToText()});
		Json prizes = self.At("rewards");
		for(int i = 0; i < rewards.Size(); ++i) {
			rewards.At(i)->node->SetActive(i < prizes.Size());
			if(i < prizes.Size())
				rewards.At(i)->setReward(prizes.At(i), place);
		}
	}
	void OnBtnCollect()
	{
		// Hidden before the request goes out, so that the reward is asked for once. It need not
		// come back: the window closes on the answer as well as on a failure.
		btnCollect->SetActive(false);
		Competitioncmd::getFinishReward();
	}
	void OnClose(Args)
	{
		// The old season is settled, so the data is asked for anew.
		Competitioncmd::getBaseInfo();
		CloseWindow();
	}

	Ref<Node> medal, btnCollect;
	List<Ref<Node>> medals;
	Ref<Label> rankNum, rewardDesc;
	List<Ref<Competitionsetreward>> rewards;
};

// The chest of a good place. It opens at a touch, or by itself.
class Competitionboxrewards : public WindowBase {
public:
	void OnStart() override
	{
		constexpr float PATIENCE = 5;
		int32_t place = 0;
		ReadMember(Data::done.selfDoneRankInfo, false, "rank", place);
		icon->sprite = "season-chest-" + std::to_string(Data::GetBoxId(place));
		HoldFor(node, Data::boxGift);
		// Whoever doesn't touch the chest gets it opened after PATIENCE, through the same method
		// as a touch.
		CallIn(&Competitionboxrewards::OnOpenBox, PATIENCE);
	}
	void OnOpenBox()
	{
		// After a touch the timer is still pending and would open the chest a second time.
		Cancel(&Competitionboxrewards::OnOpenBox);
		// The exchange empties boxGift while handing it over, so a further call finds nothing to
		// show and just closes the window.
		if(Data::boxGift.Size())
			GameReward::ShowReward(std::exchange(Data::boxGift, {}));
		CloseWindow();
	}

	Ref<Image> icon;
};

REFLECT(SeasonWindow, WindowBase)
{
	FIELDS(cdInfo, slider, propImg, info);
	// These names repeat CD_TIME_OVER and GET_DONE_INFO in Competitiondata; a change there must be
	// made here too.
	HEARS("cd_time_over", OnClose);
	HEARS("competition_get_done_info", OnClose);
}
REFLECT(Competitionmainui, SeasonWindow)
{
	FIELDS(des1, btn_quickStart, rewards);
	METHODS(OnQuickStartFunc);
	HEARS("competition_get_base_info", Refresh);
	HEARS("competition_drop_fly_on_pos", onDropOnPos);
}
REFLECT(Competitionrank, SeasonWindow)
{
	FIELDS(rankList, prize, getRewardStatus, getRewardBtn, getAllReward, bar);
	METHODS(OnGetBoxReward);
	// Listens for UPDATE_RANK_INFO, not for GET_RANK_INFO.
	HEARS("competition_update_rank_info", Refresh);
	HEARS("competition_drop_fly_on_pos", flyOnPos);
	HEARS("competition_close_rank_wnd", OnClose);
}
REFLECT(Competitionfinish, WindowBase)
{
	FIELDS(rankList, getRewardBtn, confirmBtn);
	METHODS(showGetRewardWnd);
}
REFLECT(Competitiongetreward, WindowBase)
{
	FIELDS(medal, btnCollect, medals, rankNum, rewardDesc, rewards);
	METHODS(OnBtnCollect);
	// Success and failure both end in OnClose, which asks for the base info again.
	HEARS("competition_get_finish_rank_reward", OnClose);
	HEARS("competition_get_reward_fail", OnClose);
}
REFLECT(Competitionboxrewards, WindowBase)
{
	FIELDS(icon);
	METHODS(OnOpenBox);
}

// What flies from a fish is what the season is about.
class Competitiondropitem : public Component {
public:
	void OnStart() override
	{
		// The type is read once at the start, so an item already flying keeps its picture if the
		// season changes meanwhile.
		for(Ref<Image> one : dropItemImgs)
			one->sprite = Data::PropIcon(Data::type);
	}

	List<Ref<Image>> dropItemImgs;
};
REFLECT(Competitiondropitem, Component) { FIELDS(dropItemImgs); }
}
