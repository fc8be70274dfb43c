#include "XiaoGeiMuView.h"

#include "XiaoGeiMuCardDrop.h"
#include "client/View.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *UI_MINI_GAME = "ui_mini_game";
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

void XiaoGeiMuView::OnMermaidGame()
{
	Audio::PlayEffect("mermaid_effect");
	Popup::Show(UI_MINI_GAME, "mermaid");
}

void XiaoGeiMuView::OnOpenChest()
{
	Audio::PlayEffect("phantom_chief_effect");
	Popup::Show(UI_MINI_GAME, "phantom_chief");
}

// The player's card comes after the wheel or the great sum of the same catch, and after any window with its prizes.
Routine XiaoGeiMuView::DropInTurn(Vec2 at, int seatId)
{
	co_await Frame();
	if(Game::IsOwnSeat(seatId))
		co_await Until([] { return TableStage::HasRoomForCard() && !NoticeQueue::IsWindowOpen() && !NoticeQueue::IsShowRunning(); });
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
