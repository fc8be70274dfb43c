// The windows of a finished season: the final ranking, the player's own rank, and the chest for it.
#include "Competitionbi.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "Competitionsetreward.h"
#include "LuckyCardAnim.h"
#include "SeasonWindow.h"
#include "client/View.h"
#include "client/fish/panels/GameRewardView.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
// The final ranking.
class Competitionfinish : public SeasonListWindow {
public:
	void OnStart() override
	{
		SeasonListWindow::OnStart();
		const SeasonResult &season = Competitiondata::endedSeason();
		FillRanking(season.doneRankList, season.selfDoneRankInfo, season.type);
		getRewardBtn->SetActive(season.CanGetReward);
		confirmBtn->SetActive(!season.CanGetReward);
		rank->text = "#" + to_string(season.Rank());
	}

	// Closing this window leads to the reward, too.
	void showGetRewardWnd()
	{
		if(Competitiondata::endedSeason().CanGetReward)
			Popup::Show(Competitiondata::GetPrefabBundleType(), "get_reward");
		CloseWindow();
	}

	Ref<Node> getRewardBtn, confirmBtn;
	Ref<Label> rank;

protected:
	void OnBack() override { showGetRewardWnd(); }
};

// The player's own rank, and its reward, which is collected by itself. A player who closes the window first sees it again at the next
// table or machine.
class Competitiongetreward : public SeasonWindow {
public:
	void OnStart() override
	{
		constexpr float READING_SECONDS = 2.5f;
		SeasonWindow::OnStart();
		const int rank = Competitiondata::endedSeason().Rank();
		medal->SetActive(rank > medals.Size());
		for(int i = 0; i < medals.Size(); ++i)
			medals.At(i)->SetActive(rank == i + 1);
		rankLabel->text = to_string(rank);
		ShowRewards(rank);
		Audio::PlayEffect(Competitiondata::SOUND_SETTLEMENT);
		CallIn(&Competitiongetreward::Collect, READING_SECONDS);
	}

	void OnBtnCollect() { Collect(); }

	// The player can retry, unless the reward has already been paid.
	void onGetRewardFail(bool canRetry)
	{
		if(!canRetry)
			CloseWindow();
	}

	// The medal for lower ranks.
	Ref<Node> medal;
	// The medals for the first ranks.
	SharedList<Ref<Node>> medals;
	Ref<Node> rewards;
	Text rewardTemplate = "reward_item";
	Ref<Label> rankLabel, greeting;

private:
	void Collect()
	{
		if(Competitioncmd::getFinishReward())
			Competitionbi::getRankRewardBI(Competitiondata::endedSeason());
	}

	void ShowRewards(int rank)
	{
		SeasonRank own = Competitiondata::endedSeason().selfDoneRankInfo.value_or(SeasonRank());
		if(own.name.empty())
			own.name = Me::name();
		greeting->ShowPlain(Texts::Format(Config::Str("string_competition_reward_desc"), {own.name}));
		Competitionsetreward::Fill(rewards, own.rewards, rank, rewardTemplate);
		for(Ref<Node> child : rewards->Children()) {
			if(Ref<Node> rays = Asset::LoadPrefab(child, Competitiondata::GetPrefabBundleType(), "fangsheguang_005_ui"))
				rays->ToFirst();
		}
	}
};

// Shows the content of a chest.
class competitionGetBoxRewards : public GameRewardView {};

// The chest for a rank. It opens with a tap, or by itself.
class Competitionboxrewards : public competitionGetBoxRewards {
public:
	void OnStart() override
	{
		const int tier = Competitiondata::GetBoxId(Competitiondata::endedSeason().Rank());
		closed->sprite = "hero-chest-" + to_string(tier);
		opened->sprite = "hero-chest-open-" + to_string(tier);
		gifts = Competitiondata::TakeBoxGift();
		HandTo(node, gifts);
		animationObj->playAnimator("get_reward_kbx_scale");
		Audio::PlayEffect(Competitiondata::SOUND_DROP_BOX);
	}

	void OnShowDone()
	{
		constexpr float LOOK_SECONDS = 1;
		CallIn(&Competitionboxrewards::autoOpenBox, LOOK_SECONDS);
	}

	void autoOpenBox()
	{
		if(OpenBox())
			Competitionbi::autoOpenBoxBI(Competitiondata::endedSeason());
	}

	void manualOpenBox()
	{
		if(OpenBox())
			Competitionbi::manualOpenBoxBI(Competitiondata::endedSeason());
	}

	void OnShowItem()
	{
		Audio::PlayEffect(Competitiondata::SOUND_CHEST_ITEM);
		Fill({.rewards = gifts});
	}

	// Starts the countdown of the reward window.
	void OnOpenDone()
	{
		btnClose->SetActive(true);
		GameRewardView::OnStart();
	}

	Ref<Image> closed, opened;
	Ref<Node> btnOpen, btnClose;
	Ref<LuckyCardAnim> animationObj;

private:
	// False when the box is open already.
	bool OpenBox()
	{
		if(exchange(isOpen, true))
			return false;
		Cancel(&Competitionboxrewards::autoOpenBox);
		btnOpen->SetActive(false);
		Audio::PlayEffect(Competitiondata::SOUND_CHEST_OPEN);
		animationObj->playAnimator("get_reward_kbx_open");
		return true;
	}

	Rewards gifts;
	bool isOpen = false;
};

REFLECT(Competitionfinish, SeasonListWindow)
{
	FIELDS(getRewardBtn, confirmBtn, rank);
	METHODS(showGetRewardWnd);
}

REFLECT(Competitiongetreward, SeasonWindow)
{
	FIELDS(medal, medals, rankLabel, greeting, rewards, rewardTemplate);
	METHODS(OnBtnCollect);
	ON_EVENT("competition_get_finish_rank_reward", OnClose);
	ON_EVENT("competition_get_reward_fail", onGetRewardFail);
}

REFLECT(competitionGetBoxRewards, GameRewardView) {}

REFLECT(Competitionboxrewards, competitionGetBoxRewards)
{
	FIELDS(closed, opened, btnOpen, btnClose, animationObj);
	METHODS(manualOpenBox);
	ON_EVENT("get_reward_kbx_scale_play_over", OnShowDone);
	ON_EVENT("animation_play_stateone_over", OnShowItem);
	ON_EVENT("get_reward_kbx_open_play_over", OnOpenDone);
}
}
