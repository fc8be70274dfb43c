/*
 * Rolls numbers on a reel and stops on a chosen one. PlayRolling supplies the numbers that pass,
 * StopRolling sets the result, and the reel asks OnSymbolUpdate for each text.
 */
#include "NumberRolling.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void NumberRolling::OnCreate() { reel->CreateController(nullptr, {this, &NumberRolling::OnSymbolUpdate}); }

// Numbers turn with the drum: they are flatter where they come and go, never cut, and only the nearest is seen.
void NumberRolling::OnFrame()
{
	constexpr float QUARTER_CIRCLE = numbers::pi_v<float> / 2;
	reel->UpdateController(Time::StepTime());
	for(Ref<Node> window : reel->ColumnsObjects) {
		for(Ref<Node> number : window->Children()) {
			// The distance from the middle in cells: 0 gives full height, 0.5 about 0.71 and 1
			// none. Beyond 0.5 the number is hidden.
			const float way = number->localPos.y / reel->SymbolSize();
			number->localScale.y = cos(way * QUARTER_CIRCLE);
			number->Get<CanvasGroup>()->alpha = abs(way) <= 0.5f;
		}
	}
}

void NumberRolling::PlayRolling(vector<int> numbers)
{
	rolling.GenerateNewSpinData(std::move(numbers));
	reel->PlayRolling();
}

void NumberRolling::StopRolling(int number)
{
	// Set before the reel is told, because OnSymbolUpdate reads it for the result row.
	result = number;
	reel->SetupResultDataOK();
	reel->StopRolling();
}

void NumberRolling::OnSymbolUpdate(SymbolInfo info)
{
	int number = info.ResultRowIndex ? result : rolling.GetNextViewSymbolID();
	info.SymbolObj->Get<LabelBase>()->text = number ? sign + to_string(number) : "?";
}

REFLECT(NumberRolling, Component) { FIELDS(reel, sign); }
}
