// Pieces that look like what the season, or a holiday, is about.
#include "Competitiondata.h"
#include "HolidaySkinModel.h"
#include "View.h"

namespace Rivu {
using Data = Competitiondata;

// What flies from a fish is what the season is about.
class Competitiondropitem : public Component {
public:
	void OnStart() override
	{
		for(Ref<Image> one : dropItemImgs)
			one->sprite = Data::PropIcon(Data::type);
	}

	List<Ref<Image>> dropItemImgs;
};

// Shows what belongs to the present holiday: the child that is named like it.
class HolidayDress : public Component {
public:
	void OnStart() override
	{
		for(int i = 0; i < node->ChildCount(); ++i)
			node->Child(i)->SetActive("_" + node->Child(i)->name == HolidaySkinModel::CompetitionType());
	}
};

REFLECT(Competitiondropitem, Component) { FIELDS(dropItemImgs); }
REFLECT(HolidayDress, Component) {}
}
