#include "TemplateChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/fish/panels/GameFishBook.h"
#include "client/script/DockLua.h"
#include "client/slots/framework/SlotsActionWindow.h"
#include "client/store/PriceTag.h"
#include "client/store/offers/OfferWindow.h"
#include "client/tables/FishTables.h"
#include "client/ui/docks/PopupButton.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/GameRedDot.h"
#include "client/ui/widgets/UILocalize.h"
#include "client/ui/windows/WindowBase.h"
#include "client/ui/windows/WindowFrame.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Skeleton.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "engine/ui/LongList.h"
#include "engine/ui/ScrollView.h"
#include "sandbox/shared/Cashier.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
void TemplateChecker::CheckText(const Text &name)
{
	try {
		const Text text = Files::ReadBytes(Paths::Root() + file);
		const Yaml yaml = Yaml::Parse(text);
		CheckRepeatedKeys(yaml);
		CheckCopiedNumbers(name, text);
		CheckShownAmount(text);
		CheckUnits(text);
		const Text firstKey = yaml.Entries().empty() ? "nothing" : yaml.Entries()[0].key;
		Expect(firstKey == name, "", "it begins with " + firstKey + ", not with " + name);
	}
	catch(const Error &) {
		// The template reader reports the mistake.
	}
}

// "gun-111" in cannon_110, beside which there is a cannon_111. Small numbers count parts.
void TemplateChecker::CheckCopiedNumbers(const Text &name, const Text &text)
{
	static const regex NUMBERED(R"((?:\w[-_]|Id: )(\d{2,})\b)");
	const Text family = name.substr(0, name.find_last_not_of("0123456789") + 1), own = name.substr(family.size());
	const Text folder = file.substr(0, file.rfind('/') + 1);
	EachMatch(text, NUMBERED, [&](const smatch &word) {
		const Text number = word[1];
		Expect(own.size() < 2 || number == own || !Files::Exists(Paths::Root() + folder + family + number + ".yaml"), word.str(),
			"this is " + own + ", and " + number + " belongs to " + family + number + ": was it copied from there?");
	});
}

// Windows that tell of free games show how many there are, or what they have won.
void TemplateChecker::CheckShownAmount(const Text &text)
{
	static const regex PIECE(R"(\n  use: (\w+))"), SHOWN(R"(\bshownAmount: (\w+))");
	static const map<Text, Text> AMOUNTS{{"free_games_window", "free_spins"}, {"more_games_window", "added_spins"},
		{"games_won_window", "win"}, {"games_counted_window", "win"}};
	smatch piece, shown;
	if(!regex_search(text, piece, PIECE) || !regex_search(text, shown, SHOWN))
		return;
	const auto amount = AMOUNTS.find(piece[1]);
	if(amount != AMOUNTS.end())
		Expect(shown[1] == amount->second, shown.str(), "a " + amount->first + " shows other games: shownAmount: " + amount->second);
}

// shownSeconds: 2000, m_t_gap: 0.25
void TemplateChecker::CheckUnits(const Text &text)
{
	static const regex SECONDS(R"(\b\w*[sS]econds: (\d+))"), MILLISECONDS(R"(\bm_t_\w+: ([\d.]+))");
	constexpr int LONGEST_SECONDS = 60, SHORTEST_MILLISECONDS = 10;
	EachMatch(text, SECONDS, [&](const smatch &time) {
		Expect(stod(time[1]) <= LONGEST_SECONDS, time.str(), "this is in seconds, and " + time.str(1) + " are some minutes");
	});
	EachMatch(text, MILLISECONDS, [&](const smatch &time) {
		const double number = atof(time.str(1).c_str());
		Expect(number >= SHORTEST_MILLISECONDS, time.str(),
			"this is in milliseconds: " + Json(1000 * number).ToText() + " for " + time.str(1) + " s");
	});
}

// A copied line that was not renamed would be merged into the original. A second child of the same name is "/bg#2".
void TemplateChecker::CheckRepeatedKeys(const Yaml &yaml)
{
	const vector<Yaml::Entry> &entries = yaml.Entries();
	for(size_t i = 0; i < entries.size(); ++i) {
		auto report = [&](const Text &what) { mistakes.Add({file, entries[i].line, what}); };
		static const regex RANGE(R"(/(\d+)[^\w#]+(\d+))"), RIGHT_RANGE(R"(/\d+\.\.\d+)"), NUMBER(R"(\d+)");
		const Text &key = entries[i].key;
		if(smatch range; regex_match(key, range, RANGE)) {
			const bool isRising = stoi(range[1]) <= stoi(range[2]);
			if(!isRising || !regex_match(key, RIGHT_RANGE))
				report(key + " is no row of nodes, which is written /" + (isRising ? range.str(1) + ".." + range.str(2) : "1..5"));
		}
		// { 0: 0, 0,1: 0.4 }
		if(i + 1 < entries.size() && entries[i].value.IsNull() && regex_match(key, NUMBER) && regex_match(entries[i + 1].key, NUMBER))
			report("a number has a point, and here is a comma: " + key + "." + entries[i + 1].key);
		else if(ranges::count(span(entries).first(i), key, &Yaml::Entry::key))
			report(key + " stands there twice");
		CheckRepeatedKeys(entries[i].value);
	}
}

void TemplateChecker::CheckNodes(Node &root)
{
	CheckLabels(root);
	CheckWidgets(root);
	CheckCalls(root);
	CheckClips(root);
	CheckButtons(root);
	CheckNumbers(root);
}

void TemplateChecker::CheckLabels(Node &root)
{
	for(Ref<LabelBase> text : root.FindAll<LabelBase>(WITH_HIDDEN)) {
		const bool hasDigit = ranges::any_of(text->text, [](char c) { return isdigit(uint8_t(c)); });
		Expect(text->node->name != "price" || !hasDigit, text->text,
			"the price " + text->text + " is written by hand: a PriceTag reads it");
		const bool isKey = text->text.starts_with("string_") || (Texts::Contains(text->text, "_") && names.HasTextKey(text->text));
		Expect(!isKey || text->node->Get<AppWidgets::UILocalizeKey>(), text->text,
			"players would read " + text->text + " itself: UILocalizeKey: " + text->text + " shows its text");
	}

	set<Text> shown;
	for(Ref<AppWidgets::UILocalizeKey> text : root.FindAll<AppWidgets::UILocalizeKey>(WITH_HIDDEN)) {
		if(text->node->Get<LabelBase>())
			shown.insert(text->key);
	}
	for(Ref<AppWidgets::UILocalizeKey> text : root.FindAll<AppWidgets::UILocalizeKey>(WITH_HIDDEN)) {
		Expect(shown.contains(text->key), text->key, "nobody sees " + text->key + ", since " + text->node->name + " is no Label");
		const bool isFilled = &text->Kind() != &ClassOf<AppWidgets::UILocalizeKey>();
		Expect(isFilled || !Texts::Contains(Config::Str(text->key), "{0"), text->key,
			"players would read {0}: a class fills it in, label->text = Texts::Format(Config::Str(\"" + text->key + "\"), {3})");
	}

	for(Ref<LabelBase> text : root.FindAll<LabelBase>(WITH_HIDDEN)) {
		const Text undrawn = FindUndrawnLetter(text->text);
		Expect(undrawn.empty(), undrawn, "no typeface has the letter " + undrawn + ": players would not see it");
	}
}

void TemplateChecker::CheckWidgets(Node &root)
{
	auto placeOf = [](const Node &node) { return (node.Parent() ? "/" : "") + node.name + ":"; };
	for(Ref<LongList> list : root.FindAll<LongList>(WITH_HIDDEN)) {
		Expect(list->node->ChildCount(), placeOf(*list->node),
			"a LongList copies its first child for each row, and " + list->node->name + " has none");
		Expect(bool(list->node->FindAbove<ScrollView>()), placeOf(*list->node),
			"a LongList shows its rows within a ScrollView, and none is above " + list->node->name);
	}

	CheckFilledPictures(root);
	CheckCountdowns(root);
	CheckOffers(root);
	CheckWindow(root);

	// Components that do nothing without the part, which they find by its name.
	static const map<Text, Text> PARTS{{"Engine.ScrollView", "content"}, {"Engine.Slider", "fill"}, {"Engine.Toggle", "on"},
		{"Engine.InputField", "label"}, {"Engine.MeshInputField", "label"}};
	for(Ref<Component> widget : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text kind = widget->Kind().Name();
		const auto part = PARTS.find(kind);
		if(part != PARTS.end()) {
			Expect(bool(widget->Kind().FindField(part->second)->Get(*widget).As<Ref<Object>>()), placeOf(*widget->node),
				"a " + kind.substr(kind.find('.') + 1) + " needs its part /" + part->second + ", and " + widget->node->name +
					" has none of that name");
		}
	}
}

// A picture that a class fills in part has to know in which direction.
void TemplateChecker::CheckFilledPictures(Node &root)
{
	for(Ref<Component> owner : root.FindAll<Component>(WITH_HIDDEN)) {
		const Text kind = owner->Kind().Name();
		const auto filled = names.code.filledByClasses.find(kind.substr(kind.rfind('.') + 1));
		for(const Text &name : filled == names.code.filledByClasses.end() ? set<Text>() : filled->second) {
			const Field *field = owner->Kind().FindField(name);
			if(!field || field->kind->tag != ValueKind::REFERENCE || !field->kind->target().IsA(ClassOf<Image>()))
				continue;
			const Ref<Image> picture = field->Get(*owner).As<Ref<Image>>();
			Expect(!picture || picture->fillKind != Image::NONE, picture ? "/" + picture->node->name + ":" : "",
				"its class fills " + name + " in part, and without a fillKind that does nothing: Image: { sprite: " + picture->sprite +
					", fillKind: horizontal }");
		}
	}
}

// A window lies on a mask, which takes the taps beside it.
void TemplateChecker::CheckWindow(Node &root)
{
	constexpr float SCREEN_WIDTH = 1136, SCREEN_HEIGHT = 640;
	if(!root.Get<WindowBase>() || !root.FindFirst<WindowFrame>(WITH_HIDDEN))
		return;
	auto coversScreen = [](Ref<Graphic> picture) {
		const Rect place = picture->node->WorldRect();
		return picture->takesTouches && place.Width() >= SCREEN_WIDTH && place.Height() >= SCREEN_HEIGHT;
	};
	Expect(root.FindAll<Graphic>(WITH_HIDDEN).HasAny(coversScreen), root.name + ":",
		"a tap beside " + root.name + " would reach what lies below it: /mask: { Image: mask, size: [2000, 1400] }");
	for(Ref<WindowFrame> frame : root.FindAll<WindowFrame>(WITH_HIDDEN))
		CheckBelowFrame(*frame->node);
	for(Ref<Button> button : root.FindAll<Button>(WITH_HIDDEN)) {
		const Vec2 middle = button->node->WorldRect().Centre();
		Expect(abs(middle.x) < SCREEN_WIDTH && abs(middle.y) < SCREEN_HEIGHT, "/" + button->node->name + ":",
			"nobody sees " + button->node->name + ", which is beside the screen");
	}
}

// What is listed first is drawn first, and the frame hides it.
void TemplateChecker::CheckBelowFrame(Node &frame)
{
	const Rect covered = frame.WorldRect();
	for(Ref<Node> sibling : frame.Parent() ? frame.Parent()->Children() : SharedList<Ref<Node>>()) {
		if(sibling.Get() == &frame)
			return;
		const Rect place = sibling->WorldRect();
		const Rect common = place.Intersection(covered);
		const bool isHidden = common.Width() == place.Width() && common.Height() == place.Height();
		Expect(!isHidden || !sibling->FindFirst<Graphic>(WITH_HIDDEN), "/" + sibling->name + ":",
			sibling->name + " lies behind " + frame.name + ": put it below");
	}
}

// A time that does not show in place of a name needs a place of its own.
void TemplateChecker::CheckCountdowns(Node &root)
{
	for(Ref<Countdown> countdown : root.FindAll<Countdown>(WITH_HIDDEN)) {
		const Ref<Node> time = countdown->time;
		for(Ref<LabelBase> name :
			!countdown->name && time && time->Parent() ? time->Parent()->FindAll<LabelBase>() : SharedList<Ref<LabelBase>>()) {
			const Rect place = name->node->WorldRect(), common = place.Intersection(time->WorldRect());
			const bool isCovered = name->node->Parent() == time->Parent() && common.Width() > 0 && common.Height() > place.Height() / 2;
			Expect(!isCovered, "/" + name->node->name + ":",
				"the time would cover /" + name->node->name + ": use: timed_dock has a place for both");
		}
	}
}

// What an offer tells of its pack has to be what the sandbox sells.
void TemplateChecker::CheckOffers(Node &root)
{
	for(Ref<OfferWindow> offer : root.FindAll<OfferWindow>(WITH_HIDDEN)) {
		// Some questions name the price themselves.
		const Text question = Config::Str(offer->question);
		Expect(question.find_first_of("0123456789") != Text::npos || question.empty(), offer->question,
			"this question names no price, and {0} would be it: " + question);

		// Classes derived from OfferWindow show their packs in their own way.
		if(&offer->Kind() != &ClassOf<OfferWindow>() || offer->prodId.empty() || offer->amounts.IsEmpty())
			continue;
		const optional<Goods> goods = New<Sandbox>()->Feature<Cashier>().FindGoods(offer->prodId);
		const int shown = offer->amounts.Size(), sold = goods ? int(goods->content.size()) : shown;
		Expect(shown == sold, "amounts:",
			"the sandbox sells " + to_string(sold) + " things as " + offer->prodId + ", and these labels are for " + to_string(shown));
	}
}

void TemplateChecker::CheckCalls(Node &root)
{
	SharedList<Ref<Node>> nodes = root.Descendants();
	nodes.Add(&root);
	for(Ref<Node> node : nodes) {
		for(const Binding &binding : node->bindings) {
			const Text given = binding.constant.Size() == 1 ? binding.constant.At(0).ToText() : "";
			if(!binding.target || given.find_first_not_of("0123456789.-") == Text::npos)
				continue;
			const Text type = binding.target->Kind().Name();
			const Text name = binding.method->name;
			const regex takesNumber("\\b" + name + "\\((?:int|int32_t|int64_t|size_t|float|double) ");
			EachFile(Paths::Root() + "client", {".h"}, [&](const fs::path &header) {
				if(header.stem() == type.substr(type.rfind('.') + 1)) {
					Expect(!regex_search(Files::ReadBytes(header), takesNumber), name + "(" + given + ")",
						name + " takes a number, and " + given + " is none");
				}
			});
		}
	}
}

void TemplateChecker::CheckClips(Node &root)
{
	const Ref<NS_SLOTS::SlotsActionWindow> window = root.FindFirst<NS_SLOTS::SlotsActionWindow>(WITH_HIDDEN);
	const float shownSeconds = window && window->shownSeconds > 0 ? window->shownSeconds : INFINITY;
	const auto checkClips = [&](const Clips &clips, Node &owner) {
		for(const Obj<Clip> &clip : clips) {
			for(const ClipEvent &event : clip->events) {
				Expect(event.time <= shownSeconds, event.method,
					event.method + " would come after " + Texts::Number(event.time) + " s, and the window is gone after " +
						Texts::Number(shownSeconds) + " s");
			}
			for(const Curve &curve : clip->curves) {
				if(curve.path.empty() || owner.Find(curve.path))
					continue;
				const bool isOwn = Texts::Contains(Files::ReadBytes(Paths::Root() + file), curve.path + ".");
				mistakes.Report(isOwn ? file : "content/styles.yaml", curve.path + ".",
					clip->name + " moves " + curve.path + ", which " + owner.name + " has not");
			}
		}
	};

	for(Ref<Animator> animator : root.FindAll<Animator>(WITH_HIDDEN)) {
		checkClips(animator->clips, *animator->node);
		CheckStates(*animator);
	}
	for(Ref<ClipPlayer> player : root.FindAll<ClipPlayer>(WITH_HIDDEN)) {
		checkClips(player->clips, *player->node);
		Expect(player->clip.empty() || FindClip(player->clips, player->clip), "clip: " + player->clip, "there is no clip " + player->clip);
	}

	for(Ref<Skeleton> body : root.FindAll<Skeleton>(WITH_HIDDEN))
		Expect(body->start.empty() || body->Has(body->start), "start: " + body->start, "there is no clip " + body->start);
}

// A state plays when it is the first one, when another leads to it, or when somebody asks for it by its name.
void TemplateChecker::CheckStates(Animator &animator)
{
	set<int> layers;
	for(const Obj<Clip> &state : animator.clips) {
		const bool isFirst = layers.insert(state->layer).second;
		auto leadsHere = [&](const Obj<Clip> &clip) { return ranges::count(clip->transitions, state->name, &ClipTransition::to) > 0; };
		const Text asked = state->name.substr(0, state->name.find_last_not_of("0123456789") + 1);
		Expect(isFirst || !state->startConditions.empty() || ranges::any_of(animator.clips, leadsHere) ||
				names.IsQuotedAnywhere(state->name) || names.IsQuotedAnywhere(asked),
			state->name + ":", "the state " + state->name + " never plays: no other leads to it, and nobody asks for it");

		// The code sets the parameters on which a state waits.
		vector<ClipTransition::Condition> conditions = state->startConditions;
		for(const ClipTransition &transition : state->transitions)
			ranges::copy(transition.conditions, back_inserter(conditions));
		for(const ClipTransition::Condition &condition : conditions) {
			Expect(names.IsQuotedAnywhere(condition.parameter), condition.parameter,
				state->name + " waits for " + condition.parameter + ", which nobody sets");
		}
	}
}

void TemplateChecker::CheckButtons(Node &root)
{
	set<Text> pressed;
	for(Ref<Button> button : root.FindAll<Button>(WITH_HIDDEN)) {
		for(const Binding &binding : button->node->bindings)
			pressed.insert(binding.method ? binding.method->name : "");
	}

	for(Ref<Button> button : root.FindAll<Button>(WITH_HIDDEN)) {
		// A btnTake without a method, and somebody's OnBtnTake that no button calls
		for(Ref<Component> owner : button->node->bindings.empty() ? root.FindAll<Component>(WITH_HIDDEN) : SharedList<Ref<Component>>()) {
			for(const Method *method : owner->Kind().Methods()) {
				const bool isMeant = Texts::Lower(method->name) == "on" + Texts::Lower(button->node->name);
				Expect(!isMeant || pressed.contains(method->name), button->node->name,
					"a tap on " + button->node->name + " does nothing: Button: " + method->name);
			}
		}

		for(const Binding &binding : button->node->bindings) {
			const Text type = binding.target ? binding.target->Kind().Name() : "";
			const Text name = binding.method ? binding.method->name : "";
			const bool isOrder = names.code.orders.contains(type.substr(type.rfind('.') + 1) + "::" + name);
			Expect(button->costs || !isOrder, name,
				name + " buys something, and its button does not say so: Button: { onClick: " + name + ", costs: true }");
		}
	}

	for(Ref<PopupButton> button : root.FindAll<PopupButton>(WITH_HIDDEN)) {
		Expect(button->view.empty() || names.IsTemplate(button->bundle, button->view), button->view,
			"there is no window " + button->bundle + "/" + button->view);
		Expect(!button->node->bindings.empty() || !button->node->Get<Button>(),
			"PopupButton:", "a tap does nothing: Button: OnClick opens the window");
	}
}

void TemplateChecker::CheckNumbers(Node &root)
{
	for(Ref<PriceLabel> label : root.FindAll<PriceLabel>(WITH_HIDDEN))
		Expect(label->Price(), label->Id(), "nothing has the price of " + label->Id());
	for(Ref<GameRedDot> dot : root.FindAll<GameRedDot>(WITH_HIDDEN)) {
		Expect(dot->dotName.empty() || !dot->dot || !dot->dot->Get<GameRedDot>(), "GameRedDot",
			"its /dot has a GameRedDot of its own, which hides it: /dot: { GameRedDot: { dotName: " + dot->dotName + " } }");
	}
	for(Ref<GameFishBookPage> page : root.FindAll<GameFishBookPage>(WITH_HIDDEN)) {
		for(int32_t kind : page->kinds)
			Expect(bool(Config::GetFish(kind)), to_string(kind), "content/config/ct_fish has no row for " + to_string(kind));
	}
}
}
