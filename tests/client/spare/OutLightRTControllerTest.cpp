/*
 * Runs the outline controller's command buffer from a camera, as a caller with its own rendering
 * would, and counts the painter's steps to see what the buffer adds.
 */
#include "client/spare/OutLightRTController.h"

#include "client/View.h"
#include "client/rendering/Outlines.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using OutLightRTControllerTest = StageFixture;

TEST_F(OutLightRTControllerTest, ReleasesCanRunTheirOwnOutlines)
{
	Ref<Node> camera = Show(R"(  /models: { /a: { SpriteRenderer: white, OutlineBreath, size: 9 }, /b: { SpriteRenderer: white, size: 9 } }
  /camera: { Camera, OutLightRTController: { targetObject: ../models, outlineMaterial: { shader: Custom/OutlineMask } } }
)")
						   ->Find("camera");
	const size_t before = painter.Steps().size();
	Ref<OutLightRTController> outlines = camera->Get<OutLightRTController>();
	Obj<CommandBuffer> buffer = outlines->commandBuffer;
	camera->Get<Camera>()->commandBuffers.Add([=] { buffer->Run(); });
	App::RunFrame(0.01f);
	// Only the model with OutlineBreath is drawn on the mask; its neighbour adds no step.
	EXPECT_EQ(painter.Steps().size(), before + 2) << "the cleared mask, and a model on it";
	// The camera still runs this buffer each frame, so disabling the controller has to empty it.
	outlines->SetEnabled(false);
	EXPECT_EQ(buffer->Size(), 0) << "others use its target now";
}
