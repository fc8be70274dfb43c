/*
 * The window of a running pinball game replaces the background music with its own sound, and
 * events from the board, the reward window and the server drive it from there. After the reward is
 * confirmed, OnPaidEffect either closes the window or plays a transition and then opens the offer
 * of golden balls. The Pro window stays open when a bought game arrives and redraws its board from
 * the model.
 */
#include "BallinkoMain.h"

#include "Ballinko.h"
#include "client/View.h"

namespace Rivu {
namespace {
	constexpr const char *MUSIC = "activity_free_coin_effect";
}

void BallinkoWindow::OnStart()
{
	Audio::PauseMusic();
	Audio::PlayEffect(MUSIC);
}

void BallinkoWindow::OnReward() { Asset::LoadPrefab(node, Ballinko::BUNDLE, "ballinko_pro_reward"); }

void BallinkoWindow::OnPaidEffect()
{
	if(!Ballinko::CanAffordProBalls())
		return CloseWindow();
	ani->Play("a_ballinko_jinjie");
	Audio::PlayEffect("activity_ballinkoheat_change_topro");
	// The offer waits for the length of the clip, or it would cover the transition.
	CallIn(&BallinkoWindow::ShowOffer, ani->ClipLength("a_ballinko_jinjie"));
}

void BallinkoWindow::OnHide()
{
	Audio::StopEffect(MUSIC);
	Audio::ContinueMusic();
}

void BallinkoWindow::ShowOffer()
{
	// OnStart and OnPaidEffect can both lead here, so an open offer is kept instead of loading a
	// second one over it.
	if(!ballinkoTip)
		ballinkoTip = Asset::LoadPrefab(node, Ballinko::BUNDLE, "ballinko_tip");
}

// The golden-ball window may have replaced this one and still needs the model.
void BallinkoMain::OnHide()
{
	BallinkoWindow::OnHide();
	if(Ballinko::ballinkoType() == Ballinko::Normal)
		Ballinko::Release();
}

void BallinkoProMain::OnStart()
{
	BallinkoWindow::OnStart();
	ShowGame();
	Ballinko::ForgetReconnect();
	// Without balls only a resumed game opens: it goes on if the player buys golden ones.
	if(Ballinko::pro().balls <= 0)
		ShowOffer();
}

void BallinkoProMain::OnPaidEffect()
{
	// A game with golden balls has nothing further to offer, so its confirmed reward ends it.
	if(Ballinko::pro().type == BallinkoInfo::PAID)
		return CloseWindow();
	BallinkoWindow::OnPaidEffect();
}

void BallinkoProMain::OnShowPro() { ShowGame(); }

void BallinkoProMain::OnNoFree() { board->InitView(); }

void BallinkoProMain::OnConnectionChanged()
{
	Ballinko::KeepForReconnect();
	Destroy(node);
}

void BallinkoProMain::ShowGame()
{
	const bool isPaid = Ballinko::pro().type == BallinkoInfo::PAID;
	ani->Play(isPaid ? "a_ballinko_heat_pro" : "a_ballinko_heat_normal");
	if(isPaid)
		Audio::PlayEffect("activity_ballinkoheat_pro_inter");
	board->InitView();
}

REFLECT(BallinkoWindow, WindowBase)
{
	FIELDS(ani);
	ON_EVENT("evt_ballinko_show_reward", OnReward);
	ON_EVENT("evt_ballinko_show_paid_effect", OnPaidEffect);
	ON_EVENT("evt_ballinko_show_pro", OnShowPro);
	ON_EVENT("evt_ballinko_close", CloseWindow);
}

REFLECT(BallinkoMain, BallinkoWindow) {}

REFLECT(BallinkoProMain, BallinkoWindow)
{
	FIELDS(board);
	ON_EVENT("evt_ballinko_show_nofree", OnNoFree);
	ON_EVENT("socket_connect_success", OnConnectionChanged);
	ON_EVENT("socket_connect_failed", OnConnectionChanged);
}
}
