#pragma once

#include "TableFeature.h"

namespace Rivu {
// The cards that some fish drop, and the two games behind them. Each draw pays at once; a player who leaves in the middle
// of a game is owed the average of the rest.
class TableMiniGames : public TableFeature {
public:
	// The games, by the numbers that clients know. The mermaid's has coins to turn over until the witches are found, the Phantom
	// Chief's a chest to choose and a wheel that multiplies its coins.
	enum Game { MERMAID = 8101, CHESTS = 8201 };

	// How often the player may still play.
	static inline const SavedValue<int> CARDS{"cards"};

	using TableFeature::TableFeature;
	void OnSitDown();
	void Update() override;
	// Gives the seat a card now and then; true when this catch has brought one.
	bool DropCard(const TableServer::Caught &caught);
	void Start();
	// Opens the chest or turns the coin there.
	void DrawPrize(int position);
	void Spin();

private:
	enum { FOUND_MERMAID = 1, FOUND_COINS, FOUND_WITCH };

	// The prize under a coin or in a chest.
	struct Draw {
		int position = 0;
		// Under a coin FOUND_MERMAID, FOUND_COINS or FOUND_WITCH; in a chest the prize, such as 40.
		int reward = 0;
		int64_t win = 0;
		// The coins that the game has paid so far, this draw included.
		int64_t totalWin = 0;
		bool endsGame = false;
	};

	struct PlayersGame {
		Game kind = CHESTS;
		bool isOpen = false;
		// The coins for each unit of a prize: a tenth of the stake.
		int64_t prizeUnit = 0;
		int64_t paidCoins = 0;
		std::vector<Draw> drawn{};

		int FoundWitches() const { return int(std::ranges::count(drawn, int(FOUND_WITCH), &Draw::reward)); }
	};

	// Robots only show the beginning and the end of theirs.
	struct RobotGame {
		double nextTime = 0;
		bool hasBegun = false;
	};

	void Refuse(const char *action)
	{
		server.Send("miniGame", {{"action", action}, {"seatId", Table().seats.OwnSeatId()}, {"reason", Sandbox::REFUSED}});
	}

	void SendCards();
	int64_t PayPrize(int64_t coins);
	void SpendCard();
	Draw OpenChest();
	Draw TurnCoin();
	void SendDraw(int seatId, const Draw &draw);

	// The open game, or the last one.
	PlayersGame game;
	// By their seats.
	std::map<int, RobotGame> robotGames;
};
}
