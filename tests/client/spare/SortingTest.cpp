/*
 * Checks the drawing order that the sorting manager gives to windows and to the particles inside
 * them. One counter runs through the tree from top to bottom, and a window's own number comes
 * before those of its particles. What lies outside a sorting node keeps layer 0 and order 0.
 */
#include "client/spare/Sorting.h"

#include "client/View.h"
#include "client/rendering/SortingNode.h"
#include "engine/anim/ParticleSystem.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using SortingTest = StageFixture;

TEST_F(SortingTest, WindowsAndTheirParticlesAreNumberedAsTheyStand)
{
	Ref<Node> canvas = Show(R"(  /free: { ParticleSystem: star }
  /a: { SortingNode: true, /one: { ParticleSystem: star }, /two: { ParticleSystem: star } }
  /message_box: { SortingNode }
  /b: { SortingNode, ParticleSystem: star, /in: { ParticleSystem: star } }
)");

	canvas->name = "Canvas";
	canvas->Add<SortingNodeManager>();
	SortingNodeManager::RequestSorting();
	App::RunFrame(0.01f);

	// Gives "layer:order", from the node's own canvas if it has one and otherwise from its
	// renderer.
	auto place = [&](const char *path) {
		Ref<Node> node = canvas->Find(path);
		auto describe = [](const auto &sorted) { return to_string(sorted->sortingLayer) + ":" + to_string(sorted->order); };
		Ref<Canvas> ownCanvas = node->Get<Canvas>();
		return ownCanvas ? describe(ownCanvas) : describe(node->Get<Renderer>());
	};

	EXPECT_EQ(place("free"), "0:0");
	EXPECT_EQ(place("a"), "4:1");
	// Two places joined without a gap: 4:2 and 4:3.
	EXPECT_EQ(place("a/one") + place("a/two"), "4:24:3");
	// The message box has a layer of its own, yet takes its number from the same counter.
	EXPECT_EQ(place("message_box"), "5:4");
	EXPECT_EQ(place("b") + place("b/in"), "4:54:6");

	EXPECT_TRUE(canvas->Find("a")->Get<TouchReceiver>());
	EXPECT_FALSE(canvas->Find("message_box")->Get<TouchReceiver>());
	EXPECT_FALSE(canvas->Find("b")->Get<Canvas>());

	canvas->Find("a")->Get<Canvas>()->order = 10;
	canvas->Find("a/two")->SetActive(false);
	canvas->Find("a")->Add<UIRenderSorting>();
	App::RunFrame(0.01f);
	// Both particles now lie 5 above their canvas at 10, also the one that is inactive.
	EXPECT_EQ(place("a/one") + place("a/two"), "4:154:15");
}
