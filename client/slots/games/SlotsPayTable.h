#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A page of the rules: what each symbol pays.
class SlotsPayTable : public Component {
public:
	void OnStart() override;

	// "1001 1.2 4 15": a symbol, and what three, four and five of it pay, in bets.
	SharedList<Text> pays;
	// The template of an entry, with the nodes "symbol" and "text".
	Ref<Node> entry;
};
}
