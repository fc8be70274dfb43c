#include "PerPlayer.h"

#include "Listen.h"

using namespace std;

namespace Rivu {
vector<PerPlayerValue *> &PerPlayerValue::Known()
{
	static vector<PerPlayerValue *> known;
	return known;
}

PerPlayerValue::PerPlayerValue() { Known().push_back(this); }

PerPlayerValue::~PerPlayerValue()
{
	if(isKnown)
		erase(Known(), this);
}

void PerPlayerValue::Forget()
{
	for(PerPlayerValue *kept : Known())
		kept->Renew();
}

LISTEN("evt_other_player", Args) { PerPlayerValue::Forget(); }
}
