/*
 * Keeps the bet and spin parts of the bar in step with the model, and starts the spins that need
 * no tap. When the status is READY in automatic spins, or in free or bonus games, the next spin is
 * scheduled after a pause. The time of the last status change holds back offers and news.
 */
#include "SlotsGameUIBottom.h"

#include "ExtraSpinFlight.h"
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameUIBottom::OnStart()
{
	constexpr double REST_SECONDS = 6;
	// Ending the automatic spins refreshes the bar, which also cancels a spin that is still due.
	spinScript->onAutoSpinsEnded.Add({this, &SlotsGameUIBottom::FollowStatus});
	FollowGameType();
	NoticeQueue::BlockWhileBusy(node, [] { return SlotsModel::Inst().IsBusy() || SlotsModel::Inst().IsAutoSpin(); });
	// Offers and news wait until the player has paused for a while.
	NoticeQueue::BlockWhileBusy(
		node, [this] { return lastStatusTime && Time::GameTime() < *lastStatusTime + REST_SECONDS; }, NoticeQueue::ARRIVAL);
}

void SlotsGameUIBottom::OnEventGameStatusChanged()
{
	FollowStatus();
	const SlotsModel &model = SlotsModel::Inst();
	const bool isNextSpinPaid = !model.IsBusy() && !model.IsAutoSpin() && !model.state().hasOpenChoice;
	// Not before the first spin: the player has just come.
	if(lastStatusTime && isNextSpinPaid && Me::gold() < model.GetBetPower())
		EventCenter::Trigger("evt_slots_short_of_coins", {"slotEnd"});
}

// Nothing can be played until the server has sent the state again.
void SlotsGameUIBottom::OnStateIsStale()
{
	betScript->ShowBetButtons();
	spinScript->FollowStatus();
}

// A new level may open higher bets.
void SlotsGameUIBottom::OnLevelUp() { betScript->ShowBetButtons(); }

void SlotsGameUIBottom::OnExtraSpin(Vec3 from)
{
	// The callback raises the count only when the flight lands. The component stays on the
	// counter's node for the next flight.
	Go_specialLeft->GetOrAdd<ExtraSpinFlight>()->FlyFrom(from, {spinScript.Get(), &SlotsGameUIBottomSpin::AddSpin});
}

void SlotsGameUIBottom::FollowStatus()
{
	const SlotsModel &model = SlotsModel::Inst();
	SLOTS_GAME_STATUS status = model.GetGameStatus();
	SLOTS_GAME_TYPES type = model.GetGameType();
	const bool isNormal = type == NORMAL_GAME;

	// Stays empty until the first spin starts; from then on each status change renews it.
	if(status == STARTED || lastStatusTime)
		lastStatusTime = Time::GameTime();
	// NONE: a new state has arrived.
	if(status == STARTED || status == BACK_ERROR || status == NONE)
		hasFailed = status == BACK_ERROR;

	betScript->ShowBetButtons();
	// Has to come before SpinAgain, because it cancels a spin that is due.
	spinScript->FollowStatus();

	const bool spinsByItself = isNormal ? model.IsAutoSpin() : type == FREE_GAME || type == BONUS_GAME;
	// The flag set by BACK_ERROR outlasts the following READY, so a failed spin isn't repeated by
	// itself.
	if(status == READY && spinsByItself && !hasFailed)
		spinScript->SpinAgain(isNormal ? pauses.automatic : pauses.inFeature);
}

void SlotsGameUIBottom::FollowGameType()
{
	// The display is chosen first, because FollowStatus draws the buttons by it.
	spinScript->ShowCounter(SlotsModel::Inst().GetGameType() == FREE_GAME);
	FollowStatus();
}

REFLECT(SlotsGameUIBottom, Component)
{
	FIELDS(betScript, spinScript, Go_specialLeft);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
	ON_EVENT("evt_game_type_changed", FollowGameType);
	ON_EVENT("evt_state_is_stale", OnStateIsStale);
	ON_EVENT("evt_slots_level_up", OnLevelUp);
	ON_EVENT("EVT_LOCK_SPIN", OnLockSpin);
	ON_EVENT("EVT_UNLOCK_SPIN", OnUnlockSpin);
	HEARS(SpinPauses, OnPausesChosen);
	ON_EVENT("evt_bbg_game_particle_anim", OnExtraSpin);
}
}
