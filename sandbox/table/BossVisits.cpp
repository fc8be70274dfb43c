#include "BossVisits.h"

#include "CatchChance.h"
#include "SeaBeastHunt.h"
#include "TableLoot.h"
#include "client/core/AtStart.h"
#include "client/core/FishKind.h"
#include "client/tables/FishTables.h"
#include "engine/scene/Time.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST_BOSS_SECONDS = 35, BOSS_INTERVAL_SECONDS = 95;
	const Text TRACKS[] = {"boss_mermaid", "boss_iron_shark", "boss_nezha", "boss_phoenix", "boss_angler", "boss_bull", "boss_sunwukong",
		"boss_dragon_turtle", "boss_fire_dragon", "boss_hound", "boss_jiuweihu", "boss_caishen", "boss_crocodile", "boss_zhubajie",
		"boss_storm_dragon", "boss_chest"};
	// Bosses whose reward is not told in rounds.
	constexpr int WITHOUT_ROUNDS[] = {FishKind::PHOENIX, FishKind::FIRE_DRAGON, FishKind::GOD_OF_WEALTH, FishKind::BULL_DEMON,
		FishKind::NINE_TAILED_FOX, FishKind::SUNKEN_CHEST};
	constexpr int MAX_ROUNDS = 4, AWAKE_ROUND = 3;
	// By how much each hit fills the God of Wealth's bag.
	constexpr int WEALTH_PER_HIT = 2;
	// What a full bag holds.
	constexpr int MAX_WEALTH = 1000;
	// The bag looks fuller at each of these levels.
	constexpr int WEALTH_LEVELS = 4;
	// Percentage of a round's coins that is shown with the fish that it takes.
	constexpr int FISH_PERCENT = 70;
	constexpr size_t MAX_FISH = 14;

	// The Fire Dragon brings laser cards, of the player's kind or the next better one. Where they are worth more shots than this, they come
	// more seldom.
	constexpr double MAX_CARD_SHOTS = 300;
	int UsualCard(const Account &account) { return min(WeaponCards::LaserForGift(account), int(ItemId::LASER3)); }

	// The value of the cards when there are some, in shots: two on average, one of each kind.
	double ValueOfCards(Sandbox &server, TableServer::Shot shot)
	{
		const int laser = UsualCard(server.account);
		return (Economy::ValueOfItem(server.account, laser) + Economy::ValueOfItem(server.account, laser + 1)) / double(shot.Cost());
	}

	// The value of the cards over all catches.
	double MeanValueOfCards(Sandbox &server, TableServer::Shot shot) { return min(ValueOfCards(server, shot), MAX_CARD_SHOTS); }

	void GiveCards(Sandbox &server, TableServer::Caught &caught)
	{
		TableServer &table = server.Feature<TableServer>();
		if(!table.rng.RollOneIn(ValueOfCards(server, caught.shot) / MAX_CARD_SHOTS))
			return;
		const int laser = UsualCard(server.account) + table.rng.Below(2);
		const int count = table.rng.Between(1, 3);
		caught.items.Append({{"itemId", laser}, {"count", count}});
		if(caught.isOwn)
			server.account.Add(laser, count);
	}
}

AT_START { TableLoot::Register({FishKind::FIRE_DRAGON}, {&GiveCards, &MeanValueOfCards}); }

void BossVisits::OnSitDown()
{
	shows.clear();
	nextBossTime.reset();
	if(Table().AreEventsOn())
		nextBossTime = Time::RealTime() + FIRST_BOSS_SECONDS;
}

void BossVisits::Update()
{
	// Most giants that are there have left within this time.
	constexpr double CLEAR_SECONDS = 12;
	const double now = Time::RealTime();
	// The show of a boss that has been caught needs a quiet table, too.
	const bool isShowRunning = !Table().fishes.HasBoss() && Table().IsReserved();
	Table().fishes.PauseBigFish(isShowRunning || (nextBossTime && *nextBossTime < now + CLEAR_SECONDS));
	const bool isDue = nextBossTime && now >= *nextBossTime;
	if(!isDue || server.Feature<SeaBeastHunt>().NeedsTable() || !Table().TryReserve())
		return;
	nextBossTime = now + BOSS_INTERVAL_SECONDS;
	Table().fishes.SendBoss(ChooseBoss());
}

bool BossVisits::TryBeginShow(TableServer::Caught &caught)
{
	constexpr double READING_SECONDS = 6.5;
	const int kind = caught.kind;
	if(kind == FishKind::GOLDEN_PIG || kind == FishKind::SEA_BEAST)
		return false;

	const bool hasRounds = !ranges::count(WITHOUT_ROUNDS, kind);
	const int moreRounds = hasRounds ? DrawMoreRounds(caught.multipleIndex) : 0;
	shows[caught.fishId] = {.seatId = caught.seatId, .rounds = 1 + moreRounds, .win = caught.win, .cost = caught.shot.Cost()};

	if(caught.isOwn)
		server.Send("catch_begin", {{"fishId", kind}, {"fishType", Config::Fish::BOSS}});
	else
		Table().fishes.KeepGreatFishAway(READING_SECONDS);
	server.Send("catch_boss",
		{
			{"seatId", caught.seatId},
			{"fId", caught.fishId},
			{"fFlg", 0},
			{"rounds", moreRounds},
			{"awake_round", AWAKE_ROUND},
			{"max_rounds", MAX_ROUNDS},
			{"wpId", caught.shot.weaponId},
			{"is_carrier_ball", hasRounds && !moreRounds},
			{"fish_resource_id", kind},
			{"gain", caught.items},
		});

	if(kind == FishKind::GOD_OF_WEALTH)
		wealth = FIRST_WEALTH;
	return true;
}

void BossVisits::OnBossHit(int seatId, int fishId, TableServer::Shot shot)
{
	constexpr int UPDATE_STEP = 20;
	if(seatId == Table().seats.OwnSeatId())
		DropCoins(fishId, shot);
	if(Table().fishes.KindOf(fishId) != FishKind::GOD_OF_WEALTH || wealth >= MAX_WEALTH)
		return;

	wealth = min(wealth + WEALTH_PER_HIT, MAX_WEALTH);
	if(wealth % UPDATE_STEP)
		return;

	const int level = 1 + (wealth - FIRST_WEALTH) * WEALTH_LEVELS / (MAX_WEALTH - FIRST_WEALTH + 1);
	server.Send("fortune_boss_update",
		{
			{"value", wealth},
			{"type", 1},
			{"level", level},
			{"maxValue", MAX_WEALTH},
		});
}

void BossVisits::ShowRound(const char *cmd, const Json &params)
{
	const int bossId = params.At("fishId").As<int>();
	auto found = shows.find(bossId);
	if(found == shows.end() || found->second.shownRounds >= found->second.rounds)
		return;

	Show &show = found->second;
	++show.shownRounds;
	// Each round brings more than the one before it, in whole shots; the last one brings the rest.
	const int64_t parts = show.rounds * (show.rounds + 1) / 2;
	const bool isLast = show.shownRounds == show.rounds;
	const int64_t coins = isLast ? show.win - show.shownWin : show.win * show.shownRounds / parts / show.cost * show.cost;

	const vector<int> fish = ChooseFish(params.At("fIds"));
	int64_t multiples = 0;
	for(int fishId : fish)
		multiples += LeastMultiple(fishId);
	Json caught = Json::Object();
	for(int fishId : fish) {
		caught.Set(to_string(fishId), coins * FISH_PERCENT / 100 * LeastMultiple(fishId) / multiples);
		Table().fishes.Remove(fishId);
	}

	show.shownWin += coins;
	server.Send(cmd,
		{
			{"seatId", show.seatId},
			{"fId", bossId},
			{"round", show.shownRounds},
			{"chip", show.shownWin},
			{"catchFishes", caught},
		});
}

// Chooses another boss than the last one. For a newcomer, every second one is new today, if there is such a boss.
Text BossVisits::ChooseBoss()
{
	const int64_t startOfToday = ServerDay::StartOfDay(server.Now());
	vector<Text> openTracks, newTracks;
	for(const Text &track : TRACKS) {
		if(auto run = Timetable::CurrentRun(server.account, server.Now(), track); run && track != lastBoss) {
			openTracks.push_back(track);
			if(run->startTime == startOfToday)
				newTracks.push_back(track);
		}
	}

	const bool prefersNew = exchange(isNewNext, !isNewNext);
	const vector<Text> &tracks = prefersNew && !newTracks.empty() ? newTracks : openTracks;
	lastBoss = Table().rng.Pick(tracks);
	return lastBoss;
}

// How many rounds of the show follow the first one. A catch with a higher multiple brings more.
int BossVisits::DrawMoreRounds(size_t multipleIndex)
{
	if(optional<int> staged = server.account.Find(TestSettings::BOSS_ROUNDS))
		return *staged;
	return multipleIndex ? int(min(multipleIndex, size_t(MAX_ROUNDS - 1))) + 1 : Table().rng.Below(2);
}

// The least payout of a fish, in shots; 0 for one that has gone.
int BossVisits::LeastMultiple(int fishId)
{
	const int kind = Table().fishes.KindOf(fishId);
	return kind ? FishFacts::Multiples(kind).At(0) : 0;
}

// Chooses two thirds of the fish that the client names.
vector<int> BossVisits::ChooseFish(const Json &fishIds)
{
	vector<int> chosen;
	for(const Json &id : fishIds.Items()) {
		const int fishId = id.As<int>();
		const bool canBeChosen = chosen.size() < MAX_FISH && LeastMultiple(fishId) && !ranges::count(chosen, fishId);
		if(canBeChosen && Table().rng.Below(3))
			chosen.push_back(fishId);
	}
	return chosen;
}

// Lets coins fall out of a boss that is hit, a handful at a time; more when it is dying. Uses the message of the Sea Beast, and waits
// while that is hunted.
void BossVisits::DropCoins(int fishId, TableServer::Shot shot)
{
	constexpr double DROP_SHOTS = 5, DYING_DROP_SHOTS = 4;
	const bool isDying = Table().IsDying(fishId);
	const double handful = (isDying ? DYING_DROP_SHOTS : DROP_SHOTS) * double(shot.Cost());
	coinsToDrop += double(shot.CostOfAll()) * (isDying ? CatchChance::FISH_SHARE : CatchChance::BOSS_DROP_SHARE);
	if(coinsToDrop < handful || server.Feature<SeaBeastHunt>().IsNear(0))
		return;

	const int64_t coins = llround(exchange(coinsToDrop, 0));
	Table().seats.PayWin(Table().seats.OwnSeatId(), coins, "bosses");
	server.Send("game",
		{
			{"action", "big_nian_lose_hp"},
			{"catchUserId", Account::USER_ID},
			{"lose", isDying ? coins : 0},
			{"fishId", fishId},
			{"leftHp", 0},
			{"rewards", Account::Rewards({{CurrencyId::COINS, coins}})},
		});
}

ANSWER("table_call_boss_round_show") { Feature<BossVisits>().ShowRound("round_catch_gain", params); }
ANSWER("table_call_fire_phoenix_dead") { Feature<BossVisits>().ShowRound("fire_phoenix_dead", params); }
}
