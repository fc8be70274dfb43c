// News of caught bosses, great wins at machines, and wins from the pigs' pool.
#include "Account.h"
#include "Answer.h"
#include "ConfigTables.h"
#include "FishKind.h"
#include "FishTables.h"
#include "News.h"
#include "OtherPlayers.h"
#include "Random.h"
#include "SpinReport.h"
#include "TableServer.h"
#include "Time.h"

using namespace std;

namespace Rivu {
namespace {
	// The news comes after the winner's own show, in seconds.
	constexpr double SHOW_SECONDS = 25, WIN_SECONDS = 8;

	// The constant exists for its initializer, which registers the listener when the program's
	// static objects are set up.
	[[maybe_unused]] const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
		TableServer &table = server.Feature<TableServer>();
		// Quiet tables, fish that are no bosses, and the golden pig make no news here.
		if(table.isQuiet || ConfigTables::TypeOfFish(caught.kind) != Config::Fish::BOSS || caught.kind == FishKind::GOLDEN_PIG)
			return;
		const Text name = table.seats.NameOf(caught.seatId);
		if(caught.kind == FishKind::GOD_OF_WEALTH)
			return News::Announce(server, "fortune_king_led", {{"userName", name}, {"chip", caught.win}}, SHOW_SECONDS);
		// Coins come first, then items with ids above 100 under their account names. Those with
		// lower ids are left out.
		Json gain{{"chip", caught.win}};
		for(const Json &item : caught.items.Items())
			if(int id = item.At("itemId").As<int>(); id > 100)
				gain.Set(Account::Item(id), item.At("count"));
		News::Announce(server, "killboss", {{"name", name}, {"fishId", caught.kind}, {"gain", gain}}, SHOW_SECONDS);
	});

	// The bet must be above zero, since the win is divided by it; both callers see to that. The
	// division drops fractions: 262,000 won on a bet of 5,000 is told as 52 times, under the name
	// for 50.
	void AnnounceSpin(Sandbox &server, int64_t userId, const Json &name, int gameId, int64_t bet, int64_t won, double later)
	{
		constexpr int64_t HUGE_ONE = 100;
		// Counts on through the whole run of the program, so that no two pieces of spin news share
		// a led_id.
		static int told = 0;
		News::Announce(server, won >= bet * HUGE_ONE ? "spin_total_bet_100" : "spin_total_bet_50",
			{{"led_id", to_string(++told)}, {"userId", userId}, {"gameId", gameId}, {"name", name}, {"reward_bet", won / bet},
				{"chip", won}},
			later);
	}

	// Other players win, too. At a table the news is about those who sit there.
	class Elsewhere : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			constexpr int SOONEST = 60, LATEST = 240;
			if(Time::RealTime() < next)
				return;
			// Set before the check below, so a turn that falls while the player is seated is
			// skipped and not made up for later.
			next = Time::RealTime() + Among(SOONEST, LATEST);
			if(server.VisitNumber() && !server.Feature<TableServer>().IsSeated())
				Among(0, 1) ? Spin() : Catch();
		}

	private:
		// Both ends are included, unlike in Random::Range, hence the added 1.
		int Among(int first, int last) { return Random::Range(first, last + 1); }
		int64_t Somebody() { return Account::USER + Among(1, 100); }

		void Spin()
		{
			constexpr int FIRST = 308, LAST = 316, BET = 5000;
			int64_t who = Somebody(), bet = BET * Among(1, 40);
			// At least 50 times the bet, the same threshold that ON_SPIN has for the player's own
			// wins.
			AnnounceSpin(server, who, OtherPlayers::NameOf(server.account, who), Among(FIRST, LAST), bet, bet * Among(50, 160), 0);
		}

		void Catch()
		{
			constexpr int BOSSES[] = {FishKind::MERMAID, FishKind::SKY_HOUND, FishKind::IRON_SHARK, FishKind::ANGLER,
				FishKind::DRAGON_TURTLE, FishKind::STORM_DRAGON};
			constexpr int CANNONS[] = {500, 1000, 2000, 5000};
			int kind = BOSSES[Among(0, int(size(BOSSES)) - 1)];
			const vector<int> &worth = ConfigTables::Multiples(kind);
			// One of the boss's multiples times a cannon: 100 at a cannon of 2,000 gives 200,000.
			// The list of multiples must not be empty.
			int64_t won = int64_t(worth[size_t(Among(0, int(worth.size()) - 1))]) * CANNONS[Among(0, int(size(CANNONS)) - 1)];
			News::Announce(server, "killboss",
				{{"name", OtherPlayers::NameOf(server.account, Somebody())}, {"fishId", kind}, {"gain", {{"chip", won}}}});
		}

		// The first news comes no sooner than a minute after this object is made.
		double next = Time::RealTime() + 60;
	};
}

// The result is not needed: asking for the feature brings it into use, as nothing else here names
// it.
PREPARE("game_data") { server.Feature<Elsewhere>(); }

ON_SPIN
{
	constexpr int64_t GREAT = 50;
	if(spin.bet > 0 && spin.totalWin >= spin.bet * GREAT)
		AnnounceSpin(server, Account::USER, server.account.notes.At("name"), spin.gameId, spin.bet, spin.totalWin, WIN_SECONDS);
}
}
