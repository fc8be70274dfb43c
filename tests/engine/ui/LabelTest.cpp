/*
 * Checks how labels break, shrink and cut their text by looking at what gets painted. A test shows
 * a small scene, changes the label or its node, runs a frame so that the painter holds the new
 * picture, and then compares the covered area or the number of indices with the node's size. The
 * last test asks for the preferred height instead and needs no new frame.
 */
#include "tests/stage/StageFixture.h"

using namespace std;

using LabelTest = StageFixture;

TEST_F(LabelTest, LongTextsBreakAndShrinkUntilTheyFit)
{
	Ref<Node> text = Show("  /text: { Label: { text: Short, fontSize: 30, wrap: true, smallest: 12 }, size: [200, 80] }\n")->Find("text");
	Ref<Label> label = text->Get<Label>();
	for(Text words : {"The quick fish jumps over the lazy whale, and again, and again.",
			"您的邮箱里还有三份礼物在等着您，现在就打开吗？打开以后，金币会放进您的背包。"}) {
		label->text = words;
		App::RunFrame(0.01f);
		Rect shown = Covered();
		EXPECT_GT(shown.Height(), 40) << words;
		EXPECT_LE(shown.Height(), 82) << words;
		EXPECT_LE(shown.Width(), 202) << words;
	}

	// A size out of a message.
	label->fontSize = 1e38f;
	App::RunFrame(0.01f);
	EXPECT_LE(Covered().Height(), 82);
}

TEST_F(LabelTest, ANameIsCutWhereItsPlaceEnds)
{
	Ref<Node> name = Show("  /name: { Label: { fontSize: 22, smallest: 14 }, size: [140, 28] }\n")->Find("name");
	name->Get<Label>()->ShowPlain("WWWWWWWWWWWWWWWWWWWWWWWW");
	App::RunFrame(0.01f);
	EXPECT_LE(Covered().Width(), 142);
	EXPECT_GT(Covered().Width(), 120);
	// A label without a width has no limit.
	name->size = {};
	// An empty size has a width of zero, which has to mean "no limit" and not "no room".
	App::RunFrame(0.01f);
	EXPECT_GT(Covered().Width(), 400);
}

TEST_F(LabelTest, TextsAreCutWhereTheirRectangleEnds)
{
	constexpr const char *TEXT = R"(
  /text:
    Label: { text: "one\r\ntwo\nthree\n<b>", fontSize: 20, wrap: true, truncate: true, isPlain: true }
    size: [200, 45]
)";
	Ref<Node> text = Show(TEXT)->Find("text");
	// A glyph takes six indices, so 6 glyphs are "one" and "two": a height of 45 has no room for a
	// third line.
	EXPECT_EQ(painter.Indices().size() / 6, 6u);
	text->size.y = 100;
	App::RunFrame(0.01f);
	// 3 + 3 + 5 + 3 glyphs. The line breaks draw nothing, and a plain text shows "<b>" as three
	// letters.
	EXPECT_EQ(painter.Indices().size() / 6, 14u);
}

TEST_F(LabelTest, LongWordsBreakAndOnlyWrappedTextsHaveSeveralLines)
{
	Ref<Label> label =
		Show("  /text: { Label: { text: a, fontSize: 20, wrap: true, isPlain: true }, size: [100, 100] }\n")->Find("text")->Get<Label>();
	float line = label->PreferredHeight();
	label->text = Text(60, 'a');
	// The 60 letters have no space between them, so the label must break inside the word.
	EXPECT_GT(label->PreferredHeight(), 3 * line);
	label->wrap = false;
	label->text = "a\nb";
	EXPECT_EQ(label->PreferredHeight(), line);
}
