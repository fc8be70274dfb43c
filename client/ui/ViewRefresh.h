#pragma once

#include "Component.h"
#include "NetSender.h"

namespace Rivu {
// What a view requests when it opens is requested again when the day changes, an answer got lost or something was bought, so that it
// never shows what was before. Windows and panels have it by themselves; a page that is changed within one gets its own.
class ViewRefresh : public Component {
public:
	void OnStart() override { Run(&ViewRefresh::NoteRequests); }
	void AskAgain(Args);

private:
	Routine NoteRequests();

	int opened = Time::FrameCount();
	// What has opened it is no request of its own, though both may lie in one long frame.
	Text opener = RequestTracker::hearing;
	std::vector<NetSender::JObjectWrapper> requests;
};
}
