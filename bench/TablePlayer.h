#pragma once

#include "TableServer.h"

namespace Rivu {
// Somebody who sits at a fish table and holds his finger down, without a game in between: he shoots, and answers for his
// weapons and for those of the robots beside him as a game does. An hour takes him a few seconds.
class TablePlayer {
public:
	// The sandbox speaks to him from now on, and he hands on what he hears.
	explicit TablePlayer(Sandbox &server);
	void Sit(int room = 0);
	// False when he has nothing left to shoot with.
	bool Play(double seconds);
	void Leave();

	// Lasers, bombs and fury, as soon as he has some.
	bool usesItems = true;
	// Whether he and his neighbours go for the beast while it is there.
	bool hunts = true, onlyHunts = false;
	// The kinds that he shoots at; all of them without it.
	std::function<bool(int kind)> wants;
	double interval = 0.25;
	std::function<void(const Json &message)> hear;

private:
	struct Fish {
		int id;
		double enters, leaves;
	};
	void Hear(const Json &message);
	void Expect(const Text &track, int first, double since);
	void Shoot(int seatId, int weaponId);
	void Fly(int seatId, int bulletId);
	void Ask(const char *cmd, const char *action, Json params);
	void Skill(int seatId, int skillId, const char *subAction, Json params = Json::Object());
	// Some that swim now, of those that this seat wants; 0 for none.
	int Any(int seatId = 0);
	// Half of his bullets go for the best one until it has gone.
	int Aim(int seatId);
	Json Some(double part);
	void UseItems();
	void After(double seconds, std::function<void()> what);

	Sandbox &server;
	TableServer &Table() { return server.At<TableServer>(); }
	std::vector<Fish> fish;
	std::multimap<double, std::function<void()>> plans;
	std::mt19937 dice{1};
	std::array<int, 4> targets{};
	int bullet = 0, cards = 0;
	double nextItem = 20;
};
}
