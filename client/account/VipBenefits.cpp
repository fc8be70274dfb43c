#include "VipLevels.h"
#include "client/View.h"
#include "client/player/Me.h"

#include <ranges>

using namespace std;

namespace Rivu {
// Writes the benefits of the player's VIP level into a text, without its cannon; `levelsAhead` selects a higher level.
class VipBenefits : public Component {
public:
	void OnStart() override
	{
		constexpr int MAX_LINES = 2;
		const vector<Text> benefits = VipLevels::BenefitsBesideCannon(Me::vip().level + levelsAhead);
		node->Get<LabelBase>()->text = Texts::Join(benefits | views::take(MAX_LINES), "\n");
	}

	int levelsAhead = 0;
};

REFLECT(VipBenefits, Component) { FIELDS(levelsAhead); }
}
