#pragma once

#include "TableServer.h"

namespace Rivu {
// The cards that some fish drop, and the two games behind them. It pays with each draw, and whoever leaves in the middle
// of a game is owed what it would still have brought. The note "cards" is how many the player has.
class TableMiniGames : public ServerFeature {
public:
	enum { MERMAID = 8101, CHIEF = 8201 };

	using ServerFeature::ServerFeature;
	void Begin();
	void Update() override;
	// Whether a catch has a card in it; that seat has it then.
	bool Drops(const TableServer::Caught &caught);
	void Start();
	void Draw(int loc);
	void Spin();

private:
	TableServer &Table() { return server.At<TableServer>(); }
	void Refuse(const char *action) { server.Say("miniGame", {{"action", action}, {"seatId", Table().OwnSeat()}, {"reason", 1}}); }
	void TellCards();
	int64_t Pay(int64_t coins);
	void SpendCard();

	int cards = 0;
	// The one that is played; 0 between two.
	int game = 0, last = CHIEF;
	int64_t multi = 0, total = 0;
	// What was answered, by place: whoever has missed it asks again.
	std::map<int, Json> drawn;
	int witches = 0;
	// Who plays at another seat, and until when.
	std::map<int, double> others;
};
}
