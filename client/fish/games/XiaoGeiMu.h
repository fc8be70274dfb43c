#pragma once

#include "MiniGameMessages.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/net/PendingRequest.h"

namespace Rivu {
struct MiniGameStarted {
	static constexpr const char *EVENT = "start_xiao_gei_mu";
	int seatId = 0, cardId = 0;
};

struct MiniGameEnded {
	static constexpr const char *EVENT = "xiao_gei_mu_end";
	int64_t totalWin = 0;
	int seatId = 0;
};

struct CardDrawn {
	static constexpr const char *EVENT = "xiao_gei_mu_draw";
	// 1 when this draw ends the game.
	int isEnd = 0;
	int seatId = 0;
	// The place of the coin or chest that was opened.
	int loc = 0;
	int64_t win = 0, totalWin = 0;
	// What was in it: a kind of coin, or the prize before it was multiplied.
	int reward = 0;

	bool IsLast() const { return isEnd == 1; }
};

// The player has another number of cards.
struct CardsChanged {
	static constexpr const char *EVENT = "get_xiao_gei_mu_data";
	// A card has flown to its button; else the server has sent the number. Only scripts read it.
	bool isNewCard = false;
};

struct ChestWheelSpun {
	static constexpr const char *EVENT = "mini_spin_over";
	int slot = 0;
	int64_t win = 0, totalWin = 0;
};

// The small games at the table, opened by cards: one turns coins over, the other opens chests and turns a wheel.
struct XiaoGeiMu : Shared {
	enum { MERMAID = 8101, CHESTS = 8201 };

	static void SetXiaoGeiMuInfo(const GameCards &msg);
	// Asks for a game by `send`, unless the last request waits for its answer.
	static void RequestGame(void (*send)()) { startRequest.Send(send); }
	static void EndRequest() { startRequest.Clear(); }
	static void Start(const XiaoGeiMuStart &msg);
	// A fish has dropped a card.
	static void AddCard() { ++cardNum; }

	// The card of the last game that has begun.
	static inline PerPlayer<int, XiaoGeiMu> cardId = 0;
	// The player's level in these games. Only scripts read it.
	static inline PerPlayer<int, XiaoGeiMu> level = 0;
	// The current room.
	static inline PerPlayer<int, XiaoGeiMu> roomId = 0;
	// The player's cards for that room.
	static inline PerPlayer<int, XiaoGeiMu> cardNum = 0;
	// The factor of all prizes.
	static inline PerPlayer<int, XiaoGeiMu> multi = 0;
	// A value that the server sends with a game of chests, besides its prizes. Only scripts read it.
	static inline PerPlayer<int, XiaoGeiMu> reward2 = 0;

private:
	static inline PerPlayer<PendingRequest> startRequest;
};
}
