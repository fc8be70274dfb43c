#pragma once

#include "TablePlayer.h"

namespace Rivu {
// Simulates a new player's first days, a week or more, against the sandbox: he looks at all offers, takes what is free, fishes, spins, and
// buys when his style has dollars. He stays with a cannon or a bet until his coins don't suffice, and so runs out now and then.
class WeekPlayer {
public:
	static constexpr int A_WEEK = 7;
	// Minutes a day, the share of them at machines, dollars a day, and how many such players make a reliable sample.
	struct Style {
		const char *name;
		double minutes, atMachines;
		int64_t dollars;
		int many;
	};
	struct Day {
		int64_t coins = 0, minCoins = 0, diamonds = 0;
		int cannon = 0, windows = 0, timesBroke = 0;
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
		std::vector<Text> newThings;
		// Coins and diamonds gained and spent, by cause.
		std::map<Text, int64_t> coinsBy, diamondsBy, tableBy;
		// The worth of all that each request has brought, in shots of the cannon that the player has in the evening.
		std::map<Text, double> shotsBy;
		// The longest stretch without anything new, in seconds, that began in the day's first hour, and later; and what ended each long
		// stretch.
		double longestWait = 0, longestWaitLater = 0;
		std::vector<Text> longWaits;
	};

	WeekPlayer(const Style &style, unsigned seed, const std::set<Text> &windows, int days = A_WEEK);
	~WeekPlayer();
	void Play();

	std::vector<Day> days;
	// All that the player has ever met: messages, events, fish, things ...
	std::set<Text> met;
	double played = 0;
	// The player's account in the sandbox.
	const Account &Known() const { return server->account; }

	// The name under which a message is known. Answers at a table count as those in the lobby.
	static Text KeyOf(const Json &message);

private:
	Day &Today() { return days[size_t(day)]; }
	void Meet(const Text &what);
	void EndWait(const Text &by);
	void Hear(const Json &said);

	void Ask(const Text &cmd, const Text &action, Json params = Json::Object());
	void Advance(double seconds);
	// Sends a request of bench/halls.txt.
	void SendLine(const Text &line);
	void DoDeed(const Text &line);
	// Does all that the player finds in a hall of bench/halls.txt.
	void VisitHall(const char *name);
	// Books what coins and diamonds have gained or lost since the last call.
	void Book(const Text &by);

	void TopUp();
	bool TryBuyCoins();
	void Buy();
	void AskForRelief();
	void BuyCrystals();
	int Strongest(int64_t shots);
	void ChooseCannon();
	void Fish(double seconds);
	void UseSkills();
	// Returns false when the coins don't suffice for another shot.
	bool FireFor(double seconds);
	// Takes what the table has for the player: shows, prizes, a stronger cannon.
	void CollectAtTable();
	// Books what this table has taken and given, by source.
	void BookTable();
	void Spin(double seconds);

	int64_t Coins() const { return server->account.Coins(); }
	const Style style;
	// The messages that open a window by themselves.
	const std::set<Text> &windows;
	int day = 0, tasks = 0;
	double lastNewAt = 0, dayBegan = 0;
	int64_t coins = 0, diamonds = 0, budget = 0;
	// The smallest stake that the draw for VIPs accepts from this player.
	Text stake = "0";
	TableSeats::Stats tableBefore;
	std::vector<int> machines, shows;
	std::set<Text> had;
	bool isTaskDone = false, isHuntOver = false, isFedUp = false;
	std::mt19937 rng;
	Obj<Sandbox> server;
	std::optional<TablePlayer> table;
};
}
