#include "ActivityTips.h"

#include "Input.h"
#include "Stage.h"
#include "View.h"

using namespace std;
using namespace Rivu;

TEST(Tips, APressOpensACellsBoxAndTheNextOneClosesIt)
{
	Stage stage;
	Ref<Node> window = stage.Show(
		"  /a: { Image: white, ActivityMagicTipsPointer: { title: A }, size: 50, at: [-100, 0] }\n"
		"  /b: { Image: white, ActivityMagicTipsPointer: { title: B }, size: 50, at: [100, 0] }\n  /tips: { use: click_tips }\n");
	App::Run(0.1f);
	Ref<ActivityClickTips> tips = window->Find("tips")->Get<ActivityClickTips>();
	auto press = [&](float x) -> Text {
		Vec2 at{568 + x, 320};
		Input::Press(at);
		App::Frame(0.02f);
		Input::Release(at);
		App::Frame(0.02f);
		return tips->view->IsActive() ? tips->title->text : "";
	};
	Text seen;
	for(float x : {-100, -100, -100, 100, 0, 100})
		seen += press(x) + "|";
	EXPECT_EQ(seen, "A||A|B||B|");
}
