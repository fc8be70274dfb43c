#pragma once

#include "sandbox/table/TableServer.h"

namespace Rivu {
// Where a simulated player's coins and diamonds come from, and where they go.
class CashFlow {
public:
	struct Day {
		int64_t minCoins = 0;
		// Coins and diamonds gained and spent, by the request or the part of the game that caused it.
		std::map<Text, int64_t> coinsBySource, diamondsBySource, tableCoinsBySource;
		// The worth of all that each request has brought, in shots of the cannon that the player has in the evening.
		std::map<Text, double> shotsByRequest;
	};

	explicit CashFlow(Sandbox &server);
	void BeginDay();
	Day EndDay();
	// Records what coins and diamonds have gained or lost since the last call.
	void Record(const Text &source);
	// Sends the request, and records all that it brings.
	void RecordRequest(const Text &name, const Json &request);
	// Records what this table has taken and given since the last call, by source.
	void RecordTable();

private:
	Sandbox &server;
	Day today;
	// The balances when gains were last recorded.
	int64_t recordedCoins, recordedDiamonds;
	// What the player's seat had paid and won when gains at tables were last recorded.
	TableSeats::Stats tableBefore;
};
}
