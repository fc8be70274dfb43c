#pragma once

#include "GameEffectDrop.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/ItemPicture.h"

namespace Rivu {
// Relic fragments that bosses drop: they burst out after the boss's show and fly to the seat. The parent node is the player's balance,
// where the player's own fragments fly.
class GameEffectFragmentDrop : public Component {
public:
	void OnEventBossDropBegin(const Obj<CatchSuccessMsg> &msg);
	void OnEventBossDropEndEffect(const BossShowOver &over);
	static Text GetIcon(int itemId) { return ItemPicture::Of(itemId); }

private:
	// Shows the fragments, which fly to the seat that has won them.
	void PlayDropEffect(const CatchSuccessMsg &msg);
	// Shows one fragment. Each begins a little later than the one before.
	void DropEffectSingle(int index, Vec2 dst, int itemId);

	// Waiting fragments by the fish id of their boss.
	std::multimap<int, Obj<CatchSuccessMsg>> dic;
};
}
