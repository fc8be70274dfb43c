#pragma once

#include "client/net/NetSender.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Repeats the requests that a view sent when it opened, after a change of the day, a lost answer or a purchase, so that the view
// never shows old data. Windows and panels have this by themselves; a page that is replaced within a window gets its own.
class ViewRefresh : public Component {
public:
	void OnStart() override { Run(&ViewRefresh::RecordRequests); }
	void RequestAgain();

private:
	Routine RecordRequests();

	int openFrame = Time::FrameCount();
	// The message whose answer opened the view is not repeated, though both may lie in one long frame.
	Text opener = RequestTracker::CurrentMessageName();
	std::vector<NetSender::JObjectWrapper> requests;
};
}
