// The server's messages about the games that cards open at a table. A `reason` other than 0 is a refusal.
#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The cards that open a small game.
struct GameCards {
	int level = 0, cardNum = 0;
	int multi = 0, roomId = 0;
	std::vector<int> allXiaoGeiMuSids;

	void Read(const Json &in)
	{
		READ(in, level, cardNum, multi, roomId);
		ReadMember(in, "allMiniGameSids", allXiaoGeiMuSids);
	}
};
using MsgXiaoGeiMuInfo = Result<GameCards>;

// A card was played, and its game begins.
struct XiaoGeiMuStart {
	int gameId = 0, seatId = 0;
	// Above 0 no game begins, such as 1 for a player without a card.
	int reason = 0;
	// XiaoGeiMu::MERMAID or CHESTS.
	int cardId = 0;
	// The coins by which all prizes are multiplied.
	int multi = 0;
	// Chests only: the number of fields on the wheel.
	int reward2 = 0;
	// The mermaid's prizes, such as 30, 40, 80.
	std::vector<int> reward;
	// The prizes in the chests.
	std::vector<int> reward1;

	void Read(const Json &in)
	{
		READ(in, gameId, seatId, cardId, multi, reward, reward1, reward2);
		ReadReason(in, reason);
	}
};
using MsgXiaoGeiMuStart = Result<XiaoGeiMuStart>;

// A coin was turned over, a chest opened, or the wheel turned.
struct MiniGameDraw {
	int gameId = 0, seatId = 0, reason = 0;
	// Under a coin: 1 is a mermaid, 2 gold, 3 a witch. In a chest its prize; on the wheel the field, from 0 on.
	int reward = 0;
	// 1 when the game is over.
	int isEnd = 0;
	// The coin or chest that the player has chosen, from 0 on.
	int loc = 0;
	// The coins of this draw.
	int64_t win = 0;
	// The coins of the whole game so far.
	int64_t totalWin = 0;

	void Read(const Json &in)
	{
		READ(in, gameId, seatId, reward, win, isEnd, totalWin, loc);
		ReadReason(in, reason);
	}
};
using MsgXiaoGeiMuDraw = Result<MiniGameDraw>;
using MsgXiaoGeiMuSpin = Result<MiniGameDraw>;
}
