#pragma once

#include "LiveRefs.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Fades a panel at a fixed place while the hero of the player's own show is below it, or while somebody is announced.
class PanelFader : public Component {
public:
	// Hides all such panels while `announcement` exists.
	static void HideAllFor(Ref<Node> announcement) { announcements.Add(announcement); }

	void OnStart() override;
	void OnFrame() override;

	// The panel's middle, measured from this node.
	Vec2 at;
	// The panel's size.
	Vec2 size;

private:
	void LookForHero();
	bool HasToHide() const { return IsOverHero() || !announcements.IsEmpty(); }
	bool IsOverHero() const;

	static inline LiveRefs<Node> announcements;
	// The player's show whose hero has come below the panel.
	Ref<Node> showBelow;
};
}
