// Which fish a shot catches, and what a catch brings: a part of TableServer.
#include "BossVisits.h"
#include "CatchChance.h"
#include "SeaBeastHunt.h"
#include "TableLottery.h"
#include "TreasureRace.h"
#include "client/core/FishKind.h"
#include "client/tables/FishTables.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// The list is built on the first call, so listeners may register while other static objects
	// are still being initialised, in whatever order that happens.
	vector<TableServer::CatchListener> &CatchListeners()
	{
		static vector<TableServer::CatchListener> listeners;
		return listeners;
	}
}

// Settles one hit: takes the bullets from the seat, refunds them if the fish is gone, and
// otherwise lets TryCatch decide. The client hears of a failure from here and of a catch from
// PayCatch.
void TableServer::OnBulletHit(int seatId, int bulletId, int fishId, Vec2 dir)
{
	enum { ALIVE = 1, GONE = 3 };
	const optional<Shot> bullets = seats.TakeBullets(seatId, bulletId);
	if(!bullets)
		return;

	const Shot shot = *bullets;
	const int kind = fishes.KindOf(fishId);
	// On average each fish pays back what was shot at it.
	const double averagePayout = AveragePayout(fishId, shot);
	auto fail = [&](int reason) { server.Send({{"cmd", "catch_failed"}, {"bulletId", bulletId}, {"fishId", fishId}, {"reason", reason}}); };
	// An average of 0 also stands for the Sea Beast and for dying bosses. Both can still be hit,
	// so they have to be told apart from a fish that is gone before the shot is refunded.
	if(!averagePayout && kind != FishKind::SEA_BEAST && !IsDying(fishId)) {
		seats.Refund(seatId, shot);
		return fail(GONE);
	}

	seats.CountHit(seatId);
	const Hit hit{.seatId = seatId, .fishId = fishId, .shot = shot, .bulletId = bulletId, .dir = dir};
	// The beast is not caught by a roll; the hunt gathers the cost of the bullets instead. A dying
	// boss skips TryCatch, so it can't be beaten twice, but the hit still reaches BossVisits.
	if(kind == FishKind::SEA_BEAST)
		server.Feature<SeaBeastHunt>().CountHit(seatId, fishId, shot.CostOfAll());
	else if(!IsDying(fishId) && TryCatch(hit, averagePayout))
		return;
	else if(FishFacts::IsBoss(kind))
		server.Feature<BossVisits>().OnBossHit(seatId, fishId, shot);
	fail(ALIVE);
}

int64_t TableServer::PayStrike(int seatId, int fishId, Shot shot, double part)
{
	const int kind = fishes.KindOf(fishId);
	const bool isOwn = seatId == seats.OwnSeatId();
	// Bonus fish and those above are not paid in parts. They are caught whole with the probability
	// of the part, so 0.25 means one in 4, and PayCatch pays and reports them. The 0 returned
	// keeps the strike from counting that win again.
	if(FishFacts::TypeOfFish(kind) >= Config::Fish::BONUS) {
		const bool mayCatch = isOwn || !server.account.Read(TestSettings::LUCK);
		// The test for a part above 0 has to stand before the division.
		if(mayCatch && part > 0 && !IsPlayersTarget(seatId, fishId) && rng.RollOneIn(1 / part))
			PayCatch({.seatId = seatId, .fishId = fishId, .shot = shot, .dir = {0, 1}}, 1);
		return 0;
	}

	fishes.Remove(fishId);
	// A multiple of 20 at 100 coins with a part of 0.5 pays 1000. However small the part, the fish
	// is gone and brings at least 1 coin.
	const int64_t win = max<int64_t>(llround(FishFacts::MeanMultiple(kind) * double(shot.Cost()) * part), 1);
	seats.PayWin(seatId, win, "weapons");
	if(isOwn)
		CountCatch(kind, win);
	server.Feature<TreasureRace>().CountCatch(seatId, kind);
	return win;
}

// The worth of a fish in shots, loot included. Callers take 0 as a sign that a shot can't catch
// it: it is unknown, dying or the Sea Beast.
double TableServer::AveragePayout(int fishId, Shot shot)
{
	const int kind = fishes.KindOf(fishId);
	if(!kind || kind == FishKind::SEA_BEAST || IsDying(fishId))
		return 0;
	return FishFacts::MeanMultiple(kind) + TableLoot::AverageValue(server, kind, shot);
}

bool TableServer::AddCatchListener(CatchListener listener)
{
	// Returning a value lets a registration stand as the initialiser of a static variable.
	CatchListeners().push_back(listener);
	return true;
}

// Counts for tasks and achievements, also for fish that a weapon has taken.
void TableServer::CountCatch(int kind, int64_t win)
{
	Account &account = server.account;
	// Raises the lasting count in the account together with the count of the day.
	auto count = [&](const SavedValue<int> &catches, DailyValues::Counter task) {
		account.Increase(catches);
		DailyValues::Count(account, server.Now(), task);
	};

	count(Saved::CATCHES, DailyValues::FISH);
	DailyValues::Count(account, server.Now(), DailyValues::TABLE_WINS, win);
	CountForTask(NewcomerTasks::CATCH);

	if(Config::fishes.At(kind).weapon)
		account.Increase(Saved::ARMED_CATCHES);
	if(FishFacts::Family(kind) == "bomb")
		CountForTask(NewcomerTasks::CATCH_BOMB_CRAB);
	if(FishFacts::IsGolden(kind)) {
		count(Saved::GOLDEN_CATCHES, DailyValues::GOLDEN);
		CountForTask(NewcomerTasks::CATCH_GOLDEN);
	}
	// From here on HasCaughtBoss is true, which ends the favours for a first boss.
	if(FishFacts::IsBoss(kind))
		count(Saved::BOSS_CATCHES, DailyValues::BOSSES);
}

// Whether a robot has to leave the fish to the player, who fights for it. A boss stays the player's even when other fish catch some
// bullets.
bool TableServer::IsPlayersTarget(int seatId, int fishId)
{
	constexpr int MANY_HITS = 5;
	constexpr double STREAK_SECONDS = 3, BOSS_SECONDS = 20;
	const TableFishes::Fish *fish = fishes.FindFish(fishId);
	if(seatId == seats.OwnSeatId() || !fish)
		return false;
	const double now = Time::RealTime();
	// Five hits in a row on one fish reserve it until 3 seconds after the last; a boss is reserved
	// for 20 seconds by a single hit.
	const bool isInStreak = fishId == streak.fishId && streak.hits >= MANY_HITS && now < streak.lastHitTime + STREAK_SECONDS;
	return isInStreak || (fish->lastHitTime && now < *fish->lastHitTime + BOSS_SECONDS);
}

// Rolls for a catch. It returns true when the fish has been paid, and false also for a boss that
// the player has just beaten, whose payment comes later.
bool TableServer::TryCatch(const Hit &hit, double averagePayout)
{
	const int kind = fishes.KindOf(hit.fishId);
	const bool isBoss = FishFacts::IsBoss(kind);
	const bool isOwn = hit.seatId == seats.OwnSeatId();
	const double chance = CatchChance::Calculate(averagePayout, hit.shot.count, double(hit.shot.Cost()), isBoss) *
		ChanceFactor(isOwn, isBoss);

	bool isCertain = false;
	if(isOwn && !isQuiet) {
		NewcomerTasks &tasks = server.Feature<NewcomerTasks>();
		tasks.CountHit(kind);
		// CountHit goes first, so the answer takes this hit into account.
		isCertain = tasks.HasToCatch(kind);
	}
	if(isOwn) {
		// A hit on another fish starts the streak again at 1.
		streak = {hit.fishId, hit.fishId == streak.fishId ? streak.hits + 1 : 1, Time::RealTime()};
		if(isBoss)
			fishes.FindFish(hit.fishId)->lastHitTime = Time::RealTime();
	}

	// With the test setting LUCK the player's roll succeeds each time and a robot's never does.
	auto isLucky = [&] { return server.account.Read(TestSettings::LUCK) ? isOwn : rng.RollOneIn(1 / chance); };
	if(!isCertain && (IsPlayersTarget(hit.seatId, hit.fishId) || !isLucky()))
		return false;

	// A chance above 1 raises the payout.
	const double payoutFactor = max(chance, 1.);
	// The false lets OnBulletHit go on as with a living boss, so the client sees nothing of the
	// end yet.
	if(isBoss && isOwn) {
		BeginBossDeath(hit, payoutFactor);
		return false;
	}
	PayCatch(hit, payoutFactor);
	return true;
}

// Lets the player beat a boss after a last fight of some seconds, while it is still in the water.
void TableServer::BeginBossDeath(const Hit &hit, double payoutFactor)
{
	constexpr double FIGHT_SECONDS = 4, SECONDS_BEFORE_LEAVING = 4;
	const double now = Time::RealTime();
	// A boss that leaves in 30 seconds dies in 4, one that leaves in 6 dies in 2, and one that
	// leaves in 3 dies at once.
	const double deathTime = clamp(fishes.FindFish(hit.fishId)->leaveTime - SECONDS_BEFORE_LEAVING, now, now + FIGHT_SECONDS);
	dyingBosses.emplace(hit.fishId, DyingBoss{deathTime, hit, payoutFactor});
}

map<int, TableServer::DyingBoss> TableServer::TakeDeadBosses(double now)
{
	map<int, DyingBoss> dead;
	// Due bosses move to the result while they are erased here, so each is handed out once, for
	// PayBosses.
	erase_if(dyingBosses, [&](const auto &boss) { return now >= boss.second.deathTime && dead.insert(boss).second; });
	return dead;
}

void TableServer::PayBosses(const map<int, DyingBoss> &beaten)
{
	for(const auto &[fishId, boss] : beaten) {
		// Something else may have taken the boss during its last fight; then there is nothing to
		// pay.
		if(fishes.KindOf(fishId))
			PayCatch(boss.hit, boss.payoutFactor);
	}
}

double TableServer::ChanceFactor(bool isOwn, bool isBoss) const
{
	if(!isOwn)
		return isBoss ? CatchChance::ROBOT_FACTOR : 1;
	// Without a day the player does not count as a newcomer, and the factor is 1.
	const optional<int> day = Timetable::PlayerDay(server.account, server.Now());
	const double newcomersFactor = day && *day <= CatchChance::NEWCOMERS_DAYS ? CatchChance::NEWCOMERS_FACTOR : 1;
	return isBoss && !HasCaughtBoss() ? newcomersFactor * CatchChance::FIRST_BOSS_FACTOR : newcomersFactor;
}

// Draws the index of a multiple. It climbs from the lowest, and each further step needs another
// lucky roll, so high ones are rare; the last index is the limit. A first boss starts in the
// middle: at index 2 of 5.
size_t TableServer::DrawMultiple(int kind, bool isOwn)
{
	const size_t count = size_t(FishFacts::Multiples(kind).Size());
	// The player's first boss pays well.
	size_t index = FishFacts::IsBoss(kind) && isOwn && !HasCaughtBoss() ? count / 2 : 0;
	while(index + 1 < count && double(rng()) < FishFacts::HIGHER_MULTIPLE_CHANCE * double(Rng::max()))
		++index;
	return index;
}

void TableServer::ForceCatch(int seatId, int fishId)
{
	if(fishes.KindOf(fishId))
		PayCatch({.seatId = seatId, .fishId = fishId, .shot = {seats.At(seatId).weaponId}}, 1);
}

void TableServer::PayCatch(const Hit &hit, double payoutFactor)
{
	const int seatId = hit.seatId, fishId = hit.fishId;
	const Shot shot = hit.shot;
	const int kind = fishes.KindOf(fishId);
	const bool isBoss = FishFacts::IsBoss(kind);
	const bool isOwn = seatId == seats.OwnSeatId();
	// Drawn before CountCatch, which would make this boss count as caught and take the better draw
	// from it.
	const size_t multipleIndex = DrawMultiple(kind, isOwn);
	const int64_t win = llround(FishFacts::Multiples(kind).At(int(multipleIndex)) * double(shot.Cost()) * payoutFactor);

	Caught caught{
		.seatId = seatId,
		.fishId = fishId,
		.kind = kind,
		.shot = shot,
		.multipleIndex = multipleIndex,
		.win = win,
		.items = Json::Array({{{"itemId", ItemId::COIN}, {"count", win}}}),
		.isOwn = isOwn,
	};
	// The prize and the treasure add to what was caught, so the message to the client has to wait
	// until both are done.
	TableLoot::GivePrize(server, caught);

	seats.CountCatch(seatId);
	// Counts before the treasure is drawn: the first golden fish of all brings a laser.
	if(isOwn)
		CountCatch(kind, win);
	TableLoot::AddTreasure(server, rng, caught);

	server.Feature<TreasureRace>().CountCatch(seatId, kind);
	for(CatchListener listener : CatchListeners())
		listener(server, caught);

	// A show takes the place of the usual message about the catch.
	const bool hasShow = isBoss && server.Feature<BossVisits>().TryBeginShow(caught);
	if(isOwn && (hasShow || FishFacts::TypeOfFish(kind) == Config::Fish::BONUS))
		TableLottery::AddToPool(server.account, caught.items);
	if(!hasShow)
		SendCatch(hit, caught.items);

	// The fish leaves the water after the features have dealt with the catch.
	fishes.Remove(fishId);
	seats.PayWin(seatId, win, isBoss ? "bosses" : "fish");
}

void TableServer::SendCatch(const Hit &hit, const Json &items)
{
	server.Send({
		{"cmd", "catch_success"},
		{"seatId", hit.seatId},
		{"bulletId", hit.bulletId.value_or(0)},
		{"weaponId", hit.shot.weaponId},
		{"fishId", hit.fishId},
		{"dirx", hit.dir.x},
		{"diry", hit.dir.y},
		{"items", items},
	});
}

bool TableServer::HasCaughtBoss() const { return server.account.Read(Saved::BOSS_CATCHES); }
}
