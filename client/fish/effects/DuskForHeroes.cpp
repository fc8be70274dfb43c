#include "TableDimmer.h"
#include "TableShow.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/SeaDusk.h"

namespace Rivu {
// Lets the dusk fall on the sea while there is somebody to look at: a boss, also one who waits for his show, or the player's own show.
class DuskForHeroes : public Component {
public:
	void OnStart() override { SeaDusk::Lift(); }

	void OnFrame() override
	{
		SeaDusk::Update(GameView::IsBossInScreen() || TableStage::IsTaken() || IsOwnBossShown());
		SeaDusk::Cover(!TableStage::IsFree() && TableBlackout::IsShown());
	}

private:
	static bool IsOwnBossShown()
	{
		return std::ranges::any_of(TableShow::OwnBosses(),
			[](Ref<TableShow> boss) { return boss->IsWaiting() || !TableStage::IsLastShowOver(); });
	}
};

REFLECT(DuskForHeroes, Component) {}
}
