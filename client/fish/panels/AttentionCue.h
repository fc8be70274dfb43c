#pragma once

#include "Component.h"

namespace Rivu {
// For panels that ask the player at the table to do something. They are hidden during shows, hunts and notices in the middle, and
// beside a boss, unless the player has opened them.
class AttentionCue : public Component {
public:
	void OnCreate() override { cues.push_back(this); }
	void OnDestroy() override { std::erase(cues, Ref<AttentionCue>(this)); }
	void OnFrame() override;
	// Whether such a panel is open at that place, or will be seen there when the table is calm.
	static bool IsAnyAt(const Node &place);
	// The player opens the panel: it stays until a choice, and nothing hides it at first.
	void Open();
	void Close();
	// The player goes on without a choice: from now on a boss hides the panel again.
	void EndVisit() { isOpened = false; }
	// Keeps the panel in sight during shows and notices, or no longer.
	void KeepInSight(bool isKept) { isLookedAt = isKept; }
	// Whether something has hidden the panel since the last call.
	bool TakeWasHidden() { return std::exchange(wasHidden, false); }

	bool isSeen = true, isLookedAt = false, isOpened = false;

private:
	void EndLook() { isLookedAt = false; }
	void LetThrough();

	double lastBusy = Time::NEVER;
	bool wasHidden = false;
	static inline std::vector<Ref<AttentionCue>> cues;
};

// For panels at a fixed place: they fade while the hero of the player's own show is below them.
class FadesOverHero : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	// The panel's middle, from this node, and its size.
	Vec2 at, size;

private:
	void LookForHero();
	bool IsOverHero() const;

	// When the hero was last seen below the panel.
	double lastOver = Time::NEVER;
};

// Covers the place of a closed card for a moment: a late tap there fires no shot.
class LateTaps : public Component {
public:
	void Begin();

private:
	void End() { node->SetActive(false); }
};
}
