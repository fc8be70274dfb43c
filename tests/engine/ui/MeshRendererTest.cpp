/*
 * Counts the indices that a cube paints, first seen from the front and then turned, and checks
 * where it lands on the screen.
 */
#include "engine/ui/MeshRenderer.h"
#include "tests/stage/StageFixture.h"

using namespace std;

using MeshRendererTest = StageFixture;

TEST_F(MeshRendererTest, AModelShowsTheSidesThatFaceTheViewer)
{
	Ref<Node> die = Show("  /die: { MeshRenderer: { mesh: cube, sprites: white }, scale: 100, size: 0 }\n")->Find("die");
	// One side with four soft edges, then three sides with six.
	EXPECT_EQ(painter.Indices().size(), 30u);
	// The 100 units lie around the middle of a screen of 1136 by 640: 568 ± 50 and 320 ± 50.
	EXPECT_EQ(Covered(0, 2), (Rect{518, 270, 618, 370}));
	die->localEuler = {-30, 40, 0};
	App::RunFrame(0.01f);
	EXPECT_EQ(painter.Indices().size(), 54u);
	// Bounds are in the model's units, without the scale: cos 40° + sin 40° * (sin 30° + cos 30°)
	// = 1.64.
	EXPECT_NEAR(die->Get<MeshRenderer>()->Bounds().Width(), 1.64f, 0.01f);
	EXPECT_EQ(painter.Calls().size(), 1u);
}
