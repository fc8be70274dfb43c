#include "PayingBoss.h"

#include "client/View.h"
#include "client/rendering/SortingNode.h"
#include "engine/render/Sprites.h"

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
	if(Ref<Node> companions = crowd->Find("with_" + to_string(kind)))
		companions->SetActive(true);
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
	cheering->Find("shine")->SetActive(true);
	CallFriends(cheering, kind);

	Ref<Node> giant = cheering->Find("giant");
	// Coins burst out behind him.
	giant->Add<SortingNode>();
	Ref<Node> boss = giant->Find("him");
	const Text picture = PictureOf(kind);
	SetPicture(boss, picture, kind);

	// He stands on the plate with the sum, or his cloud does, as large as the screen lets him. Wings and tails reach above him.
	constexpr float FEET_Y = -74, SIZE = 300, LOWEST = 215, SHARE_OF_SCREEN = 0.55f;
	const Sprite *drawing = Sprites::Find(picture);
	const float height = drawing ? SIZE * min(drawing->size.y / drawing->size.x, 1.f) : SIZE;
	Ref<Node> attributes = boss->Find("picture/with_" + to_string(kind));
	Ref<Node> cloud = attributes ? attributes->Find("cloud") : nullptr;
	const float feet = cloud ? cloud->size.y / 2 - cloud->localPos.y : height / 2;
	const float reach = attributes ? SIZE / 2 + max(feet, SIZE / 2) : max(height, LOWEST);
	const float scale = parent->Parent()->WholeSize().y * SHARE_OF_SCREEN / reach;
	giant->localScale = {scale, scale, 1};
	giant->localPos.y = FEET_Y + feet * scale;
	return boss;
}

void PayingBoss::StandBeside(Ref<Node> crowd, int kind)
{
	// Bosses look to the left, and here at the sum. Most are wider than who stands there otherwise.
	constexpr float SCALE = 0.85f;
	// From his middle to the tip of a wing, tail or staff.
	constexpr float REACH = 240;
	// His cloud floats above the coins.
	constexpr float CLOUD_HEIGHT = 64;
	const float room = (crowd->WholeSize().x / 2 - abs(crowd->Find("left")->localPos.x)) / SCALE;
	for(auto [hero, direction] : {pair{"left/jump/who", -1.f}, {"right/jump/who", 1.f}}) {
		Ref<Node> place = crowd->Find(hero);
		place->localScale = {direction * SCALE, SCALE, 1};
		place->Get<Image>()->SetEnabled(false);
		if(Ref<Node> boss = Asset::LoadPrefab(place, "effect", "boss_himself")) {
			SetPicture(boss, PictureOf(kind), kind);
			if(Ref<Node> attributes = boss->Find("picture/with_" + to_string(kind))) {
				boss->localPos.x = min(room - REACH, 0.f);
				boss->localPos.y = attributes->Find("cloud") ? CLOUD_HEIGHT : 0;
			}
		}
	}
}
}
