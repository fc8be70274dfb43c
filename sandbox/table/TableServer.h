#pragma once

#include "ConfigTables.h"
#include "GameRules.h"
#include "OtherPlayers.h"
#include "ReadNote.h"
#include "Sandbox.h"

namespace Rivu {
// A fish table: seats the player beside three robots, lets fish come without end, and decides what is caught.
class TableServer : public ServerFeature {
public:
	// The player's place, unless another one is noted about him. The same seed gives the same fish and the same luck; 0 is
	// never the same twice.
	explicit TableServer(Sandbox &server, int seatId = 1, unsigned seed = 0);

	// In the room that is noted, or the deepest that he may enter, for 0.
	void SitDown(int chosen = 0);
	// The player goes, and the table stands still.
	void Leave();
	// The same, and nobody is told.
	void StandUp();
	void Update() override;
	void Fire(int seatId, int weaponId, Vec2 aim, int bulletId);
	void Catch(int seatId, int bulletId, int fishId, Vec2 dir);
	// What a fish is shot with: so many bullets at once, each at that cannon's price. Whatever comes of it is priced by this,
	// however late, and not by what the player holds by then.
	struct Shot {
		int weaponId = 0, count = 1;
		int64_t Cost() const { return ConfigTables::Cost(weaponId); }
	};
	// In fury a seat fires several at a time.
	void SetShots(int seatId, int count) { seats.at(size_t(seatId - 1)).shots = count; }
	// False when the player cannot have that one.
	bool ChangeWeapon(int weaponId);
	// Another one is the player's best from now on, and on his cannon at once.
	void TakeWeapon(int weaponId, int64_t coins, int64_t diamonds);
	bool IsSeated() const { return nextSchool; }
	int OwnSeat() const { return own; }
	// Its kind.
	int Room() const { return room; }
	// From the third on fish drop things beside coins: the contest's, or pearls.
	bool HasActivities() const { return room >= GameRules::FIRST_ROOM_WITH_DROPS; }
	// By now, as the server counts players.
	int64_t UserOf(int seatId) const { return seatId == own ? Books::USER : OtherPlayers::AtSeat(seatId, seats[size_t(seatId - 1)].guest); }
	// As the others there see him.
	Json PlayerAt(int seatId) const;
	Text NameOf(int seatId) const { return OtherPlayers::Of(server.books, UserOf(seatId)).name; }
	int WeaponOf(int seatId) const { return seats.at(size_t(seatId - 1)).weaponId; }
	int BestWeaponOf(int seatId) const;
	bool IsTaken(int seatId) const { return !seats.at(size_t(seatId - 1)).emptyUntil; }
	// None at a quiet table.
	std::vector<int> Robots() const;

	// What a weapon that is strong enough for that part of a fish gets for it; the seat has it then. 0 for one that is told of
	// as after any other shot, or lives on: those that bring more than coins are taken as often as the part says.
	int64_t Strike(int seatId, int fishId, Shot shot, double part);
	// In shots, with all that it brings; 0 for one that is not there or is only worn down.
	double Worth(int fishId, Shot shot);
	// A boss that is about to fall to the player.
	bool IsBeaten(int fishId) const { return beaten.contains(fishId); }
	bool HasBoss() const;
	// 0 for a fish that is not there.
	int KindOf(int fishId) const { return fishes.contains(fishId) ? fishes.at(fishId).kind : 0; }
	void Remove(int fishId) { fishes.erase(fishId); }
	// `by` says what has brought it.
	void Earn(int seatId, int64_t coins, const char *by = "fish");
	// An item of the own player for each use, or diamonds.
	bool Sell(int itemId, bool isForDiamonds);
	int Dice(int sides) { return int(dice() % unsigned(sides)); }
	// One time in so many, which need not be a whole number.
	bool IsOneIn(double times) { return double(dice()) * times < double(dice.max()); }
	std::mt19937 &Luck() { return dice; }
	struct Caught {
		int seatId, fishId, kind;
		Shot shot;
		size_t luck;
		int64_t win;
		// All that is told to have come of it.
		Json items;
	};
	// What some fish bring beside their coins, and what that is worth in shots; it is told first, while they are still there.
	struct Prize {
		void (*give)(Sandbox &server, Caught &caught);
		double (*worth)(Sandbox &server, Shot shot);
	};
	// Of fish of these kinds, or of all with that weapon in their table.
	static bool Brings(std::initializer_list<int> what, Prize prize);
	// Bosses tell of their catch themselves, unless they have nothing to tell; and they hear of each shot that they survive.
	static inline bool (*bossCaught)(Sandbox &server, Caught &caught) = nullptr;
	static inline void (*bossMissed)(Sandbox &server, int seatId, int fishId, Shot shot) = nullptr;
	// Who is worn down by shots, and not caught.
	using Blow = void (*)(Sandbox &server, int seatId, int fishId, Shot shot);
	static bool Wears(int kind, Blow blow);
	bool IsWorn(int fishId) const;
	void Wear(int seatId, int fishId, Shot shot);
	// Hears of each catch, and may add to what it gives.
	using Witness = void (*)(Sandbox &server, Caught &caught);
	static bool Tells(Witness witness);
	// Hears of what a weapon has taken and no witness hears of.
	static inline void (*struck)(Sandbox &server, int seatId, int kind) = nullptr;

	struct Book {
		int64_t coins = 0, paid = 0, won = 0;
		int shots = 0, hits = 0, catches = 0;
		// Where it came from.
		std::map<Text, int64_t> by;
	};
	Book BookOf(int seatId) const;
	// As if a shot from there had got it.
	void Give(int seatId, int fishId) { Win(seatId, 0, fishId, {seats.at(size_t(seatId - 1)).weaponId}, 1, {}); }
	// No fish come of themselves, for those who want to choose them.
	bool isQuiet = false;
	// The number of its first fish.
	int SendGroup(const Text &track, double later = 0);
	// He has done what a newbie task may ask for.
	void Guide(int goal);

private:
	struct Seat {
		int weaponId = 0;
		Book book;
		// Until somebody new comes; 0 while it is taken.
		double emptyUntil = 0;
		int guest = 0;
		int shots = 1;
		std::map<int, Shot> flying;
	};

	// The fish that the player has hit last, how often in a row, and when.
	struct Sought { int fishId = 0, hits = 0; double when = 0; } sought;
	bool IsSought(int seatId, int fishId) const;
	// When a boss falls, and to which shot.
	struct LastBlow { double falls; int bulletId; Shot shot; double times; Vec2 dir; };
	std::map<int, LastBlow> beaten;
	void Beat(int fishId, LastBlow blow);
	void Fell(double now);

	bool Pay(int seatId, int64_t coins);
	// For a shot that could hit nothing.
	void GiveBack(int seatId, Shot shot);
	void TellCoins(int seatId);
	// Those of the player that are still on their way cost nothing.
	void ForgetShots();
	void Win(int seatId, int bulletId, int fishId, Shot shot, double times, Vec2 dir);
	// The one that the player held last, as far as the room, his best one and his coins allow it.
	int WeaponOnArrival() const;
	void Equip(int weaponId);
	// Somebody sits down there, with a weapon and coins of his own.
	void BringGuest(int seatId);
	// What the player's tasks ask for, whatever he has caught it with.
	void CountCatch(int kind, int64_t win);
	// What the player's achievements ask for.
	void Count(const char *goal);
	bool HasCaughtBoss() const { return ReadNote<int>(server.books, "bosses"); }
	Json RobotAt(int seatId) const { return {{"robot_id", UserOf(seatId)}, {"seat_id", seatId}}; }
	void Hand(Json robots);
	// Seconds since the table was opened.
	double Clock() const;
	// The first number of a track's fish, which come at that moment of its clock.
	int Number(const Text &track, double enters);
	// 1 for a table as it should be, less for an emptier one.
	double Crowd() const;
	void ChangeGuest(double now);
	Json Treasure(const Caught &caught);
	// The player's.
	Json Found(int itemId, int count);
	void ComeEarlier();
	Json Running() const;
	static const Prize *PrizeOf(int kind);
	// What a laser of such a golden fish or boss is worth, in shots.
	double LaserWorth(int kind, Shot shot) const;

	int own, room = 0;
	std::mt19937 dice;
	std::array<Seat, 4> seats;
	struct Fish {
		int kind;
		double leaves;
		// When the player has hit it last, if it is a boss.
		double fought = 0;
	};
	std::unordered_map<int, Fish> fishes;
	// When the fish of a group have gone for certain, and their numbers.
	struct Group {
		double ends;
		int first, count;
		Text track;
		double enters;
	};
	std::deque<Group> groups;
	int nextFishId = 1;
	double nextSchool = 0, nextSingle = 0, nextBig = 0, nextOrder = 0, nextGuest = 0, nextMinute = 0;
	int lane = 0;
	// Sandbox::opened, as the players at the table know it.
	double clockSet = 0;
};
}
