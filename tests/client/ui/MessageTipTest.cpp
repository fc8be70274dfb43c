/*
 * Checks where a short message appears, how it is laid out and how long it stays. The widest test
 * finds the windows by searching the content files, opens them one after another and asks
 * FreePlace what the tip covers. The others look at single tips: their link to a window, their
 * line breaks, their place on a window's edge and the news that makes way. Windows are closed
 * between the cases, since an open one would affect the next.
 */
#include "client/ui/tips/MessageTip.h"
#include "engine/system/Paths.h"

#include "client/View.h"
#include "client/ui/tips/FreePlace.h"
#include "client/ui/windows/Popup.h"
#include "engine/scene/App.h"
#include "engine/system/Screen.h"
#include "tests/stage/Stage.h"

#include <fstream>

using namespace std;
using namespace Rivu;

namespace {
// The bundle and the name of everything that shades the screen behind it.
vector<pair<Text, Text>> AllWindows()
{
	vector<pair<Text, Text>> windows;
	for(const auto &file : filesystem::recursive_directory_iterator(Paths::Root() + "content")) {
		if(file.path().extension() != ".yaml" || file.path().filename() == "styles.yaml")
			continue;
		ifstream in(file.path());
		// A window is recognised by the size of its shade in the YAML text. A file
		// ui_base/message_box.yaml with that size yields the pair "ui_base" and "message_box",
		// which is what Popup::Show takes.
		if(const Text yaml(istreambuf_iterator<char>(in), {}); yaml.find("size: [2000, 1400]") != Text::npos)
			windows.emplace_back(file.path().parent_path().filename().string(), file.path().stem().string());
	}
	// A directory is walked in no fixed order, so sorting keeps the order of the windows the same
	// in every run.
	ranges::sort(windows);
	return windows;
}

void CloseWindows()
{
	// Ends only because DestroyNow takes the view off the list at once; a delayed Destroy would
	// keep the loop at the same first window.
	while(Popup::GetListViewCount())
		DestroyNow(FindByName(Popup::GetViewName(0)));
	App::Run(0.1f);
}

struct MessageTipTest : testing::Test {
	void SetUp() override { stage.Enter("lobby", New<Sandbox>()); }
	// Runs while the stage still exists, as members are destroyed after TearDown.
	void TearDown() override { CloseWindows(); }

	Stage stage;
	const Text words = "This is your highest bet. 500,000 opens with 15,000,000 coins, or with new levels.";
};
}

TEST_F(MessageTipTest, CoversNeitherTextsNorButtonsInAnyWindow)
{
	// How long a window takes until all of its parts are there.
	constexpr float OPENING_SECONDS = 1.5f;
	const auto windows = AllWindows();
	// Without this a search that finds nothing would let the test pass with no window checked.
	EXPECT_GT(windows.size(), 50u);
	// Collects what is covered in all windows, so one failure names every place and not just the
	// first.
	Text covered;

	for(const auto &[bundle, name] : windows) {
		CloseWindows();
		Popup::Show(bundle, name);
		App::Run(OPENING_SECONDS);

		MessageTip::ShowText(words);
		Ref<MessageTip> tip = MessageTip::Inst();
		App::Run(0.6f);
		// A tip that has already gone covers nothing, and its node could not be read.
		if(tip) {
			for(const Ref<Node> &below : FreePlace(*tip->node).CoveredBy(*tip->bg->node))
				covered += bundle + "/" + name + ": " + below->Parent()->name + "/" + below->name + "\n";
		}
		MessageTip::Withdraw(words);
	}
	EXPECT_EQ(covered, "");
}

TEST_F(MessageTipTest, BelongsToTheWindowThatIsThereWhenItAppears)
{
	Ref<MessageTip> tip = MessageTip::Inst();
	tip->Show(words, 5);
	// The window opens before a frame has run, so the tip counts as its message: it survives the
	// opening and goes when the window closes. It is meant to last 5 seconds, so its own end
	// cannot be the cause.
	Popup::Show("ui_base", "message_box");
	App::Run(1);
	EXPECT_TRUE(tip) << "the window has come with its message";
	CloseWindows();
	EXPECT_FALSE(tip);

	tip = MessageTip::Inst();
	tip->Show(words, 5);
	App::Run(1);
	// This time the tip has been visible for a second before the window comes, so it belongs to
	// what was there earlier and is taken away.
	Popup::Show("ui_base", "message_box");
	App::Run(0.1f);
	EXPECT_FALSE(tip) << "another window has opened";
}

TEST_F(MessageTipTest, HasASecondLineInPlaceOfAGreatWidth)
{
	constexpr float MAX_WIDTH = 560;
	Ref<MessageTip> tip = MessageTip::Inst();
	tip->Show("Saved", 2);
	App::Run(0.1f);
	const Vec2 small = tip->bg->node->WholeSize();
	tip->Show(words, 2);
	App::Run(0.1f);
	const Vec2 large = tip->bg->node->WholeSize();

	EXPECT_LT(small.x, 200);
	EXPECT_LE(large.x, MAX_WIDTH);
	// The long text must have grown in height, by more than 1.4 times, and not merely have been
	// cut to the greatest width.
	EXPECT_GT(large.y, small.y * 1.4f);
}

TEST_F(MessageTipTest, LiesInOneLineOnTheLowerEdgeOfAWindow)
{
	constexpr float MAX_HEIGHT = 40, MAX_WAY_FROM_EDGE = 16;
	for(const auto &[bundle, name] : {pair{"slots_mission", "mission"}, {"slots_hall_store", "SlotsStore"}}) {
		CloseWindows();
		Ref<Node> window = Popup::Show(bundle, name);
		App::Run(1.5f);
		MessageTip::ShowText(MessageTip::WEAK_NETWORK);
		Ref<MessageTip> tip = MessageTip::Inst();
		App::Run(0.6f);

		EXPECT_LT(tip->bg->node->WholeSize().y, MAX_HEIGHT) << name;
		const Ref<Node> frame = window->Find("anchor/bg");
		const float lowerEdge = Touch::ToScreen(*frame, {0, -frame->WholeSize().y / 2}).y;
		// ToScreen gives pixels while the limit is in units, hence the factor.
		EXPECT_NEAR(Touch::ToScreen(*tip->bg->node).y, lowerEdge, MAX_WAY_FROM_EDGE * Screen::PixelsPerUnit()) << name;
		EXPECT_TRUE(tip->icon->node->IsActive()) << "a weak line has its sign";
	}
}

// Tip and news stand below the coins.
TEST_F(MessageTipTest, TakesThePlaceOfTheNewsForAsLongAsItShows)
{
	MessageTip::Inst()->Show(words, 1);
	App::Run(0.5f);
	const Ref<CanvasGroup> news = FindByName("ticker")->Get<CanvasGroup>();
	ASSERT_TRUE(news);
	EXPECT_EQ(news->alpha, 0);
	// Together 1.5 seconds have passed, so the tip of 1 second has ended and the news is visible
	// again.
	App::Run(1);
	EXPECT_EQ(news->alpha, 1);
}
