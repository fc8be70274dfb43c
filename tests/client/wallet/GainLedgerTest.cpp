/*
 * Plays short stories of arriving, shown and requested coins and of turning reels, and checks how
 * many coins the ledger counts as missed. Each story is a row of steps, which Play turns into
 * calls to the ledger, the wallet or the hold of the reels. The ledger keeps its state in statics,
 * so the stories run one after the other on the same state and reset it in between.
 */
#include "client/wallet/GainLedger.h"

#include "client/core/ItemId.h"
#include "client/wallet/SpinHold.h"
#include "client/wallet/Wallet.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct GainLedgerTest : testing::Test {
	enum Event {
		// The server's total grows.
		ARRIVE,
		// A window has shown coins.
		SEE,
		// The game asks for a payment.
		REQUEST,
		FORGET_UNMATCHED,
		// The reels begin to turn, stop, or never get an answer.
		SPIN,
		STOP,
		ABANDON
	};

	struct Step {
		Event event;
		int64_t coins = 0;
	};

	void Play(const Step &step)
	{
		constexpr int64_t STAKE = 10;
		switch(step.event) {
			case ARRIVE: return Arrive(step.coins);
			case SEE: return GainLedger::MarkSeen(CurrencyId::COINS, step.coins);
			// A frame passes first, so that the request is later than whatever arrived before it
			// in the story.
			case REQUEST: App::RunFrame(0.1f); return GainLedger::SetRequestTime(Time::Now());
			case FORGET_UNMATCHED: return GainLedger::ForgetUnmatched();
			case SPIN: return Wallet::BeginSpin(reels, STAKE);
			case STOP: return Wallet::EndSpin(reels);
			case ABANDON: return SpinHold::Abandon(reels);
		}
	}

	static void Arrive(int64_t coins)
	{
		// SetTotals takes whole totals and not a growth, so the coins are added to what is there.
		GainLedger::ItemCounts totals = GainLedger::Totals();
		totals[CurrencyId::COINS] += coins;
		GainLedger::SetTotals(totals);
	}

	// Declared before the stage, so it is set up earlier and undone only after the stage is gone.
	const ScopedValue<map<int, GainLedger::Gains>> gains{Arrange(GainLedger::gainsByItem), {}};
	Stage stage;
	Ref<Node> reels = stage.Show("reels: { size: 10 }");
};

// Gains arrive, windows show them, and reels turn, in any order.
TEST_F(GainLedgerTest, MissedGainsAreThoseThatArrivedAndWereNotShown)
{
	struct {
		const char *story;
		vector<Step> steps;
		// For example, 900 arrive for the reels, and 44 are shown after a later request. Those 44
		// count against the 157 that arrive next, so 157 - 44 = 113 are missed.
		int64_t missed;
	} const CASES[] = {
		{"shown after it has arrived", {{ARRIVE, 100}, {SEE, 100}}, 0},
		{"shown before it arrives", {{SEE, 100}, {ARRIVE, 100}}, 0},
		{"shown late", {{ARRIVE, 100}, {FORGET_UNMATCHED}, {SEE, 100}}, 0},
		{"partly shown", {{SEE, 100}, {FORGET_UNMATCHED}, {ARRIVE, 130}}, 30},
		{"shown twice, which must not hide a later gain",
			{{ARRIVE, 100}, {SEE, 100}, {SEE, 100}, {ARRIVE, 0}, {FORGET_UNMATCHED}, {ARRIVE, 30}}, 30},
		{"shown by the reels", {{SPIN}, {ARRIVE, 100}, {STOP}}, 0},
		{"arrived before the reels began", {{ARRIVE, 70}, {SPIN}, {SEE, 5}, {ARRIVE, 5}, {ARRIVE, 24}, {STOP}}, 70},
		{"arrived for reels without an answer", {{SPIN}, {ARRIVE, 100}, {ABANDON}}, 100},
		{"arrived before the reels, shown beside them", {{ARRIVE, 70}, {SPIN}, {SEE, 70}, {ARRIVE, 24}, {STOP}}, 0},
		{"shown after the reels have stopped", {{SPIN}, {ARRIVE, 20}, {ARRIVE, 100}, {STOP}, {SEE, 20}, {ARRIVE, 30}}, 30},
		{"requested after a win has arrived: no part of it", {{SPIN}, {ARRIVE, 900}, {REQUEST}, {SEE, 44}, {STOP}, {ARRIVE, 157}}, 113},
		{"requested after the reels have stopped", {{SPIN}, {ARRIVE, 900}, {STOP}, {REQUEST}, {SEE, 44}, {ARRIVE, 157}}, 113},
		{"requested before both arrive together", {{SPIN}, {REQUEST}, {ARRIVE, 944}, {SEE, 44}, {STOP}, {ARRIVE, 113}}, 113},
	};

	for(const auto &[story, steps, missed] : CASES) {
		// Without both resets, gains or a request time left by one story would change the result
		// of the next.
		GainLedger::MarkAllSeen();
		GainLedger::SetRequestTime(nullopt);
		for(const Step &step : steps)
			Play(step);
		EXPECT_EQ(GainLedger::Missed()[CurrencyId::COINS], missed) << story;
	}
}
