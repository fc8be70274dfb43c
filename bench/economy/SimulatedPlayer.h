#pragma once

#include "CashFlow.h"
#include "Discoveries.h"
#include "Shopper.h"
#include "TablePlayer.h"

namespace Rivu {
// Simulates a new player's first days, a week or more, against the sandbox. The player looks at all offers, takes what is free, fishes,
// spins, and buys when the style has dollars; stays with a cannon or a bet until the coins don't suffice, and so runs out now and then.
class SimulatedPlayer {
public:
	static constexpr int DAYS_PER_WEEK = 7;
	struct Style {
		const char *name;
		double minutesPerDay;
		// The share of these minutes at machines.
		double shareAtMachines;
		int64_t dollarsPerDay = 0;
		// How many such players make a reliable sample.
		int sampleSize = 0;
	};

	struct Day : Discoveries::Day, CashFlow::Day {
		int64_t coins = 0, diamonds = 0;
		// What a shot of the best cannon costs in the evening.
		int shotCost = 0;
		int windows = 0, timesBroke = 0;
		// Coins after the first look at the lobby, in shots of the best cannon.
		double shotsAtFirst = 0;
		// The time with fewer than 30 shots.
		double drySeconds = 0;
		// Monday is 0.
		int weekday = 0;
		// The week's points at the machines as they stand in the evening.
		int dashPoints = 0, missionPoints = 0;
		// Crystals for the forge: purple, blue, yellow, red.
		std::array<int64_t, 4> crystals{};
	};

	SimulatedPlayer(const Style &style, unsigned seed, int days);
	~SimulatedPlayer();
	void Play();
	// Notes what has happened in the sandbox, if a player of this kind plays there.
	static void NoteNewIn(const Sandbox &server, const Text &what);

	// The player's account in the sandbox.
	const Account &GetAccount() const { return server->account; }
	// Whether the player has ever met that: a message, an event, a fish, a thing ...
	bool HasMet(const Text &what) const { return discoveries.Has(what); }

	void Ask(const Text &cmd, const Text &action, Json params = Json::Object());
	// Sends a request of bench/economy/halls.txt, unless its event is closed, or what it waits for has come already.
	void SendIfDue(const Text &line);
	void Advance(double seconds);

	std::vector<Day> days;

private:
	using MessageReader = void (SimulatedPlayer::*)(const Json &result);

	Day &Today() { return days[day]; }
	void PlayDay();
	void PlayRounds();
	// Writes down what the player has in the evening.
	void RecordEvening();

	void OnMessage(const Json &message);
	// These read the messages that READERS names.
	void ReadStake(const Json &result);
	void ReadMachines(const Json &result);
	void ReadBeatenBoss(const Json &result);
	void ReadEndOfHunt(const Json &result);
	void ReadNewcomerTask(const Json &result);

	// Sends such a request in any case; one with "[1-3]" for each of these numbers.
	void SendLine(const Text &line);
	// Does all that the player finds in a hall of bench/economy/halls.txt.
	void VisitHall(const char *name);
	void ClaimBenefit();
	// The strongest cannon that the player can afford for `shots`.
	int StrongestCannonFor(int64_t shots) const;
	void ChooseCannon();
	void Fish(double seconds);
	void UseSkills();
	// Returns false when the coins don't suffice for another shot.
	bool FireFor(double seconds);
	// Takes what the table has for the player: shows, prizes, a stronger cannon.
	void CollectAtTable();
	void Spin(double seconds);

	int64_t Coins() const { return server->account.Coins(); }

	static const std::map<Text, MessageReader> READERS;
	// Catches and spins are reported to the whole program, in which one player plays at a time.
	static inline SimulatedPlayer *current = nullptr;
	const Style style;
	// The index of the current day.
	int day = 0;
	Discoveries discoveries;
	// The smallest stake that the draw for VIPs accepts from this player.
	Text stake = "0";
	// The ids of the machines that are open.
	std::vector<int> machines;
	// Beaten bosses whose shows the player has not asked for yet, once for each round.
	std::vector<int> bossShows;
	// Whether a newcomer's task, or a hunt for the Sea Beast, has a prize that the player has not claimed yet.
	bool isTaskDone = false, isHuntOver = false;
	// Whether the player has run out of coins, and stops for the day.
	bool hasStopped = false;
	std::mt19937 rng;
	Obj<Sandbox> server;
	CashFlow gains;
	Shopper shopper;
	std::optional<TablePlayer> table;
};
}
