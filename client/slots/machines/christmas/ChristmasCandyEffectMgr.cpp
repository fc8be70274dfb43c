/*
 * Hangs randomly drawn candies above the reels. Create builds the symbols and has to run before
 * the first RefreshCandy. That method stores one number per symbol in multipliers, which
 * ShowCandies reads, either directly or after the pause in which the old candies hide.
 */
#include "ChristmasCandyEffectMgr.h"

#include "ChristmasModel.h"
#include "Random.h"
#include "View.h"

using namespace std;

namespace NS_CHRISTMAS {
namespace {
	constexpr int MAX_CANDIES = 12;
	constexpr float EMPTY_SECONDS = 0.5f;

	struct Candy {
		// The number on it.
		int multiply;
		// How often out of TOTAL_WEIGHT it comes.
		int weight;
	};
	constexpr Candy CANDIES[]{{1, 51}, {2, 50}, {3, 10}, {5, 5}, {6, 3}, {8, 3}, {10, 2}, {15, 2}, {20, 1}};
	// Must equal the sum of the weights above, or the chances shift.
	constexpr int TOTAL_WEIGHT = 127;

	const char *PictureFor(int multiply)
	{
		if(multiply <= 2)
			return "christmas_candy_1";
		return multiply <= 8 ? "christmas_candy_3" : "christmas_candy_2";
	}
}

void ChristmasCandySymbol::Refresh(int number)
{
	multiply = number;
	Text_multiply->text = "X" + to_string(multiply);
	Img_candy->sprite = Asset::LoadSprite("atlas_christmas_game", PictureFor(multiply));
}

void ChristmasCandySymbol::PlayShowAnim()
{
	node->SetActive(true);
	anim->Play("show");
}

void ChristmasCandySymbol::PlayHideAnim()
{
	if(node->IsActive())
		anim->Play("hide");
}

void ChristmasCandyEffectMgr::Create()
{
	for(Ref<Node> parent : CandyParentList) {
		if(Ref<ChristmasCandySymbol> candy = Asset::LoadPrefab<ChristmasCandySymbol>(parent, Slots::Bundle("prefab"), candyTemplateName)) {
			candy->Reset();
			candySymbols.push_back(candy);
		}
	}
}

void ChristmasCandyEffectMgr::RefreshCandy(Candies candies)
{
	multipliers = ProduceCandyRes();
	// Gives each symbol exactly one number: missing ones become 0 and surplus ones are dropped, so
	// ShowCandies can use one index for both lists.
	multipliers.resize(candySymbols.size());
	if(candies == FIRST)
		return ShowCandies();
	for(Ref<ChristmasCandySymbol> candy : candySymbols)
		candy->PlayHideAnim();
	CallIn(&ChristmasCandyEffectMgr::ShowCandies, EMPTY_SECONDS);
}

void ChristmasCandyEffectMgr::ShowCandies()
{
	for(size_t i = 0; i < candySymbols.size(); ++i) {
		candySymbols[i]->Reset();
		if(multipliers[i] <= 0)
			continue;
		candySymbols[i]->Refresh(multipliers[i]);
		candySymbols[i]->PlayShowAnim();
	}
}

// Every choice of places is as likely as any other.
vector<int> ChristmasCandyEffectMgr::ProduceCandyRes()
{
	// Range leaves out its upper bound: 5 to 8 candies in a normal game, 9 to 12 otherwise.
	int count = SlotsModel::Inst().GetGameType() == NORMAL_GAME ? Random::Range(5, 9) : Random::Range(9, MAX_CANDIES + 1);
	vector<int> res;
	for(int placesLeft = MAX_CANDIES; placesLeft; --placesLeft) {
		// The chance is candies left over places left, such as 5/12 and then 4/11 after a hit,
		// which places exactly the drawn count.
		const bool hasCandy = Random::Range(0, placesLeft) < count;
		count -= hasCandy;
		res.push_back(hasCandy ? ProduceCandy() : 0);
	}
	return res;
}

int ChristmasCandyEffectMgr::ProduceCandy()
{
	int roll = Random::Range(0, TOTAL_WEIGHT);
	for(auto [multiply, weight] : CANDIES) {
		// A roll of 100 becomes 49 after the first weight and -1 after the second, which picks the
		// 2.
		roll -= weight;
		if(roll < 0)
			return multiply;
	}
	return CANDIES[0].multiply;
}

REFLECT(ChristmasCandySymbol, Component) { FIELDS(Img_candy, Text_multiply, anim); }
REFLECT(ChristmasCandyEffectMgr, Component) { FIELDS(CandyParentList, candyTemplateName); }
}
