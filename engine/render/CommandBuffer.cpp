/*
 * Records drawing commands as closures and replays them in order on the painter that is drawing at
 * that time. Each closure holds its own arguments, while the target and the shader values pass
 * from one command to the next during a run.
 */
#include "CommandBuffer.h"

#include "ScenePainter.h"

using namespace std;

namespace Engine {
void CommandBuffer::SetTarget(Obj<RenderTarget> newTarget)
{
	commands.push_back([newTarget](ScenePainter &, ShaderValues &, Obj<RenderTarget> &target) { target = newTarget; });
}

void CommandBuffer::ClearTarget(const Color &color)
{
	commands.push_back([color](ScenePainter &painter, ShaderValues &, Obj<RenderTarget> &target) {
		DrawStep step;
		step.target = target;
		step.clearColor = color;
		painter.AddStep(step);
	});
}

void CommandBuffer::SetGlobalVector(const Text &name, Vec4 v)
{
	commands.push_back([name, v](ScenePainter &, ShaderValues &values, Obj<RenderTarget> &) { values.SetVector(name, v); });
}

void CommandBuffer::SetGlobalTexture(const Text &name, Obj<Texture> texture)
{
	commands.push_back([name, texture](ScenePainter &, ShaderValues &values, Obj<RenderTarget> &) { values.SetTexture(name, texture); });
}

void CommandBuffer::Draw(Ref<Component> renderer, int surface, Obj<Material> material)
{
	commands.push_back([=](ScenePainter &painter, ShaderValues &values, Obj<RenderTarget> &target) {
		// Checked on replay, so that a missing renderer or material skips this command but not
		// those after it.
		if(renderer && material)
			painter.DrawAlone(*renderer, surface, material->GetState(&values), target);
	});
}

void CommandBuffer::Run()
{
	ScenePainter *painter = ScenePainter::Drawing();
	if(!painter)
		return;
	// Both start afresh with each run: until a command sets a target, it is null.
	ShaderValues values;
	Obj<RenderTarget> target;
	for(const Command &command : commands)
		command(*painter, values, target);
}
}
