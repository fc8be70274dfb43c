#include "UIRollPool.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void UIRollPool::Init(int64_t value)
{
	next = curr = double(value);
	step = MIN_GROWTH;
}

void UIRollPool::Set(int64_t value)
{
	if(!next)
		return Init(value);
	// A pool that shrinks has been won: counting starts at 0.
	if(double(value) < *next)
		curr = 0;
	next = double(value);
	step = max(MIN_GROWTH, *next - curr);
}

// The text never shows more than the pool has.
void UIRollPool::OnFrame()
{
	curr = min(curr + step * double(Time::StepTime()), next.value_or(0));
	pool->text = Numbers::Format(ShownAmount());
}

int64_t UIRollPool::ShownAmount() const { return ToInt64(curr); }

REFLECT(UIRollPool, Component) { FIELDS(pool); }
}
