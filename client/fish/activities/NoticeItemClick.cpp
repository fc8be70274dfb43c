/*
 * Handles the actions that scripts call on the notice board: selecting a notice, checking its mark
 * for today, filling a picture and following a link. SelectItem writes the mark that
 * CheckTodayNoticePoint reads, and both reach it through ReadSetting. Jumps to pages of the
 * board's own window go out as an event, while the other targets open directly.
 */
#include "NoticeItemClick.h"

#include "client/View.h"
#include "client/account/CustomerService.h"
#include "client/assets/WebPictures.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/equipment/Equipment.h"
#include "client/names/Activities.h"
#include "client/platform/SDKInterface.h"
#include "client/player/PlayerSetting.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace Rivu {
namespace {
	// Notice "3" gives the parts "notice/" and "/3". Changing either part would lose the marks
	// already stored.
	PlayerSetting ReadSetting(const Text &notice) { return {"notice/", "/" + notice}; }
}

void NoticeItemClick::SelectItem(const Text &name)
{
	if(name.empty())
		return;
	// The loop starts at 1, so child 0 keeps its state. Comparing names also clears the checkmark
	// of the notice selected before.
	for(int i = 1; i < node->ChildCount(); ++i) {
		if(Ref<Node> item = node->Child(i))
			item->Find("Background/Checkmark")->SetActive(item->name == name);
	}
	// The mark is set even if no child has this name.
	ReadSetting(name).SetToday();
}

bool NoticeItemClick::CheckTodayNoticePoint(const Text &key) const { return ReadSetting(key).IsFromToday(); }

void NoticeItemClick::SetWWWImage(Ref<Node> part, const Text &url)
{
	Ref<Image> picture = part->Get<Image>();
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
		{"toShuangdanChongci", ActivityId::FEAST_TASKS},
		{"toShuangdanDuihuan", ActivityId::FEAST_SHOP},
	};

	// The page's name travels as the event's argument; an unknown target triggers and opens
	// nothing.
	if(auto page = PAGES.find(target); page != PAGES.end())
		EventCenter::Trigger("evt_activity_jump", {page->second});
	else if(target == "toChengjiu")
		Achievement::Open();
	else if(target == "toChibang")
		Equipment::OpenAt(Equipment::WING_PAGE);
}

void NoticeItemClick::JumpToVip() { ShowHelp(); }

void NoticeItemClick::JumpToCopy(const Text &userId)
{
	SDKInterface::Inst().WriteClipboard(userId);
	MessageTip::ShowText("复制成功");
}

void NoticeClearChild::OnDisable() { DestroyChildren(node); }

REFLECT(NoticeItemClick, Component) { METHODS(SelectItem, CheckTodayNoticePoint, SetWWWImage, JumpTo, JumpToVip, JumpToCopy); }

REFLECT(NoticeClearChild, Component) {}
}
