// Components for the scripts of the notice board.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The list of notices. Its children are named "1", "2" ..., each with a mark for the selected one.
class NoticeItemClick : public Component {
public:
	// Shows the notice, and marks it as read today.
	void SelectItem(const Text &name);
	bool CheckTodayNoticePoint(const Text &key) const;
	// `url` is a sprite name or a web address.
	void SetWWWImage(Ref<Node> part, const Text &url);
	// Opens a notice's target, such as "toBaisha".
	void JumpTo(const Text &target);
	// Opens the customer service chat.
	void JumpToVip();
	// Copies a user id that the notice names, for the player to paste.
	void JumpToCopy(const Text &userId);
};

// Removes its children when the page is hidden.
class NoticeClearChild : public Component {
public:
	void OnDisable() override;
};
}
