// The windows of a season that is over: the final list, the player's own place, and the chest that it brings.
#include "Competitionbi.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "GameRewardView.h"
#include "LuckyCardAnim.h"
#include "Me.h"
#include "Popup.h"
#include "SeasonRanking.h"
#include "SeasonWindow.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

// How it has ended.
class Competitionfinish : public SeasonListWindow {
public:
	void OnStart() override
	{
		SeasonListWindow::OnStart();
		ShowPlaces(Data::done.doneRankList, Data::done.selfDoneRankInfo, Data::done.type);
		getRewardBtn->SetActive(Data::done.CanGetReward);
		confirmBtn->SetActive(!Data::done.CanGetReward);
		rank->text = "#" + std::to_string(Data::done.Rank());
	}
	// Also for who closes it: a reward is not left behind.
	void showGetRewardWnd()
	{
		if(Data::done.CanGetReward)
			Popup::Show(Data::GetPrefabBundleType(), "get_reward");
		CloseWindow();
	}

	Ref<Node> getRewardBtn, confirmBtn;
	Ref<Label> rank;
};

// The player's own place, and what it brings. It collects that by itself; whoever closes it before is asked again at the next
// table or machine.
class Competitiongetreward : public SeasonWindow {
public:
	void OnStart() override
	{
		constexpr int PLACES = 3;
		constexpr float READ = 2.5f;
		SeasonWindow::OnStart();
		const Json &self = Data::done.selfDoneRankInfo;
		int place = Data::done.Rank();
		medal->SetActive(place > PLACES);
		for(int i = 0; i < medals.Size(); ++i)
			medals.At(i)->SetActive(place == i + 1);
		rankNum->text = std::to_string(place);
		Text name = Me::name;
		Json prizes;
		if(self) {
			ReadMember(self, "name", name);
			ReadMember(self, "rewards", prizes);
		}
		rewardDesc->ShowPlain(Texts::Format(Config::Str("string_competition_reward_desc"), {name}));
		Competitionsetreward::Fill(rewards, prizes, place);
		for(int i = 0; i < rewards->ChildCount(); ++i)
			if(Ref<Node> rays = Asset::LoadPrefab(rewards->Child(i), Data::GetPrefabBundleType(), "fangsheguang_005_ui"))
				rays->ToFirst();
		Audio::PlayEffect(Data::SOUND_SETTLEMENT);
		CallIn(&Competitiongetreward::OnBtnCollect, READ);
	}
	void OnBtnCollect()
	{
		if(Competitioncmd::getFinishReward())
			Competitionbi::getRankRewardBI(Data::done.seasonVersion, Data::done.Rank());
	}
	// He may retry, unless there is nothing more to have.
	void onGetRewardFail(Args args)
	{
		if(!args.At(0).As<bool>())
			CloseWindow();
	}

	Ref<Node> medal, rewards;
	List<Ref<Node>> medals;
	Ref<Label> rankNum, rewardDesc;
};

// What was in a chest flies to the player.
class competitionGetBoxRewards : public GameRewardView {};

// The chest of a place. It opens at a touch, or by itself.
class Competitionboxrewards : public competitionGetBoxRewards {
public:
	void OnStart() override
	{
		int tier = Data::GetBoxId(Data::done.Rank());
		closed->sprite = "season-chest-" + std::to_string(tier);
		opened->sprite = "season-open-" + std::to_string(tier);
		gifts = std::exchange(Data::boxGift, Rewards());
		HoldFor(node, gifts);
		animationObj->playAnimator("get_reward_kbx_scale");
		Audio::PlayEffect(Data::SOUND_DROP_BOX);
	}
	void OnShowDone(Args)
	{
		constexpr float PATIENCE = 1;
		CallIn(&Competitionboxrewards::autoOpenBox, PATIENCE);
	}
	void autoOpenBox() { OnOpenBox(true); }
	void manualOpenBox() { OnOpenBox(false); }
	void OnShowItem(Args)
	{
		Audio::PlayEffect(Data::SOUND_CHEST_ITEM);
		ShowReward(gifts, {});
	}
	// From now on its time runs.
	void OnOpenDone(Args)
	{
		btnClose->SetActive(true);
		GameRewardView::OnStart();
	}

	Ref<Image> closed, opened;
	Ref<Node> btnOpen, btnClose;
	Ref<LuckyCardAnim> animationObj;

private:
	void OnOpenBox(bool isAuto)
	{
		if(std::exchange(isOpen, true))
			return;
		Cancel(&Competitionboxrewards::autoOpenBox);
		btnOpen->SetActive(false);
		Audio::PlayEffect(Data::SOUND_CHEST_OPEN);
		(isAuto ? Competitionbi::autoOpenBoxBI : Competitionbi::manualOpenBoxBI)(Data::done.seasonVersion, Data::done.Rank());
		animationObj->playAnimator("get_reward_kbx_open");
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
	FIELDS(medal, medals, rankNum, rewardDesc, rewards);
	METHODS(OnBtnCollect);
	HEARS("competition_get_finish_rank_reward", OnClose);
	HEARS("competition_get_reward_fail", onGetRewardFail);
}
REFLECT(competitionGetBoxRewards, GameRewardView) {}
REFLECT(Competitionboxrewards, competitionGetBoxRewards)
{
	FIELDS(closed, opened, btnOpen, btnClose, animationObj);
	METHODS(manualOpenBox);
	HEARS("get_reward_kbx_scale_play_over", OnShowDone);
	HEARS("animation_play_stateone_over", OnShowItem);
	HEARS("get_reward_kbx_open_play_over", OnOpenDone);
}
}
