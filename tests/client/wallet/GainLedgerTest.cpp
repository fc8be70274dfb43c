#include "client/wallet/GainLedger.h"

#include "client/core/ItemId.h"
#include "client/wallet/SpinHold.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// Gains arrive, windows show them, and reels turn, in any order: `left` is the gain that nothing has shown.
TEST(GainLedger, MissedGainsAreThoseThatArrivedAndWereNotShown)
{
	const ScopedValue gains(Arrange(GainLedger::gainsByItem), {});
	Stage stage;
	Ref<Node> reels = stage.Show("reels: { size: 10 }");

	const pair<const char *, int> CASES[] = {
		{"come 100 told 100", 0},
		{"told 100 come 100", 0},
		{"come 100 settle 0 told 100", 0},
		{"told 100 settle 0 come 130", 30},
		// A gain that is shown twice must not hide a later one.
		{"come 100 told 100 told 100 come 0 settle 0 come 30", 30},
		{"spin 0 come 100 stop 0", 0},
		{"come 70 spin 0 told 5 come 5 come 24 stop 0", 70},
		{"spin 0 come 100 lost 0", 100},
		{"come 70 spin 0 told 70 come 24 stop 0", 0},
		// The gain is shown after the reels have stopped.
		{"spin 0 come 20 come 100 stop 0 told 20 come 30", 30},
		// A payment that was requested after a win has arrived is no part of that win.
		{"spin 0 come 900 ask 0 told 44 stop 0 come 157", 113},
		{"spin 0 come 900 stop 0 ask 0 told 44 come 157", 113},
		{"spin 0 ask 0 come 944 told 44 stop 0 come 113", 113},
	};

	for(auto [steps, left] : CASES) {
		GainLedger::MarkAllSeen();
		GainLedger::SetRequestTime(nullopt);
		istringstream in(steps);
		Text what;

		for(int64_t count; in >> what >> count;) {
			if(what == "come") {
				GainLedger::ItemCounts totals = GainLedger::Totals();
				totals[CurrencyId::COINS] += count;
				GainLedger::SetTotals(totals);
			}
			else if(what == "told")
				GainLedger::MarkSeen(CurrencyId::COINS, count);
			else if(what == "ask") {
				App::RunFrame(0.1f);
				GainLedger::SetRequestTime(Time::Now());
			}
			else if(what == "settle")
				GainLedger::ForgetUnmatched();
			else if(what == "spin")
				SpinHold::Begin(reels, 10);
			else if(what == "stop")
				SpinHold::End(reels);
			else
				SpinHold::Abandon(reels);
		}

		EXPECT_EQ(GainLedger::Missed()[CurrencyId::COINS], left) << steps;
	}
}
