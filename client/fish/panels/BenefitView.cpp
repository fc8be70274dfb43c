/*
 * Offers free coins to a player who has run out. BenefitView loads the panel at the start or on
 * "show_alms", and removes it once the player can pay for a shot again or has been paid. The panel
 * itself, BenefitGame, follows Benefit::bankRuptType(), which decides both its text and what its
 * button does.
 */
#include "BenefitView.h"

#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/RoomMatch.h"
#include "client/fish/table/TableSender.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/rewards/FreeCoinsHint.h"
#include "client/store/offers/LobbyPopGifts.h"

namespace Rivu {
void BenefitGame::OnStart()
{
	constexpr Vec2 OVER_CANNON{0, 150};
	node->localPos = Position::GetFirePositionUI(Position::GetOwnRelativeSeat()) + OVER_CANNON;
	ShowState();
}

void BenefitGame::OnFrame()
{
	// The state is compared each frame, but ShowState runs only on a change, as it would restart
	// the coin's motion.
	if(shownState != Benefit::bankRuptType())
		ShowState();
	if(shownState == Benefit::WAITING)
		textTime->text = RoomMatch::FormatTime(Benefit::getAlmsLeftTime());
}

void BenefitGame::OnBtnReceive()
{
	// Only WAITING leaves the switch and reaches the store; the other states return.
	switch(Benefit::bankRuptType()) {
		case Benefit::USEUP: return FreeCoinsHint::Show();
		case Benefit::RECEIVED: return NetSender::RequestSubsidyGame();
		case Benefit::WAITING: break;
	}
	// Who does not want to wait buys coins.
	LobbyPopGifts::OpenStore(ShopType::GIFT);
	BI::Report(POP_SHOP_DOLE);
}

void BenefitGame::ShowState()
{
	shownState = Benefit::bankRuptType();
	textTime->node->Parent()->SetActive(shownState == Benefit::WAITING);
	// Only RECEIVED lets the coin bob, so the motion must end before another state is shown.
	StopAllActions(gold->node);
	switch(shownState) {
		case Benefit::USEUP: tip->text = Config::Str("string_mianfeijinbiyilingwan"); break;
		case Benefit::WAITING: tip->text = Config::Str("string_lingqumianfeijinbidaojishi"); break;
		case Benefit::RECEIVED:
			tip->text = Config::Str("string_dianjilingqumianfeijinbi");
			RunAction(gold->node, GAction::RepeatForever(Sequence({MoveBy(0.5f, {0, 10}), MoveBy(0.5f, {0, -10})})));
	}
}

void BenefitView::OnStart()
{
	if(Benefit::isBankrupt())
		ShowBenefit();
}

void BenefitView::OnCoinsChanged(const CoinsChanged &changed)
{
	// Coins of other players, or too few for the cheapest shot, leave the panel open.
	if(changed.userId == Me::userId() && !Benefit::IsBelowCheapestShot(Me::gold()))
		Hide();
}

void BenefitView::OnPaid(const BenefitClaimed &claimed)
{
	constexpr float FOUNTAIN_SECONDS = 3.5f;
	if(Ref<Node> fountain = Asset::LoadPrefab(node, "ui_effect", "e_jinbi_new")) {
		fountain->localPos = Position::GetBatteryPositionUI(Position::GetOwnRelativeSeat());
		Destroy(fountain, FOUNTAIN_SECONDS);
	}
	Audio::PlayEffect("effect_goldfountain");
	if(claimed.userId == Me::userId())
		Hide();
}

// A new day has free coins again: the response says when.
void BenefitView::OnNextDay()
{
	if(Benefit::isBankrupt())
		NetSender::RequestSubsidyGame();
}

void BenefitView::ShowBenefit()
{
	// An older panel goes first, so a repeated event never leaves two.
	Hide();
	if(Game::playing())
		benefitGame = Asset::LoadPrefab(node, "ui_game", "benefit_game");
}

void BenefitView::Hide()
{
	if(benefitGame)
		Destroy(benefitGame);
}

REFLECT(BenefitGame, Component)
{
	FIELDS(textTime, tip, gold);
	METHODS(OnBtnReceive);
}

REFLECT(BenefitView, Component)
{
	ON_EVENT("show_alms", ShowBenefit);
	HEARS(CoinsChanged, OnCoinsChanged);
	HEARS(BenefitClaimed, OnPaid);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
