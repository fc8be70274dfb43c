#include "PerPlayer.h"

#include "Listen.h"

using namespace std;

namespace Rivu {
vector<PerPlayerValue *> &PerPlayerValue::All()
{
	static vector<PerPlayerValue *> values;
	return values;
}

PerPlayerValue::PerPlayerValue() { All().push_back(this); }

PerPlayerValue::~PerPlayerValue()
{
	if(isRegistered)
		erase(All(), this);
}

void PerPlayerValue::ResetAll()
{
	for(PerPlayerValue *value : All())
		value->Reset();
}

LISTEN("evt_other_player", Args) { PerPlayerValue::ResetAll(); }
}
