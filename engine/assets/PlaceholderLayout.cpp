#include "PlaceholderLayout.h"

#include "Animator.h"
#include "ClipPlayer.h"
#include "Particles.h"
#include "Skeleton.h"
#include "Ui.h"

using namespace std;

namespace Engine {
namespace {
	Text Lower(Text text)
	{
		ranges::transform(text, text.begin(), [](char c) { return char(tolower(c)); });
		return text;
	}

	bool Has(const Text &text, initializer_list<const char *> words)
	{
		return ranges::any_of(words, [low = Lower(text)](const char *word) { return low.find(word) != Text::npos; });
	}

	// Turns "OnBtnCollectAll" and "btn_collect_all" into "Collect all".
	Text Words(const Text &name)
	{
		Text words;
		if(Lower(name).starts_with("onbtn"))
			return Words(name.substr(5));
		for(size_t i = 0; i < name.size(); ++i)
			if(name[i] == '_' || name[i] == '/' || name[i] == '.')
				words += ' ';
			else {
				if(i && isupper(name[i]) && islower(name[i - 1]))
					words += ' ';
				words += name[i];
			}
		static const set<Text> idle{
			"on", "btn", "click", "m", "text", "txt", "img", "image", "go", "tmp", "fnt", "lab", "label", "button", "obj", "func"};
		istringstream in(words);
		Text result;
		for(Text word; in >> word;)
			if(Text low = Lower(word); !idle.contains(low))
				result += (result.empty() ? "" : " ") + low;
		if(result.empty())
			result = "ok";
		result[0] = char(toupper(result[0]));
		return result;
	}

	Text Quoted(const Text &text) { return '"' + text + '"'; }

	Text Key(const Class &c)
	{
		Text name = c.Name().starts_with("Engine.") ? c.Name().substr(7) : c.Name();
		ranges::replace(name, '.', '/');
		return name;
	}

	// The template line of a class. Its lists get all children of the nodes with their names.
	Text Line(const Class &c)
	{
		Text lists;
		for(const Field *f : c.Fields())
			if(f->kind->tag == ValueKind::LIST && f->kind->item->tag == ValueKind::REFERENCE)
				lists += (lists.empty() ? " { " : ", ") + f->name + ": " + Quoted(f->name + "/*");
		return Key(c) + ":" + (lists.empty() ? "" : lists + " }");
	}

	Text Number(float n) { return to_string(int(lround(n))); }
	Text Pair(Vec2 v) { return "[" + Number(v.x) + ", " + Number(v.y) + "]"; }

	// A node of the generated template.
	struct Part {
		Text name;
		vector<Text> lines;
		list<Part> parts;

		Part &Child(const Text &wanted)
		{
			for(Part &part : parts)
				if(part.name == wanted)
					return part;
			parts.push_back({wanted, {}, {}});
			return parts.back();
		}

		bool Holds(const Text &wanted) const
		{
			return ranges::any_of(parts, [&](const Part &part) { return part.name == wanted || part.Holds(wanted); });
		}

		void Move(Vec2 by, float scale = 1)
		{
			for(Text &line : lines)
				if(Vec2 at; sscanf(line.c_str(), "at: [%f, %f]", &at.x, &at.y) == 2)
					line = "at: " + Pair({(at.x + by.x) * scale, (at.y + by.y) * scale});
			if(scale < 0.999f)
				lines.push_back("scale: " + Text(to_string(scale), 0, 4));
		}

		void Write(Text &out, const Text &indent) const
		{
			for(const Text &line : lines)
				out += indent + line + "\n";
			for(const Part &part : parts) {
				out += indent + Quoted("/" + part.name) + ":\n";
				part.Write(out, indent + "  ");
			}
		}
	};

	// Places things beside each other, row by row.
	struct Flow {
		float width, top;
		float x = 0, rowHeight = 0;

		Vec2 Next(Vec2 size)
		{
			if(x > 0 && x + size.x > width)
				Break();
			Vec2 at{x + size.x / 2 - width / 2, top - size.y / 2};
			x += size.x + 12;
			rowHeight = max(rowHeight, size.y);
			return at;
		}

		void Break()
		{
			for(Part *part : row)
				part->Move({(width - x + 12) / 2, 0});
			if(x > 0)
				top -= rowHeight + 8;
			x = rowHeight = 0;
			row.clear();
		}

		vector<Part *> row{};
	};

	// The looks that parts come in, in the order in which a window shows them.
	enum Look { TEXT, PICTURE, CHOICE, SLIDER, ENTRY, LIST, OTHER, PLACE, BUTTON, BESIDE };
	struct Intent {
		Text path;
		Look look;
		Class *type;
		int count;
	};

	Look LookOf(const Class &c)
	{
		if(c.IsA(ClassOf<LabelBase>()) || c.IsA(ClassOf<WorldLabel>()))
			return TEXT;
		if(c.IsA(ClassOf<Graphic>()))
			return PICTURE;
		if(c.IsA(ClassOf<Button>()))
			return BUTTON;
		if(c.IsA(ClassOf<Toggle>()))
			return CHOICE;
		if(c.IsA(ClassOf<Slider>()))
			return SLIDER;
		if(c.IsA(ClassOf<InputField>()))
			return ENTRY;
		if(c.IsA(ClassOf<ScrollView>()))
			return LIST;
		if(c.IsA(ClassOf<Animator>()) || c.IsA(ClassOf<ClipPlayer>()))
			return BESIDE;
		return &c == &ClassOf<Node>() ? PLACE : OTHER;
	}

	// The clip that calls this method at its end; "" for any clip, none when no clip calls it.
	const char *ClipThatCalls(const Text &method)
	{
		if(Has(method, {"hideanim", "animhide", "celladeout", "cellfadeout"}))
			return "hide";
		if(Has(method, {"animshow", "showani"}))
			return "show";
		return Has(method,
				   {"animend", "aniend", "animfinish", "animplay", "animplayend", "onanimplay", "onanimationplay", "playoverstate",
					   "flipto", "rotateanimend", "onforgesuccess", "effectend", "animcallback", "animfinishcallback", "jumpover",
					   "jumponceover", "runpigover", "onreturn", "doafterhide", "refreshactionarray"})
			? ""
			: nullptr;
	}

	class Drawing {
	public:
		Drawing(const PlaceholderLayout::Order &order, const PlaceholderLayout::Guess &guess) : order(order), guess(guess) {}

		Text Draw()
		{
			Part root{order.name, {}, {}};
			for(const Text &name : order.classes)
				if(Class *c = Class::ByName(name); c && c->IsA(ClassOf<Component>()))
					(main ? others : own).push_back(c), main = own[0];
			for(Class *c : own)
				root.lines.push_back(Line(*c));
			if(order.kind == "scene")
				DrawScene(root);
			else if(order.kind == "effect" && !main)
				DrawEffect(root);
			else
				DrawView(root);
			Text out = "# Made from the description of its component, until somebody draws it.\n" + Quoted(order.name) + ":\n";
			if(root.lines.empty() && root.parts.empty())
				root.lines.push_back("size: 0");
			root.Write(out, "  ");
			return out;
		}

	private:
		void DrawScene(Part &root)
		{
			root.lines.insert(root.lines.begin(), "Canvas:");
			for(const char *layer : {"View", "Popup", "PopTop"})
				root.Child(layer).lines = {"tag: " + Text(layer)};
			for(Class *c : others)
				if(c->Name().ends_with(".Popup"))
					root.Child("Popup").lines.push_back(Key(*c) + ":");
				else
					root.lines.push_back(Key(*c) + ":");
		}

		void DrawEffect(Part &root)
		{
			Text picture = guess(order.name);
			root.lines = {"size: 0",
				"ParticleSystem: { sprite: " + (picture.empty() ? "bubble" : picture) +
					", burst: 14, duration: 0.1, life: [0.5, 0.9], speed: [90, 260], grow: [30, 6] }"};
		}

		vector<Intent> Wishes(const Class &c) const
		{
			vector<Intent> wishes;
			for(const Field *f : c.Fields()) {
				bool isList = f->kind->tag == ValueKind::LIST;
				const ValueKind &kind = isList ? *f->kind->item : *f->kind;
				if(kind.tag != ValueKind::REFERENCE)
					continue;
				int count = isList ? 5 : 0;
				for(const Text &part : order.parts)
					if(part.starts_with(f->name + "["))
						count = clamp(atoi(&part[f->name.size() + 1]), 1, 40);
				if(ranges::none_of(wishes, [&](const Intent &w) { return w.path == f->name; }))
					wishes.push_back({f->name, LookOf(kind.target()), &kind.target(), count});
			}
			return wishes;
		}

		void DrawView(Part &root)
		{
			vector<Intent> wishes = main ? Wishes(*main) : vector<Intent>();
			for(const Text &part : order.parts) {
				Text path = part.substr(0, part.find(':')), kind = part.size() > path.size() ? part.substr(path.size() + 1) : "";
				Class *c = kind.empty() ? &ClassOf<Node>() : Class::ByName(kind);
				if(path.find('[') == Text::npos && c && ranges::none_of(wishes, [&](const Intent &w) {
					   return w.path == path || (w.look == OTHER && w.type->FindField(path));
				   }))
					wishes.push_back({path, LookOf(*c), c, 0});
			}
			vector<Intent> sorted;
			for(const Intent &intent : wishes)
				sorted.insert(ranges::upper_bound(sorted, intent.look, {}, &Intent::look), intent);
			wishes.swap(sorted);

			vector<Text> calls = Calls();
			auto closer = ranges::find_if(calls, [](const Text &m) { return Has(m, {"close", "btnhide", "cancel", "back"}); });
			bool isWindow = order.kind == "ui" && (closer != calls.end() || (main && main->FindField("anchor")));
			bool isButton = order.kind == "ui" && !isWindow && Has(order.name, {"btn", "button", "entrance"});

			bool hasMask = erase_if(wishes, [](const Intent &w) { return w.path == "mask"; }) || isWindow;
			erase_if(wishes, [](const Intent &w) { return w.path == "anchor" || w.path == "bg"; });
			if(hasMask && order.kind == "ui")
				root.Child("mask").lines = {"Image: mask", "size: [2000, 1400]"};
			if(!isWindow && order.kind != "ui")
				root.lines.push_back("size: 0");

			Part &anchor = root.Child("anchor");
			Part &ground = anchor.Child("bg");
			Flow flow{isWindow ? 860.f : 560.f, 0};
			Look last = TEXT;
			for(const Intent &intent : wishes) {
				if(intent.look == BESIDE || intent.look == BUTTON)
					continue;
				if(intent.look != last)
					flow.Break();
				last = intent.look;
				Place(intent.path.find('/') == Text::npos ? anchor : root, intent, flow, 0);
			}
			flow.Break();
			// Buttons are bound to the method with the same name; the others stay without one.
			for(const Intent &intent : wishes)
				if(intent.look == BUTTON) {
					auto call = ranges::find_if(calls, [&](const Text &m) { return Words(m) == Words(intent.path); });
					Text method = call == calls.end() ? "" : *call;
					if(call != calls.end())
						calls.erase(call);
					Place(intent.path.find('/') == Text::npos ? anchor : root, intent, flow, 0, method);
				}
			closer = ranges::find_if(calls, [](const Text &m) { return Has(m, {"close"}); });
			if(closer == calls.end())
				closer = ranges::find_if(calls, [](const Text &m) { return Has(m, {"btnhide", "cancel", "back"}); });
			Text close = closer == calls.end() ? "" : *closer;
			erase_if(calls, [&](const Text &m) { return m == close || Has(m, {"close"}); });
			for(const Text &method : calls)
				Place(anchor, {"btn" + Camel(Words(method)), BUTTON, &ClassOf<Button>(), 0}, flow, 0, method);
			flow.Break();

			float height = -flow.top;
			float scale = min(1.f, (isWindow ? 470.f : 560.f) / max(1.f, height));
			if(isWindow) {
				float drawn = max(150.f, height * scale);
				ground.lines = {"Image: window", "size: " + Pair({920, drawn + 120}), "at: [0, 32]"};
				ground.Child("hem").lines = {"Frieze: hem", "pin: top wide", "size: [-28, 30]", "at: [0, -73]"};
				ground.Child("caption").lines = {"Label.title: " + Quoted(Words(order.name)), "pin: top", "at: [0, -36]"};
				Part &x = ground.Child(close.empty() ? "btnClose" : close.substr(close.starts_with("On") ? 2 : 0));
				x.lines = {"Image: close", "pin: top right", "at: [-22, -22]", "Button: " + (close.empty() ? Text("~") : close)};
			}
			else if(isButton) {
				Text picture = guess(order.name);
				ground.lines = {"Image: side-button", "size: 64"};
				ground.Child("picture").lines = {"Image: " + (picture.empty() ? "gift" : picture), "size: 50"};
			}
			else if(height > 0 && order.kind == "ui")
				ground.lines = {"Image: " + Text(Has(order.name, {"cell", "item", "row"}) ? "row" : "card"),
					"size: " + Pair({600, height * scale + 24})};
			else
				anchor.parts.remove_if([](const Part &part) { return part.name == "bg"; });
			// The parts were placed from the top down: centres them all.
			Part &rest = anchor;
			for(Part &part : rest.parts)
				if(&part != &ground)
					part.Move({0, height / 2}, scale);
			anchor.lines = {"size: 0", isWindow ? "at: [0, -32]" : "at: [0, 0]"};
			Animate(root);
		}

		static Text Camel(const Text &words)
		{
			Text name;
			bool isFirst = true;
			for(char c : words)
				if(c == ' ')
					isFirst = true;
				else
					name += exchange(isFirst, false) ? char(toupper(c)) : c;
			return name;
		}

		// The methods that buttons call.
		vector<Text> Calls() const
		{
			vector<Text> calls;
			if(!main)
				return calls;
			for(const Method *m : main->Methods())
				if(m->parameters <= 1 && !ClipThatCalls(m->name) && ranges::find(calls, m->name) == calls.end() &&
					(Has(m->name, {"btn", "click", "close"}) || ranges::find(order.methods, m->name) != order.methods.end()))
					calls.push_back(m->name);
			return calls;
		}

		void Place(Part &root, const Intent &intent, Flow &flow, int depth, const Text &method = "")
		{
			Part *node = &root;
			istringstream path(intent.path);
			for(Text name; getline(path, name, '/');)
				node = &node->Child(name);
			if(!node->lines.empty())
				return;
			if(!intent.count)
				return Fill(*node, intent, flow, depth, method);
			node->lines.push_back("size: 0");
			node->lines.push_back("at: [0, 0]");
			for(int i = 1; i <= intent.count; ++i)
				Fill(node->Child(to_string(i)), intent, flow, depth, method);
		}

		void Fill(Part &node, const Intent &intent, Flow &flow, int depth, const Text &method)
		{
			auto put = [&](Vec2 size, vector<Text> lines) {
				node.lines = std::move(lines);
				node.lines.push_back("size: " + Pair(size));
				node.lines.push_back("at: " + Pair(flow.Next(size)));
				flow.row.push_back(&node);
			};
			const Text key = Key(*intent.type);
			switch(intent.look) {
				case TEXT:
					put({270, 34},
						{(key == "LabelBase" ? Text("Label") : key) + ".body: { fontSize: 22, align: right, wrap: false, smallest: 14 }"});
					node.Child("caption").lines = {
						"Label.plain: { text: " + Quoted(Words(intent.path)) + ", fontSize: 18, color: minor, align: left }", "pin: left",
						"size: 0"};
					break;
				case PICTURE: {
					if(intent.type->IsA(ClassOf<ParticleSystem>()))
						return put({20, 20},
							{"ParticleSystem: { sprite: star, burst: 8, duration: 0.1, life: [0.4, 0.8], speed: [60, 160], grow: [20, 4] "
							 "}"});
					Text picture = guess(intent.path);
					Text drawn = picture.empty() ? "gift" : picture;
					if(intent.type->IsA(ClassOf<Skeleton>()))
						return put({120, 120},
							{"Skeleton: { sprite: " + drawn + ", start: " + (order.states.empty() ? "animation" : order.states[0]) +
								", clips: " + Clips(true) + " }"});
					put({64, 64}, {(key == "Graphic" ? "Image" : key) + ": " + drawn});
					break;
				}
				case CHOICE:
					put({150, 50}, {key + ":"});
					node.Child("off").lines = {"Image: tab-closed", "pin: fill"};
					node.Child("on").lines = {"Image: tab-open", "pin: fill"};
					node.Child("caption").lines = {
						"Label.button: { text: " + Quoted(Words(intent.path)) + ", fontSize: 20, smallest: 14 }", "size: [130, 30]"};
					break;
				case SLIDER:
					put({260, 24}, {key + ":", "Image: trough"});
					node.Child("fill").lines = {"Image: fill-go", "pin: fill"};
					node.Child("knob").lines = {"Image: slider-knob"};
					break;
				case ENTRY:
					put({300, 56}, {key + ":", "Image: field"});
					node.Child("label").lines = {
						Text(key.starts_with("Mesh") ? "MeshLabel" : "Label") + ".body: { align: left, wrap: false }", "pin: fill",
						"size: [-30, 0]"};
					break;
				case LIST:
					put({560, 220}, {key + ":", "RectMask:"});
					node.Child("content").lines = {"pin: top wide", "pivot: top", "size: [0, 220]"};
					break;
				case BUTTON: {
					Text words = Words(method.empty() ? intent.path : method);
					bool isMain = Has(words, {"ok", "get", "collect", "buy", "enter", "start", "go", "receive", "yes", "play", "spin"});
					const Method *m = method.empty() ? nullptr : main->FindMethod(method);
					put({200, 64},
						{Text("Image: ") + (isMain ? "button-go-m" : "button-other-m"),
							key + (method.empty() ? ":" : ": " + Quoted(method + (m && m->parameters ? "(0)" : "")))});
					node.Child("caption").lines = {"Label.button: { text: " + Quoted(words) +
							", fontSize: 24, smallest: 14, outlineColor: " + (isMain ? "go" : "other") + " }",
						"size: [176, 34]", "at: [0, 3]"};
					break;
				}
				case PLACE: {
					Text picture = guess(intent.path);
					put({44, 44}, picture.empty() ? vector<Text>{} : vector<Text>{"Image: " + picture});
					break;
				}
				default: {
					if(intent.type->IsA(ClassOf<LongList>())) {
						put({540, 200}, {key + ":", "RectMask:"});
						node.Child("row").lines = {"Image: row", "size: [520, 84]"};
						node.Child("row").Child("text").lines = {"Label.body:"};
						return;
					}
					// A component of the game with parts of its own.
					bool isPart = depth < 2 && intent.type != main && !(main && main->IsA(*intent.type));
					if(!isPart)
						return put({0, 0}, {});
					vector<Intent> inner = Wishes(*intent.type);
					Flow inside{250, 0};
					for(const Intent &w : inner)
						if(w.look != BESIDE && inner.size() < 30)
							Place(node, w, inside, depth + 1);
					inside.Break();
					float height = max(40.f, -inside.top);
					for(Part &part : node.parts)
						part.Move({0, height / 2});
					float scale = min(1.f, 150 / height);
					put({250 * scale, height * scale}, {Line(*intent.type)});
					node.Move({}, scale);
				}
			}
		}

		// Clips with movements that fit their names, and events at their end.
		Text Clips(bool isPlain) const
		{
			vector<Text> states = order.states;
			map<Text, Text> events;
			if(main && !isPlain)
				for(const Method *m : main->Methods())
					if(const char *when = ClipThatCalls(m->name)) {
						auto state = ranges::find_if(states, [&](const Text &s) { return Has(s, {when}); });
						if(state == states.end() && *when) {
							states.push_back(order.name + "_" + when);
							state = states.end() - 1;
						}
						Text name = state == states.end() ? "play" : *state;
						if(state == states.end())
							states.push_back(name);
						events[name] += (events[name].empty() ? "" : ", ") + m->name;
					}
			// The first clip starts by itself, so it must not hide the view.
			auto first = ranges::find_if(states, [](const Text &s) { return !Has(s, {"hide", "end", "close", "over"}); });
			if(first != states.end())
				rotate(states.begin(), first, first + 1);
			else if(!isPlain)
				states.insert(states.begin(), "New State");
			if(isPlain && states.empty())
				states.push_back("animation");
			Text clips = "{ ";
			for(const Text &state : states) {
				Text moves = "length: 0.5";
				if(isPlain)
					moves = "loop: true, smooth: true, scale: { 0: 1, 0.5: 1.06, 1: 1 }";
				else if(Has(state, {"hide", "close"}))
					moves = "anchor.scale: { 0: 1, 0.1: 1.06, 0.3: 0 }";
				else if(Has(state, {"show", "open"}))
					moves = "anchor.scale: { 0: 0.2, 0.15: 1.1, 0.3: 1 }";
				else if(state == "New State" || Has(state, {"wait", "idle"}))
					moves = "anchor.scale: { 0: 1 }";
				if(auto it = events.find(state); it != events.end())
					moves += ", events: { " + Text(moves[0] == 'l' ? "0.5" : "0.3") + ": [" + it->second + "] }";
				clips += Quoted(state) + ": { " + moves + " }, ";
			}
			clips.resize(clips.size() - 2);
			return clips + " }";
		}

		void Animate(Part &root)
		{
			bool wantsAnimator = !order.states.empty(), wantsPlayer = false;
			if(main) {
				for(const Field *f : main->Fields())
					if(f->kind->tag == ValueKind::REFERENCE) {
						wantsAnimator |= f->kind->target().IsA(ClassOf<Animator>());
						wantsPlayer |= f->kind->target().IsA(ClassOf<ClipPlayer>());
					}
				for(const Method *m : main->Methods())
					wantsAnimator |= ClipThatCalls(m->name) != nullptr;
			}
			if(main && main->IsA(ClassOf<Skeleton>()))
				root.lines = {"size: 180",
					"Skeleton: { sprite: " + (guess(order.name).empty() ? "star" : guess(order.name)) + ", start: " + order.states.at(0) +
						", clips: " + Clips(true) + " }"};
			else if(wantsPlayer)
				root.lines.push_back("ClipPlayer: " + Clips(false));
			else if(wantsAnimator)
				root.lines.push_back("Animator: " + Clips(false));
		}

		const PlaceholderLayout::Order &order;
		const PlaceholderLayout::Guess &guess;
		Class *main = nullptr;
		vector<Class *> own, others;
	};
}

Text PlaceholderLayout::Draw(const Order &order, const Guess &picture) { return Drawing(order, picture).Draw(); }
}
