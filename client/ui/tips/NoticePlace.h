#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A place for notices, known by its node's name. Hiding the place, because something else needs the room, removes its notice, unless that
// waits to be read.
class NoticePlace : public Component {
public:
	// The whole screen, for windows. Every scene has it, and it needs no node.
	static constexpr const char *WINDOW = "window";
	// A scene without one of these drops the notice.
	static constexpr const char *TEXT = "text_notice";
	static constexpr const char *RIBBON = "ribbon";
	static constexpr const char *GOAL = "goal";
	static constexpr const char *TICKER = "ticker";
	// Beside the player's cannon.
	static constexpr const char *OWN_SEAT = "own";
	// Between the lower cannons, for a few words about the player's own.
	static constexpr const char *OWN_CANNON = "cannon";

	static Ref<NoticePlace> ByName(const Text &name);
	// Whether a notice is shown at that place.
	static bool HasNotice(const Text &name);

	void OnCreate() override;
	void OnDisable() override;
	void OnDestroy() override;
	void Clear();
	// Whether neither this place nor an overlapping one shows a notice.
	virtual bool IsFree() const;

	// Shows its notice beside those of other places, such as a ribbon that needs no attention.
	bool showsBesideOthers = false;
	Ref<Node> notice;

private:
	static inline std::vector<Ref<NoticePlace>> places;
};
}
