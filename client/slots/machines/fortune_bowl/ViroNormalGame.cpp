/*
 * Lets wilds throw ingots into the bowl and later bursts it. The throwing runs beside the action
 * queue: PlayFlyYuanBaoAnim starts it and lets the queue go on at once, but notes in lastIngotTime
 * when the last ingot will land. EnterFortuneGame waits for that moment before the burst, however
 * much of the flight is left. The jackpot covers are separate and depend on the bet alone.
 */
#include "ViroNormalGame.h"

#include "ViroModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsEffect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float INGOT_INTERVAL_SECONDS = 0.09f;
	constexpr float INGOT_SECONDS = 0.5f;
	constexpr float BURST_SECONDS = 3;
}

void ViroJackpots::CoverJackpots()
{
	const int64_t bet = SlotsModel::Inst().GetBetPower();
	miniMask->SetActive(bet < ViroModel::BOWL_MINI_BET);
	minorMask->SetActive(bet < FortuneBowlRules::MINOR_BET);
	majorMask->SetActive(bet < FortuneBowlRules::MAJOR_BET);
	grandMask->SetActive(bet < FortuneBowlRules::GRAND_BET);
}

// At the lowest bets wilds throw no ingots.
void ViroNormalGame::PlayFlyYuanBaoAnim()
{
	if(int ingots = ViroModel::GetYuanBaoCount()) {
		// The first ingot leaves at once, so 3 ingots have 2 intervals between them: 0.5 + 0.09 *
		// 2 = 0.68 seconds.
		lastIngotTime = Time::GameTime() + INGOT_SECONDS + INGOT_INTERVAL_SECONDS * float(ingots - 1);
		Run(&ViroNormalGame::GenerateYuanBao);
	}
	StartNextAction();
}

Routine ViroNormalGame::GenerateYuanBao()
{
	int count = ViroModel::GetYuanBaoCount();
	// The bowl's brim and the wilds' places are read before the first wait, so later ingots keep
	// the same path even if the reels have begun to turn.
	const Vec3 brim = jbp_anim->node->ToWorld({0, 24, 0});
	vector<Vec3> wilds;
	for(Ref<ReelSymbol> wild : SymbolsWith(ViroDefine::SYMBOL_WILD))
		wilds.push_back(wild->node->WorldPos());

	MachineSounds::Play("EFFECT_YUANBAO_FLY");
	for(int i = 0; i < count; ++i) {
		for(Vec3 wild : wilds)
			MachineEffects::FlyInArc(ingot, node, wild, brim, INGOT_SECONDS);
		co_await Seconds(INGOT_INTERVAL_SECONDS);
	}

	// The loop has already waited one interval after the last throw, so only 0.41 of the 0.5
	// seconds of flight remain.
	co_await Seconds(INGOT_SECONDS - INGOT_INTERVAL_SECONDS);
	MachineSounds::Play("EFFECT_YUANBAO_LANDS");
	jbp_anim->Play(count > ViroModel::MIN_INGOTS ? "2tiao" : "1tiao");
}

// The last ingots make the bowl burst, which leads into the fortune game.
Routine ViroNormalGame::EnterFortuneGame()
{
	show.Begin();
	// If the ingots have landed already, the difference is negative and the pause becomes 0.
	co_await show.Pause(max(0.f, float(lastIngotTime - Time::GameTime())));
	// Ends the throwing before the burst, so that its hop can't replace the burst animation.
	Stop(&ViroNormalGame::GenerateYuanBao);
	if(!show.IsSkipped()) {
		jbp_anim->Play("3luoxia");
		MachineSounds::Play("EFFECT_BOWL_BURSTS");
		SlotsEffect::ShakeFor({.seconds = 1.4f, .strength = 7});
		vibrate->Vibrate();
		co_await show.Pause(BURST_SECONDS);
	}
	// A skipped show gets here, too: the bowl must return to rest and the queue must go on in both
	// cases.
	show.End();
	jbp_anim->Play("rest");
	StartNextAction();
}

REFLECT(ViroNormalSymbol, ReelSymbol) {}

REFLECT(ViroJackpots, Component)
{
	FIELDS(miniMask, minorMask, majorMask, grandMask);
	ON_EVENT("evt_bet_power_changed", CoverJackpots);
}

REFLECT(ViroNormalGame, ReelGame)
{
	FIELDS(jbp_anim, ingot);
	ON_EVENT(VIRO_EVENT_TYPE::EVT_FLY_YUANBAO, PlayFlyYuanBaoAnim);
	ON_EVENT(VIRO_EVENT_TYPE::EVT_SCATTER_WIN_EFFECT, OnEventShowWinScatterAnim);
	ON_EVENT(VIRO_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME, OnEventTriggerFortuneGame);
}
}
