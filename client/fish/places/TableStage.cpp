#include "TableStage.h"

using namespace std;

namespace Rivu {
void TableStage::Leave(Ref<Node> show)
{
	if(stage == show)
		stage = nullptr;
}

void TableStage::EnterMiddle(Ref<Node> show)
{
	erase_if(middle, [](const Ref<Node> &other) { return !other; });
	middle.push_back(show);
}

bool TableStage::IsMiddleEmpty()
{
	return ranges::none_of(middle, [](const Ref<Node> &show) { return bool(show); });
}
}
