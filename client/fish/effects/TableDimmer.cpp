#include "TableDimmer.h"

#include "View.h"

namespace Rivu {
float TableDimmer::Depth()
{
	float deepest = 0;
	for(Ref<TableDimmer> dimmer : all) {
		Ref<Graphic> sheet = dimmer->node->Get<Graphic>();
		float depth = sheet ? sheet->color.a : 1;
		for(Ref<Node> at = dimmer->node; at; at = at->Parent())
			if(Ref<CanvasGroup> group = at->Get<CanvasGroup>())
				depth *= group->alpha;
		deepest = std::max(deepest, depth);
	}
	return deepest;
}

void DimsWithTable::OnFrame()
{
	constexpr float DIM = 0.6f, FULL = 0.4f, PER_SECOND = 1.5f;
	float step = PER_SECOND * Time::FrameTime(), wanted = 1 - DIM * std::min(TableDimmer::Depth() / FULL, 1.f);
	float &alpha = node->GetOrAdd<CanvasGroup>()->alpha;
	alpha += std::clamp(wanted - alpha, -step, step);
}

REFLECT(TableDimmer, Component) {}
REFLECT(DimsWithTable, Component) {}
}
