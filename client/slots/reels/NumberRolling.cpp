#include "NumberRolling.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void NumberRolling::OnCreate() { reel->CreateController(nullptr, {this, &NumberRolling::OnSymbolUpdate}); }
void NumberRolling::OnFrame() { reel->UpdateController(Time::FrameTime()); }

void NumberRolling::PlayRolling(vector<int> numbers)
{
	rolling.GenerateNewSpinData(std::move(numbers));
	reel->PlayRolling();
}

void NumberRolling::StopRolling(int number)
{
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
