/*
 * Makes a window's template from nothing but a class and a few hints, loads it on the stage and
 * checks that the window works. The reflected fields tell the template's maker which parts to
 * create, and the reflected methods are what button and animation call.
 */
#include "client/placeholders/PlaceholderLayout.h"

#include "engine/anim/Animator.h"
#include "tests/stage/StageFixture.h"

using namespace std;

namespace Made {
struct Prize : Component {
	Ref<Label> amount;
	SharedList<Ref<Image>> icons;
	Ref<Node> badge;
};

struct Prizes : Component {
	void OnBtnCollect() { collected = true; }
	void OnClose() { Destroy(node); }
	void OnHideAnimEnd() { hidden = true; }

	Ref<Label> textTime;
	Ref<Button> btnCollect;
	Ref<Slider> progress;
	Ref<Animator> anim;
	SharedList<Ref<Prize>> prizes;
	bool collected = false, hidden = false;
};

// Reflection is all that the template's maker can see of these classes. The two flags of Prizes
// are left out below, as they just record what was called.
REFLECT(Prize, Component) { FIELDS(amount, icons, badge); }

REFLECT(Prizes, Component)
{
	FIELDS(textTime, btnCollect, progress, anim, prizes);
	METHODS(OnBtnCollect, OnClose, OnHideAnimEnd);
}
}

using namespace Rivu;
using namespace Made;

class PlaceholderTest : public StageFixture {};

TEST_F(PlaceholderTest, AMadeWindowHasAllThatItsClassAsksFor)
{
	// "prizes[3]" asks for a list of three, "deep/down:Label" for a node at that path with a
	// Label.
	const PlaceholderInfo info{
		.name = "prizes",
		.kind = PlaceholderInfo::UI,
		.classes = {Class::Of(*New<Prizes>()).Name()},
		.parts = {"prizes[3]", "deep/down:Label"},
		.methods = {},
		.states = {"prizes_hide"},
	};

	Text yaml = PlaceholderLayout::MakeTemplate(info, [](const Text &, const Text &) { return "coin"; });
	Text inside;
	istringstream lines(yaml);
	// The template's head is a quoted line. It becomes the node "/prizes:", and the indent puts
	// everything below the stage's root.
	for(Text line; getline(lines, line);)
		inside += "  " + (line[0] == '"' ? "/prizes:" : line) + "\n";

	Ref<Node> window = Show(inside)->Find("prizes");
	Ref<Prizes> prizes = window->Get<Prizes>();
	ASSERT_TRUE(prizes && prizes->textTime && prizes->btnCollect && prizes->progress && prizes->anim);
	ASSERT_EQ(prizes->prizes.Size(), 3);
	EXPECT_TRUE(prizes->prizes.At(2)->amount && prizes->prizes.At(2)->badge);
	// No size was asked for the icons; they get five.
	EXPECT_EQ(prizes->prizes.At(2)->icons.Size(), 5);
	EXPECT_TRUE(window->Find("deep/down")->Get<Label>());

	// The info lists no methods, so the button has found OnBtnCollect by itself.
	prizes->btnCollect->Press();
	EXPECT_TRUE(prizes->collected);
	prizes->anim->Play("prizes_hide");
	App::Run(1);
	EXPECT_TRUE(prizes->hidden);
}
