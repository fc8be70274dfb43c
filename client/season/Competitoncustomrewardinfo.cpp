#include "Competitoncustomrewardinfo.h"

#include "Competitionsetreward.h"
#include "client/View.h"
#include "client/core/Raise.h"
#include "client/ui/windows/UI.h"

namespace Rivu {
void Competitoncustomrewardinfo::onShow(const ChestPressed &chest)
{
	Competitionsetreward::Fill(rewards, chest.content, chest.rank);
	node->SetWorldPos({chest.position.x, chest.position.y, node->WorldPos().z});
	MoveInward();
	node->ToLast();
	// The box appears in the next frame. From then on, a press beside it closes it.
	autoHide = false;
	bg->SetActive(false);
}

// The box stays between the window's title and its foot; its tip still points at the chest.
void Competitoncustomrewardinfo::MoveInward()
{
	constexpr float DISTANCE_FROM_MIDDLE = 40;
	const float inward = node->WorldPos().y > UI::canvas()->WorldPos().y ? -DISTANCE_FROM_MIDDLE : DISTANCE_FROM_MIDDLE;
	bg->localPos.y = inward;
	if(Ref<Node> tip = bg->Find("tip"))
		tip->localPos.y = -inward;
}

REFLECT(Competitoncustomrewardinfo, customeRewardInfoTip)
{
	FIELDS(rewards);
	HEARS(ChestPressed, onShow);
}
}
