#include "client/spare/Repeat.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// The number of visible copies, including the first, a tenth of a second after the start of each second.
TEST(Repeat, CopiesComeAndGo)
{
	Stage stage;
	stage.SkipFrames();
	for(auto [forever, times, seen] : {tuple{false, 4, "22221111"}, {true, 2, "12211111"}, {false, 0, "00000000"}}) {
		Ref<Node> root = NewNode("root");
		Ref<Node> node = NewNode("drop", root);
		auto repeat = node->Add<class Repeat>();
		repeat->RepeatForever = forever;
		repeat->RepeatTime = times;
		repeat->DestoryTime = 0.95f;
		App::Run(0.1f, 0.1f);

		Text counted;
		for(int i = 0; i < 8; ++i) {
			int live = 0;
			for(Ref<Node> child : root->Children())
				live += child->IsActive();
			counted += to_string(live);
			App::Run(1, 0.1f);
		}

		EXPECT_EQ(counted, seen);
		DestroyNow(root);
	}
}
