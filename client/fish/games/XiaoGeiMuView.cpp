#include "XiaoGeiMuView.h"

#include "MiniGameSender.h"
#include "client/View.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEvents.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_MINI_GAME = "ui_mini_game";

	// Position of the button with the player's cards, even before it appears.
	Vec2 CardButtonPoint(Ref<Node> layer)
	{
		if(Ref<Node> button = FindByName("mini_game_card"); button && button->IsLive())
			return layer->ToLocal(button->WorldPos()).Flat();
		return Position::SizeUI() * 0.5f * Vec2{1, -1} + Vec2{-130, 140};
	}
}

void XiaoGeiMuCard::OnBtnCard()
{
	if(TableShow::OwnBoss())
		Run(&XiaoGeiMuCard::StartAfterBoss);
	else
		XiaoGeiMu::RequestGame(&NetSender::StartXiaoGeiMu);
}

void XiaoGeiMuCard::OnGameStart(const MiniGameStarted &started)
{
	constexpr float FLIGHT_SECONDS = 0.5f, TURN_SECONDS = 1.5f;
	if(!Game::IsOwnSeat(started.seatId) || !UI::canvas())
		return;

	node->Get<Button>()->interactable = false;
	// Notices wait until the game opens.
	NoticeQueue::BlockFor(FLIGHT_SECONDS + TURN_SECONDS + 1);
	const Vec3 middle = root->Parent()->ToLocal(UI::canvas()->WorldPos());
	SetCardAnimate(started.cardId == XiaoGeiMu::CHESTS ? TO_CHESTS : TO_MERMAID);
	RunAction(root,
		Sequence({
			MoveTo(FLIGHT_SECONDS, middle)->Ease(EaseType::QuadOut),
			DelayTime(TURN_SECONDS),
			CallFunc(this, &XiaoGeiMuCard::OnAniEnd),
		}));
}

// The game waits for the end of the show of the player's boss.
Routine XiaoGeiMuCard::StartAfterBoss()
{
	node->Get<Button>()->interactable = false;
	co_await Until([] { return !TableShow::OwnBoss(); });
	node->Get<Button>()->interactable = true;
	XiaoGeiMu::RequestGame(&NetSender::StartXiaoGeiMu);
}

void XiaoGeiMuCard::OnAniEnd() { Run(&XiaoGeiMuCard::OpenGame); }

// The game waits until all other windows are closed.
Routine XiaoGeiMuCard::OpenGame()
{
	if(NoticeQueue::IsWindowOpen())
		co_await Until([] { return !NoticeQueue::IsWindowOpen(); });

	node->Get<Button>()->interactable = true;
	root->localPos = {};
	SetCardAnimate(REST);
	if(XiaoGeiMu::cardId == XiaoGeiMu::MERMAID)
		EventCenter::Trigger("start_mermain_game");
	else if(XiaoGeiMu::cardId == XiaoGeiMu::CHESTS)
		EventCenter::Trigger("start_open_chest");

	EventCenter::Trigger("del_xiao_gei_mu_btn");
	if(XiaoGeiMu::cardNum > 0)
		Raise(CardsChanged{.isNewCard = true});
}

void XiaoGeiMuCardDrop::ShowCardDrop(Vec2 at, int newSeatId)
{
	constexpr Vec2 CARD_SIZE{160, 200};
	// The card takes off slowly, and needs its place until it has left.
	constexpr float SHOWN_SECONDS = 2, TAKEOFF_SECONDS = 0.7f;
	constexpr float OTHERS_SCALE = 0.4f;
	constexpr float HEIGHT_OVER_SEAT = 170;

	seatId = newSeatId;
	if(Game::IsOthersSeat(seatId)) {
		node->localScale = {OTHERS_SCALE, OTHERS_SCALE, 1};
		node->Find("name")->SetActive(false);
		node->localPos = WinPanelPlaces::ReserveOverSeat(node, CARD_SIZE * OTHERS_SCALE, Position::GetRelativeSeat(seatId),
			HEIGHT_OVER_SEAT);
	}
	else
		node->localPos = PassingPlaces::Take({.owner = node, .at = at, .size = CARD_SIZE}, SHOWN_SECONDS + TAKEOFF_SECONDS);
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::DROP);
	CallIn(&XiaoGeiMuCardDrop::ShowCardRotate, SHOWN_SECONDS);
}

// The card makes way for a show that begins.
void XiaoGeiMuCardDrop::OnFrame()
{
	const bool isResting = IsPending(&XiaoGeiMuCardDrop::ShowCardRotate);
	if(isResting && PassingPanels::IsOutdated(node))
		ShowCardRotate();
}

void XiaoGeiMuCardDrop::ShowCardRotate()
{
	Cancel(&XiaoGeiMuCardDrop::ShowCardRotate);

	const bool isOwn = Game::IsOwnSeat(seatId);
	cardAni->SetInt("cardAniType", XiaoGeiMuCard::FLY);
	const Vec2 target = isOwn ? CardButtonPoint(node->Parent()) : Position::GetBatteryPositionUI(Position::GetRelativeSeat(seatId));
	const float scale = isOwn ? 0.7f : 0.15f;
	const float seconds = PassingPanels::IsOutdated(node) ? 0.6f : 1;
	RunAction(node,
		Sequence({
			Spawn({MoveTo(seconds, target)->Ease(EaseType::QuadIn), ScaleTo(seconds, scale)}),
			CallFunc(this, &XiaoGeiMuCardDrop::Land),
			RemoveSelf(),
		}));
}

void XiaoGeiMuCardDrop::Land()
{
	if(Game::IsOwnSeat(seatId))
		Raise(CardsChanged{.isNewCard = true});
}

void MiniGameLogo::StandBeside(int playersSeatId)
{
	// The logo stands between cannon and balance.
	constexpr float DISTANCE_TO_CANNON = 121, DISTANCE_TO_EDGE = 44;
	seatId = playersSeatId;
	const Position::RelativeSeat relativeSeat = Position::GetRelativeSeat(seatId);
	const Vec2 seat = Position::GetSeatPositionUI(relativeSeat);
	const float aside = seat.x < 0 ? -DISTANCE_TO_CANNON : DISTANCE_TO_CANNON;
	node->localPos = seat + Position::Inward(relativeSeat) * DISTANCE_TO_EDGE + Vec2{aside, 0};
}

void MiniGameLogo::RemoveFor(int leftSeatId)
{
	if(leftSeatId == seatId)
		Destroy(node);
}

// A card from a boss's show waits for the end of the show.
void XiaoGeiMuView::OnDropCard(const CardDropped &card)
{
	if(card.isRecovery)
		Run(&XiaoGeiMuView::DropInTurn, card.at, card.seatId);
	else
		waitingSeats[card.fishId] = card.seatId;
}

void XiaoGeiMuView::OnBossEnd(const BossShowOver &over)
{
	constexpr Vec2 BELOW_NEWS{0, 40};
	if(auto card = waitingSeats.extract(over.fishId))
		Run(&XiaoGeiMuView::DropInTurn, BELOW_NEWS, card.mapped());
}

void XiaoGeiMuView::OnGameStart(const MiniGameStarted &started)
{
	const int seatId = started.seatId;
	if(Game::IsOwnSeat(seatId))
		return;
	// On this layer below the seats, the logo covers no window of the player.
	if(Ref<Node> layer = FindByTag("EffectRoot")) {
		if(Ref<MiniGameLogo> logo = Asset::LoadPrefab<MiniGameLogo>(layer, UI_MINI_GAME, "minigame_logo"))
			logo->StandBeside(seatId);
	}
}

void XiaoGeiMuView::OnMermaidGame(Args)
{
	Audio::PlayEffect("mermaid_effect");
	Popup::Show(UI_MINI_GAME, "mermaid");
}

void XiaoGeiMuView::OnOpenChest(Args)
{
	Audio::PlayEffect("phantom_chief_effect");
	Popup::Show(UI_MINI_GAME, "phantom_chief");
}

// The player's card comes after the wheel or the great sum of the same catch.
Routine XiaoGeiMuView::DropInTurn(Vec2 at, int seatId)
{
	co_await Frame();
	if(Game::IsOwnSeat(seatId))
		co_await Until(&TableStage::HasRoomForCard);
	Drop(at, seatId);
}

void XiaoGeiMuView::Drop(Vec2 at, int seatId)
{
	Ref<XiaoGeiMuCardDrop> card = Asset::LoadPrefab<XiaoGeiMuCardDrop>(node, UI_MINI_GAME, "minigame_card");
	if(!card)
		return;
	card->ShowCardDrop(at, seatId);
	if(Game::IsOwnSeat(seatId))
		TableStage::SetOwnPrize(card->node);
}

REFLECT(XiaoGeiMuCard, Component)
{
	FIELDS(cardAni, root);
	METHODS(OnBtnCard);
	HEARS(MiniGameStarted, OnGameStart);
}

REFLECT(XiaoGeiMuCardDrop, Component) { FIELDS(cardAni); }

REFLECT(MiniGameLogo, Component)
{
	HEARS(MiniGameEnded, OnGameEnd);
	HEARS(PlayerLeft, OnPlayerLeave);
}

REFLECT(XiaoGeiMuView, Component)
{
	HEARS(CardDropped, OnDropCard);
	HEARS(BossShowOver, OnBossEnd);
	HEARS(MiniGameStarted, OnGameStart);
	ON_EVENT("start_mermain_game", OnMermaidGame);
	ON_EVENT("start_open_chest", OnOpenChest);
}
}
