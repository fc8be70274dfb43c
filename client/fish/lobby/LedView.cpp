#include "LedView.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/core/Raise.h"
#include "client/ui/notices/NoticeQueue.h"
#include "engine/anim/Tween.h"
#include "engine/core/Regex.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float PADDING = 16;
	// How much of the bar the picture soft-ends fades at each end.
	constexpr float FADING_SHARE = 0.06f;
	constexpr float UNITS_PER_SECOND = 100;
	constexpr float SMALLEST_SCALE = 0.88f;
	constexpr float FINDING_SECONDS = 0.8f, READING_SECONDS = 2.5f;

	// A bar that is high enough shows two lines. Longer news move up until the last two can be read. Returns how long that takes.
	optional<float> StandInLines(Label &label, Vec2 room)
	{
		constexpr float MIN_HEIGHT = 44, TEXT_SIZE = 18, SECONDS_PER_LINE = 0.5f;
		if(room.y < MIN_HEIGHT)
			return nullopt;
		label.fontSize = TEXT_SIZE;
		label.wrap = true;
		label.align.x = 0.5f;
		label.node->size = room;
		const float lineHeight = TEXT_SIZE * label.lineSpacing;
		const int further = int(label.LayOut(room.x).widths.size()) - 2;
		if(further <= 0)
			return 0;
		const float way = lineHeight * float(further);
		label.node->size.y = way + 2 * lineHeight;
		label.node->Parent()->size.y = 2 * lineHeight - room.y;
		label.node->localPos.y = -way / 2;
		const float seconds = SECONDS_PER_LINE * float(further);
		Tween::MoveY(label.node, way / 2, seconds)->Delay(READING_SECONDS);
		return READING_SECONDS + seconds;
	}

	// Translates news that the server sends as Chinese sentences.
	Text TranslateLedText(const Text &text)
	{
		static const Regex RELIC("玩家(.*)，解锁了(.*)级神器(.*)，一瞬间风起云涌，天地变色！");
		static const Regex JACKPOT("财神来敲门！(.*)捕获金猪后抽中奖池大奖，瓜分了奖池(\\d+)金币");

		if(auto found = RELIC.First(text)) {
			return Texts::Format(Config::Str("玩家{0}，解锁了{1}级神器{2}，一瞬间风起云涌，天地变色！"),
				{found->groups.At(1), found->groups.At(2), Config::Str(found->groups.At(3))});
		}
		if(auto found = JACKPOT.First(text)) {
			if(const optional<int64_t> coins = Texts::ParseInt64(found->groups.At(2))) {
				return Texts::Format(Config::Str("财神来敲门！{0}捕获金猪后抽中奖池大奖，瓜分了奖池{1}金币"),
					{found->groups.At(1), Numbers::Format(*coins)});
			}
		}
		return Config::Str(text);
	}
}

void LedView::OnEventLed(const TickerLine &news)
{
	constexpr float MAX_WAIT_SECONDS = 60, URGENT_MAX_WAIT_SECONDS = 300;
	auto show = [text = news.text](Ref<Node> parent) { return Show(parent, text); };
	if(news.isUrgent)
		NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::RESULT, URGENT_MAX_WAIT_SECONDS, show);
	else
		NoticeQueue::Add(NoticePlace::TICKER, NoticeQueue::NEWS, MAX_WAIT_SECONDS, show);
}

Ref<Node> LedView::Show(Ref<Node> parent, const Text &text)
{
	Ref<Node> led = Asset::LoadPrefab(parent, "ui_base", "led");
	if(!led)
		return nullptr;

	Ref<Label> label = led->Find("bg/mask/label")->Get<Label>();
	// Player names may contain markup.
	label->ShowPlain(TranslateLedText(text));
	// A line that is almost short enough shrinks. Only one that scrolls fades towards the ends of the bar.
	const Ref<Node> mask = label->node->Parent();
	if(const optional<float> seconds = StandInLines(*label, mask->WholeSize())) {
		mask->Get<ShapeMask>()->SetEnabled(false);
		Destroy(led, FINDING_SECONDS + *seconds + READING_SECONDS);
		return led;
	}
	const float room = mask->WholeSize().x;
	const float scale = clamp((room - 2 * PADDING) / label->PreferredWidth(), SMALLEST_SCALE, 1.f);
	const float width = label->PreferredWidth() * scale;
	const bool scrolls = width > room - PADDING;
	mask->Get<ShapeMask>()->SetEnabled(scrolls);
	label->node->localScale = {scale, scale, 1};
	label->node->localPos = {-width / 2, 0, 0};

	float seconds = 0;
	if(scrolls) {
		// The beginning of the line stands still until it is found, and its end until it is read, both where nothing fades.
		const float edge = room * (0.5f - FADING_SHARE);
		seconds = (width - 2 * edge) / UNITS_PER_SECOND;
		label->node->localPos.x = -edge;
		Tween::MoveX(label->node, edge - width, seconds)->Ease(EaseType::Linear)->Delay(FINDING_SECONDS);
	}
	Destroy(led, FINDING_SECONDS + seconds + READING_SECONDS);
	return led;
}

REFLECT(LedView, Component) { HEARS(TickerLine, OnEventLed); }
}
