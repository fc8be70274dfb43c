/*
 * Loads the prefab of a player's wing under this node, from Init and again when WingsChanged names
 * the same user.
 */
#include "PlayerWing.h"

#include "client/View.h"
#include "client/core/ItemId.h"

using namespace std;

namespace Rivu {
void PlayerWing::Init(const PlayerInfo &player)
{
	userId = player.userId;
	Show(player.dressWing);
}

void PlayerWing::OnWingDress(const WingsChanged &changed)
{
	if(changed.userId == userId)
		Show(changed.wingId);
}

void PlayerWing::Show(int wingId)
{
	// Removed first, so an id without a template leaves no wing.
	if(wingGo)
		DestroyNow(wingGo);
	const Text name = ItemId::ServerText(wingId);
	if(Asset::FindTemplate("ui_wing", name))
		wingGo = Asset::LoadPrefab(node, "ui_wing", name);
}

REFLECT(PlayerWing, Component) { HEARS(WingsChanged, OnWingDress); }
}
