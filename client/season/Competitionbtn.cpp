#include "Competitionbtn.h"

#include "Competitionbi.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "GameEffect.h"
#include "Popup.h"
#include "SeasonRanking.h"
#include "Settings.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

void Competitionbtn::OnStart()
{
	if(!Data::leftSeconds)
		Competitioncmd::getBaseInfo();
	DropRing::OnStart();
	refreshUI({});
}

void Competitionbtn::refreshUI(Args)
{
	bool isRanked = Data::isCanShowRank() && Data::curRank > 0;
	rankTag->SetActive(isRanked);
	rankInfo->text = "#" + std::to_string(Data::curRank);
	if(int32_t before = std::exchange(shownRank, isRanked ? int32_t(Data::curRank) : 0); before && shownRank && before != shownRank) {
		rankAnim->Show(before, shownRank);
		if(shownRank < before)
			cupAni->Play("competitionIcon_upgrade");
	}
	propIcon->sprite = Data::PropIcon(Data::type);
	ShowTask(Data::progress, Data::progressTarget, Data::taskReward ? Data::taskReward.At("name").ToText() : "",
		Data::CanGetTaskReward() && isRanked);
	Text key = "SEASON_SEEN_" + std::to_string(Data::userId);
	if(Data::status != Data::STATUS_OPEN || isLocked || Settings::GetInt(key) == Data::seasonVersion)
		return;
	Settings::SetInt(key, Data::seasonVersion);
	Hint(Texts::Format(Config::Str("string_season_new"), Data::PropName(Data::type)), [] { return Data::status == Data::STATUS_OPEN; });
}

Text Competitionbtn::WhyLocked() const { return Texts::Format(Config::Str("string_season_raise_bet"), Data::PropName(Data::type)); }

void Competitionbtn::showDrop(Args args) { DropItems(args.At(0).As<int>(), args.At(1).As<int>()); }

void Competitionbtn::Fly(Vec2 from, int count)
{
	Audio::PlayEffect(Data::SOUND_DROP_ITEM);
	GameEffect::CompetitionFly(FlightLayer(), from, PlaceInFlightLayer(), count);
}

void Competitionbtn::flyOnPos(Args args)
{
	cupAni->Play("competitionIcon_collect");
	if(args.At(1).As<int>() > 1)
		return;
	int count = args.At(0).As<int>();
	showAddNumText->AddNum(count);
	Data::Collect(count);
	Competitioncmd::getBaseInfo();
}

void Competitionbtn::OnBtn()
{
	if(Data::status != Data::STATUS_OPEN)
		return;
	if(isLocked && !Data::CanGetTaskReward())
		return ShowTip(WhyLocked());
	Open();
}

void Competitionbtn::Open()
{
	if(!Data::isCanShowRank())
		return void(Popup::Show(Data::GetPrefabBundleType(), "main"));
	Competitionbi::activeOpenRank();
	Popup::Show(Data::GetPrefabBundleType(), "rank");
}

void Competitionbtn::OnQuestNext(Args args)
{
	if(args.At(0).ToText() == "Competition")
		OnBtn();
}

REFLECT(Competitionbtnfillanim, TaskProgress) {}

REFLECT(Competitionbtn, DropRing)
{
	FIELDS(rankInfo, rankTag, cupAni, rankAnim);
	METHODS(OnBtn);
	ON_EVENT("show_competition_drop", showDrop);
	ON_EVENT("competition_drop_fly_on_pos", flyOnPos);
	ON_EVENT("competition_get_base_info", refreshUI);
	ON_EVENT("competition_update_rank_info", refreshUI);
	ON_EVENT("EVT_FORTUNE_QUEST_NEXT", OnQuestNext);
}
}
