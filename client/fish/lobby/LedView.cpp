#include "LedView.h"

#include "Regex.h"
#include "Texts.h"
#include "Tween.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float FROM = 290, BEYOND = 280, GAP = 10, SPEED = 100;
}

Text TranslateLedText(const Text &text)
{
	static const Regex artifact("玩家(.*)，解锁了(.*)级神器(.*)，一瞬间风起云涌，天地变色！");
	static const Regex jackpot("财神来敲门！(.*)捕获金猪后抽中奖池大奖，瓜分了奖池(\\d+)金币");
	if(auto found = artifact.First(text))
		return Texts::Format(Config::Str("玩家{0}，解锁了{1}级神器{2}，一瞬间风起云涌，天地变色！"),
			{found.groups.At(1), found.groups.At(2), Config::Str(found.groups.At(3))});
	if(auto found = jackpot.First(text))
		return Texts::Format(Config::Str("财神来敲门！{0}捕获金猪后抽中奖池大奖，瓜分了奖池{1}金币"), {found.groups.At(1), found.groups.At(2)});
	return text;
}

void LedView::OnEventLed(Args args)
{
	bool isUrgent = args.Size() > 1 && args.At(1).As<bool>();
	(isUrgent ? highMessages : messages).push_back(args.At(0).As<Text>());
	Show();
}

Text LedView::GetNextMsg()
{
	for(deque<Text> *queue : {&highMessages, &messages})
		if(!queue->empty()) {
			Text next = queue->front();
			queue->pop_front();
			return next;
		}
	return "";
}

void LedView::Show()
{
	if(!led) {
		Ref<Node> view = Asset::LoadPrefab(node, "ui_base", "led");
		if(!view)
			return;
		led = view->Find("bg");
		label = led->Find("mask/label")->Get<Label>();
		led->SetActive(false);
	}
	if(led->IsActive())
		return;
	Text next = GetNextMsg();
	if(next.empty())
		return;
	led->SetActive(true);
	// Names stand in it.
	label->ShowPlain(TranslateLedText(next));
	float width = label->PreferredWidth();
	label->node->localPos = {FROM, 0, 0};
	Tween::MoveX(label->node, -BEYOND - width - GAP, (width + 2 * BEYOND) / SPEED)->Ease(EaseType::Linear)->OnDone({this, &LedView::End});
}

void LedView::End()
{
	led->SetActive(false);
	Show();
}

REFLECT(LedView, Component) { HEARS("red_led", OnEventLed); }
}
