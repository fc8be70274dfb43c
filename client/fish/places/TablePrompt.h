#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A panel that asks the player at the table to do something. It is hidden during shows, hunts and notices in the middle,
// beside a boss, and over a great fish, unless the player has opened it.
class TablePrompt : public Component {
public:
	void OnCreate() override { prompts.push_back(this); }
	void OnDestroy() override { std::erase(prompts, Ref<TablePrompt>(this)); }
	void OnFrame() override;
	// Whether such a panel is open at that place, or will be seen there when the table is calm.
	static bool IsAnyAt(const Node &place);
	// Whether the player has opened such a panel a moment ago, and looks at it.
	static bool IsAnyJustOpened();

	// The panel slides out by itself.
	void Offer() { phase = std::max(phase, OFFERED); }
	// The player opens the panel: it stays until a choice, and nothing hides it at first.
	void Open();
	void Close();
	// The player goes on without a choice: from now on a boss hides the panel again.
	void YieldToBosses() { phase = std::min(phase, OFFERED); }
	// Whether the panel has slid out; it may still wait for a calm table to be seen.
	bool IsOut() const { return phase != CLOSED; }
	bool IsOpened() const { return phase == OPENED; }

	// Keeps the panel in sight during shows and notices, or no longer.
	void KeepInSight(bool isKept) { keptInSightUntil = isKept ? std::numeric_limits<double>::infinity() : 0; }
	bool IsInSight() const { return isInSight; }

	// Called when a show or a notice has hidden a panel that is out.
	Callbacks<> onHidden;
	// Also hidden while another prompt is out, so that one thing asks at a time.
	bool waitsForOthers = false;

private:
	// A prompt that never slides stays CLOSED, and hides no other.
	enum Phase { CLOSED, OFFERED, OPENED };

	// Whether the player's attention belongs to something else now.
	bool HasToWait() const;
	// Whether the player sees another prompt that has slid out.
	bool IsOtherPromptOut() const;
	void UpdateTouches();

	Phase phase = CLOSED;
	// Nothing may hide the panel before.
	double keptInSightUntil = 0;
	// The panel can be seen, or is fading in.
	bool isInSight = true;
	// When the table last had no attention left for the panel.
	double lastBusyTime = Time::NEVER;
	static inline std::vector<Ref<TablePrompt>> prompts;
};
}
