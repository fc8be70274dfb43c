/*
 * Handles the tap on the card: it asks for a game and, when the server starts one, flies to the
 * middle, turns over and opens the game's window by an event. Request and animation are separate:
 * the tap moves nothing, and OnGameStart learns from the server's answer which side to show.
 */
#include "XiaoGeiMuCard.h"

#include "MiniGameSender.h"
#include "client/View.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/table/Game.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

namespace Rivu {
namespace {
	// While a routine has this, the card can't be tapped.
	class TapLock {
	public:
		explicit TapLock(Ref<Button> button) : button(button) { button->interactable = false; }
		TapLock(const TapLock &) = delete;

		~TapLock()
		{
			// The button can be destroyed while the routine waits.
			if(button)
				button->interactable = true;
		}

	private:
		Ref<Button> button;
	};
}

void XiaoGeiMuCard::OnBtnCard()
{
	if(!TableShow::OwnBosses().empty())
		Run(&XiaoGeiMuCard::StartAfterBoss);
	else
		XiaoGeiMu::RequestGame(&NetSender::StartXiaoGeiMu);
}

void XiaoGeiMuCard::OnGameStart(const MiniGameStarted &started)
{
	if(Game::IsOwnSeat(started.seatId) && UI::canvas())
		Run(&XiaoGeiMuCard::TurnOver, started.cardId);
}

// The game waits for the end of the show of the player's boss.
Routine XiaoGeiMuCard::StartAfterBoss()
{
	// Without the lock, further taps during the boss's show would each start another waiting
	// routine.
	const TapLock lock(node->Get<Button>());
	co_await Until([] { return TableShow::OwnBosses().empty(); });
	XiaoGeiMu::RequestGame(&NetSender::StartXiaoGeiMu);
}

Routine XiaoGeiMuCard::TurnOver(int cardId)
{
	constexpr float FLIGHT_SECONDS = 0.5f;
	const bool leadsToChests = cardId == XiaoGeiMu::CHESTS;
	const float seconds = cardAni->ClipLength(leadsToChests ? "chests" : "mermaid");
	const TapLock lock(node->Get<Button>());
	// Notices wait until the game opens.
	NoticeQueue::WaitForWindow(seconds + 1);
	SetCardAnimate(leadsToChests ? TO_CHESTS : TO_MERMAID);
	RunAction(root, MoveTo(FLIGHT_SECONDS, root->Parent()->ToLocal(UI::canvas()->WorldPos()))->Ease(EaseType::QuadOut));
	co_await Seconds(seconds);
	// The game also waits until all other windows are closed.
	if(NoticeQueue::IsWindowOpen())
		co_await Until([] { return !NoticeQueue::IsWindowOpen(); });
	OnAniEnd();
}

void XiaoGeiMuCard::OnAniEnd()
{
	// The same card is used for the next game, so it goes back to its button.
	root->localPos = {};
	SetCardAnimate(REST);
	if(XiaoGeiMu::cardId() == XiaoGeiMu::MERMAID)
		EventCenter::Trigger("start_mermain_game");
	else if(XiaoGeiMu::cardId() == XiaoGeiMu::CHESTS)
		EventCenter::Trigger("start_open_chest");

	// This event hides the dock, and CardsChanged shows it again while cards are left. In the
	// other order it would stay hidden.
	EventCenter::Trigger("del_xiao_gei_mu_btn");
	if(XiaoGeiMu::cardNum() > 0)
		Raise(CardsChanged{.isNewCard = true});
}

REFLECT(XiaoGeiMuCard, Component)
{
	FIELDS(cardAni, root);
	METHODS(OnBtnCard);
	HEARS(MiniGameStarted, OnGameStart);
}
}
