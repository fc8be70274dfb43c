/*
 * Registers the values that belong to one player and resets them all when another one comes.
 */
#include "PerPlayer.h"

#include "Listen.h"

using namespace std;

namespace Rivu {
void PerPlayerValue::ResetAll()
{
	for(PerPlayerValue *value : AllValues())
		value->Reset();
}

PerPlayerValue::PerPlayerValue() { AllValues().push_back(this); }

PerPlayerValue::~PerPlayerValue()
{
	// Copies never entered the list, so they have nothing to remove.
	if(isRegistered)
		erase(AllValues(), this);
}

vector<PerPlayerValue *> &PerPlayerValue::AllValues()
{
	static vector<PerPlayerValue *> values;
	return values;
}

LISTEN("evt_other_player") { PerPlayerValue::ResetAll(); }
}
