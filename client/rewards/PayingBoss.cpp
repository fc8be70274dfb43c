#include "PayingBoss.h"

#include "client/View.h"
#include "client/rendering/SortingNode.h"

using namespace std;

namespace Rivu {
namespace {
	Text PictureOf(int kind) { return Asset::LoadSprite("atlas_thumbnail", to_string(kind)); }
}

void PayingBoss::SetPicture(Ref<Node> boss, const Text &picture, int kind)
{
	Ref<Node> body = boss->Find("picture");
	body->Get<Image>()->sprite = picture;
	if(Ref<Node> attributes = body->Find("with_" + to_string(kind)))
		attributes->SetActive(true);
}

void PayingBoss::CallFriends(Ref<Node> cheering, int kind)
{
	Ref<Node> crowd = cheering->Find("crowd");
	if(Ref<Node> companions = crowd->Find("with_" + to_string(kind))) {
		crowd->Find("friends")->SetActive(false);
		companions->SetActive(true);
	}
}

Text PayingBoss::LandOf(int kind)
{
	const Text name = "land_" + to_string(kind);
	return Asset::FindTemplate("effect", name) ? name : "";
}

Ref<Node> PayingBoss::Show(Ref<Node> parent, int kind)
{
	if(const Text land = LandOf(kind); !land.empty())
		Asset::LoadPrefab(parent, "effect", land);
	Ref<Node> cheering = Asset::LoadPrefab(parent, "effect", "boss_cheer");
	if(!cheering)
		return nullptr;
	// His land is light enough.
	for(const char *part : {"dark", "rays", "light"})
		cheering->Find(part)->SetActive(false);
	CallFriends(cheering, kind);

	// He stands on the plate with the sum, as large as the screen lets him.
	constexpr float FEET_Y = -88, HEIGHT = 300, SHARE_OF_SCREEN = 0.56f;
	Ref<Node> giant = cheering->Find("giant");
	const float scale = parent->Parent()->WholeSize().y * SHARE_OF_SCREEN / HEIGHT;
	giant->localScale = {scale, scale, 1};
	giant->localPos.y = FEET_Y + HEIGHT / 2 * scale;

	// Coins burst out behind him.
	giant->Add<SortingNode>();
	Ref<Node> boss = giant->Find("him");
	SetPicture(boss, PictureOf(kind), kind);
	return boss;
}

void PayingBoss::StandBeside(Ref<Node> crowd, int kind)
{
	// Bosses look to the left, and here at the sum. Most are wider than who stands there otherwise.
	constexpr float SCALE = 0.85f;
	for(auto [hero, direction] : {pair{"left/jump/who", -1.f}, {"right/jump/who", 1.f}}) {
		Ref<Node> place = crowd->Find(hero);
		place->localScale = {direction * SCALE, SCALE, 1};
		place->Get<Image>()->SetEnabled(false);
		if(Ref<Node> boss = Asset::LoadPrefab(place, "effect", "boss_himself"))
			SetPicture(boss, PictureOf(kind), kind);
	}
}
}
