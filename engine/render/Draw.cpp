/*
 * Adds picture copies to the frame that is being painted, and measures what was drawn on a target.
 * Copy makes one step without a material, or one for each wanted pass, and leaves materials
 * without passes to the painter. Both functions depend on a current painter and give up early
 * without one.
 */
#include "Draw.h"

#include "ScenePainter.h"
#include "engine/core/Log.h"

using namespace std;

namespace Engine {
void Draw::Copy(Obj<Texture> source, Obj<RenderTarget> target, Obj<Material> material, string_view passName, const Rect &part)
{
	ScenePainter *painter = ScenePainter::Drawing();
	if(!source || !painter)
		return;
	// A look that is computed per vertex needs a shape, which the painter makes.
	if(material && material->GetShader().passes.empty())
		return painter->Copy(*source, target, *material);

	DrawStep step;
	step.target = target;
	PictureCopy &copy = step.copy.emplace(PictureCopy{.source = source, .area = part});
	if(!material)
		return painter->AddStep(step);

	copy.material = material->GetState();
	const vector<Shader::Pass> &passes = material->GetShader().passes;
	auto isWanted = [passName](const Shader::Pass &pass) { return passName.empty() || pass.name == passName; };
	if(ranges::none_of(passes, isWanted))
		Log::Warning(material->Name() + " has no pass " + Text(passName));
	// `copy` refers into `step`, so counting up the pass changes the step that is added next. When
	// no pass has the wanted name, nothing is added after the warning.
	for(copy.pass = 0; copy.pass < ssize(passes); ++copy.pass) {
		if(isWanted(passes[size_t(copy.pass)]))
			painter->AddStep(step);
	}
}

Rect Draw::DrawnArea(const Obj<RenderTarget> &target, float around)
{
	Rect box = Rect::Nothing();
	const ScenePainter *painter = ScenePainter::Drawing();
	if(!painter || !target)
		return {};

	for(const DrawStep &step : painter->Steps()) {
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
	// On a target 200 pixels wide, shapes from 50 to 100 with 10 around them give 40 / 200 = 0.2
	// to 110 / 200 = 0.55.
	const Rect area{
		max(box.left - around, 0.f) / w,
		max(box.bottom - around, 0.f) / h,
		min(box.right + around, w) / w,
		min(box.top + around, h) / h,
	};
	// Shapes wholly outside the target leave the edges in reverse order, which counts as no area.
	return area.left < area.right && area.bottom < area.top ? area : Rect{};
}
}
