#pragma once

#include "NewcomerTasks.h"
#include "TableFishes.h"
#include "TableLoot.h"
#include "TableRobots.h"
#include "client/core/GameRules.h"
#include "client/core/SkillId.h"
#include "client/tables/Items.h"
#include "engine/scene/Time.h"
#include "sandbox/Registered.h"

namespace Rivu {
// The player's payment for a skill or a weapon: its item, or diamonds.
enum class SkillPayment { ITEM, DIAMONDS };

// A fish table with its seats and its fish. TableCatches.cpp decides what each shot catches.
class TableServer : public ServerFeature {
public:
	using Shot = TableSeats::Shot;
	using Caught = TableLoot::Caught;

	// The same seed gives the same fish and the same luck.
	explicit TableServer(Sandbox &server, int seatId = 1, std::optional<unsigned> seed = {});

	// Seats the player in this kind of room, see RoomKind; without one, in the deepest that the player may enter.
	void SitDown(std::optional<int> chosenRoomId = {});
	void Leave();
	// Leaves without a message.
	void EndVisit();
	bool IsSeated() const { return visit.has_value(); }
	void Update() override;
	void Fire(int seatId, int weaponId, Vec2 aim, int bulletId);
	void OnBulletHit(int seatId, int bulletId, int fishId, Vec2 dir);
	// Pays for a special weapon that hits a fish with `part` of the shots that it takes to catch it. Small fish are always caught, and pay
	// that part of their coins, which are returned. Bonus fish and bosses are caught with that chance, as by any other shot.
	int64_t PayStrike(int seatId, int fishId, Shot shot, double part);
	// The seat catches the fish, whatever it takes: for tests and walks.
	// Does nothing for a fish that somebody else has caught in this moment.
	void ForceCatch(int seatId, int fishId);

	// False for a cannon that the player does not have.
	bool ChangeCannon(int cannon);
	// Puts a cannon that the player has just got onto the seat, and tells the client which coins came with it, and what it has cost.
	void EquipNewCannon(int cannon, int64_t coins = 0, int64_t diamonds = 0);
	// False when the player has too little.
	bool PayForSkill(int itemId, SkillPayment payment);
	// The number of a skill is that of its item plus 2000, but for one.
	static int ItemOfSkill(SkillId::Id skillId) { return skillId == SkillId::SUPER_NBOMB ? ItemId::SUPER_NBOMB : skillId - 2000; }

	// One of RoomKind; none before the first table.
	std::optional<int> CurrentRoomId() const { return roomId; }
	// Whether fish drop things for the season, or pearls.
	bool HasDrops() const { return roomId >= GameRules::FIRST_ROOM_WITH_DROPS; }
	// Robots that play; none at a quiet table.
	std::vector<int> RobotSeatIds() const { return IsSeated() && !isQuiet ? seats.RobotSeatIds() : std::vector<int>(); }
	// The average payout of a fish, in shots; 0 for one that is not there or can't be caught.
	double AveragePayout(int fishId, Shot shot);
	// Whether the player has beaten that boss, which dies in a moment. False once it is gone, whoever has taken it.
	bool IsDying(int fishId) const { return dyingBosses.contains(fishId) && fishes.KindOf(fishId); }
	// Counts for the newcomer's task.
	void CountForTask(NewcomerTasks::Goal goal);

	// Bosses, the Golden Pig and races come one at a time, with some time to read the last result. False while there is another one.
	bool TryReserve();
	void ReserveFor(double seconds);
	// Whether there is such an event, or its result.
	bool IsReserved() const { return visit && Time::RealTime() < visit->reservedUntil; }

	// Features hear of each catch, and may add to what it brings:
	//
	//     ON_CATCH(Sandbox &server, TableServer::Caught &caught) { if(caught.isOwn) server.account.Increase(CATCHES); }
	using CatchListener = void (*)(Sandbox &server, Caught &caught);
	static bool AddCatchListener(CatchListener listener);

	// For tests: at a quiet table no fish come by themselves, and robots do nothing.
	void SetQuiet(bool isOn) { isQuiet = isOn; }
	bool IsQuiet() const { return isQuiet; }
	// Whether bosses, hunts and races come by themselves: no test or walk has asked for rest.
	bool AreEventsOn() const;

	Rng rng;
	TableSeats seats;
	TableFishes fishes;

private:
	struct Hit {
		int seatId;
		int fishId;
		Shot shot;
		// Special weapons have no bullets.
		std::optional<int> bulletId{};
		Vec2 dir{};
	};

	struct DyingBoss {
		double deathTime;
		// The hit that has beaten the boss.
		Hit hit;
		double payoutFactor;
	};

	// When the client was last told the time.
	struct ClockSync {
		double startTime = Sandbox::StartTime();
		double toldTime = Time::RealTime();
	};

	struct Visit {
		TableRobots robots;
		ClockSync sync{};
		// The end of the last event and its result: see TryReserve.
		double reservedUntil = Time::NEVER;
	};

	// The last fish that the player has hit, and how often in a row.
	struct Streak {
		int fishId = 0, hits = 0;
		double lastHitTime = 0;
	};

	// Tells what the shot has cost; there is none when it could not be paid.
	void AnswerShot(int bulletId, int weaponId, const std::optional<Shot> &shot);
	// A player who can pay no other shot may get a benefit.
	void HelpIfBroke();
	void CountShot(int64_t cost);
	void CountCatch(int kind, int64_t win);
	bool IsPlayersTarget(int seatId, int fishId);
	// Returns whether the fish was caught at once. A boss may die a moment later.
	bool TryCatch(const Hit &hit, double averagePayout);
	void BeginBossDeath(const Hit &hit, double payoutFactor);
	std::map<int, DyingBoss> TakeDeadBosses(double now);
	void PayBosses(const std::map<int, DyingBoss> &beaten);
	// The factor for the chance of a catch, apart from those of the fish and of the shot.
	double ChanceFactor(bool isOwn, bool isBoss) const;
	// Draws which of the multiples of a fish it pays, by its index.
	size_t DrawMultiple(int kind, bool isOwn);
	void PayCatch(const Hit &hit, double payoutFactor);
	// Tells the client of a catch without a show.
	void SendCatch(const Hit &hit, const Json &items);
	bool HasCaughtBoss() const;

	std::optional<int> roomId;
	bool isQuiet = false;
	// None while the player is at no table.
	std::optional<Visit> visit;
	Streak streak;
	// By the ids of the fish.
	std::map<int, DyingBoss> dyingBosses;
};
}

#define ON_CATCH(...) REGISTERED(void, (__VA_ARGS__), ::Rivu::TableServer::AddCatchListener)
