// Dragon Tide: in its free games each wild carries one of the two multiples that the player has chosen.
#include "CoinLogic.h"
#include "Machines.h"
#include "client/core/MachineRules.h"

using namespace std;

namespace Rivu {
namespace {
	struct DragonTideLogic : CoinLogic {
		using CoinLogic::CoinLogic;

		int WaysOf(int code, int symbol, bool isWild) const override
		{
			return code > wild && code < wild + DragonTideRules::WILD_MULTIPLIERS
				? code - wild + 1
				: MachineLogic::WaysOf(code, symbol, isWild);
		}

		void BeforeWins(Round &round) override
		{
			if(!round.IsFree())
				return;
			const vector<int> multiples = ChosenRules().At("wilds").As<vector<int>>();
			for(vector<int> &column : round.cells) {
				for(int &code : column) {
					if(code == wild)
						code += multiples[rng() % multiples.size()] - 1;
				}
			}
		}

		// Adds the player's choice. The state needs it, too, for a player who comes back during the free games.
		void AddChoice(Json &result) const
		{
			result.Set("fg_type", stoi(choice.wish));
			result.Set("spin_count", ChosenRules().At("free"));
			result.Set("wild_multiple_list", ChosenRules().At("wilds"));
		}

		Json StateAnswer() const override
		{
			Json info = CoinLogic::StateAnswer();
			if(freeGames.left)
				AddChoice(info);
			return info;
		}

		Json DealChoice(const Json &params) override
		{
			Json result = MachineLogic::DealChoice(params);
			if(!result.Has("code"))
				AddChoice(result);
			return result;
		}
	};

	const Machines::Registration<DragonTideLogic> dragonTide("DuduvidUvudova");
}
}
