/*
 * Checks that a panel stays faded out until the last node that asked for it is gone.
 */
#include "client/fish/places/PanelFader.h"
#include "client/ui/windows/UI.h"
#include "engine/ui/Canvas.h"
#include "tests/stage/TableFixture.h"

using namespace Rivu;
using PanelFaderTest = TableFixture;

// A pig may be announced while the reels of another one spin.
TEST_F(PanelFaderTest, PanelsComeBackAfterTheLastAnnouncement)
{
	Ref<Node> panel = NewNode("panel", UI::Effect());
	panel->Add<PanelFader>();
	Ref<Node> reels = NewNode("reels", UI::Effect()), ribbon = NewNode("ribbon", UI::Effect());
	PanelFader::HideAllFor(reels);
	PanelFader::HideAllFor(ribbon);
	// The node that asked last goes first, so remembering just the latest one would bring the
	// panel back too early.
	DestroyNow(ribbon);
	App::Run(1);
	EXPECT_EQ(panel->Get<CanvasGroup>()->alpha, 0);
	DestroyNow(reels);
	App::Run(1);
	EXPECT_EQ(panel->Get<CanvasGroup>()->alpha, 1);
	DestroyNow(panel);
}
