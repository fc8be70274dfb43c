#include "TableDimmer.h"
#include "TableShow.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/SeaDusk.h"

namespace Rivu {
// Lets the dusk fall on the sea while there is somebody to look at: a boss, also one who waits for his show, or the player's own show.
class DuskForHeroes : public Component {
public:
	void OnFrame() override
	{
		SeaDusk::Update(GameView::IsBossInScreen() || TableStage::IsTaken() || !TableShow::OwnBosses().empty());
		SeaDusk::Cover(!TableStage::IsFree() && TableBlackout::IsShown());
	}
};

REFLECT(DuskForHeroes, Component) {}
}
