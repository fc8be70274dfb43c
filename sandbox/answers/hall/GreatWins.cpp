// News of caught bosses and great wins at machines.
#include "client/core/FishKind.h"
#include "client/tables/FishTables.h"
#include "engine/core/Random.h"
#include "engine/scene/Time.h"
#include "sandbox/Answer.h"
#include "sandbox/account/Account.h"
#include "sandbox/shared/FishFacts.h"
#include "sandbox/shared/MachineNumber.h"
#include "sandbox/shared/News.h"
#include "sandbox/shared/OtherPlayers.h"
#include "sandbox/shared/SpinReport.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	// The news comes after the winner's own show, in seconds.
	constexpr double CATCH_SHOW_SECONDS = 25, SPIN_SHOW_SECONDS = 8;

	// A win worth telling of, from the player or from an invented one. The bet must be above zero,
	// since AnnounceSpin divides by it.
	struct GreatSpin {
		int64_t userId;
		Text name;
		int gameId;
		int64_t bet;
		int64_t win;
	};

	// Leaves it to the callers that the win is at least 50 bets. The delay is for the player's own
	// spins; those of others have no show to wait for.
	void AnnounceSpin(Sandbox &server, const GreatSpin &spin, double delaySeconds = 0)
	{
		constexpr int64_t HUGE_WIN_BETS = 100;
		const Json params{
			// Clients show each id once.
			{"led_id", to_string(llround(server.Now() * 1000))},
			{"userId", spin.userId},
			{"gameId", spin.gameId},
			{"name", spin.name},
			{"reward_bet", spin.win / spin.bet},
			{"chip", spin.win},
		};

		// With a bet of 5'000, a win of 500'000 is already news of the higher kind, while 495'000
		// is still of the lower one.
		const char *news = spin.win >= spin.bet * HUGE_WIN_BETS ? "spin_total_bet_100" : "spin_total_bet_50";
		News::Announce(server, news, params, delaySeconds);
	}

	// Other players win, too. At a table the news is about those who sit there.
	class WinsElsewhere : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			constexpr int MIN_SECONDS = 60, MAX_SECONDS = 240;
			if(Time::RealTime() < nextNewsTime)
				return;
			// The next time is set before the checks below, so news that falls due while the
			// player is away or seated is dropped, not kept for later.
			nextNewsTime = Time::RealTime() + RandomBetween(MIN_SECONDS, MAX_SECONDS);
			if(!server.line.IsPlayerHere() || server.Feature<TableServer>().IsSeated())
				return;
			if(RandomBetween(0, 1))
				AnnounceSpinOfSomebody();
			else
				AnnounceCatchOfSomebody();
		}

	private:
		// A number from `first` to `last`, both included.
		static int RandomBetween(int first, int last) { return Random::Range(first, last + 1); }
		// The offset starts at 1, so the player's own id is never picked.
		static int64_t RandomUser() { return Account::USER_ID + RandomBetween(1, int(OtherPlayers::PLAYERS_ELSEWHERE)); }

		// Bets run from 5'000 to 200'000 in steps of 5'000. Wins of 50 to 160 bets reach both
		// kinds of news in AnnounceSpin.
		void AnnounceSpinOfSomebody()
		{
			constexpr int BET_STEP = 5000;
			constexpr int MAX_BET_STEPS = 40;
			constexpr int MIN_WIN_BETS = 50;
			constexpr int MAX_WIN_BETS = 160;

			// Picked once and kept, so that the id and the name in the news belong to the same
			// player.
			const int64_t userId = RandomUser();
			const int64_t bet = BET_STEP * RandomBetween(1, MAX_BET_STEPS);
			AnnounceSpin(server,
				{
					.userId = userId,
					.name = OtherPlayers::NameOf(server.account, userId),
					.gameId = Random::Pick(MachineNumber::ALL),
					.bet = bet,
					.win = bet * RandomBetween(MIN_WIN_BETS, MAX_WIN_BETS),
				});
		}

		void AnnounceCatchOfSomebody()
		{
			constexpr int BOSSES[] = {FishKind::MERMAID, FishKind::SKY_HOUND, FishKind::IRON_SHARK, FishKind::ANGLER,
				FishKind::DRAGON_TURTLE, FishKind::STORM_DRAGON};
			constexpr int SHOT_COSTS[] = {500, 1000, 2000, 5000};
			const int kind = Random::Pick(BOSSES);
			// The multiple comes from the list of this kind, so the win fits the boss: a multiple
			// of 100 at a shot cost of 2'000 would make 200'000 coins.
			const int64_t multiple = Random::Pick(FishFacts::Multiples(kind));
			const int64_t win = multiple * Random::Pick(SHOT_COSTS);
			News::Announce(server, "killboss",
				{{"name", OtherPlayers::NameOf(server.account, RandomUser())}, {"fishId", kind}, {"gain", {{"chip", win}}}});
		}

		static constexpr double FIRST_NEWS_SECONDS = 60;
		// Counted from the creation of the feature, so no invented news comes in the first minute.
		double nextNewsTime = Time::RealTime() + FIRST_NEWS_SECONDS;
	};
}

// Tells of a boss caught at the table, by whoever sits at the seat of the catch. GOD_OF_WEALTH has
// a message of its own that carries coins only, so it leaves before the items are gathered.
ON_CATCH(Sandbox &server, TableServer::Caught &caught)
{
	// Lower numbers are those of coins, diamonds and cards.
	constexpr int FIRST_ITEM = 101;
	TableServer &table = server.Feature<TableServer>();
	if(table.IsQuiet() || !FishFacts::IsBoss(caught.kind) || caught.kind == FishKind::GOLDEN_PIG)
		return;
	const Text name = table.seats.ProfileAt(caught.seatId).name;
	if(caught.kind == FishKind::GOD_OF_WEALTH)
		return News::Announce(server, "fortune_king_led", {{"userName", name}, {"chip", caught.win}}, CATCH_SHOW_SECONDS);

	Json gain{{"chip", caught.win}};
	for(const Json &item : caught.items.Items()) {
		// The win is already in "chip", so items with ids up to 100 are left out here and 101 is
		// the first to be listed.
		if(int id = item.At("itemId").As<int>(); id >= FIRST_ITEM)
			gain.Set(Account::NameOf(id), item.At("count"));
	}
	News::Announce(server, "killboss", {{"name", name}, {"fishId", caught.kind}, {"gain", gain}}, CATCH_SHOW_SECONDS);
}

PREPARE("game_data", Sandbox &server) { server.Start<WinsElsewhere>(); }

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	constexpr int64_t GREAT_WIN_BETS = 50;
	// Without the check of the bet, a spin with a bet and a win of 0 would pass as 0 >= 0, and
	// AnnounceSpin would divide by zero. A win of exactly 50 bets counts.
	if(spin.bet > 0 && spin.totalWin >= spin.bet * GREAT_WIN_BETS) {
		AnnounceSpin(server,
			{
				.userId = Account::USER_ID,
				.name = server.account.Read(Saved::NAME),
				.gameId = spin.gameId,
				.bet = spin.bet,
				.win = spin.totalWin,
			},
			SPIN_SHOW_SECONDS);
	}
}
}
