// Lion Gold: cells gather gold frames and turn wild together; three scatters bring the wheel.
#include "Machines.h"
#include "client/core/MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	// Gathers gold frames over normal spins, separately for each bet, and turns the framed cells
	// wild on the last spin of a cycle. BeforeWins sets these wilds, or random ones in free games,
	// before the wins are counted. AfterWins opens the wheel when enough scatters have landed, and
	// DealChoice then turns it for free games or a jackpot.
	struct LionGoldLogic : MachineLogic {
		LionGoldLogic(Json machineRules, Account &account, unsigned seed) : MachineLogic(std::move(machineRules), account, seed)
		{
			READ(rules, frameChance, wheel, wheelWeights);
			freeWildCount = rules.At("wilds").As<int>();
		}

		// Frames that were gathered with one bet.
		struct GatheredFrames {
			int spins = 0;
			Marks frames;
		};

		// Returns a reference into the map, so that what a spin gathers is kept for that bet. A
		// new bet gets a board without frames, which BeforeWins needs in order to have cells to
		// loop over.
		GatheredFrames &EnsureFrames(int64_t bet)
		{
			GatheredFrames &gathered = framesByBet[bet];
			if(gathered.frames.empty())
				gathered.frames = RandomCells(0);
			return gathered;
		}

		Json FrameInfo(int64_t bet) const
		{
			// Searches with find because a const method cannot add an entry. An unknown bet gives
			// 0 spins and an empty matrix, so SitDown and ChangeBet call EnsureFrames first.
			auto found = framesByBet.find(bet);
			const GatheredFrames gathered = found == framesByBet.end() ? GatheredFrames() : found->second;
			return {{"ng_spin_cnt", gathered.spins}, {"ng_wild_matrix", Json(gathered.frames)}};
		}

		void SitDown() override
		{
			MachineLogic::SitDown();
			EnsureFrames(lastBet);
		}

		Json StateAnswer() const override
		{
			Json info = MachineLogic::StateAnswer();
			info.Set("ng_info", FrameInfo(lastBet));
			if(wheelWin)
				info.Set("jp_info", JackpotInfo(*wheelWin));
			return info;
		}

		Json ChangeBet(int64_t bet) override
		{
			EnsureFrames(bet);
			return {{"user_bet", bet}, {"ng_info", FrameInfo(bet)}};
		}

		Json JackpotInfo(const WheelWin &win) const
		{
			const Text name = Jackpots::NameOf(win.jackpot);
			return {
				{"jackpot_multiple", rules.At("jackpots").At(name)},
				{"jackpot_wins", win.coins},
				{"jackpot_type", name},
				{"win_chip", win.coins},
				{"final_chip", account.Coins()},
			};
		}

		Json FreeInfo() const override
		{
			Json info = MachineLogic::FreeInfo();
			info.Set("fg_wild_cnt", freeWildCount);
			info.Set("fg_wild_matrix", Json(freeWilds));
			return info;
		}

		void BeforeWins(Round &round) override
		{
			// StateAnswer repeats the last wheel win only until the next spin.
			wheelWin.reset();
			if(round.IsFree()) {
				round.wilds = freeWilds = RandomCells(freeWildCount);
				return;
			}

			GatheredFrames &gathered = EnsureFrames(round.bet);
			// A finished cycle is cleared on the spin after it, not at once, so that AfterWins can
			// still report its frames. With a limit of 10, spin 10 turns them wild and the next
			// one counts as spin 1.
			if(gathered.spins >= LionGoldRules::WILD_FRAME_SPINS)
				gathered = {0, RandomCells(0)};
			++gathered.spins;

			for(vector<int> &column : gathered.frames) {
				// A frame stays once it is there: a failed roll leaves a 1 as it is.
				for(int &frame : column)
					frame |= RollChance(frameChance);
			}
			if(gathered.spins >= LionGoldRules::WILD_FRAME_SPINS)
				TurnWild(round, gathered.frames);
		}

		// The player has waited ten spins for these wilds: they pay one bet at least.
		void TurnWild(Round &round, const Marks &frames)
		{
			round.wilds = frames;
			// The wilds are set before this loop, so that each result is judged with them. At a
			// bet of 100, a result that wins 60 is spun again and one that wins 100 stands. While
			// a tour runs, its first result is kept.
			while(tour.IsOver() && JudgeWins(round).coins < round.bet)
				round.cells = SpinReels(round.game);
		}

		// In the normal game scatters bring the wheel instead.
		int FreeGamesFor(int scatters, GameKind game) const override
		{
			return game == FREE ? MachineLogic::FreeGamesFor(scatters, game) : 0;
		}

		void AfterWins(Round &round) override
		{
			constexpr int SCATTERS_FOR_WHEEL = 3;
			// The `|=` keeps a choice open that the player has not made yet.
			choice.isOpen |= !round.IsFree() && CountCode(round.cells, scatter) >= SCATTERS_FOR_WHEEL;
			round.result.Set("ng_info", FrameInfo(round.bet));
		}

		// The player turns the wheel in place of a choice.
		Json DealChoice(const Json &) override
		{
			if(!choice.isOpen)
				return {{"code", REFUSED}};

			choice.isOpen = false;
			size_t index = PickIndex(wheelWeights);
			// A tour replaces the random segment with one from its own list, in turn by the number
			// of features so far: with 3 entries, feature count 4 takes entry 1.
			if(!tour.IsOver())
				index = rules.At("tourWheel").At(totals.features % rules.At("tourWheel").Size()).As<size_t>();
			Json result{{"wheel_index", index}};
			Text prize = wheel.at(index);

			constexpr string_view FREE_GAMES = "free ";
			if(prize.starts_with(FREE_GAMES)) {
				// Clears the wilds of earlier free games before FreeInfo reports them; BeforeWins
				// draws new ones for each free spin.
				freeWilds = RandomCells(0);
				BeginFree(stoi(prize.substr(FREE_GAMES.size())));
				result.Set("free_game_info", FreeInfo());
				return result;
			}

			// A segment that is neither "free " with a number nor a known jackpot throws here.
			wheelWin = PayWheel(Jackpots::Find(prize).value());
			result.Set("jp_info", JackpotInfo(*wheelWin));
			return result;
		}

		void Serialize(Archive &archive) override
		{
			MachineLogic::Serialize(archive);
			archive("freeWilds", freeWilds);
			WheelWin::Serialize(archive, "jackpot", "jackpotWin", wheelWin);
			// Goes by the bets in the rules, not by the map, so that loading also finds bets that
			// have no entry yet. A bet of 100 is saved as "100 spins" and "100 frames".
			for(const Json &bet : rules.At("bets").Items()) {
				GatheredFrames &gathered = framesByBet[bet.As<int64_t>()];
				archive((bet.ToText() + " spins").c_str(), gathered.spins)((bet.ToText() + " frames").c_str(), gathered.frames);
			}
		}

		// The chance of each cell to get a frame in a spin.
		double frameChance = 0;
		int freeWildCount = 0;
		// The wheel's segments: "free 10" or the name of a jackpot.
		vector<Text> wheel;
		// How often the wheel stops at each segment.
		vector<double> wheelWeights;
		map<int64_t, GatheredFrames> framesByBet;
		Marks freeWilds;
		optional<WheelWin> wheelWin;
	};

	const Machines::Registration<LionGoldLogic> lionGold("RezivivEdod");
}
}
