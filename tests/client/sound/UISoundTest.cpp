/*
 * Puts a recorder in place of the function that plays button sounds, taps the controls of a small
 * page and compares the recorded names in the order of the taps.
 */
#include "client/sound/UISound.h"

#include "tests/stage/ScopedValue.h"
#include "tests/stage/TouchFixture.h"

using namespace std;
using namespace Rivu;

using UISoundTest = TouchFixture;

TEST_F(UISoundTest, AButtonIsHeardUnlessItsTemplateSaysOtherwise)
{
	// A static local can be used in the lambda without being captured.
	static vector<Text> heard;
	const ScopedValue play(Button::playSound, [](const Text &sound) { heard.push_back(sound); });
	Show(R"(  /a: { Button, size: 60, at: [-200, 0] }
  /b: { Button: { sound: '' }, size: 60 }
  /c: { Button: { sound: coin }, size: 60, at: [200, 0] }
  /d: { Button: { interactable: false }, size: 60, at: [0, 200] }
  /e: { ToggleGroup, /f: { Toggle, size: 60, at: [0, -200] } }
)");

	// A tap on the open page makes no sound.
	for(Vec2 at : {Vec2{-200, 0}, {0, 0}, {200, 0}, {0, 200}, {0, -200}, {0, -200}}) {
		Down(at.x, at.y);
		Up(at.x, at.y);
	}
	// Six taps leave three names: the empty sound and the disabled button add none, and the second
	// tap on the toggle that is already chosen is silent.
	EXPECT_EQ(heard, (vector<Text>{"ui_click", "coin", "ui_switch"}));
}
