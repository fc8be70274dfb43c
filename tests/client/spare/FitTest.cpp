/*
 * Checks how pictures, cameras and texts adapt to the space they have. The screen tests resize the
 * screen and compare sizes with a layout of 1136 by 640, while the text tests read the font size
 * after a frame or the shifted corners of the letters.
 */
#include "tests/stage/StageFixture.h"

#include "client/spare/ScreenFit.h"
#include "client/spare/TextFit.h"
#include "engine/render/Camera.h"

using namespace std;

using AppWidgets::UIFullScreen;

using Fits = StageFixture;

TEST_F(Fits, LayoutsOfOneScreenFitOthers)
{
	Ref<Node> node = Show("  /picture: { Image: white, size: [1136, 640] }\n")->Find("picture");
	struct Case {
		int width, height;
		UIFullScreen::FullType type;
		Vec2 size;
	};

	// At 1024 by 768 the layout is 1136 wide and 1136 * 768 / 1024 = 852 high. Matching that
	// height scales the picture by 852 / 640, which makes it 1512 wide. ExpandFull takes whichever
	// match covers the whole screen: width in the first shape, height in the second.
	const Case CASES[] = {
		{1280, 640, UIFullScreen::MatchWidth, {1280, 721}},
		{1024, 768, UIFullScreen::MatchWidth, {1136, 640}},
		{1024, 768, UIFullScreen::MatchHeight, {1512, 852}},
		{1280, 640, UIFullScreen::ExpandFull, {1280, 721}},
		{1024, 768, UIFullScreen::ExpandFull, {1512, 852}},
	};

	for(const Case &c : CASES) {
		Screen::Resize(c.width, c.height);
		// FullScreen changes the node that all cases share, so each case starts from the layout's
		// size.
		node->size = {1136, 640};
		UIFullScreen::FullScreen(node, 1136, 640, c.type, false);
		EXPECT_EQ(node->size, c.size) << c.width << " " << c.type;
	}
}

TEST_F(Fits, CamerasAndPlanesFollowTheScreen)
{
	Ref<Node> top = Show(R"(  /camera: { Camera, Adapter }
  /cover: { Image: white, size: [500, 640], FullScreenImage: { canvasRT: .. } }
)");
	// Half the height in units, divided by 100: 852 gives 4.26 and 640 gives 3.2.
	for(auto [width, height, half] : {tuple{1024, 768, 4.26f}, {1280, 640, 3.2f}}) {
		Screen::Resize(width, height);
		App::RunFrame(0.01f);
		App::RunFrame(0.01f);
		EXPECT_NEAR(top->Find("camera")->Get<Camera>()->HalfHeight(), half, 0.001f);
		EXPECT_NEAR(top->Find("cover")->localScale.x, Screen::Units().x / 500, 0.01f);
	}
}

TEST_F(Fits, TextsShrinkUntilTheyFit)
{
	Ref<Label> text = Show("  /text: { Label: { text: Amount }, BitmapFontScaling, size: [100, 60] }\n")->Find("text")->Get<Label>();
	EXPECT_LE(text->PreferredWidth(), 100);
	EXPECT_GT(text->fontSize, 20);

	text->text = "A text that will never fit in here, whatever its size may be";
	App::RunFrame(0.01f);
	// Shrinking stops at 10, even though the text is still too wide.
	EXPECT_EQ(text->fontSize, 10);

	text->wrap = text->truncate = true;
	text->text = "Any";
	App::RunFrame(0.01f);
	// A shorter text grows again, so the earlier shrinking leaves no trace.
	EXPECT_EQ(text->fontSize, 60);
}

TEST_F(Fits, LettersStandApartFromTheSideWhereTheyBegin)
{
	Ref<Node> node = Show("  /text: { Label: { text: \"ab\\nabc\" }, TextSpacing: 10, size: 100 }\n")->Find("text");
	auto moved = [&](float align) {
		node->Get<Label>()->align.x = align;
		// Four corners for each of six characters, the line break included. They start at zero, so
		// the x read afterwards is the shift alone.
		vector<Corner> corners(6 * 4);
		node->Get<TextSpacing>()->OnMesh(corners);
		Text x;
		for(size_t i = 0; i < corners.size(); i += 4)
			x += to_string(int(corners[i].x)) + " ";
		return x;
	};

	EXPECT_EQ(moved(0), "0 10 0 0 10 20 ");
	EXPECT_EQ(moved(0.5f), "-5 5 0 -10 0 10 ");
	// Three letters have two gaps, 20 in all. Aligned right, the line starts at -20 and its last
	// letter stays put; centred, it starts at -10.
	EXPECT_EQ(moved(1), "-10 0 0 -20 -10 0 ");
}
