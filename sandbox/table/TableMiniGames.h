#pragma once

#include "TableServer.h"

namespace Rivu {
// The cards that some fish drop, and the two games behind them. Each draw pays at once; a player who leaves in the middle
// of a game is owed the average of the rest. The note "cards" is the number of cards.
class TableMiniGames : public ServerFeature {
public:
	enum { MERMAID = 8101, CHIEF = 8201 };

	using ServerFeature::ServerFeature;
	void Begin();
	void Update() override;
	// Whether the catch brings a card, which the seat has then.
	bool DropsCard(const TableServer::Caught &caught);
	void Start();
	void DrawCard(int loc);
	void Spin();

private:
	TableServer &Table() { return server.Feature<TableServer>(); }
	void Refuse(const char *action) { server.Send("miniGame", {{"action", action}, {"seatId", Table().seats.OwnSeat()}, {"reason", 1}}); }
	void SendCards();
	int64_t PayPrize(int64_t coins);
	void SpendCard();

	int cards = 0;
	// The open game, 0 for none, and the last one.
	int game = 0, last = CHIEF;
	int64_t multi = 0, total = 0;
	// Answers by place: a client that has missed one asks again.
	std::map<int, Json> drawn;
	int witches = 0;
	// Other seats with a game, and when it begins or, below zero, ends.
	std::map<int, double> others;
};
}
