#pragma once

#include "sandbox/table/TableServer.h"

namespace Rivu {
// A simulated player at a fish table who fires without pause. It sends the requests for its own special weapons and for those of the
// robots beside it, as the game does. An hour takes a few seconds.
class TablePlayer {
public:
	// When all seats fire at the Sea Beast: never, while it is there, or so that they fire at nothing else.
	enum class Hunting { NEVER, WHILE_THERE, ONLY };

	// The sandbox sends its messages to this player, which passes them on to `onMessage`.
	explicit TablePlayer(Sandbox &server);
	// One of RoomKind; 0 leaves the choice to the server.
	void Sit(int roomId = 0);
	// Returns false when the coins don't suffice for another shot.
	bool Play(double seconds);
	void Leave();

	// These may change at any time.
	struct Habits {
		// Uses lasers, bombs and fury as soon as the player has some.
		bool usesItems = true;
		Hunting hunting = Hunting::WHILE_THERE;
		// The kinds of fish that this player fires at; all kinds when empty.
		std::function<bool(int kind)> wants;
		double secondsPerShot = 0.25;
	};

	Habits habits;

	std::function<void(const Json &message)> onMessage;

private:
	struct Fish {
		int id;
		double enterTime, leaveTime;
	};

	void OnMessage(const Json &message);
	// Notes when each fish of the track comes and goes.
	void NoteTrack(const Text &track, int firstFishId, double secondsSinceStart);
	void Shoot(int seatId, int weaponId);
	void FlyBullet(int seatId, int bulletId);
	void Ask(const char *cmd, const char *action, Json params);
	void UseSkill(int seatId, SkillId::Id skillId, const char *subAction, Json params = Json::Object());
	void ForgetGoneFish();
	// Picks one that swims now. The player's own seat gets one that it wants.
	std::optional<int> PickFish(std::optional<int> seatId = {});
	// Half of the bullets go for one valuable fish until it has gone.
	std::optional<int> ChooseTarget(int seatId);
	// The ids of about such a share of the fish that swim now.
	Json PickFishIds(double share);
	void UseItems();
	// These use the weapons that fish have left behind, as the game does: after its show, in several steps.
	void FireDrill(int seatId, int fishId);
	void BurstBomb(int seatId, int fishId);
	void SwingHammer(int seatId, int fishId);
	void StrikeWithPalm(int seatId);
	void CallIn(double seconds, std::function<void()> what);

	TableServer &Table() { return server.Feature<TableServer>(); }

	Sandbox &server;
	std::vector<Fish> fish;
	// The calls that CallIn has planned, by time.
	std::multimap<double, std::function<void()>> plans;
	std::mt19937 rng{1};
	// The valuable fish of each seat.
	std::array<std::optional<int>, 4> targets{};
	int shotCount = 0;
};
}
