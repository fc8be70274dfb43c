// How what stands beside the table makes way for bosses and shows.
#pragma once

#include "client/core/LingeringFade.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Is gone while the player's own show or the entrance of a boss has the table: nothing beside the hero asks for a look.
class HidesDuringShow : public Component {
public:
	void OnFrame() override;

protected:
	virtual bool ShouldHide();
	// It stays away between an entrance and the boss, and between two shows.
	virtual float MinFreeSeconds() const { return 1; }
	virtual bool HidesAtOnce() const { return false; }
	static bool IsTableTaken();

private:
	LingeringFade absence;
	bool isNew = true;
};

// Other players' cannons and balances go and come with the sea: an entrance, a land or a night covers it, and their shots with it.
class HidesWithSea : public HidesDuringShow {
public:
	// Whatever tells of another seat hides with its cannon: amounts, cards, faces.
	static void AddToOthers(Ref<Node> part, int seatId);
	static bool IsSeaHidden();

protected:
	bool ShouldHide() override;
	float MinFreeSeconds() const override { return 0; }
};

// The player's own cannon goes, too, while a land covers the sea: there is nothing to aim at.
class CannonHider : public HidesWithSea {
protected:
	bool ShouldHide() override;
};

// The side buttons are gone, too, as long as a boss is fought: he has the table for himself, and a tap there is a shot at him.
class ButtonColumnHider : public HidesDuringShow {
protected:
	bool ShouldHide() override;
};
}
