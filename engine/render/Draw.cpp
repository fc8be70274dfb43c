#include "Draw.h"

#include "Painter.h"
#include "engine/core/Log.h"

using namespace std;

namespace Engine {
void Draw::Copy(Obj<Texture> source, Obj<RenderTarget> dest, Obj<Material> material, string_view passName, const Rect &part)
{
	if(!source)
		return;
	// A look that is computed per vertex needs a shape, which the painter makes.
	if(material && material->GetShader().passes.empty()) {
		if(Painter *painter = Painter::Drawing())
			painter->Copy(*source, dest, *material);
		return;
	}

	DrawStep step;
	step.target = dest;
	PictureCopy &copy = step.copy.emplace(PictureCopy{.source = source, .area = part});
	if(!material)
		return DrawList::FrameSteps().push_back(step);

	copy.material = material->GetState();
	const vector<Shader::Pass> &passes = material->GetShader().passes;
	auto isWanted = [passName](const Shader::Pass &pass) { return passName.empty() || pass.name == passName; };
	if(ranges::none_of(passes, isWanted))
		Log::Warning(material->Name() + " has no pass " + Text(passName));
	for(copy.pass = 0; copy.pass < ssize(passes); ++copy.pass) {
		if(isWanted(passes[size_t(copy.pass)]))
			DrawList::FrameSteps().push_back(step);
	}
}

Rect Draw::DrawnArea(const Obj<RenderTarget> &target, float around)
{
	Rect box = Rect::Nothing();
	const Painter *painter = Painter::Drawing();
	if(!painter || !target)
		return {};

	for(const DrawStep &step : DrawList::FrameSteps()) {
		for(uint32_t i = step.firstCall; step.target == target && i < step.firstCall + step.callCount; ++i) {
			const DrawCall &call = painter->Calls()[i];
			for(uint32_t k = call.first; k < call.first + call.count; ++k) {
				const Vertex &v = painter->Vertices()[painter->Indices()[k]];
				box.Include(v.x, v.y);
			}
		}
	}

	const float w = float(target->Width());
	const float h = float(target->Height());
	const Rect area{
		max(box.left - around, 0.f) / w,
		max(box.bottom - around, 0.f) / h,
		min(box.right + around, w) / w,
		min(box.top + around, h) / h,
	};
	return area.left < area.right && area.bottom < area.top ? area : Rect{};
}
}
