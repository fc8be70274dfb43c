/*
 * Writes the text of a placeholder template from the description of a component. TemplateMaker
 * looks up the classes, gathers the parts that fields and description ask for and the methods that
 * need buttons, and builds a tree of Part nodes, which becomes text at the very end. Flow gives
 * out positions row by row while the nodes are filled. The total height is known only afterwards,
 * so the ground is drawn and the parts are centred and shrunk after that. Clips come last and
 * follow from the names of states and methods.
 */
#include "PlaceholderLayout.h"

#include "Animator.h"
#include "ClipPlayer.h"
#include "Particles.h"
#include "Skeleton.h"
#include "Ui.h"

using namespace std;

namespace Engine {
namespace {
	bool HasAny(const Text &text, initializer_list<const char *> words)
	{
		// Finds the words anywhere in the text. They must be in lower case themselves, since only
		// the text is lowered. An empty word is found in every text, which ClipEvents uses.
		return ranges::any_of(words, [lower = Texts::Lower(text)](const char *word) { return lower.find(word) != Text::npos; });
	}

	// Turns "OnBtnCollectAll" and "btn_collect_all" into "Collect all".
	Text ToWords(const Text &name)
	{
		constexpr string_view HANDLER_PREFIX = "onbtn";
		// Cutting the prefix off also helps with names like "onbtnclose", which have no capitals
		// to split them at.
		if(Texts::Lower(name).starts_with(HANDLER_PREFIX))
			return ToWords(name.substr(HANDLER_PREFIX.size()));

		Text spaced;
		for(size_t i = 0; i < name.size(); ++i) {
			if(name[i] == '_' || name[i] == '/' || name[i] == '.')
				spaced += ' ';
			else {
				// Only a capital after a small letter starts a word, so "showVIPCard" ends up as
				// "Show vipcard".
				if(i && isupper(name[i]) && islower(name[i - 1]))
					spaced += ' ';
				spaced += name[i];
			}
		}

		static const set<Text> meaningless{
			"on", "btn", "click", "m", "text", "txt", "img", "image", "go", "tmp", "fnt", "lab", "label", "button", "obj", "func"};
		istringstream in(spaced);
		Text words;
		for(Text word; in >> word;) {
			if(Text lower = Texts::Lower(word); !meaningless.contains(lower))
				words += (words.empty() ? "" : " ") + lower;
		}

		// A name made only of such words, like "btnClick", still needs a caption, and the next
		// line needs a first letter.
		if(words.empty())
			words = "ok";
		words[0] = char(toupper(words[0]));
		return words;
	}

	// Turns "Collect all" into "CollectAll".
	Text ToCamelCase(const Text &words)
	{
		Text name;
		bool isFirst = true;
		for(char c : words) {
			if(c == ' ')
				isFirst = true;
			else
				name += exchange(isFirst, false) ? char(toupper(c)) : c;
		}
		return name;
	}

	Text Quoted(const Text &text) { return '"' + text + '"'; }
	Text Rounded(float number) { return to_string(int(lround(number))); }
	Text AsList(Vec2 v) { return "[" + Rounded(v.x) + ", " + Rounded(v.y) + "]"; }

	// The name of a class in templates.
	Text ClassKey(const Class &c)
	{
		constexpr string_view ENGINE_PREFIX = "Engine.";
		Text name = c.Name().starts_with(ENGINE_PREFIX) ? c.Name().substr(ENGINE_PREFIX.size()) : c.Name();
		// "Game.Shop.Cell" becomes "Game/Shop/Cell", as lines such as "Label.title" use the dot
		// after the class for something else.
		ranges::replace(name, '.', '/');
		return name;
	}

	// The template line of a class. Its lists get all children of the nodes with their names.
	Text ClassLine(const Class &c)
	{
		Text lists;
		for(const Field *f : c.Fields()) {
			if(f->kind->tag == ValueKind::LIST && f->kind->item->tag == ValueKind::REFERENCE)
				lists += (lists.empty() ? " { " : ", ") + f->name + ": " + Quoted(f->name + "/*");
		}
		return ClassKey(c) + ":" + (lists.empty() ? "" : lists + " }");
	}

	// A node of the generated template.
	struct Part {
		Text name;
		// Its settings as a template writes them, without these two.
		vector<Text> lines{};
		// Empty for parts whose lines say where they stand; Move and Shrink leave the place of
		// those alone.
		optional<Vec2> position{};
		float scale = 1;
		// A list, because Child hands out references and Flow keeps pointers to parts while more
		// are added. In a vector they would dangle.
		list<Part> parts{};

		Part &Child(const Text &wanted)
		{
			for(Part &part : parts) {
				if(part.name == wanted)
					return part;
			}
			// New parts go to the end and Write keeps this order, so the first call for a name
			// fixes its place among its siblings.
			return parts.emplace_back(Part{.name = wanted});
		}

		void Move(Vec2 by)
		{
			if(position)
				position = *position + by;
		}

		// Shrinks the part towards the middle of its parent.
		void Shrink(float factor)
		{
			if(position)
				position = *position * factor;
			// Multiplied, not set, so that a component already shrunk by FillComponent keeps its
			// own factor: 0.5 and then 0.8 make 0.4.
			scale *= factor;
		}

		void Write(Text &out, const Text &indent) const
		{
			for(const Text &line : lines)
				out += indent + line + "\n";
			if(position)
				out += indent + "at: " + AsList(*position) + "\n";
			// No caller enlarges a part, so only scales below 1 are written. Keeping four
			// characters cuts rather than rounds: 0.666667 becomes 0.66.
			if(scale < 0.999f)
				out += indent + "scale: " + Text(to_string(scale), 0, 4) + "\n";
			for(const Part &part : parts) {
				out += indent + Quoted("/" + part.name) + ":\n";
				part.Write(out, indent + "  ");
			}
		}
	};

	// Places parts beside each other, row by row, from the top down.
	class Flow {
	public:
		explicit Flow(float width) : width(width) {}

		void Add(Part &part, Vec2 size, vector<Text> lines)
		{
			// A part wider than the whole flow is still placed, in a row by itself.
			if(x > 0 && x + size.x > width)
				EndRow();
			// Replaces all lines of the part, so anything added to them earlier is lost.
			part.lines = std::move(lines);
			part.lines.push_back("size: " + AsList(size));
			// Positions count from the middle of the width, and y grows upwards: a first part of
			// 200 by 64 in a width of 560 gets [-180, -32]. Lower parts hang from the top edge of
			// the row.
			part.position = Vec2{x + size.x / 2 - width / 2, top - size.y / 2};
			row.push_back(&part);
			x += size.x + COLUMN_GAP;
			rowHeight = max(rowHeight, size.y);
		}

		void EndRow()
		{
			// Centres the row. x holds one gap too many, which is added back: two parts of 200 in
			// a width of 560 make x 424, so both move by 74, to -106 and 106.
			for(Part *part : row)
				part->Move({(width - x + COLUMN_GAP) / 2, 0});
			// An empty row takes no height, so callers may end a row at any time.
			if(x > 0)
				top -= rowHeight + ROW_GAP;
			x = rowHeight = 0;
			row.clear();
		}

		// Counts only the rows that have ended, so EndRow must come first. The gap below the last
		// row is included.
		float Height() const { return -top; }

	private:
		static constexpr float COLUMN_GAP = 12, ROW_GAP = 8;

		const float width;
		float top = 0;
		float x = 0;
		float rowHeight = 0;
		vector<Part *> row;
	};

	// The looks that parts come in, in the order in which a window shows them. Animators have no place of their own.
	enum Look { LABEL, PICTURE, TOGGLE, SLIDER, TEXT_FIELD, LIST, OTHER, PLAIN_NODE, BUTTON, NOWHERE };

	// A part that the component asks for.
	struct WantedPart {
		Text path;
		Look look;
		Class *type;
		// How many parts a list of them has.
		optional<int> count = nullopt;
	};

	Look LookOf(const Class &c)
	{
		// The order of these tests matters for a class that fits several of them: the first match
		// wins.
		if(c.IsA(ClassOf<LabelBase>()) || c.IsA(ClassOf<WorldLabel>()))
			return LABEL;
		if(c.IsA(ClassOf<Graphic>()))
			return PICTURE;
		if(c.IsA(ClassOf<Button>()))
			return BUTTON;
		if(c.IsA(ClassOf<Toggle>()))
			return TOGGLE;
		if(c.IsA(ClassOf<Slider>()))
			return SLIDER;
		if(c.IsA(ClassOf<InputField>()))
			return TEXT_FIELD;
		if(c.IsA(ClassOf<ScrollView>()))
			return LIST;
		if(c.IsA(ClassOf<Animator>()) || c.IsA(ClassOf<ClipPlayer>()))
			return NOWHERE;
		// Compares with Node itself, so a class derived from it that got this far is OTHER.
		return &c == &ClassOf<Node>() ? PLAIN_NODE : OTHER;
	}

	// The clip that calls this method at its end; "" for any clip, none when no clip calls it.
	const char *ClipThatCalls(const Text &method)
	{
		// Asked before the wider words below: "OnHideAnimEnd" holds both "hideanim" and "animend"
		// and must go to the clip that hides.
		if(HasAny(method, {"hideanim", "animhide", "celladeout", "cellfadeout"}))
			return "hide";
		if(HasAny(method, {"animshow", "showani"}))
			return "show";
		static constexpr initializer_list<const char *> OTHERS{"animend", "aniend", "animfinish", "animplay", "animplayend", "onanimplay",
			"onanimationplay", "playoverstate", "flipto", "rotateanimend", "onforgesuccess", "effectend", "animcallback",
			"animfinishcallback", "jumpover", "jumponceover", "runpigover", "onreturn", "doafterhide", "refreshactionarray"};
		return HasAny(method, OTHERS) ? "" : nullptr;
	}

	enum class ViewKind { WINDOW, SIDE_BUTTON, PANEL, EFFECT };

	class TemplateMaker {
	public:
		TemplateMaker(const PlaceholderLayout::TemplateInfo &info, const PlaceholderLayout::SpriteGuess &guessSprite)
			: info(info), guessSprite(guessSprite)
		{}

		Text MakeTemplate()
		{
			// The first known component becomes the main class, which gives the fields, buttons
			// and clips; the later ones are used only in scenes. Names of no component are
			// skipped, so main may stay null.
			for(const Text &name : info.classes) {
				if(Class *c = Class::ByName(name); !c || !c->IsA(ClassOf<Component>()))
					continue;
				else if(main)
					others.push_back(c);
				else
					main = c;
			}

			Part root{.name = info.name};
			if(main)
				root.lines.push_back(ClassLine(*main));

			// An effect with a component of its own is drawn as a view, where KindOfView leaves it
			// without a ground.
			if(info.kind == "scene")
				DrawScene(root);
			else if(info.kind == "effect" && !main)
				DrawEffect(root);
			else
				DrawView(root);
			if(root.lines.empty() && root.parts.empty())
				root.lines.push_back("size: 0");

			Text out = "# Made from the description of its component, until somebody draws it.\n" + Quoted(info.name) + ":\n";
			root.Write(out, "  ");
			return out;
		}

	private:
		Text PictureFor(const Text &name, const Text &otherwise) const
		{
			const Text picture = guessSprite(name);
			return picture.empty() ? otherwise : picture;
		}

		void DrawScene(Part &root)
		{
			root.lines.insert(root.lines.begin(), "Canvas:");
			// The layers are set up first, because assigning their lines later would wipe the
			// class that the loop below may add to "Popup".
			for(const char *layer : {"View", "Popup", "PopTop"})
				root.Child(layer).lines = {"tag: " + Text(layer)};
			for(Class *c : others) {
				if(c->Name().ends_with(".Popup"))
					root.Child("Popup").lines.push_back(ClassKey(*c) + ":");
				else
					root.lines.push_back(ClassKey(*c) + ":");
			}
		}

		void DrawEffect(Part &root)
		{
			root.lines = {"size: 0",
				"ParticleSystem: { sprite: " + PictureFor(info.name, "bubble") +
					", burst: 14, duration: 0.1, life: [0.5, 0.9], speed: [90, 260], particleSize: [30, 6] }"};
		}

		// The references among the fields of a class.
		vector<WantedPart> PartsWantedBy(const Class &c) const
		{
			constexpr int USUAL_COUNT = 5, MAX_COUNT = 40;
			vector<WantedPart> wantedParts;
			for(const Field *f : c.Fields()) {
				const bool isList = f->kind->tag == ValueKind::LIST;
				const ValueKind &kind = isList ? *f->kind->item : *f->kind;
				if(kind.tag != ValueKind::REFERENCE)
					continue;

				optional<int> count = isList ? optional(USUAL_COUNT) : nullopt;
				for(const Text &part : info.parts) {
					// "cells[8]" in the description gives the field "cells" 8 parts, as atoi
					// starts behind the bracket and stops at the next one. A number that cannot be
					// read counts as 0 and is raised to 1.
					if(part.starts_with(f->name + "["))
						count = clamp(atoi(&part[f->name.size() + 1]), 1, MAX_COUNT);
				}

				if(ranges::none_of(wantedParts, [&](const WantedPart &w) { return w.path == f->name; }))
					wantedParts.push_back({.path = f->name, .look = LookOf(kind.target()), .type = &kind.target(), .count = count});
			}
			return wantedParts;
		}

		// The parts that the component's fields need, and those that the template's description lists.
		vector<WantedPart> AllWantedParts() const
		{
			vector<WantedPart> wantedParts = main ? PartsWantedBy(*main) : vector<WantedPart>();
			for(const Text &part : info.parts) {
				// A part is written as "path:class"; without a class it is a plain Node.
				const Text path = part.substr(0, part.find(':'));
				Text type = part.size() > path.size() ? part.substr(path.size() + 1) : "";
				Class *partClass = type.empty() ? &ClassOf<Node>() : Class::ByName(type);
				// A part also counts as known when a wanted component has a field of this name,
				// since FillComponent places it inside that component. Entries with a bracket are
				// only counts for PartsWantedBy.
				auto isSame = [&](const WantedPart &w) { return w.path == path || (w.look == OTHER && w.type->FindField(path)); };
				if(path.find('[') == Text::npos && partClass && ranges::none_of(wantedParts, isSame))
					wantedParts.push_back({.path = path, .look = LookOf(*partClass), .type = partClass});
			}
			// Being stable, the sort keeps the fields before the described parts within each look.
			ranges::stable_sort(wantedParts, {}, &WantedPart::look);
			return wantedParts;
		}

		// The methods that buttons call.
		vector<Text> ButtonMethods() const
		{
			vector<Text> methods;
			if(!main)
				return methods;
			for(const Method *m : main->Methods()) {
				const bool isForButton = HasAny(m->name, {"btn", "click", "close"}) ||
					ranges::find(info.methods, m->name) != info.methods.end();
				// At most one parameter, because FillButton writes no more than one argument.
				// Overloads share one button.
				if(isForButton && m->parameters <= 1 && !ClipThatCalls(m->name) && ranges::find(methods, m->name) == methods.end())
					methods.push_back(m->name);
			}
			return methods;
		}

		ViewKind KindOfView(const vector<Text> &methods) const
		{
			if(info.kind != "ui")
				return ViewKind::EFFECT;
			auto isClosing = [](const Text &m) { return HasAny(m, {"close", "btnhide", "cancel", "back"}); };
			// A closing method or an anchor field decides before the name of the template is
			// asked.
			if(ranges::any_of(methods, isClosing) || (main && main->FindField("anchor")))
				return ViewKind::WINDOW;
			return HasAny(info.name, {"btn", "button", "entrance"}) ? ViewKind::SIDE_BUTTON : ViewKind::PANEL;
		}

		void DrawView(Part &root)
		{
			vector<WantedPart> wantedParts = AllWantedParts();
			vector<Text> methods = ButtonMethods();
			const ViewKind kind = KindOfView(methods);
			const bool isWindow = kind == ViewKind::WINDOW;

			// erase_if has to stay on the left: behind isWindow it would be skipped for windows,
			// and a wanted "mask" would also be placed among the parts.
			const bool hasMask = erase_if(wantedParts, [](const WantedPart &w) { return w.path == "mask"; }) || isWindow;
			erase_if(wantedParts, [](const WantedPart &w) { return w.path == "anchor" || w.path == "bg"; });
			if(kind == ViewKind::EFFECT)
				root.lines.push_back("size: 0");
			else if(hasMask)
				root.Child("mask").lines = {"Image: mask", "size: [2000, 1400]"};

			// The ground comes first, below all else.
			Part &anchor = root.Child("anchor");
			// Created now to hold its place, and filled by DrawGround once the height is known.
			anchor.Child("bg");
			const Vec2 room = isWindow ? Vec2{860, 470} : Vec2{560, 560};
			Flow flow(room.x);
			PlaceParts(root, wantedParts, flow);
			const Text close = PlaceButtons(root, wantedParts, methods, flow);

			const float height = flow.Height();
			// Shrinks but never enlarges: a height of 940 in the 470 of a window gives 0.5. The
			// inner max keeps an empty flow from dividing by 0.
			const float scale = min(1.f, room.y / max(1.f, height));
			DrawGround(anchor, kind, height * scale, close);
			// The parts were placed from the top down: centres them all.
			for(Part &part : anchor.parts) {
				if(part.name != "bg") {
					// Move has to come before Shrink, since the height is not shrunk yet. With a
					// height of 940 and a scale of 0.5, a part at -32 goes to 438 and then to 219.
					part.Move({0, height / 2});
					part.Shrink(scale);
				}
			}
			// The anchor of a window sits 32 lower and its ground 32 higher, so the ground stays
			// centred while the parts leave more room at the top.
			anchor.lines = {"size: 0", isWindow ? "at: [0, -32]" : "at: [0, 0]"};
			AddClips(root);
		}

		// Parts with a path of their own do not move with the window.
		static Part &HolderOf(const WantedPart &wanted, Part &root)
		{
			// DrawView centres and shrinks only children of the anchor, so parts under other nodes
			// of the root keep the place that the flow gave them.
			return wanted.path.find('/') == Text::npos ? root.Child("anchor") : root;
		}

		void PlaceParts(Part &root, const vector<WantedPart> &wantedParts, Flow &flow)
		{
			Look last = LABEL;
			for(const WantedPart &wanted : wantedParts) {
				if(wanted.look == NOWHERE || wanted.look == BUTTON)
					continue;
				// The parts are sorted by look, so this starts a new row for each look.
				if(wanted.look != last)
					flow.EndRow();
				last = wanted.look;
				PlacePart(HolderOf(wanted, root), wanted, flow, 0);
			}
			flow.EndRow();
		}

		// Returns the method that closes the window, whose button stands at its edge.
		Text PlaceButtons(Part &root, const vector<WantedPart> &wantedParts, vector<Text> methods, Flow &flow)
		{
			// Buttons are bound to the method with the same name; the others stay without one.
			for(const WantedPart &wanted : wantedParts) {
				if(wanted.look == BUTTON) {
					// Compared as words, so that "btnCollect" finds "OnBtnCollect": both give
					// "Collect". The method is then taken off the list and gets no second button.
					auto same = ranges::find(methods, ToWords(wanted.path), ToWords);
					Text method = same == methods.end() ? "" : *same;
					if(same != methods.end())
						methods.erase(same);
					PlacePart(HolderOf(wanted, root), wanted, flow, 0, method);
				}
			}

			// A method with "close" is preferred. The likes of "cancel" and "back" then stay
			// ordinary buttons.
			auto closing = ranges::find_if(methods, [](const Text &m) { return HasAny(m, {"close"}); });
			if(closing == methods.end())
				closing = ranges::find_if(methods, [](const Text &m) { return HasAny(m, {"btnhide", "cancel", "back"}); });
			const Text close = closing == methods.end() ? "" : *closing;
			// Other methods with "close" get no button either. The name in close is a copy,
			// because erasing moves the texts that closing points into.
			erase_if(methods, [&](const Text &m) { return m == close || HasAny(m, {"close"}); });

			for(const Text &method : methods) {
				// "OnBtnCollectAll" gives a node named "btnCollectAll".
				const WantedPart button{.path = "btn" + ToCamelCase(ToWords(method)), .look = BUTTON, .type = &ClassOf<Button>()};
				PlacePart(root.Child("anchor"), button, flow, 0, method);
			}
			flow.EndRow();
			return close;
		}

		void DrawGround(Part &anchor, ViewKind kind, float height, const Text &close)
		{
			Part &ground = anchor.Child("bg");

			if(kind == ViewKind::WINDOW) {
				constexpr float MIN_HEIGHT = 150;
				// The height is already shrunk here. A full 470 gives a ground of 590, and a
				// window without parts still gets 270.
				ground.lines = {"Image: window", "size: " + AsList({920, max(MIN_HEIGHT, height) + 120}), "at: [0, 32]"};
				ground.Child("hem").lines = {"Frieze: hem", "pin: top wide", "size: [-28, 30]", "at: [0, -73]"};
				ground.Child("caption").lines = {"Label.title: " + Quoted(ToWords(info.name)), "pin: top", "at: [0, -36]"};

				Text closeButton = "btnClose";
				if(!close.empty())
					closeButton = close.substr(close.starts_with("On") ? 2 : 0);
				// "~" is null in YAML: without a closing method the button is there but bound to
				// nothing.
				ground.Child(closeButton).lines = {
					"Image: close", "pin: top right", "at: [-22, -22]", "Button: " + (close.empty() ? Text("~") : close)};
			}
			else if(kind == ViewKind::SIDE_BUTTON) {
				ground.lines = {"Image: side-button", "size: 64"};
				ground.Child("picture").lines = {"Image: " + PictureFor(info.name, "gift"), "size: 50"};
			}
			else if(kind == ViewKind::PANEL && height > 0) {
				const Text picture = HasAny(info.name, {"cell", "item", "row"}) ? "row" : "card";
				ground.lines = {"Image: " + picture, "size: " + AsList({600, height + 24})};
			}
			else
				anchor.parts.remove_if([](const Part &part) { return part.name == "bg"; });
		}

		void PlacePart(Part &root, const WantedPart &wanted, Flow &flow, int depth, const Text &method = "")
		{
			Part *node = &root;
			istringstream path(wanted.path);
			for(Text name; getline(path, name, '/');)
				node = &node->Child(name);

			// A node with lines was filled by an earlier part and stays as it is. One that exists
			// only as the parent of another has no lines and can still be filled.
			if(!node->lines.empty())
				return;
			if(!wanted.count)
				return FillPart(*node, wanted, flow, depth, method);

			node->lines.push_back("size: 0");
			// The list node has no size but needs a position, because Move passes over parts
			// without one. It carries its numbered children along.
			node->position = Vec2();
			for(int i = 1; i <= *wanted.count; ++i)
				FillPart(node->Child(to_string(i)), wanted, flow, depth, method);
		}

		void FillPart(Part &node, const WantedPart &wanted, Flow &flow, int depth, const Text &method)
		{
			switch(wanted.look) {
				case LABEL: FillLabel(node, wanted, flow); break;
				case PICTURE: FillPicture(node, wanted, flow); break;
				case TOGGLE: FillToggle(node, wanted, flow); break;
				case SLIDER: FillSlider(node, wanted, flow); break;
				case TEXT_FIELD: FillTextField(node, wanted, flow); break;
				case LIST: FillList(node, wanted, flow); break;
				case BUTTON: FillButton(node, wanted, flow, method); break;
				case PLAIN_NODE: FillPlainNode(node, wanted, flow); break;
				default:
					// Only OTHER gets here, as the callers leave NOWHERE out.
					if(wanted.type->IsA(ClassOf<LongList>()))
						FillLongList(node, wanted, flow);
					else
						FillComponent(node, wanted, flow, depth);
			}
		}

		void FillLabel(Part &node, const WantedPart &wanted, Flow &flow)
		{
			const Text key = ClassKey(*wanted.type);
			const Text label = key == "LabelBase" ? "Label" : key;
			// The value is aligned right and its caption pinned left, so both share one line of
			// 270 units.
			flow.Add(node, {270, 34}, {label + ".body: { fontSize: 22, align: right, wrap: false, smallest: 14 }"});
			node.Child("caption").lines = {
				"Label.plain: { text: " + Quoted(ToWords(wanted.path)) + ", fontSize: 18, color: minor, align: left }",
				"pin: left",
				"size: 0",
			};
		}

		void FillToggle(Part &node, const WantedPart &wanted, Flow &flow)
		{
			flow.Add(node, {150, 50}, {ClassKey(*wanted.type) + ":"});
			node.Child("off").lines = {"Image: tab-closed", "pin: fill"};
			node.Child("on").lines = {"Image: tab-open", "pin: fill"};
			node.Child("caption").lines = {
				"Label.button: { text: " + Quoted(ToWords(wanted.path)) + ", fontSize: 20, smallest: 14 }",
				"size: [130, 30]",
			};
		}

		void FillSlider(Part &node, const WantedPart &wanted, Flow &flow)
		{
			flow.Add(node, {260, 24}, {ClassKey(*wanted.type) + ":", "Image: trough"});
			node.Child("fill").lines = {"Image: fill-go", "pin: fill"};
			node.Child("knob").lines = {"Image: slider-knob"};
		}

		void FillTextField(Part &node, const WantedPart &wanted, Flow &flow)
		{
			flow.Add(node, {300, 56}, {ClassKey(*wanted.type) + ":", "Image: field"});
			const Text label = ClassKey(*wanted.type).starts_with("Mesh") ? "MeshLabel" : "Label";
			node.Child("label").lines = {label + ".body: { align: left, wrap: false }", "pin: fill", "size: [-30, 0]"};
		}

		void FillList(Part &node, const WantedPart &wanted, Flow &flow)
		{
			flow.Add(node, {560, 220}, {ClassKey(*wanted.type) + ":", "RectMask:"});
			node.Child("content").lines = {"pin: top wide", "pivot: top", "size: [0, 220]"};
		}

		void FillLongList(Part &node, const WantedPart &wanted, Flow &flow)
		{
			flow.Add(node, {540, 200}, {ClassKey(*wanted.type) + ":", "RectMask:"});
			node.Child("row").lines = {"Image: row", "size: [520, 84]"};
			node.Child("row").Child("text").lines = {"Label.body:"};
		}

		void FillPlainNode(Part &node, const WantedPart &wanted, Flow &flow)
		{
			// Asks without a substitute, unlike PictureFor, so a node with no fitting picture
			// stays empty.
			const Text picture = guessSprite(wanted.path);
			flow.Add(node, {44, 44}, picture.empty() ? vector<Text>{} : vector<Text>{"Image: " + picture});
		}

		void FillPicture(Part &node, const WantedPart &wanted, Flow &flow)
		{
			const Text key = ClassKey(*wanted.type);
			const Text picture = PictureFor(wanted.path, "gift");
			if(wanted.type->IsA(ClassOf<ParticleSystem>())) {
				flow.Add(node, {20, 20},
					{"ParticleSystem: { sprite: star, burst: 8, duration: 0.1, life: [0.4, 0.8], speed: [60, 160], particleSize: [20, 4] "
					 "}"});
			}
			else if(wanted.type->IsA(ClassOf<Skeleton>()))
				flow.Add(node, {120, 120}, {SkeletonLine(picture, info.states.empty() ? "animation" : info.states[0])});
			else
				flow.Add(node, {64, 64}, {(key == "Graphic" ? "Image" : key) + ": " + picture});
		}

		Text SkeletonLine(const Text &picture, const Text &start) const
		{
			return "Skeleton: { sprite: " + picture + ", start: " + start + ", clips: " + Clips(ClipOwner::SKELETON) + " }";
		}

		void FillButton(Part &node, const WantedPart &wanted, Flow &flow, const Text &method)
		{
			const Text words = ToWords(method.empty() ? wanted.path : method);
			const bool isMain = HasAny(words, {"ok", "get", "collect", "buy", "enter", "start", "go", "receive", "yes", "play", "spin"});
			Text call;
			if(!method.empty()) {
				// Methods come only from ButtonMethods, which finds none without a main class, so
				// main is set here. A method with a parameter is called with 0, as in
				// "OnBtnBuy(0)".
				const Method *called = main->FindMethod(method);
				call = " " + Quoted(method + (called && called->parameters ? "(0)" : ""));
			}

			const Text picture = isMain ? "button-go-m" : "button-other-m";
			flow.Add(node, {200, 64}, {"Image: " + picture, ClassKey(*wanted.type) + ":" + call});

			const Text outline = isMain ? "go" : "other";
			node.Child("caption").lines = {
				"Label.button: { text: " + Quoted(words) + ", fontSize: 24, smallest: 14, outlineColor: " + outline + " }",
				"size: [176, 34]",
				"at: [0, 3]",
			};
		}

		// A component of the game, with parts of its own.
		void FillComponent(Part &node, const WantedPart &wanted, Flow &flow, int depth)
		{
			constexpr int MAX_DEPTH = 2;
			constexpr size_t MAX_PARTS = 30;
			constexpr float WIDTH = 250;
			constexpr float MIN_HEIGHT = 40;
			constexpr float MAX_HEIGHT = 150;
			// Ends the nesting, which classes that refer to each other would otherwise continue
			// forever. Components at depth 0 and 1 are filled; deeper ones, and the class of the
			// view itself, become empty parts without size.
			if(depth >= MAX_DEPTH || wanted.type == main || (main && main->IsA(*wanted.type)))
				return flow.Add(node, {0, 0}, {});

			const vector<WantedPart> inner = PartsWantedBy(*wanted.type);
			Flow inside(WIDTH);
			for(const WantedPart &w : inner) {
				// A component with 30 parts or more shows none of them and keeps its minimum
				// height.
				if(w.look != NOWHERE && inner.size() < MAX_PARTS)
					PlacePart(node, w, inside, depth + 1);
			}
			inside.EndRow();

			const float height = max(MIN_HEIGHT, inside.Height());
			for(Part &part : node.parts)
				part.Move({0, height / 2});
			// A height of 300 gives 0.5, and the outer flow reserves 125 by 150.
			const float scale = min(1.f, MAX_HEIGHT / height);
			flow.Add(node, {WIDTH * scale, height * scale}, {ClassLine(*wanted.type)});
			node.scale = scale;
		}

		// The methods that clips call at their end. Adds the clips that are missing for it.
		map<Text, Text> ClipEvents(vector<Text> &states) const
		{
			map<Text, Text> events;
			for(const Method *m : main->Methods()) {
				if(const char *clip = ClipThatCalls(m->name)) {
					// The clip "" is found in every name, so it takes the first state.
					auto state = ranges::find_if(states, [&](const Text &s) { return HasAny(s, {clip}); });
					if(state == states.end()) {
						// "hide" in a view named Shop adds "Shop_hide". "play" is added only when
						// there are no states at all.
						states.push_back(*clip ? info.name + "_" + clip : "play");
						// push_back may move the states in memory, so the iterator has to be taken
						// anew.
						state = states.end() - 1;
					}
					Text &calls = events[*state];
					calls += (calls.empty() ? "" : ", ") + m->name;
				}
			}

			return events;
		}

		enum class ClipOwner { VIEW, SKELETON };

		// Clips with movements that fit their names, and events at their end. Those of a skeleton only let it breathe.
		Text Clips(ClipOwner owner) const
		{
			const bool isPlain = owner == ClipOwner::SKELETON;
			vector<Text> states = info.states;
			// Runs before the states are put in order, as it may add some. Events are kept by
			// name, so the new order does not disturb them.
			const map<Text, Text> events = main && !isPlain ? ClipEvents(states) : map<Text, Text>();

			// The first clip starts by itself, so it must not hide the view.
			auto first = ranges::find_if(states, [](const Text &s) { return !HasAny(s, {"hide", "end", "close", "over"}); });
			// Brings this clip to the front and keeps the order of the others: hide, show, idle
			// becomes show, hide, idle.
			if(first != states.end())
				rotate(states.begin(), first, first + 1);
			else if(!isPlain)
				states.insert(states.begin(), "New State");
			if(isPlain && states.empty())
				states.push_back("animation");

			Text clips;
			for(const Text &state : states) {
				Text moves = "length: 0.5", end = "0.5";
				if(isPlain)
					moves = "loop: true, smooth: true, scale: { 0: 1, 0.5: 1.06, 1: 1 }";
				else if(HasAny(state, {"hide", "close"})) {
					moves = "anchor.scale: { 0: 1, 0.1: 1.06, 0.3: 0 }";
					end = "0.3";
				}
				else if(HasAny(state, {"show", "open"})) {
					moves = "anchor.scale: { 0: 0.2, 0.15: 1.1, 0.3: 1 }";
					end = "0.3";
				}
				else if(state == "New State" || HasAny(state, {"wait", "idle"})) {
					// The only key is at 0, so if the clip has events, their time of 0.3 is what
					// gives it a length in ReadClip.
					moves = "anchor.scale: { 0: 1 }";
					end = "0.3";
				}

				// The brackets make a list, from which ReadEvents takes several calls at the same
				// time.
				if(auto it = events.find(state); it != events.end())
					moves += ", events: { " + end + ": [" + it->second + "] }";
				clips += (clips.empty() ? "" : ", ") + Quoted(state) + ": { " + moves + " }";
			}
			return "{ " + clips + " }";
		}

		void AddClips(Part &root)
		{
			// States, fields and methods can each ask for an animator, but a field for a
			// ClipPlayer goes before all of them.
			bool wantsAnimator = !info.states.empty();
			bool wantsPlayer = false;
			if(main) {
				for(const Field *f : main->Fields()) {
					if(f->kind->tag == ValueKind::REFERENCE) {
						wantsAnimator |= f->kind->target().IsA(ClassOf<Animator>());
						wantsPlayer |= f->kind->target().IsA(ClassOf<ClipPlayer>());
					}
				}
				auto isCalled = [](const Method *m) { return ClipThatCalls(m->name) != nullptr; };
				wantsAnimator = wantsAnimator || ranges::any_of(main->Methods(), isCalled);
			}

			// Replaces all lines, even that of the main class, because the skeleton's own line
			// takes its place.
			if(main && main->IsA(ClassOf<Skeleton>()))
				root.lines = {"size: 180", SkeletonLine(PictureFor(info.name, "star"), info.states.at(0))};
			else if(wantsPlayer)
				root.lines.push_back("ClipPlayer: " + Clips(ClipOwner::VIEW));
			else if(wantsAnimator)
				root.lines.push_back("Animator: " + Clips(ClipOwner::VIEW));
		}

		// Both are only referred to and must outlive the maker, which MakeTemplate below uses
		// within a single expression.
		const PlaceholderLayout::TemplateInfo &info;
		const PlaceholderLayout::SpriteGuess &guessSprite;
		// The first class of the template, which the others accompany.
		Class *main = nullptr;
		vector<Class *> others;
	};
}

Text PlaceholderLayout::MakeTemplate(const TemplateInfo &info, const SpriteGuess &guessSprite)
{
	return TemplateMaker(info, guessSprite).MakeTemplate();
}
}
