/*
 * Records the outlines of targetObject into a command buffer. OnEnable asks the camera for depth,
 * gets a screen-sized target if it holds none, and records; OnDisable empties the buffer and
 * releases the target. If the shader is not found, nothing is recorded.
 */
#include "OutLightRTController.h"

#include "client/View.h"

namespace Rivu {
void OutLightRTController::OnEnable()
{
	if(Ref<Camera> camera = node->Get<Camera>())
		camera->wantsDepth = true;
	if(!FindShader(outlineShader))
		return;
	if(!renderTexture)
		renderTexture = AcquireScreenSized();
	commandBuffer = New<CommandBuffer>();
	setCommandBuffer(commandBuffer, targetObject);
}

void OutLightRTController::OnDisable()
{
	if(commandBuffer)
		commandBuffer->Clear();
	RenderTargetPool::Release(renderTexture);
}

void OutLightRTController::setCommandBuffer(Obj<CommandBuffer> buffer, Ref<Node> target)
{
	if(!buffer)
		return;
	RecordOutlines(*buffer, renderTexture, target, outlineMaterial, Surfaces::ALL);
}

REFLECT(OutLightRTController, PostEffectBase) { FIELDS(targetObject, outlineShader, outlineMaterial); }
}
