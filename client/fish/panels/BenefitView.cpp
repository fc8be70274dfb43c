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
	const bool isWaiting = textTime->node->IsLive();
	if(!isWaiting)
		return;
	textTime->text = RoomMatch::FormatTime(Benefit::getAlmsLeftTime());
	if(Benefit::getAlmsLeftTime() < 1)
		ShowState();
}

void BenefitGame::OnBtnReceive()
{
	if(Benefit::bankRuptType() == Benefit::USEUP)
		return FreeCoinsHint::Show();
	if(Benefit::getAlmsLeftTime() < 1)
		return NetSender::RequestSubsidyGame();
	// During the wait for free coins, the button opens the gift shop.
	LobbyPopGifts::OpenStore(ShopType::GIFT);
	BI::Report(POP_SHOP_DOLE);
}

void BenefitGame::ShowState()
{
	const bool isUsedUp = Benefit::bankRuptType() == Benefit::USEUP;
	const bool isWaiting = Benefit::bankRuptType() == Benefit::WAITING;
	textTime->node->Parent()->SetActive(isWaiting);
	if(isUsedUp)
		tip->text = Config::Str("string_mianfeijinbiyilingwan");
	else if(isWaiting)
		tip->text = Config::Str("string_lingqumianfeijinbidaojishi");
	else {
		tip->text = Config::Str("string_dianjilingqumianfeijinbi");
		RunAction(gold->node, GAction::RepeatForever(Sequence({MoveBy(0.5f, {0, 10}), MoveBy(0.5f, {0, -10})})));
	}
}

void BenefitView::OnStart()
{
	if(Benefit::isBankrupt())
		ShowFreeCoins();
}

void BenefitView::OnCoinsChange(const CoinsChanged &changed)
{
	if(changed.userId == Me::userId && !Benefit::IsBelowCheapestShot(Me::gold))
		Hide();
}

void BenefitView::OnPaid(const BenefitReceived &received)
{
	constexpr float FOUNTAIN_SECONDS = 3.5f;
	if(Ref<Node> fountain = Asset::LoadPrefab(node, "ui_effect", "e_jinbi_new")) {
		fountain->localPos = Position::GetBatteryPositionUI(Position::GetOwnRelativeSeat());
		Destroy(fountain, FOUNTAIN_SECONDS);
	}
	Audio::PlayEffect("effect_goldfountain");
	if(received.userId == Me::userId)
		Hide();
}

// A new day has free coins again: the response says when.
void BenefitView::OnNextDay(Args)
{
	if(Benefit::isBankrupt())
		NetSender::RequestSubsidyGame();
}

void BenefitView::ShowFreeCoins()
{
	Hide();
	if(Game::playing)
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
	ON_EVENT("show_alms", OnShowAlms);
	HEARS(CoinsChanged, OnCoinsChange);
	HEARS(BenefitReceived, OnPaid);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}
}
