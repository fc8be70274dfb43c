/*
 * Spins the wheel for a bought pack and hands out the coins. OnStart asks the server for the draw,
 * with retries; "dole_win" then starts the first spin in OnWin, and OnReelStopped leads on to a
 * second spin or to the end. There the total rolls up, the button appears and a countdown collects
 * the prize. `phase` carries this order, and keeps a repeated event from running its step twice.
 */
#include "DoleWin.h"

#include "DoleData.h"
#include "DoleSender.h"
#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/rewards/GameReward.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/requests/RequestRetry.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float COUNT_SECONDS = 0.8f;

	// On the small wheels of the offer the numbers fill their segments along the radius. On the great one there is room for them to
	// stand upright below the pointer.
	void SetUpright(Ref<Node> wheel)
	{
		constexpr float FONT_SIZE = 26, RADIUS = 172;
		for(Ref<Label> number : wheel->FindAll<Label>()) {
			number->fontSize = FONT_SIZE;
			number->node->localEuler = {};
			number->node->localPos.y = RADIUS;
		}
	}
}

void DoleWin::OnStart()
{
	LobbyPopGifts::ClearPops();
	for(Ref<Node> part : {btnGet, effect1, effect2})
		part->SetActive(false);
	if(!DoleData::buyGift())
		return CloseWindow();

	// The amount is taken over now, because BookWin clears the bought pack before OnWin runs.
	gold->text = Numbers::Format(DoleData::buyGift()->gold);
	total->Set(DoleData::buyGift()->gold);
	extra->text = "";
	DoleReel::ShowDesign(reelRoot, *DoleData::buyGift());
	SetUpright(reelRoot);

	DelBackKey();
	RequestRetry::SendWithRetries(node, {this, &DoleWin::SendRequest}, {this, &DoleWin::CloseWindow});
}

void DoleWin::OnHide() { NetSender::RequestWheelOffer(); }

void DoleWin::OnWin()
{
	// A repeated answer must not restart a wheel that already turns.
	if(phase != AWAITS_DRAW)
		return;

	RequestRetry::StopRetrying(node);
	if(!DoleData::win() || DoleData::win()->goldTotal < 1) {
		MessageTip::ShowText("string_neibucuowu");
		return CloseWindow();
	}

	// A copy, so the later steps keep their sectors and multiples even if DoleData is cleared or
	// overwritten meanwhile.
	win = *DoleData::win();
	phase = FIRST_SPIN;
	GameReward::ShowAfter(node, DoleData::rewards(), win.artifactAddition);
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	ShowExtra();
	reel->Reel(win.index[0]);
}

void DoleWin::OnReelStopped()
{
	constexpr float END_SECONDS = 0.5f;
	effect2->SetActive(true);
	// The right side still reads the old phase: the first stop goes on to SECOND_SPIN if another
	// spin is due, and any other stop means WON.
	phase = phase == FIRST_SPIN && HasSecondSpin() ? SECOND_SPIN : WON;
	ShowExtra();

	if(phase == SECOND_SPIN) {
		anim->Play("dole_win_again");
		// Adds the first bonus to the coins shown: 1000 with a multiple of 0.5 roll up to 1500.
		total->Roll(llround(double(total->Amount()) * (1 + double(win.multiple[0]))), COUNT_SECONDS);
		CallIn(&DoleWin::TurnAgain, anim->ClipLength("dole_win_again"));
	}
	else {
		effect1->SetActive(true);
		CallIn(&DoleWin::ReelEnd, END_SECONDS);
	}
}

void DoleWin::OnRewardSeen()
{
	// Ignores the event until Collect has shown this window's reward.
	if(phase != COLLECTED)
		return;
	CloseWindow();
	// The offer opens again while it lasts.
	if(DoleData::IsRunning())
		NS_SLOTS::GiftActionDeal::Open();
}

void DoleWin::SendRequest() { NetSender::DoleLottery(); }

// The bonus of each spin; spins to come show a question mark.
void DoleWin::ShowExtra()
{
	// Compares phases by their order, so the enum must list them in the order of play.
	auto bonus = [&](int spin, Phase after) { return phase >= after ? DoleReel::BonusText(win.multiple[spin]) : "+?"; };
	extra->text = bonus(0, SECOND_SPIN) + (HasSecondSpin() ? "   " + bonus(1, WON) : "");
}

void DoleWin::TurnAgain()
{
	// Hidden here so that the next stop can show it again.
	effect2->SetActive(false);
	NS_SLOTS::SlotsAudio::PlayEffect("wheel_spin");
	reel->Reel(win.index[1]);
}

void DoleWin::ReelEnd()
{
	// The final amount is the server's total, not a product worked out here.
	total->Roll(win.goldTotal, COUNT_SECONDS);
	NS_SLOTS::SlotsAudio::PlayEffect("signin_result_score_sfx");
	CallIn(&DoleWin::ShowGet, COUNT_SECONDS + 0.1f);
}

// The prize is claimed automatically after a countdown.
void DoleWin::ShowGet()
{
	btnGet->SetActive(true);
	countdown->text = to_string(secondsLeft);
	CallEvery(&DoleWin::Tick, 1);
}

void DoleWin::Tick()
{
	if(--secondsLeft < 1)
		return Collect();
	countdown->text = to_string(secondsLeft);
}

void DoleWin::Collect()
{
	// Only the first call gets past this line, so a second one shows no second reward.
	if(exchange(phase, COLLECTED) == COLLECTED)
		return;
	Cancel(&DoleWin::Tick);
	btnGet->SetActive(false);
	GameReward::ShowReward(DoleData::rewards(), win.artifactAddition);
}

REFLECT(DoleWin, WindowBase)
{
	FIELDS(anim, reel, reelRoot, btnGet, effect1, effect2, gold, extra, countdown, total);
	METHODS(OnReelStopped, OnBtnGet);
	ON_EVENT("dole_win", OnWin);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
}
}
