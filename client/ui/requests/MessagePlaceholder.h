#pragma once

#include "client/net/RequestTracker.h"
#include "engine/scene/Component.h"

namespace Rivu {
// For a part of a view that has nothing to show before a message arrives: until then a placeholder replaces all children, except
// the frame, "bg".
//
//     /anchor: { MessagePlaceholder: hall_task_system_get_info, .. }
//
// A page in Lua that keeps no earlier answers sets needsNewAnswer:  { message: activity_fish_regatta, needsNewAnswer: true }
class MessagePlaceholder : public Component {
public:
	void OnStart() override;
	void OnFrame() override;

	Text message;
	bool needsNewAnswer = false;

private:
	void EnlargeInLargeWindow();
	void StartWaiting();
	void OnSlow();
	void OnTimeout();
	void RequestAgain();
	enum class RetryButton { HIDDEN, SHOWN };
	void ShowText(const char *key, RetryButton button);

	Time::Moment answeredSince = 0;
	Ref<Node> placeholder;
	struct HiddenPart {
		Ref<CanvasGroup> group;
		float formerAlpha;
		bool tookTouches;
	};
	std::vector<HiddenPart> hidden;
};
}
