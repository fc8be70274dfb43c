/*
 * The button of the season at a table: a ring of task progress with the player's rank and the item
 * to collect. Dropped items fly to it, and the first to land adds the number, redraws the button
 * and asks the server for fresh data. ShowSeason draws everything from Competitiondata, so it can
 * be called again whenever that changes. Changes of rank are told by a routine that waits for the
 * number to finish.
 */
#include "Competitionbtn.h"

#include "Competitionbi.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "SeasonItemLook.h"
#include "SeasonRanking.h"
#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/models/QuestGoal.h"
#include "client/player/PlayerSetting.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
void Competitionbtn::OnStart()
{
	if(!Competitiondata::season().leftSeconds)
		Competitioncmd::getBaseInfo();
	DropRing::OnStart();
	ShowSeason();
}

void Competitionbtn::OnBtn()
{
	if(Competitiondata::status() != Competitiondata::STATUS_OPEN)
		return;
	// A locked button still opens when a task reward is waiting; otherwise a bubble tells what
	// unlocks it.
	if(isLocked && !Competitiondata::CanGetTaskReward())
		return ShowBubble(LockReason());
	OpenRanking();
}

void Competitionbtn::OpenRanking()
{
	// Asked once, so that the report and the window agree. Opening "main" is not reported here.
	const bool isRanked = Competitiondata::isCanShowRank();
	if(isRanked)
		Competitionbi::activeOpenRank();
	Popup::Show(Competitiondata::GetPrefabBundleType(), isRanked ? "rank" : "main");
}

void Competitionbtn::showDrop(const PropsDropped &dropped) { DropItems(dropped.fishId, dropped.count); }

void Competitionbtn::flyOnPos(const CompetitionItemLanded &prop)
{
	cupAni->Play("competitionIcon_collect");
	// The cup moves for each item that lands, but the number is added once. With a count of 5, the
	// first landing adds all 5 and later ones stop here.
	if(prop.landed > 1)
		return;
	showAddNumText->AddNum(propIcon->sprite, prop.count);
	ShowSeason();
	Competitioncmd::getBaseInfo();
}

void Competitionbtn::OnQuestNext(const Text &goal)
{
	if(goal == QuestGoal::SEASON)
		OnBtn();
}

void Competitionbtn::FlyItems(Vec2 from, int count)
{
	Audio::PlayEffect(Competitiondata::SOUND_DROP_ITEM);
	GameEffect::CompetitionFly(FlightLayer(), from, PositionInFlightLayer(), count);
}

// Needs a rank as well as a finished task, as a rank of 0 means none.
bool Competitionbtn::IsClaimable() const { return Competitiondata::CanGetTaskReward() && Competitiondata::ShownRank(); }

Text Competitionbtn::LockReason() const
{
	return Texts::Format(Config::Str("string_season_raise_bet"), SeasonItemLook::Name(Competitiondata::season().type));
}

void Competitionbtn::ShowSeason()
{
	ShowRank(Competitiondata::ShownRank());
	propIcon->sprite = SeasonItemLook::Icon(Competitiondata::season().type);
	ShowTask({
		.collected = Competitiondata::rewardProgress().progress,
		.needed = Competitiondata::rewardProgress().progressTarget,
		.reward = Competitiondata::ranking().taskReward ? Competitiondata::ranking().taskReward->name : "",
	});
	// A locked or closed season is not marked as seen, so a later call can still announce it.
	if(Competitiondata::status() == Competitiondata::STATUS_OPEN && !isLocked)
		AnnounceSeason();
}

void Competitionbtn::ShowRank(int rank)
{
	rankTag->SetActive(rank > 0);
	rankInfo->text = "#" + to_string(rank);
	const int lastRank = exchange(shownRank, rank);
	// Going from 12 to 8 is told. The first rank after 0, the loss of a rank and an unchanged rank
	// are not.
	if(!lastRank || !rank || lastRank == rank)
		return;
	// Drops a change that still waits or plays. If 12 to 8 is waiting when 5 arrives, only 8 to 5
	// is told.
	Stop(&Competitionbtn::TellRankChange);
	Run(&Competitionbtn::TellRankChange, lastRank, rank);
}

// After the items that have brought it: both are told in one place.
Routine Competitionbtn::TellRankChange(int from, int to)
{
	co_await Until([this] { return !showAddNumText->IsAdding(); });
	rankAnim->Show(from, to);
	// A smaller number is a better rank, so 12 to 8 plays the upgrade and 8 to 12 just shows the
	// change.
	if(to < from)
		cupAni->Play("competitionIcon_upgrade");
}

void Competitionbtn::AnnounceSeason()
{
	const PlayerSetting announced{"SEASON_SEEN_"};
	// One setting holds the last version announced, so any other version counts as new.
	if(announced.GetInt() == Competitiondata::season().seasonVersion)
		return;
	announced.SetInt(Competitiondata::season().seasonVersion);
	// The condition goes along with the text, since the season may have closed by the time it is
	// evaluated.
	Announce(Texts::Format(Config::Str("string_season_new"), SeasonItemLook::Name(Competitiondata::season().type)),
		[] { return Competitiondata::status() == Competitiondata::STATUS_OPEN; });
}

REFLECT(Competitionbtnfillanim, TaskProgress) {}

REFLECT(Competitionbtn, DropRing)
{
	FIELDS(rankInfo, rankTag, cupAni, rankAnim);
	METHODS(OnBtn);
	HEARS(PropsDropped, showDrop);
	HEARS(CompetitionItemLanded, flyOnPos);
	ON_EVENT("competition_get_base_info", refreshUI);
	ON_EVENT("competition_update_rank_info", refreshUI);
	ON_EVENT("EVT_FORTUNE_QUEST_NEXT", OnQuestNext);
}
}
