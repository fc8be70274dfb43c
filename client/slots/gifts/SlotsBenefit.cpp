/*
 * Offers free coins to a player who has run out, by a widget with a countdown and by the views
 * that create and remove it. A view builds the widget at its start and again on "show_alms", and
 * destroys it once the player has coins or the benefit is paid. The view at a machine also
 * requests free coins itself, when the next spin cannot be paid or a new day begins.
 */
#include "SlotsBenefit.h"

#include "client/View.h"
#include "client/net/CommonSender.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/FreeCoinsHint.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/store/offers/LobbyPopGifts.h"

using namespace std;

namespace NS_SLOTS {
void SlotsBenefitWidget::OnStart() { CallNowAndEvery(&SlotsBenefitWidget::Tick, 1); }

void SlotsBenefitWidget::Claim()
{
	if(Benefit::CanClaim())
		NetSender::RequestSubsidyLobby();
}

void SlotsBenefitWidget::Tick()
{
	const int secondsLeft = Benefit::getAlmsLeftTime();
	const bool isUsedUp = Benefit::bankRuptType() == Benefit::USEUP;
	const bool isWaiting = !isUsedUp && secondsLeft > 0;
	auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + to_string(number); };

	// 75 seconds read "01:15".
	text_time_count->text = twoDigits(secondsLeft / 60) + ":" + twoDigits(secondsLeft % 60);
	go_count_down->SetActive(isWaiting);
	text_tips->node->SetActive(!isWaiting);
	text_tips->text = Config::Str(isUsedUp ? "string_benriyiliangqu" : "string_dianjilingqu");
	gold->Get<Animator>()->Play(!isUsedUp && !isWaiting ? "bob" : "rest");
	// The ticking ends for good here. A later countdown needs a new widget, which ShowWidget()
	// creates and whose OnStart() ticks again.
	if(!isWaiting)
		Cancel(&SlotsBenefitWidget::Tick);
}

void SlotsBenefitGame::OnBtnReceive()
{
	if(Benefit::CanClaim())
		return Claim();
	// If the coins cannot be claimed, they are either used up for the day, which shows a hint, or
	// still counting down, which leads to the store.
	if(Benefit::bankRuptType() == Benefit::USEUP)
		return FreeCoinsHint::Show();
	LobbyPopGifts::OpenStore(ShopType::CHIP);
	BI::Report(POP_SHOP_DOLE);
}

void SlotsBenefitHallView::OnCoinsChanged(const CoinsChanged &changed)
{
	// Coins of other players are ignored, and a gain that still leaves the player bankrupt keeps
	// the widget.
	if(widget && changed.userId == Me::userId() && !Benefit::isBankrupt())
		Destroy(widget);
}

void SlotsBenefitHallView::OnPaid(const BenefitClaimed &claimed)
{
	if(!widget || claimed.userId != Me::userId())
		return;
	// The flight takes the widget as its argument, so it has to begin before the widget is
	// destroyed.
	SlotsEffectGoldFly::ToWallet(widget, {});
	Destroy(widget);
}

bool SlotsBenefitHallView::IsShown() const { return !Where::IsAtMachine() && Benefit::IsOffered(); }

void SlotsBenefitHallView::ShowWidget()
{
	// An old widget goes at once, even if no new one follows, so two never stand in the same
	// place.
	if(widget)
		DestroyNow(widget);
	if(IsShown())
		widget = Asset::LoadPrefab(node, "slots_benefit", TemplateName());
}

void SlotsBenefitGameView::OnStatusChanged()
{
	const SlotsModel &model = SlotsModel::Inst();
	// With another game type or an open choice, the next spin is not taken as a paid one, so a
	// lack of gold does not matter yet.
	const bool isNextSpinPaid = model.GetGameStatus() == READY && model.GetGameType() == NORMAL_GAME && !model.state().hasOpenChoice;
	// The last check stops further requests once the player counts as bankrupt, since the status
	// changes again and again during play.
	if(isNextSpinPaid && !model.bets().HighestFor(Me::gold()) && !Benefit::isBankrupt())
		NetSender::SendLoginBenefit();
}

// A new day brings new free coins.
void SlotsBenefitGameView::OnNextDay()
{
	if(Benefit::isBankrupt())
		NetSender::SendLoginBenefit();
}

bool SlotsBenefitGameView::IsShown() const { return Benefit::isBankrupt(); }

REFLECT(SlotsBenefitWidget, Component) { FIELDS(gold, go_count_down, text_time_count, text_tips); }
REFLECT(SlotsBenefitHall, SlotsBenefitWidget) { METHODS(OnBtnGetBenefit); }
REFLECT(SlotsBenefitGame, SlotsBenefitWidget) { METHODS(OnBtnReceive); }

REFLECT(SlotsBenefitHallView, Component)
{
	ON_EVENT("show_alms", ShowWidget);
	HEARS(CoinsChanged, OnCoinsChanged);
	HEARS(BenefitClaimed, OnPaid);
}

REFLECT(SlotsBenefitGameView, SlotsBenefitHallView)
{
	ON_EVENT("evt_status_changed", OnStatusChanged);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
