/*
 * Draws the player's standing in the contest from the statics of Competitiondata, so Refresh can
 * run on any event and simply redraws. A drop flies from the fish to this button, and its landing
 * comes back as an event that plays the cup, shows the gain and requests new figures.
 */
#include "Competitionbtn.h"

#include "Competitiondata.h"
#include "EventCenter.h"
#include "GameEffect.h"
#include "GameView.h"
#include "Popup.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

void Competitionbtn::OnStart()
{
	Refresh({});
	if(!Data::leftSeconds)
		Competitioncmd::getBaseInfo();
}

void Competitionbtn::showDrop(Args args)
{
	int fishId = args.At(0).As<int>(), count = args.At(1).As<int>();
	// Without GameEffect nothing can fly, so the landing is reported at once.
	if(!GameEffect::inst)
		return EventCenter::Trigger(Data::FLY_ON_POS_EVT, {count, 1});
	// A fish whose position is unknown lets the flight start at the origin.
	std::optional<Vec2> fish = GameView::inst ? GameView::inst->GetFishPosUI(fishId) : std::nullopt;
	Vec3 here = GameEffect::inst->node->ToLocal(node->WorldPos());
	GameEffect::inst->CompetitionFly(fish.value_or(Vec2{}), {here.x, here.y}, 0, count);
}

void Competitionbtn::flyOnPos(Args args)
{
	cupAni->Play("competitionIcon_collect");
	// Only a landing numbered 1 or less shows the count and asks the server; later ones just play
	// the cup.
	if(args.At(1).As<int>() > 1)
		return;
	cntObj->text = "+" + std::to_string(args.At(0).As<int>());
	numAnimator->Play("pearl_add_num");
	Competitioncmd::getBaseInfo();
}

void Competitionbtn::Refresh(Args)
{
	rankInfo->text = std::to_string(Data::curRank);
	rankTag->SetActive(Data::isCanShowRank() && Data::curRank > 0);
	progressObj->SetActive(bool(Data::taskReward));
	goldFrame->SetActive(Data::CanGetTaskReward() && Data::isCanShowRank());
	// A target of 0 leaves the bar empty instead of dividing by it.
	sliderObj->fillAmount = Data::progressTarget > 0 ? Data::progress / Data::progressTarget : 0;
	sliderObjText->text = Texts::Format("{0}/{1}", {Data::progress, Data::progressTarget});
}

void Competitionbtn::OnBtn()
{
	if(Data::status == Data::STATUS_OPEN)
		Popup::Show(Data::GetPrefabBundleType(), Data::isCanShowRank() ? "rank" : "main");
}

void Competitionbtn::OnGetReward()
{
	if(Data::CanGetTaskReward())
		Competitioncmd::getTaskReward();
	else
		OnBtn();
}

REFLECT(Competitionbtn, Component)
{
	FIELDS(rankInfo, rankTag, sliderObjText, sliderObj, progressObj, goldFrame, cupAni, numAnimator, cntObj);
	METHODS(OnBtn, OnGetReward);
	HEARS("show_competition_drop", showDrop);
	HEARS("competition_drop_fly_on_pos", flyOnPos);
	HEARS("competition_get_base_info", Refresh);
	HEARS("competition_get_rank_info", Refresh);
	HEARS("competition_update_rank_info", Refresh);
}
}
