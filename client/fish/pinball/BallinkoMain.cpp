#include "BallinkoMain.h"

#include "Ballinko.h"
#include "PinballSender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/store/CouponSale.h"
#include "client/tables/Readable.h"
#include "client/ui/ActivityUtils.h"
#include "client/ui/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *MUSIC = "activity_free_coin_effect";
	constexpr float OFFER_DELAY_SECONDS = 2;
}

void BallinkoView::OnShow(Args args) { Open(args.At(0).ToText() == Ballinko::PRO_BOARD ? "ballinko_heat_pro" : "ballinko_heat"); }

void BallinkoView::OnShowPro(Args)
{
	if(Ballinko::ballinkoType == Ballinko::Pro)
		Open("ballinko_heat_pro");
	else
		NetSender::RequestPinball();
}

void BallinkoView::OnBought(Args) { NetSender::RequestPinball(); }

void BallinkoView::Resume()
{
	if(Ballinko::isSocketReconnect)
		NetSender::SendBallInkoHeatProInfo(true);
}

void BallinkoView::OnFetched() { Popup::Show(Ballinko::BUNDLE, window); }

void BallinkoView::Open(const char *templateName)
{
	window = templateName;
	ActivityUtils::OpenAfterDownload({this, &BallinkoView::OnFetched});
}

void PinballWindow::OnStart()
{
	Audio::PauseMusic();
	Audio::PlayEffect(MUSIC);
}

void PinballWindow::OnReward(Args) { Asset::LoadPrefab(node, Ballinko::BUNDLE, "ballinko_pro_reward"); }

void PinballWindow::OnPaidEffect(Args)
{
	if(!Ballinko::CanAffordProBalls())
		return CloseWindow();
	ani->Play("a_ballinko_jinjie");
	Audio::PlayEffect("activity_ballinkoheat_change_topro");
	CallIn(&PinballWindow::ShowOffer, OFFER_DELAY_SECONDS);
}

void PinballWindow::OnHide()
{
	Audio::StopEffect(MUSIC);
	Audio::ContinueMusic();
}

void PinballWindow::ShowOffer()
{
	if(!ballinkoTip)
		ballinkoTip = Asset::LoadPrefab(node, Ballinko::BUNDLE, "ballinko_tip");
}

// The golden-ball window may have replaced this one and still needs the model.
void BallinkoMain::OnHide()
{
	PinballWindow::OnHide();
	if(Ballinko::ballinkoType == Ballinko::Normal)
		Ballinko::Release();
}

void BallinkoProMain::OnStart()
{
	PinballWindow::OnStart();
	ShowGame();
	Ballinko::ForgetReconnect();
	if(Ballinko::TakeOfferDue())
		ShowOffer();
}

void BallinkoProMain::OnPaidEffect(Args args)
{
	if(Ballinko::pro().type == PinballGame::PAID)
		return CloseWindow();
	PinballWindow::OnPaidEffect(args);
}

void BallinkoProMain::OnShowPro(Args) { ShowGame(); }

void BallinkoProMain::OnNoFree(Args) { board->InitView(); }

void BallinkoProMain::OnConnectionChanged(Args)
{
	Ballinko::KeepForReconnect();
	Destroy(node);
}

void BallinkoProMain::ShowGame()
{
	const bool isPaid = Ballinko::pro().type == PinballGame::PAID;
	ani->Play(isPaid ? "a_ballinko_heat_pro" : "a_ballinko_heat_normal");
	if(isPaid)
		Audio::PlayEffect("activity_ballinkoheat_pro_inter");
	board->InitView();
}

void BallinkoReward::OnStart()
{
	constexpr float COUNT_SECONDS = 0.8f;
	// The game only goes on after a confirmation.
	DelBackKey();
	Audio::PlayEffect("reward");
	const int64_t coins = Ballinko::CurrentGame().coins;
	textChip->Roll(coins, COUNT_SECONDS);
	hill->SetActive(GameReward::AreManyCoins(coins));
}

// Lets the lobby show its next notice.
void BallinkoReward::OnHide()
{
	if(!Where::IsAtTable())
		EventCenter::Trigger("check_pop_notice");
}

void BallinkoReward::Confirm()
{
	EventCenter::Trigger("evt_ballinko_show_paid_effect");
	Destroy(node);
}

void BallinkoProReward::OnStart()
{
	BallinkoReward::OnStart();
	const bool isPro = Ballinko::ballinkoType == Ballinko::Pro;
	const auto prizes = isPro ? Ballinko::TakeFilledPrizes() : map<int32_t, int64_t>();
	auto prize = prizes.begin();

	for(auto [cell, icon, count] : {tuple{re1, reward1, num1}, {re2, reward2, num2}}) {
		cell->SetActive(prize != prizes.end());
		if(prize == prizes.end())
			continue;
		icon->sprite = Ballinko::IconOf(prize->first);
		count->text = Readable::CountOf(prize->first, prize->second);
		++prize;
	}

	if(isPro && Ballinko::pro().type == PinballGame::FREE)
		NetSender::SendBallInkoHeatProNoFree(Ballinko::proProductId());
}

void BallinkoProUnlock::OnStart()
{
	DelBackKey();
	price->text = Numbers::Format(Ballinko::proPrice);
	int64_t highest = 0;
	for(int64_t prize : Ballinko::pro().buckets)
		highest = max(highest, prize);
	best->node->SetActive(highest > 0);
	best->text = Texts::Format(Config::Str("string_pinball_best"),
		{Numbers::Format(highest), to_string(GameRules::GOLDEN_BALLS_PER_PURCHASE)});

	const auto &[prizeA, prizeB, prizeC] = Ballinko::pro().prizes;
	for(auto [icon, reward] : {pair{reward1, prizeA.reward}, {reward2, prizeB.reward}}) {
		if(reward)
			icon->sprite = Ballinko::IconOf(reward->itemId);
	}
	ballinkoBall1->ShowPro(prizeA.hits);
	ballinkoBall2->ShowPro(prizeB.hits);
	ballinkoBall3->ShowPro(prizeC.hits);
	tip1->SetActive(prizeA.hits > 0);
	tip2->SetActive(prizeB.hits > 0);
}

void BallinkoProUnlock::OnBtnOK()
{
	CouponSale::Offer({.order = Ballinko::proProductId(),
						  .name = "幸运弹球",
						  .price = Ballinko::proPrice,
						  .subject = {.picture = "pinball-ball"}},
		"string_xiaohaodianquanxingyuntanqiu");
	EventCenter::Trigger("evt_ballinko_pro_start");
}

void BallinkoProUnlock::OnBtnCancel()
{
	Ballinko::ForgetReconnect();
	EventCenter::Trigger("evt_ballinko_close");
	CloseWindow();
}

void PinballPage::OnBtnPlay()
{
	Ballinko::ExpectGame();
	NetSender::SendBallInkoHeatInfo();
}

void PinballPage::OnBtnGolden()
{
	Ballinko::ExpectGame();
	NetSender::RequestPinball();
}

void PinballPage::ShowButtons()
{
	const bool hasBalls = GameNotify::GetNotify("pinball");
	btnPlay->SetActive(hasBalls);
	played->SetActive(!hasBalls);
}

REFLECT(BallinkoView, Component)
{
	ON_EVENT("evt_ballinko_show", OnShow);
	ON_EVENT("evt_ballinko_show_pro", OnShowPro);
	ON_EVENT("evt_ballinko_buy_result", OnBought);
	ON_EVENT("socket_connect_success", OnConnected);
}

REFLECT(PinballWindow, WindowBase)
{
	FIELDS(ani);
	ON_EVENT("evt_ballinko_show_reward", OnReward);
	ON_EVENT("evt_ballinko_show_paid_effect", OnPaidEffect);
	ON_EVENT("evt_ballinko_show_pro", OnShowPro);
	ON_EVENT("evt_ballinko_close", OnClose);
}

REFLECT(BallinkoMain, PinballWindow) {}

REFLECT(BallinkoProMain, PinballWindow)
{
	FIELDS(board);
	ON_EVENT("evt_ballinko_show_nofree", OnNoFree);
	ON_EVENT("socket_connect_success", OnConnectionChanged);
	ON_EVENT("socket_connect_failed", OnConnectionChanged);
}

REFLECT(BallinkoReward, WindowBase)
{
	FIELDS(textChip, hill);
	METHODS(OnBtnReceive);
}

REFLECT(BallinkoProReward, BallinkoReward)
{
	FIELDS(re1, re2, reward1, reward2, num1, num2);
	METHODS(OnBtnOK);
}

REFLECT(BallinkoProUnlock, WindowBase)
{
	FIELDS(reward1, reward2, price, best, tip1, tip2, ballinkoBall1, ballinkoBall2, ballinkoBall3);
	METHODS(OnBtnOK, OnBtnCancel);
	ON_EVENT("evt_ballinko_show_pro", OnShowPro);
}

REFLECT(PinballPage, Component)
{
	FIELDS(btnPlay, played);
	METHODS(OnBtnPlay, OnBtnGolden);
	ON_EVENT("game_notify", OnNotify);
}
}
