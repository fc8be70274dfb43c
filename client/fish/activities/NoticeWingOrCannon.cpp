/*
 * Plays a show in timed steps: wings appear, a cannon pops up, and it fires normal and furious
 * bullets in turn, each ending in a net. LoadWing schedules LoadCannon, which starts the repeating
 * FireFunc; a bullet's flight then calls ShowNet. The steps share wing and weapon, and OnDisable
 * cancels the timers before destroying both.
 */
#include "NoticeWingOrCannon.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/equipment/WingView.h"
#include "client/fish/table/Wing.h"

using namespace std;

namespace Rivu {
void NoticeWingOrCannon::OnDisable()
{
	Cancel(&NoticeWingOrCannon::LoadCannon);
	Cancel(&NoticeWingOrCannon::FireFunc);
	for(Ref<Node> shown : {wing, weapon})
		Destroy(shown);
}

void NoticeWingOrCannon::LoadWing()
{
	const int id = int(Texts::ToInt64(wingID));
	Text templateName = wingAB_name.empty() ? ItemId::ServerText(id) : wingAB_name;

	wing = wingParent ? WingView::Load(wingParent, wingAB, templateName, Wing::GetWingScale(id)) : nullptr;
	if(!wing)
		return;

	Ref<Animator> animator = wing->FindFirst<Animator>();
	// ClipLength also serves as the test for a clip: only a length above 0 lets it play. The
	// cannon waits for showAnimMotionName, which may differ from the clip played.
	const float length = animator ? animator->ClipLength(showAnimMotionName) : 0;
	if(animator && animator->ClipLength(wingPlayAnimName) > 0)
		animator->Play(wingPlayAnimName);
	CallIn(&NoticeWingOrCannon::LoadCannon, length);
}

void NoticeWingOrCannon::LoadCannon()
{
	constexpr float GROW_SECONDS = 0.12f, SETTLE_SECONDS = 0.03f;
	if(!cannonParent || cannonAB_name.empty() || !Asset::FindTemplate(cannonAB, cannonAB_name))
		return;
	weapon = Asset::LoadPrefab(cannonParent, cannonAB, cannonAB_name);
	// Needs the wing to be alive, which holds because LoadWing schedules this step only after
	// loading one and OnDisable cancels it.
	const float scale = wing->localScale.x;
	const float largest = scale + 0.1f;
	weapon->localScale = {0.2f, 0.2f, 1};
	RunAction(weapon, Sequence({ScaleTo(GROW_SECONDS, largest), ScaleTo(SETTLE_SECONDS, scale)}));
	// The first shot waits until the pop-in is over. With fireDelay1 at 0.2 and fireDelay2 at 1.6
	// it comes after 0.35 seconds, and the next ones every 1.8.
	if(isNeedFire)
		CallInAndEvery(&NoticeWingOrCannon::FireFunc, GROW_SECONDS + SETTLE_SECONDS + fireDelay1, fireDelay1 + fireDelay2);
}

void NoticeWingOrCannon::FireFunc()
{
	constexpr float FLIGHT_SECONDS = 0.15f;
	if(!weapon)
		return Cancel(&NoticeWingOrCannon::FireFunc);
	if(Ref<Animator> animator = weapon->FindFirst<Animator>(); animator && animator->ClipLength(fireAnimName) > 0)
		animator->Play(fireAnimName);
	// The turn changes before the template check, so if one kind has no template, the next shot
	// still tries the other.
	const bool isPlain = exchange(isNormalBullet, !isNormalBullet);
	const Text &name = isPlain ? bulletNormalName : bulletFuryName;
	if(!Asset::FindTemplate(bulletAB, name))
		return;
	Ref<Node> bullet = Asset::LoadPrefab(weapon, bulletAB, name);
	// The bullet and its kind are captured because isNormalBullet has already changed, and another
	// shot may begin before this one lands.
	auto showNet = [this, bullet, isPlain] { ShowNet(bullet, isPlain); };
	RunAction(bullet, Sequence({MoveBy(FLIGHT_SECONDS, {0, fireTargetHeight}), CallFunc(this, showNet)}));
}

void NoticeWingOrCannon::ShowNet(Ref<Node> bullet, bool isPlain)
{
	SharedList<Text> parts = Texts::Split(bulletNormalName, "_");
	Text colour = parts.Size() > 1 ? parts.At(1) : "";
	Text net = "net_" + colour + (isPlain ? "" : netEnd) + "_ui";
	// Net and bullet are both children of weapon, so their local positions can be added up
	// directly. Without a template the bullet just disappears.
	if(Asset::FindTemplate(netAB, net))
		Asset::LoadPrefab(weapon, netAB, net)->localPos = bullet->localPos + NetOffset();
	Destroy(bullet);
}

REFLECT(NoticeWingOrCannon, Component)
{
	FIELDS(wingParent, cannonParent, wingID, wingAB, wingAB_name, wingPlayAnimName, showAnimMotionName, cannonAB, cannonAB_name,
		fireAnimName, isNeedFire, fireDelay1, fireDelay2, bulletAB, bulletNormalName, bulletFuryName, netAB, netEnd, fireTargetHeight,
		fireNetOffset);
}

REFLECT(NoticeLoadWing, NoticeWingOrCannon)
{
	FIELDS(netOffset);
	this->AddField("cannonName", &NoticeLoadWing::cannonAB_name);
}
}
