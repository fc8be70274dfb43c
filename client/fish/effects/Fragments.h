// Pieces of artifacts that bosses drop. They wait for the end of the boss's show, then burst out and fly home.
#pragma once

#include "GameEffectDrop.h"

namespace Rivu {
// Stands at the own purse: that is where the own pieces fly.
class GameEffectFragmentDrop : public Component {
public:
	void OnEventBossDropBegin(Args args);
	void OnEventBossDropEndEffect(Args args);
	static Text GetIcon(int itemId);

private:
	void PlayDropEffect(const CatchSuccessMsg &msg);
	void DropEffectSingle(int i, Vec2 dst, int itemId);

	// By the boss's number.
	std::map<int, Obj<CatchSuccessMsg>> dic;
};
}
