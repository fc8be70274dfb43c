/*
 * Fills the row above the reels with randomly drawn candies. Create must come first, as it builds
 * the symbols that the other methods go through. RefreshCandy draws a number for each place by
 * ProduceCandyRes and hands the list to ShowCandies, at once or after the old candies have had
 * time to hide.
 */
#include "ChristmasCandyEffectMgr.h"

#include "ChristmasModel.h"
#include "client/View.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_CHRISTMAS {
namespace {
	constexpr int PLACES = 12;
	// How many places have a candy, at the least. Free games have more than normal ones ever have.
	constexpr int MIN_CANDIES = 5;
	// Also the excluded upper limit for normal games, which therefore have 5 to 8 candies; free
	// games have 9 to 12.
	constexpr int MIN_CANDIES_IN_FREE_GAMES = 9;
	constexpr float EMPTY_SECONDS = 0.5f;

	struct Candy {
		// The number on the candy.
		int multiply;
		// How often the candy comes, in comparison with the others.
		int weight;
	};
	// The weights add up to 127, so an x1 comes 51 times in 127 and an x20 once.
	constexpr Candy CANDIES[]{{1, 51}, {2, 50}, {3, 10}, {5, 5}, {6, 3}, {8, 3}, {10, 2}, {15, 2}, {20, 1}};

	const char *PictureFor(int multiply)
	{
		if(multiply <= 2)
			return "christmas_candy_1";
		return multiply <= 8 ? "christmas_candy_3" : "christmas_candy_2";
	}
}

void ChristmasCandySymbol::Refresh(int multiply)
{
	Text_multiply->text = "x" + to_string(multiply);
	Img_candy->sprite = Asset::LoadSprite("atlas_christmas_game", PictureFor(multiply));
}

void ChristmasCandySymbol::PlayShowAnim()
{
	node->SetActive(true);
	anim->Play("show");
}

void ChristmasCandySymbol::PlayHideAnim()
{
	// An empty place is inactive and has nothing to hide.
	if(node->IsActive())
		anim->Play("hide");
}

void ChristmasCandyEffectMgr::Create()
{
	for(Ref<Node> parent : CandyParentList) {
		// A parent whose prefab does not load is left out, so there may be fewer symbols than
		// places.
		if(Ref<ChristmasCandySymbol> candy = Asset::LoadPrefab<ChristmasCandySymbol>(parent, Slots::Bundle("prefab"), candyTemplateName)) {
			candy->Reset();
			candySymbols.push_back(candy);
		}
	}
}

void ChristmasCandyEffectMgr::RefreshCandy(Arrival arrival)
{
	const vector<int> numbers = ProduceCandyRes();
	if(arrival == Arrival::AT_ONCE)
		return ShowCandies(numbers);
	for(Ref<ChristmasCandySymbol> candy : candySymbols)
		candy->PlayHideAnim();
	// The lambda keeps its own copy of the numbers, since the local list is gone when the delay
	// ends.
	CallIn([this, numbers] { ShowCandies(numbers); }, EMPTY_SECONDS);
}

// Every choice of places is as likely as any other.
vector<int> ChristmasCandyEffectMgr::ProduceCandyRes()
{
	const bool isNormalGame = SlotsModel::Inst().GetGameType() == NORMAL_GAME;
	const int least = isNormalGame ? MIN_CANDIES : MIN_CANDIES_IN_FREE_GAMES;
	const int limit = isNormalGame ? MIN_CANDIES_IN_FREE_GAMES : PLACES + 1;
	int candiesLeft = Random::Range(least, limit);

	vector<int> candies;
	for(int placesLeft = PLACES; placesLeft; --placesLeft) {
		// With 5 candies for 12 places the first place gets one with chance 5/12, and the next
		// then with 4/11. Once as many candies as places are left, each place gets one, so the
		// count always comes out exactly.
		const bool hasCandy = Random::Range(0, placesLeft) < candiesLeft;
		candiesLeft -= hasCandy;
		candies.push_back(hasCandy ? ProduceCandy() : 0);
	}
	return candies;
}

int ChristmasCandyEffectMgr::ProduceCandy()
{
	vector<int> weights;
	for(const Candy &candy : CANDIES)
		weights.push_back(candy.weight);
	return CANDIES[Random::PickIndex(weights)].multiply;
}

void ChristmasCandyEffectMgr::ShowCandies(const vector<int> &numbers)
{
	for(size_t i = 0; i < min(candySymbols.size(), numbers.size()); ++i) {
		// Hidden first, so that a place with 0 stays empty.
		candySymbols[i]->Reset();
		if(!numbers[i])
			continue;
		candySymbols[i]->Refresh(numbers[i]);
		candySymbols[i]->PlayShowAnim();
	}
}

REFLECT(ChristmasCandySymbol, Component) { FIELDS(Img_candy, Text_multiply, anim); }
REFLECT(ChristmasCandyEffectMgr, Component) { FIELDS(CandyParentList, candyTemplateName); }
}
