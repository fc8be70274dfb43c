/*
 * Turns the server's messages about the small games into shared state and events. Draws and spins
 * reach the game's window only for the player's own seat, while MiniGameStarted and MiniGameEnded
 * are raised for other seats too, so that the logos beside those players come and go.
 */
#include "XiaoGeiMu.h"

#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/fish/table/TableEvents.h"
#include "client/net/NetCenter.h"
#include "client/player/TableSeat.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
void XiaoGeiMu::SetXiaoGeiMuInfo(const GameCards &msg)
{
	level = msg.level;
	cardNum = msg.cardNum;
	multi = msg.multi;
	roomId = msg.roomId;
	Raise(CardsChanged{.isNewCard = false});
}

void XiaoGeiMu::Start(const XiaoGeiMuStart &msg)
{
	// Games of other players need no state here.
	if(!TableSeat::IsOwnSeat(msg.seatId) || (msg.cardId != MERMAID && msg.cardId != CHESTS))
		return;
	--cardNum;
	cardId = msg.cardId;
	multi = msg.multi;
	if(msg.cardId == CHESTS)
		reward2 = msg.reward2;
}

// Counts the card without raising CardsChanged: XiaoGeiMuCardDrop does that when the card lands.
LISTEN_TO(const CardDropped &card)
{
	if(TableSeat::IsOwnSeat(card.seatId))
		XiaoGeiMu::AddCard();
}

HANDLE("miniGame_info", const MsgXiaoGeiMuInfo &msg) { XiaoGeiMu::SetXiaoGeiMuInfo(msg); }

HANDLE("mini_game_start", const MsgXiaoGeiMuStart &msg)
{
	// A start at another seat leaves the player's own request waiting.
	if(msg.reason || TableSeat::IsOwnSeat(msg.seatId))
		XiaoGeiMu::EndRequest();
	if(msg.reason)
		return;
	// The state must be set before the event, whose listeners lead to windows that read cardId and
	// multi.
	XiaoGeiMu::Start(msg);
	Raise(MiniGameStarted{.seatId = msg.seatId, .cardId = msg.cardId});
}

HANDLE("miniGame_draw", const MsgXiaoGeiMuDraw &msg)
{
	if(msg.reason)
		return;

	if(msg.isEnd == 1)
		Raise(MiniGameEnded{.totalWin = msg.totalWin, .seatId = msg.seatId});
	if(TableSeat::IsOwnSeat(msg.seatId)) {
		Raise(CardDrawn{
			.isEnd = msg.isEnd,
			.seatId = msg.seatId,
			.loc = msg.loc,
			.win = msg.win,
			.totalWin = msg.totalWin,
			.reward = msg.reward,
		});
	}
}

HANDLE("miniGame_spin", const MsgXiaoGeiMuSpin &msg)
{
	if(msg.reason)
		return;
	Raise(MiniGameEnded{.totalWin = msg.totalWin, .seatId = msg.seatId});
	if(TableSeat::IsOwnSeat(msg.seatId))
		Raise(ChestWheelSpun{.slot = msg.reward, .win = msg.win, .totalWin = msg.totalWin});
}

REFLECT(XiaoGeiMu, Shared) { STATICS(cardId, level, cardNum, multi, roomId, reward2); }
}
