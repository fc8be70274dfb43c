/*
 * Presses two cells and the gap between them in turn, and reads after each press which title the
 * shared box shows. The presses build on one another, since the box stays open or closed from one
 * to the next.
 */
#include "client/ui/tips/ActivityTips.h"

#include "client/View.h"
#include "engine/system/Input.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

TEST(ActivityTips, APressOpensACellsBoxAndTheNextOneClosesIt)
{
	Stage stage;
	Ref<Node> window = stage.Show(R"(  /a: { Image: white, ActivityMagicTipsPointer: { title: A }, size: 50, at: [-100, 0] }
  /b: { Image: white, ActivityMagicTipsPointer: { title: B }, size: 50, at: [100, 0] }
  /tips: { use: click_tips }
)");
	App::Run(0.1f);
	Ref<ActivityClickTips> tips = window->Find("tips")->Get<ActivityClickTips>();

	auto press = [&](float x) -> Text {
		constexpr Vec2 MIDDLE{568, 320};
		const Vec2 at = MIDDLE + Vec2{x, 0};
		Input::Press(at);
		// Press and release each get a frame of their own, so that both are noticed.
		App::RunFrame(0.02f);
		Input::Release(at);
		App::RunFrame(0.02f);
		return tips->view->IsActive() ? tips->title->text : "";
	};

	constexpr float CELL_A = -100;
	constexpr float CELL_B = 100;
	constexpr float BESIDE_BOTH = 0;
	// With a box open, the same cell or the gap closes it, while the other cell switches directly
	// to its own title.
	const pair<float, const char *> PRESSES[] = {
		{CELL_A, "A"},
		{CELL_A, ""},
		{CELL_A, "A"},
		{CELL_B, "B"},
		{BESIDE_BOTH, ""},
		{CELL_B, "B"},
	};

	for(int i = 0; auto [x, title] : PRESSES)
		EXPECT_EQ(press(x), title) << "press " << ++i;
}
