/*
 * Finds graphics that stay visible above the shade of a scene that hides the table, though they do
 * not belong to it. `Inspect` takes a picture at intervals, cuts it at the topmost shade and adds
 * up the time of each foreign node; `TakeFaults` returns and clears what stayed too long.
 */
#include "SceneReport.h"

#include "Picture.h"
#include "TemplatePart.h"
#include "client/fish/effects/LayerPart.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/panels/GameUIMenu.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/seats/Player.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/SeaDusk.h"
#include "client/fish/tasks/GoldenPigSlot.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsPartOfScene(const Node &node)
	{
		// The first of these that is found above the node decides alone: a layer part outside the
		// show is foreign, even if a scene contains it.
		if(const Ref<LayerPart> part = node.FindAbove<LayerPart>())
			return part->IsOfShow();
		if(const Ref<Player> player = node.FindAbove<Player>())
			return Game::IsOwnSeat(player->seatId);
		// The menu can always be opened, and the great sum ends the scene.
		if(node.FindAbove<GameUIMenu>() || node.FindAbove<GameEffectBigwin>() || node.FindAbove<GoldenPigLucky>())
			return true;
		for(const Node *above = &node; above; above = above->Parent().Get()) {
			const auto isIt = [above](const Ref<Node> &scene) { return scene.Get() == above; };
			if(isIt(TableStage::CurrentShow()) || ranges::any_of(TableStage::Scenes(), isIt))
				return true;
		}
		return false;
	}
}

void SceneReport::Inspect()
{
	constexpr float LOOK_SECONDS = 0.2f, MOMENT_SECONDS = 0.5f;
	secondsToNextLook -= Time::WholeFrameTime();
	if(secondsToNextLook > 0 || !UI::canvas() || !Game::playing())
		return;
	secondsToNextLook = LOOK_SECONDS;

	// Taken before the returns below, so the sums are dropped when the scene ends or a notice
	// opens. Otherwise a node needs three looks in a row: 0.2, 0.4, 0.6.
	auto before = exchange(seconds, {});
	if((!TableStage::IsSceneShown() && !SeaDusk::IsCovered()) || NoticeQueue::IsWindowOpen())
		return;
	Picture picture;
	if(!picture.CutAtShade())
		return;
	for(const Drawn &drawn : picture.all) {
		const Ref<Node> node = drawn.graphic->node;
		if(IsPartOfScene(*node))
			continue;
		seconds[node] = before[node] + LOOK_SECONDS;
		if(const Text path = node->Path(); seconds[node] > MOMENT_SECONDS && !faults.contains(path))
			faults[path] = TemplatePart::Describe(*node, "it lies over a scene that hides the table");
	}
}

Text SceneReport::TakeFaults()
{
	Text report;
	for(const auto &[path, fault] : exchange(faults, {}))
		report += fault + "\n";
	return report;
}
}
