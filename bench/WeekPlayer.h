#pragma once

#include "TablePlayer.h"

namespace Rivu {
// One new player's first days, a week of them or more, played against the sandbox: he looks at what there is, takes what he can have, fishes, spins, and
// buys when he is of that kind. As people do, he stays with a cannon or a bet until his coins don't suffice, and so runs out now and then.
class WeekPlayer {
public:
	static constexpr int A_WEEK = 7;
	// Minutes a day, which part of them at machines, dollars a day, and how many of them tell enough.
	struct Style {
		const char *name;
		double minutes, atMachines;
		int64_t dollars;
		int many;
	};
	struct Day {
		int64_t coins = 0, least = 0, diamonds = 0;
		int cannon = 0, windows = 0, broke = 0;
		// What he has when he has been through the lobby, in shots of his best cannon, and for how many seconds he has played with fewer than 30.
		double shotsAtFirst = 0, dry = 0;
		// From 0, a Monday, on: what his week at the machines has come to by the evening.
		int weekday = 0, dashPoints = 0, missionPoints = 0;
		// For the forge: purple, blue, yellow, red.
		std::array<int64_t, 4> crystals{};
		std::vector<Text> fresh;
		// What coins and diamonds came from, and went for.
		std::map<Text, int64_t> coinsBy, diamondsBy, tableBy;
		// What each request has brought, things included, in shots of the cannon that he has in the evening.
		std::map<Text, double> shotsBy;
		// The longest time without anything new, in seconds: begun in his first hour, and later on; and what ended each that was long.
		double dull = 0, dullLater = 0;
		std::vector<Text> waits;
	};

	WeekPlayer(const Style &style, unsigned seed, const std::set<Text> &windows, int days = A_WEEK);
	~WeekPlayer();
	void Play();

	std::vector<Day> days;
	std::set<Text> met;
	double played = 0;
	// What the sandbox knows of him.
	const Books &Known() const { return server->books; }

	// Under which name a message is known: what a table answers counts as what the lobby does.
	static Text KeyOf(const Json &message);

private:
	Day &Today() { return days[size_t(day)]; }
	void Meet(const Text &what);
	void EndDull(const Text &by);
	void Hear(const Json &said);

	void Ask(const Text &cmd, const Text &action, Json params = Json::Object());
	void Pass(double seconds);
	void Try(const Text &line);
	void Do(const Text &line);
	void Look(const char *where);
	// What has come and gone since the last time.
	void Book(const Text &by);

	void TopUp();
	bool BuysCoins();
	void Buy();
	void HelpHimself();
	int Strongest(int64_t shots);
	void ChooseCannon();
	void Fish(double seconds);
	void Spin(double seconds);

	int64_t Coins() const { return server->books.Coins(); }
	const Style style;
	const std::set<Text> &windows;
	int day = 0, tasks = 0;
	double lastFresh = 0, dayBegan = 0;
	int64_t coins = 0, diamonds = 0, budget = 0;
	// The least that the draw for VIPs takes from him.
	Text stake = "0";
	TableSeats::Book tableBefore;
	std::vector<int> machines, shows;
	std::set<Text> had;
	bool isTaskDone = false, isHuntOver = false, isFedUp = false;
	std::mt19937 mood;
	Obj<Sandbox> server;
	std::optional<TablePlayer> table;
};
}
