// The windows of a running season. They close when it ends.
#include "Competitionbi.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "Competitionsetreward.h"
#include "SeasonItemLook.h"
#include "SeasonWindow.h"
#include "client/View.h"
#include "client/fish/play/Logic.h"
#include "client/platform/BI.h"
#include "client/player/Where.h"
#include "client/slots/messages/Slots.h"
#include "client/ui/widgets/Countdown.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
// The season's remaining time.
class Competitioncd : public Countdown {};

// The introduction, for players without a rank.
class Competitionmainui : public SeasonWindow {
public:
	void OnStart() override
	{
		// Both shortcuts stay hidden from a player who is already playing. Otherwise each needs
		// its own target: tables that give the season's items, or a last machine that is ready.
		const bool isPlaying = Where::IsPlaying();
		const bool canGoToTable = !isPlaying && Competitiondata::CanCollectAtTables();
		const bool canGoToMachine = !isPlaying && NS_SLOTS::Slots::IsLastMachineReady();

		btn_quickStart->SetActive(canGoToTable);
		btn_quickStartSlot->SetActive(canGoToMachine);
		// The hint takes the place of the buttons when neither can be used. Its parent is
		// switched, so whatever surrounds the text goes with it.
		hint->node->Parent()->SetActive(!canGoToTable && !canGoToMachine);
		hint->text = SeasonItemLook::WhereToFind(SeasonItemLook::Name(Competitiondata::season().type));

		timeLeft->Start(Competitiondata::season().leftSeconds);
		itemIcon->sprite = SeasonItemLook::Icon(Competitiondata::season().type);
		ShowCollected();
		SeasonWindow::OnStart();
		Audio::PlayEffect(Competitiondata::SOUND_MAIN_WND);
	}

	void updateScroe() { ShowCollected(); }
	void OnQuickStartFunc() { Logic::EnterRoom(Logic::ANY_ROOM, Logic::ANOTHER_TABLE); }
	void OnQuickStartSlots() { NS_SLOTS::Slots::EnterLastMachine(); }

	Ref<Countdown> timeLeft;
	Ref<Image> slider, itemIcon;
	Ref<Label> collected, goal, hint;
	Ref<Node> btn_quickStart, btn_quickStartSlot, rewards;

private:
	void ShowCollected()
	{
		const SeasonStanding &season = Competitiondata::season();
		// The count is capped at the goal: 37 of 30 reads 30/30 with a full bar, while 12 of 30
		// fills 0.4 of it. A goal of 0 leaves the bar empty instead of dividing by it.
		const int count = min(season.curCnt, season.showRankCnt);
		slider->fillAmount = season.showRankCnt > 0 ? float(count) / float(season.showRankCnt) : 0;
		collected->text = Texts::Format("{0}/{1}", count, season.showRankCnt);
		goal->text = Texts::Format(Config::Str("string_competition_main_item_" + SeasonItemLook::KeySuffix(season.type)),
			{season.showRankCnt});
		// This method runs again on each base info event, so the rewards are filled in only while
		// the node has no children.
		if(!rewards->ChildCount())
			Competitionsetreward::Fill(rewards, season.finalRewardsInMainUi, 1);
	}
};

// The ranking, and the next reward for collected items.
class Competitionrank : public SeasonListWindow {
public:
	void OnStart() override
	{
		SeasonListWindow::OnStart();
		timeLeft->Start(Competitiondata::season().leftSeconds);
		itemIcon->sprite = SeasonItemLook::Icon(Competitiondata::season().type);
		// The copy outlives later answers, so each refresh of this window compares with the same
		// earlier rank. It stays empty when no change is to be shown.
		if(Competitiondata::CanShowRankAnim())
			rankBefore = Competitiondata::ranking().oldRank;

		// Draws what is already known. The answer to the request below then leads through
		// refreshRank to a second drawing.
		ShowRanking();
		Competitioncmd::getRankInfo();
		openTimeStamp = Time::Now();
		CallEvery(&Competitionrank::secondCD, 1);
	}

	void OnHide() override
	{
		Competitiondata::MarkRankingClosed();
		if(!hasClosedItself)
			Competitionbi::activeCloseRank(SecondsOpen());
	}

	// The analytics count only windows closed by the player.
	void OnClose()
	{
		hasClosedItself = true;
		CloseWindow();
	}

	void refreshRank() { ShowRanking(); }

	void OnEvtRewardAnimFinish()
	{
		// The event does not tell whose reward was shown, so the flag decides whether it was this
		// window's. Clearing it here also lets refreshTopBar move the bar again.
		if(!exchange(isRewardRequested, false))
			return;
		// The bar restarts from 0 after the player has seen the reward.
		slider->fillAmount = 0;
		refreshTopBar();
	}

	void OnGetBoxReward()
	{
		constexpr int PRESS_EVENT_ID = 123143;
		if(!Competitiondata::CanGetTaskReward())
			return;
		// Set before the request, so that a ranking answer that arrives while the reward is on
		// screen changes the numbers but not the bar.
		isRewardRequested = true;
		BI::Report(PRESS_EVENT_ID);
		Competitionbi::getTaskRewardBI("rank");
		Competitioncmd::getTaskReward();
	}

	Ref<Countdown> timeLeft;
	Ref<Competitionsetreward> nextReward;
	Ref<Image> slider, itemIcon;
	Ref<Label> collected, getRewardStatus;
	Ref<Node> getRewardBtn, getAllReward, bar, rays;

private:
	void ShowRanking()
	{
		refreshTopBar();
		const SeasonRankInfo &ranking = Competitiondata::ranking();
		FillRanking(ranking.rankList, ranking.selfRankInfo, Competitiondata::season().type, rankBefore);
		if(rankBefore)
			rankAnim->Show(*rankBefore, Competitiondata::season().curRank);
		// Each drawing plans the next request, and its answer draws again, which keeps the ranking
		// fresh while the window is open.
		AutoRefreshRank();
	}

	void refreshTopBar()
	{
		constexpr float FILL_SECONDS = 0.3f;
		const SeasonRankInfo &ranking = Competitiondata::ranking();
		const bool hasAll = ranking.HasAllRewards();
		const bool isClaimable = Competitiondata::CanGetTaskReward();

		bar->SetActive(!hasAll);
		getAllReward->SetActive(hasAll);
		// Without a next reward the optional is empty and must not be read, so its node is hidden
		// and setReward is skipped.
		nextReward->node->SetActive(bool(ranking.taskReward));
		if(ranking.taskReward)
			nextReward->setReward(*ranking.taskReward, 1);

		getRewardStatus->text = Texts::Format(Config::Str("string_season_taken"), ranking.claimedRewards, ranking.rewardCnt);
		getRewardBtn->SetActive(isClaimable);
		rays->SetActive(isClaimable);

		const SeasonProgress &toNextReward = Competitiondata::rewardProgress();
		collected->text = Texts::Format("{0}/{1}", toNextReward.progress, toNextReward.progressTarget);
		if(!isRewardRequested)
			Tween::Fill(slider->node, toNextReward.Fraction(), FILL_SECONDS);
	}

	void AutoRefreshRank()
	{
		constexpr int MIN_REFRESH_SECONDS = 5;
		// The interval has a floor: 0 or 2 becomes 5 seconds, 30 stays 30. A missing or tiny value
		// thus cannot cause a stream of requests.
		CallOnceIn(&Competitionrank::SendRequest, float(max<int>(Competitiondata::ranking().refreshInter, MIN_REFRESH_SECONDS)));
	}

	void SendRequest() { Competitioncmd::getRankInfo(); }
	double SecondsOpen() const { return Time::SecondsSince(openTimeStamp); }

	// Runs every second until the list is found scrolled, reports that once and cancels itself. A
	// scroll that is undone between two checks goes unnoticed.
	void secondCD()
	{
		if(!rankList->IsScrolled())
			return;
		Competitionbi::scrollRankBI();
		Cancel(&Competitionrank::secondCD);
	}

	Time::Moment openTimeStamp = 0;
	// The player's rank at the last visit, where the change is to be shown.
	std::optional<int> rankBefore;
	// The bar stands still until the player has seen the reward.
	bool isRewardRequested = false;
	bool hasClosedItself = false;
};

// The rules, as sent by the server.
class Competitionrule : public SeasonWindow {
public:
	void OnStart() override
	{
		SeasonWindow::OnStart();
		Competitioncmd::getRuleDesc();
	}

	void onGetRuleData()
	{
		const vector<Text> &rules = Competitiondata::ruleInfo();
		const Ref<Node> plates = helpContent->node->Parent()->Parent();
		// Plates are added but never removed: 5 rules on 3 plates make two copies of the first,
		// and a later list of 2 hides the last three. With no rules even the first is hidden, but
		// it remains as the pattern for copies.
		while(plates->ChildCount() < int(rules.size()))
			Instantiate(plates->Child(0), plates);
		for(int i = 0; i < plates->ChildCount(); ++i) {
			plates->Child(i)->SetActive(i < int(rules.size()));
			if(i < int(rules.size()))
				plates->Child(i)->FindFirst<Label>()->text = Config::Str(rules[i]);
		}
	}

	// On the first of their plates.
	Ref<Label> helpContent;
};

REFLECT(Competitioncd, Countdown) {}

REFLECT(Competitionmainui, SeasonWindow)
{
	FIELDS(timeLeft, slider, itemIcon, collected, goal, hint, btn_quickStart, btn_quickStartSlot, rewards);
	METHODS(OnQuickStartFunc, OnQuickStartSlots);
	ON_EVENT("competition_get_base_info", updateScroe);
	ON_EVENT("cd_time_over", OnClose);
}

REFLECT(Competitionrank, SeasonListWindow)
{
	FIELDS(timeLeft, nextReward, slider, itemIcon, collected, getRewardStatus, getRewardBtn, getAllReward, bar, rays);
	METHODS(OnGetBoxReward);
	ON_EVENT("competition_get_rank_info", refreshRank);
	ON_EVENT("lottery_reward_ani_finish", OnEvtRewardAnimFinish);
	ON_EVENT("competition_close_rank_wnd", OnClose);
	ON_EVENT("competition_get_done_info", OnClose);
	ON_EVENT("cd_time_over", OnClose);
}

REFLECT(Competitionrule, SeasonWindow)
{
	FIELDS(helpContent);
	ON_EVENT("competition_get_rule_info", onGetRuleData);
	ON_EVENT("cd_time_over", OnClose);
}
}
