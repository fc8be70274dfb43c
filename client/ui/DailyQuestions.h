#pragma once

#include "Component.h"

namespace Rivu {
// What a view asks when it opens, it asks again when the day changes, so that it never shows yesterday's. Windows and panels
// have it by themselves; a page that is changed within one gets its own.
class DailyQuestions : public Component {
public:
	void OnStart() override { Run(&DailyQuestions::NoteQuestions); }
	void OnNextDay(Args);

private:
	Routine NoteQuestions();

	int opened = Time::FrameCount();
	std::vector<Json> questions;
};
}
