#pragma once

#include "TableServer.h"

namespace Rivu {
// Brings a boss from time to time, and tells what he gives: all of it when he is caught, and then round by round how it came
// together. The better the luck, the more rounds.
class BossVisits : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	void Begin();
	void Update() override;
	// For a boss, the Golden Pig or a race, which come one at a time: how the last one has ended is read before the next one
	// begins. False while there is something else, or the Sea Beast is near.
	bool TakeWater();

	// False for those of whom others tell.
	bool Catch(TableServer::Caught &caught);
	// One that was hit and not caught: some of the player's coins fall out of him, and the god of wealth grows.
	void Miss(int seatId, int fishId, TableServer::Shot shot);
	// A client asks what a round takes out of these.
	void Explode(const char *cmd, const Json &params);

private:
	struct Show {
		int seatId = 0, rounds = 1, round = 0;
		int64_t win = 0, cost = 1, told = 0;
	};

	Text Choose();
	void Shake(int fishId, TableServer::Shot shot);
	TableServer &Table() { return server.At<TableServer>(); }

	std::map<int, Show> shows;
	// When the next one comes, and when there was something great last.
	double next = 0, seen = 0;
	// What is about to fall.
	double due = 0;
	Text last;
	bool isFresh = false;
	int wealth = 300;
};
}
