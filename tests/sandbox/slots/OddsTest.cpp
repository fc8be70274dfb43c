// What the machines pay, and how often, over many spins.
#include "client/core/MachineRules.h"
#include "sandbox/slots/Machines.h"

using namespace std;
using namespace Rivu;

namespace {
// Plays the features that are open, each choice by its default.
void PlayFeatures(MachineLogic &logic, int64_t bet)
{
	while(logic.FreeSpins() || logic.HasOpenChoice()) {
		if(logic.HasOpenChoice())
			logic.Choose(Json::Object());
		else
			logic.Spin(bet);
	}
}
}

// The jackpots above the reels can be won: the smallest within an hour or two, and each rarer than the one below it.
TEST(Odds, JackpotsAreWonByOddsAlone)
{
	constexpr int SPINS = 60'000;
	constexpr int SPINS_PER_HOUR = 1200;
	constexpr int64_t BET = 1'000'000;

	for(const Text &name : Machines::Names()) {
		Account account;
		account.Set(CurrencyId::COINS, BET * SPINS);
		Obj<MachineLogic> logic = Machines::Create(name, account);
		if(!logic->HasJackpots())
			continue;

		for(int i = 0; i < SPINS; ++i) {
			logic->Spin(BET);
			PlayFeatures(*logic, BET);
		}

		const auto &won = logic->GetTotals().jackpots;
		auto least = ranges::find_if(won, [](int times) { return times > 0; });
		ASSERT_LE(least - won.begin(), 1) << name;
		EXPECT_GT(*least, SPINS / SPINS_PER_HOUR / 2) << name;
		EXPECT_TRUE(ranges::is_sorted(least, won.end(), greater())) << name;
	}
}

// New players soon meet the machine's feature, but playing low and raising the bet just before it brings no advantage.
TEST(Odds, AMachineShowsItsFeatureToWhoIsNewToIt)
{
	constexpr int PLAYERS = 60;
	constexpr int MAX_SPINS = 15;
	constexpr int MAX_LUCKY_PLAYERS = PLAYERS / 3;
	constexpr int64_t LOW_BET = 1000;
	constexpr int64_t HIGH_BET = 1'000'000;
	constexpr int64_t WALLET = 1'000'000'000;

	for(const Text &name : Machines::Names()) {
		SCOPED_TRACE(name);
		int raised = 0;
		for(unsigned player = 1; player <= PLAYERS; ++player) {
			auto spinsUntilFeature = [&](auto betOf) {
				Account account;
				account.Set(CurrencyId::COINS, WALLET);
				Obj<MachineLogic> logic = Machines::Create(name, account, player);
				int spins = 0;
				while(!logic->FreeSpins() && !logic->HasOpenChoice())
					logic->SpinForPlayer(betOf(++spins));
				EXPECT_EQ(account.Coins(), WALLET - logic->GetTotals().paid + logic->GetTotals().won);
				EXPECT_EQ(logic->GetTotals().spins, spins);
				return spins;
			};

			EXPECT_LE(spinsUntilFeature([&](int) { return HIGH_BET; }), MAX_SPINS);
			const int spins = spinsUntilFeature([&](int spin) { return spin < 8 ? LOW_BET : HIGH_BET; });
			raised += spins >= 8 && spins <= MAX_SPINS;
		}
		EXPECT_LE(raised, MAX_LUCKY_PLAYERS);
	}
}

// Players wait a quarter of an hour for a feature, so it has to pay well. A lost connection doesn't change what it pays.
TEST(Odds, FeaturesPayWellAlsoAfterALostConnection)
{
	constexpr int FEATURES = 60;
	constexpr int64_t BET = 10'000;
	constexpr int64_t WALLET = 1'000'000'000;
	constexpr int64_t LEAST_BETS = 5;

	for(const Text &name : Machines::Names()) {
		SCOPED_TRACE(name);
		Account account, others;
		account.Set(CurrencyId::COINS, WALLET);
		Obj<MachineLogic> logic = Machines::Create(name, account);
		auto playOn = [&](Obj<MachineLogic> machine) {
			const int64_t before = machine->GetTotals().won;
			while(machine->FreeSpins())
				machine->Spin(BET);
			return machine->GetTotals().won - before;
		};

		int poor = 0;
		for(int feature = 0; feature < FEATURES; ++feature) {
			while(!logic->FreeSpins() && !logic->HasOpenChoice())
				logic->Spin(BET);

			int64_t won = logic->GetTotals().won;
			if(logic->HasOpenChoice())
				logic->Choose(Json::Object());
			for(int i = 0; i < feature % 4 && logic->FreeSpins(); ++i)
				logic->Spin(BET);

			MachineLogic::Archive archive;
			logic->Serialize(archive);
			archive = {.values = Json::Parse(archive.values.Dump()), .isReading = true};
			Obj<MachineLogic> again = Machines::Create(name, others, unsigned(feature) + 2);
			again->Serialize(archive);
			again->StateAnswer();
			EXPECT_EQ(playOn(again), playOn(logic)) << "feature " << feature;

			won = logic->GetTotals().won - won;
			poor += won < LEAST_BETS * BET;
		}
		EXPECT_LE(poor, FEATURES / 20);
	}
}

// Who left while the lions' wheel turned sees the jackpot that was paid, although the next bet is another one.
TEST(Odds, ALeftWheelStillNamesWhatItHasPaid)
{
	constexpr int64_t BET = 10'000;
	Account account;
	account.Set(CurrencyId::COINS, BET * 100'000);
	Obj<MachineLogic> logic = Machines::Create("RezivivEdod", account);
	Json paid;
	while(!paid) {
		logic->Spin(BET);
		if(logic->HasOpenChoice())
			paid = logic->Choose(Json::Object()).At("jp_info");
		PlayFeatures(*logic, BET);
	}

	account.Set(CurrencyId::COINS, BET);
	logic->SitDown();
	ASSERT_NE(logic->Bet(), BET);
	EXPECT_EQ(logic->StateAnswer().At("jp_info").At("jackpot_wins").As<int64_t>(), paid.At("jackpot_wins").As<int64_t>());
}

TEST(Odds, TheLionsTenthSpinBringsTheBetBack)
{
	constexpr int64_t BET = 10'000;
	Account account;
	account.Set(CurrencyId::COINS, BET * 10'000);
	Obj<MachineLogic> logic = Machines::Create("RezivivEdod", account);
	for(int spin = 1; spin <= 1000; ++spin) {
		const int64_t won = logic->Spin(BET).At("total_win").As<int64_t>();
		if(spin % LionGoldRules::WILD_FRAME_SPINS == 0)
			EXPECT_GE(won, BET) << spin;
		PlayFeatures(*logic, BET);
	}
}
