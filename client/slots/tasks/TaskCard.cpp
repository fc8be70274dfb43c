/*
 * Fills the parts that task cards have in common: text, progress bar and gains.
 */
#include "TaskCard.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/Readable.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
using namespace Rivu;

void TaskCard::ShowTask(const Text &sentence, int64_t done, int64_t target)
{
	constexpr float FILL_SECONDS = 0.3f;
	// Progress past the target is capped, so 120 of 100 reads as 100 of 100.
	done = min(done, target);
	if(description)
		description->text = sentence;
	progress->text = Readable::FormatNumber(done) + " / " + Readable::FormatNumber(target);
	// A target of 0 gives an empty bar and avoids the division.
	Tween::Fill(task_slider->node, target > 0 ? float(double(done) / double(target)) : 0, FILL_SECONDS);
}

void TaskCard::ShowGain(int64_t gain, int64_t points, Precision precision)
{
	constexpr int MAX_DIGITS = 9;
	// The plus sign marks a gain that is only a lower bound.
	coins->text = Readable::MoneyFormat(gain, MAX_DIGITS) + (precision == AT_LEAST ? "+" : "");
	task_point->text = Numbers::Format(points);
}

REFLECT(TaskCard, Component) { FIELDS(description, progress, coins, task_point, task_slider); }
}
