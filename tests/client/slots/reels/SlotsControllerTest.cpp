/*
 * Drives the reel controllers by hand, without a machine or a server. The fixture builds bare
 * columns, and the controller reports to an Owner, which names each symbol after its result row
 * and counts the finished rounds. The tests then read the names and positions of the symbols to
 * see where the reels have stopped.
 */
#include "client/slots/reels/SlotsBounceController.h"
#include "engine/scene/App.h"

using namespace std;
using namespace NS_SLOTS;

namespace {
// Names each symbol after its row in the result.
struct SlotsControllerTest : testing::Test {
	struct Owner : Shared {
		void OnFinish() { ++finished; }

		// A symbol that is not part of the result has no row and is called "-", so it shows up at
		// once in the expected texts.
		void OnUpdate(SymbolInfo info) { info.SymbolObj->name = info.ResultRowIndex ? to_string(*info.ResultRowIndex) : "-"; }

		int finished = 0;
	};

	template <class C> Ref<C> Make(int count)
	{
		Ref<Node> node = NewNode("reels");
		Ref<C> made = node->Add<C>();
		made->SymbolTemplate = NewNode("symbol", node);
		made->SymbolTemplate->size = {100, 100};
		for(int i = 0; i < count; ++i)
			made->ColumnsObjects.Add(NewNode("column", node));
		return made;
	}

	Ref<SlotsController> Start(int pool = 5, int below = 1)
	{
		Ref<SlotsController> reels = Make<SlotsController>(3);
		reels->SymbolPoolSize = pool;
		reels->BottomOrRightSymbolCount = below;
		reels->CreateController({owner.Get(), &Owner::OnFinish}, {owner.Get(), &Owner::OnUpdate});
		return reels;
	}

	// Time passes only through these calls. With frames of 0.4 seconds, a run of 3 seconds is just
	// eight updates, so a reel crosses several cells in one step.
	static void Run(Ref<SlotsController> reels, float seconds, float frame = 0.02f)
	{
		for(float time = 0; time < seconds; time += frame)
			reels->UpdateController(frame);
	}

	// The visible symbols of a reel, from top to bottom.
	static Text VisibleSymbols(Ref<SlotsController> reels, int column)
	{
		// Symbols are 100 high and the middle row is at 0, so the three visible rows lie at 100, 0
		// and -100, with a little room for rounding. The map is sorted by falling height, which
		// gives the order from top to bottom.
		map<float, Text, greater<>> rows;
		for(Ref<Node> symbol : reels->ColumnsObjects.At(column)->Children()) {
			if(abs(symbol->localPos.y) < 101)
				rows[round(symbol->localPos.y)] = symbol->name;
		}
		Text names;
		for(const auto &[y, name] : rows)
			names += name + " ";
		return names;
	}

	Obj<Owner> owner = New<Owner>();
};
}

TEST_F(SlotsControllerTest, ReelsWaitForTheResultAndStopOnItHoweverLongTheFrames)
{
	for(float frame : {0.02f, 0.4f}) {
		Ref<SlotsController> reels = Start();
		reels->PlayRolling();
		Run(reels, 5, frame);
		// The reels are already in this state while they still turn and wait for the result, so
		// only Idle means that they stand.
		EXPECT_EQ(reels->SlotsStates(), SlotsController::Stoping) << "nobody has told them where to stop";

		reels->SetupResultDataOK();
		Run(reels, 3, frame);
		EXPECT_EQ(reels->SlotsStates(), SlotsController::Idle);
		for(int column : {0, 1, 2})
			EXPECT_EQ(VisibleSymbols(reels, column), "0 1 2 ") << frame;
	}

	// The owner is shared by both rounds, and each must report its end exactly once.
	EXPECT_EQ(owner->finished, 2);
}

TEST_F(SlotsControllerTest, ReelsCanStopBesideTheirResultAndBeKnockedOntoIt)
{
	// Nine places with four below leave two above the three visible ones, which is where the first
	// row can wait.
	Ref<SlotsController> reels = Start(9, 4);
	reels->LockSlotsColumn(2);
	reels->PlayRolling();

	// The result has one row more than the window, and fills all places below it: its first row waits above the window.
	reels->SetupResultDataOK(4, 3);
	reels->StopRollingImmediately();
	Run(reels, 2);
	EXPECT_EQ(VisibleSymbols(reels, 0), "1 2 3 ");
	EXPECT_EQ(VisibleSymbols(reels, 2), "0 1 2 ") << "was held";

	// Moves column 0 alone down by one cell: "1 2 3" becomes "0 1 2" as the waiting row comes in
	// from above. Column 1 is not in the list and stays beside its result.
	reels->PlayCustomBounce(nullptr, nullptr, 0.4f, 1, {0}, ESlotsBounceDirection::FromTopToBottom);
	Run(reels, 1);
	EXPECT_EQ(VisibleSymbols(reels, 0), "0 1 2 ");
	EXPECT_EQ(VisibleSymbols(reels, 1), "1 2 3 ");
}

TEST_F(SlotsControllerTest, ReelsDropWhatWaitsAboveTheCells)
{
	Ref<SlotsBounceController> cells = Make<SlotsBounceController>(2);
	cells->CreateBounceController({owner.Get(), &Owner::OnFinish});
	cells->LockSlotsBounceColumn(1);
	// Each column has one symbol in the cell at 0 and another above it at 100. The bounce drops
	// the upper one into the cell, and the lower one goes up to wait. The locked column keeps its
	// symbol in place.
	Ref<Node> waiting = cells->ColumnsObjects.At(0)->Child(1);
	Ref<Node> held = cells->ColumnsObjects.At(1)->Child(0);

	cells->PlayBounce();
	Run(cells, 1);
	EXPECT_EQ(owner->finished, 1);
	EXPECT_EQ(waiting->localPos.y, 0);
	EXPECT_EQ(cells->ColumnsObjects.At(0)->Child(0)->localPos.y, 100) << "waits in its turn";
	EXPECT_EQ(held->localPos.y, 0);
}
