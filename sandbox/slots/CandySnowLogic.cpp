// Candy Snow: a reel that fills with wilds in a free game stays so until the free games are over. The candies above the reels win nothing.
#include "Machines.h"

using namespace std;

namespace Rivu {
namespace {
	struct CandySnowLogic : MachineLogic {
		using MachineLogic::MachineLogic;

		static constexpr int BUBBLES = 12;

		void BeforeWins(Round &round) override
		{
			if(!round.IsFree())
				wildReels.clear();
			for(int reel = 0; round.IsFree() && reel < ssize(round.cells); ++reel) {
				vector<int> &column = round.cells[reel];
				if(ranges::count(wildReels, reel))
					ranges::fill(column, wild);
				else if(ranges::count(column, wild) == ssize(column))
					wildReels.push_back(reel);
			}
		}

		Json FreeInfo() const override
		{
			Json info = MachineLogic::FreeInfo();
			info.Set("wild_reels", Json(wildReels));
			return info;
		}

		void Serialize(Archive &archive) override
		{
			MachineLogic::Serialize(archive);
			archive("wildReels", wildReels);
		}

		void AfterWins(Round &round) override { round.result = {{"bubble_list", Json(vector<int>(BUBBLES, 1))}, {"bubble_wins", 0}}; }

		vector<int> wildReels;
	};

	const Machines::Registration<CandySnowLogic> candySnow("Christmas");
}
}
