/*
 * Serves the scripts of the notice board, and plays a show of wings and a firing cannon. Selecting
 * a notice moves the checkmark and stores today's date, which CheckTodayNoticePoint compares
 * later. The show is a chain: LoadWing schedules LoadCannon, which schedules FireFunc, and a
 * bullet's flight ends in ShowNet. These steps share wing, weapon, bullet and isNormalBullet, so
 * their order matters.
 */
#include "NoticeBoard.h"

#include "client/View.h"
#include "client/account/CustomerService.h"
#include "client/assets/WebPictures.h"
#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/equipment/Equipment.h"
#include "client/fish/equipment/WingView.h"
#include "client/fish/table/Wing.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/ui/docks/ActivityName.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// For user 42 and notice "3" this gives "notice/42/3", so players on one device keep separate
	// marks.
	Text SettingOf(const Text &notice) { return "notice/" + to_string(Me::userId) + "/" + notice; }
	// The date is the whole mark: yesterday's value no longer equals today's, so nothing has to be
	// cleared overnight.
	Text Today() { return ServerClock::GetServerDateTime().Format("yyyy-MM-dd"); }
}

void NoticeItemClick::SelectItem(const Text &name)
{
	if(name.empty())
		return;
	// Child 0 is passed over. The other children need a "Background/Checkmark" node, since the
	// result of Find is used at once.
	for(int i = 1; i < node->ChildCount(); ++i) {
		if(Ref<Node> item = node->Child(i))
			item->Find("Background/Checkmark")->SetActive(item->name == name);
	}
	Settings::SetText(SettingOf(name), Today());
}

bool NoticeItemClick::CheckTodayNoticePoint(const Text &key) const { return Settings::GetText(SettingOf(key)) == Today(); }

void NoticeItemClick::SetWWWImage(Ref<Node> part, const Text &url)
{
	Ref<Image> picture = part->Get<Image>();
	// The prefix covers "https" as well; other text is taken as a sprite name.
	if(url.starts_with("http"))
		WebPictures::HttpImg(picture, url);
	else
		picture->sprite = url;
}

void NoticeItemClick::JumpTo(const Text &target)
{
	// Pages of the window with the notice board, which opens them itself.
	static const map<Text, const char *> PAGES{
		{"toChengzhang", ActivityName::GROWTH_FUND},
		{"toBaisha", ActivityName::SHARK_HUNT},
		{"toHongyun", ActivityName::LUCKY_STRIKE},
		{"toShuangdanChongci", "theme_task"},
		{"toShuangdanDuihuan", "theme_exchange"},
	};

	// A target that matches none of the cases is ignored.
	if(auto page = PAGES.find(target); page != PAGES.end())
		EventCenter::Trigger("evt_activity_jump", {page->second});
	else if(target == "toChengjiu")
		Achievement::Open();
	else if(target == "toChibang")
		Equipment::OpenAt(Equipment::WING_PAGE);
}

void NoticeItemClick::JumpToVip() { ShowHelp(); }

void NoticeItemClick::JumpToCopy(const Text &uid)
{
	SDKInterface::Inst().WriteClipboard(uid);
	MessageTip::ShowText("复制成功");
}

void NoticeWingOrCannon::OnDisable()
{
	// LoadCannon reads the wing's scale, so its timer has to go before the wing does. Bullets and
	// nets are loaded under weapon and go with it.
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
	// LoadCannon is scheduled only at the end of this method, so without wings no cannon comes
	// either.
	if(!wing)
		return;

	Ref<Animator> animator = wing->FindFirst<Animator>();
	// The wait comes from the clip showAnimMotionName, while the clip played is wingPlayAnimName.
	// Without an animator the length is 0, and the cannon follows without a wait.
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
	// The cannon takes its final size from the wing. At a wing scale of 1 it grows from 0.2 to 1.1
	// in 0.12 seconds, then settles at 1 in 0.03.
	const float scale = wing->localScale.x;
	const float largest = scale + 0.1f;
	weapon->localScale = {0.2f, 0.2f, 1};
	RunAction(weapon, Sequence({ScaleTo(GROW_SECONDS, largest), ScaleTo(SETTLE_SECONDS, scale)}));
	// With the default delays the two times are 0.12 + 0.03 + 0.2 = 0.35 and 0.2 + 1.6 = 1.8
	// seconds.
	if(isNeedFire)
		CallEvery(&NoticeWingOrCannon::FireFunc, GROW_SECONDS + SETTLE_SECONDS + fireDelay1, fireDelay1 + fireDelay2);
}

void NoticeWingOrCannon::FireFunc()
{
	constexpr float FLIGHT_SECONDS = 0.15f;
	if(!weapon)
		return Cancel(&NoticeWingOrCannon::FireFunc);
	if(Ref<Animator> animator = weapon->FindFirst<Animator>(); animator && animator->ClipLength(fireAnimName) > 0)
		animator->Play(fireAnimName);
	Text name = isNormalBullet ? bulletNormalName : bulletFuryName;
	bullet = Asset::FindTemplate(bulletAB, name) ? Asset::LoadPrefab(weapon, bulletAB, name) : nullptr;
	if(bullet)
		RunAction(bullet, Sequence({MoveBy(FLIGHT_SECONDS, {0, fireTargetHeight}), CallFunc(this, &NoticeWingOrCannon::ShowNet)}));
}

void NoticeWingOrCannon::ShowNet()
{
	// The colour is the second part of the normal bullet's name, for both kinds: "bullet_red_ui"
	// gives "red", then "net_red_ui" or, with the default netEnd, "net_red_violent_ui".
	List<Text> parts = Texts::Split(bulletNormalName, "_");
	Text colour = parts.Size() > 1 ? parts.At(1) : "";
	Text net = "net_" + colour + (isNormalBullet ? "" : netEnd) + "_ui";
	// The turn changes only after the net's name is built, so a bullet and its net are of the same
	// kind.
	isNormalBullet = !isNormalBullet;
	if(Asset::FindTemplate(netAB, net))
		Asset::LoadPrefab(weapon, netAB, net)->localPos = bullet->localPos + NetOffset();
	Destroy(bullet);
}

void NoticeClearChild::OnDisable() { DestroyChildren(node); }

REFLECT(NoticeItemClick, Component) { METHODS(SelectItem, CheckTodayNoticePoint, SetWWWImage, JumpTo, JumpToVip, JumpToCopy); }

REFLECT(NoticeWingOrCannon, Component)
{
	FIELDS(wingParent, cannonParent, wingID, wingAB, wingAB_name, wingPlayAnimName, showAnimMotionName, cannonAB, cannonAB_name,
		fireAnimName, isNeedFire, fireDelay1, fireDelay2, bulletAB, bulletNormalName, bulletFuryName, netAB, netEnd, fireTargetHeight,
		fireNetOffset);
}

REFLECT(NoticeLoadWing, NoticeWingOrCannon)
{
	FIELDS(netOffset);
	// A second name for the member that the base class exposes as cannonAB_name; both write to the
	// same place.
	this->AddField("cannonName", &NoticeLoadWing::cannonAB_name);
}

REFLECT(NoticeClearChild, Component) {}
}
