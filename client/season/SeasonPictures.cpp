// Components that adapt pictures to the season or a holiday.
#include "Competitiondata.h"
#include "SeasonItemLook.h"
#include "client/View.h"
#include "client/models/HolidaySkinModel.h"

namespace Rivu {
// An item that flies from a fish, with the picture of the season's items.
class Competitiondropitem : public Component {
public:
	void OnStart() override
	{
		for(Ref<Image> picture : dropItemImgs)
			picture->sprite = SeasonItemLook::Icon(Competitiondata::season().type);
	}

	SharedList<Ref<Image>> dropItemImgs;
};

// Shows the child named like the current holiday.
class HolidayPicture : public Component {
public:
	void OnStart() override
	{
		for(Ref<Node> child : node->Children())
			child->SetActive("_" + child->name == HolidaySkinModel::CompetitionType());
	}
};

REFLECT(Competitiondropitem, Component) { FIELDS(dropItemImgs); }
REFLECT(HolidayPicture, Component) {}
}
