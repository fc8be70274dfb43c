#include "PlaceholderLayout.h"

#include "NameWords.h"
#include "PlaceholderClips.h"
#include "engine/anim/Skeleton.h"
#include "engine/ui/Button.h"

using namespace std;

namespace Rivu {
namespace {
	using namespace TemplateText;
	using NameWords::ContainsAny;

	// The kind decides the room for the parts and what lies behind them: a window with mask and
	// caption, an icon, a card or row, or nothing.
	enum class ViewKind { WINDOW, SIDE_BUTTON, PANEL, EFFECT };

	// The methods of a view's buttons.
	using Methods = vector<Text>;

	// The one that closes the window; "" when there is none.
	Text ClosingMethod(const Methods &methods)
	{
		// Two passes, so that "close" wins wherever it stands: of OnCancel and OnClose, the second
		// is chosen.
		auto closing = ranges::find_if(methods, [](const Text &m) { return ContainsAny(m, {"close"}); });
		if(closing == methods.end())
			closing = ranges::find_if(methods, [](const Text &m) { return ContainsAny(m, {"btnhide", "cancel", "back"}); });
		return closing == methods.end() ? "" : *closing;
	}

	ViewKind KindOfView(const PlaceholderNeeds &needs, const Methods &methods)
	{
		if(needs.info.kind != PlaceholderInfo::UI)
			return ViewKind::EFFECT;
		// Tested before the name, so a view called "ShopBtn" with a closing method is still a
		// window.
		if(!ClosingMethod(methods).empty() || (needs.main && needs.main->FindField("anchor")))
			return ViewKind::WINDOW;
		return ContainsAny(needs.info.name, {"btn", "button", "entrance"}) ? ViewKind::SIDE_BUTTON : ViewKind::PANEL;
	}

	void DrawScene(const PlaceholderNeeds &needs, PlaceholderNode &root)
	{
		// Goes in front of the class line that MakeTemplate has already added.
		root.lines.insert(root.lines.begin(), "Canvas:");
		for(const char *layer : {"View", "Popup", "PopTop"})
			root.Child(layer).lines = {"tag: " + Text(layer)};
		for(const Class *c : needs.others) {
			PlaceholderNode &holder = c->Name().ends_with(".Popup") ? root.Child("Popup") : root;
			holder.lines.push_back(ClassKey(*c) + ":");
		}
	}

	// Parts with a path of their own do not move with the window.
	PlaceholderNode &HolderOf(const WantedPart &wanted, PlaceholderNode &root)
	{
		return Texts::Contains(wanted.path, "/") ? root : root.Child("anchor");
	}

	void PlaceParts(PlaceholderNode &root, const vector<WantedPart> &wantedParts, PlaceholderParts &parts)
	{
		PartKind last = PartKind::LABEL;
		for(const WantedPart &wanted : wantedParts) {
			// Clip players have no picture here, as PlaceholderClips writes their line. Buttons
			// follow later in PlaceButtons, below the other parts.
			if(wanted.kind == PartKind::CLIP_PLAYER || wanted.kind == PartKind::BUTTON)
				continue;
			// A change of kind starts a new row: two labels and then an image make two rows. So
			// the order of the wanted parts shapes the layout.
			if(exchange(last, wanted.kind) != wanted.kind)
				parts.EndRow();
			parts.Place(HolderOf(wanted, root), wanted);
		}
		parts.EndRow();
	}

	// Returns the method of the button that closes the window.
	Text PlaceButtons(PlaceholderNode &root, const vector<WantedPart> &wantedParts, Methods methods, PlaceholderParts &parts)
	{
		// Buttons are bound to the method with the same name; the others stay without one.
		for(const WantedPart &wanted : wantedParts) {
			if(wanted.kind == PartKind::BUTTON) {
				Text method;
				// Compares captions, not names: "btn_buy" and "OnBtnBuy" both become "Buy" and so
				// belong together. The method is then removed, so that it gets no second button
				// below.
				if(auto same = ranges::find(methods, NameWords::ToCaption(wanted.path), NameWords::ToCaption); same != methods.end()) {
					method = *same;
					methods.erase(same);
				}
				parts.Place(HolderOf(wanted, root), wanted, method);
			}
		}

		// The button that closes the window stands at its edge.
		const Text close = ClosingMethod(methods);
		// Other methods with "close" in their name get no button of their own either.
		erase_if(methods, [&](const Text &m) { return m == close || ContainsAny(m, {"close"}); });
		for(const Text &method : methods) {
			// "OnBtnCollectAll" becomes the part "btnCollectAll".
			const Text name = "btn" + NameWords::ToPascalCase(NameWords::ToCaption(method));
			parts.Place(root.Child("anchor"), {.path = name, .kind = PartKind::BUTTON, .type = &ClassOf<Button>()}, method);
		}
		parts.EndRow();
		return close;
	}

	void DrawWindowGround(PlaceholderNode &ground, const Text &name, float height, const Text &close)
	{
		constexpr float MIN_HEIGHT = 150;
		// The 120 leave space around the contents: with a height of 100, the minimum of 150
		// applies and the ground is 270 high.
		ground.lines = {"Image: window", "size: " + AsList({920, max(MIN_HEIGHT, height) + 120}), "at: [0, 32]"};
		ground.Child("hem").lines = {"RepeatedImage: hem", "pin: top wide", "size: [-28, 30]", "at: [0, -73]"};
		ground.Child("caption").lines = {"Label.title: " + Quoted(NameWords::ToCaption(name)), "pin: top", "at: [0, -36]"};

		// The part is named after its method without "On", so "OnBtnClose" gives "BtnClose".
		// Without a method the window still shows the button, but bound to nothing.
		const Text closeButton = close.empty() ? "btnClose" : close.substr(close.starts_with("On") ? 2 : 0);
		ground.Child(closeButton).lines = {
			"Image: close", "pin: top right", "at: [-22, -22]", "Button: " + (close.empty() ? Text("~") : close)};
	}

	void DrawView(const PlaceholderNeeds &needs, const SpriteGuess &guessSprite, PlaceholderNode &root)
	{
		const Text &name = needs.info.name;
		vector<WantedPart> wantedParts = needs.Parts();
		const Methods methods = needs.ButtonMethods();
		const ViewKind kind = KindOfView(needs, methods);
		const bool isWindow = kind == ViewKind::WINDOW;

		// The erasing stands before the `||` on purpose: it has to run for windows, too, or a
		// listed mask would be placed again as a common part.
		const bool hasMask = erase_if(wantedParts, [](const WantedPart &w) { return w.path == "mask"; }) || isWindow;
		// Both nodes are made below, so listed parts of these names would be placed a second time.
		erase_if(wantedParts, [](const WantedPart &w) { return w.path == "anchor" || w.path == "bg"; });
		if(kind == ViewKind::EFFECT)
			root.lines.push_back("size: 0");
		else if(hasMask)
			root.Child("mask").lines = {"Image: mask", "size: [2000, 1400]"};

		// Made after the mask, which therefore lies beneath it.
		PlaceholderNode &anchor = root.Child("anchor");
		anchor.lines = {"size: 0", isWindow ? "at: [0, -32]" : "at: [0, 0]"};
		// The ground comes first, below all else.
		PlaceholderNode &ground = anchor.Child("bg");
		const Vec2 room = isWindow ? Vec2{860, 470} : Vec2{560, 560};
		// The width limits the rows; the height of the room is used only for the scale below.
		PlaceholderParts parts(needs, guessSprite, room.x);
		PlaceParts(root, wantedParts, parts);
		const Text close = PlaceButtons(root, wantedParts, methods, parts);

		// The parts were placed from the top down: centres them all.
		const float scale = min(1.f, room.y / max(1.f, parts.Height()));
		for(PlaceholderNode &part : anchor.children) {
			if(&part != &ground) {
				// The shift is measured in unscaled height, so it comes before the shrinking.
				// Parts with a path of their own hang on the root and aren't touched.
				part.Move({0, parts.Height() / 2});
				part.Shrink(scale);
			}
		}

		const float height = parts.Height() * scale;
		// The ground is filled in last, when the height is known. Effects and panels without
		// contents drop it again; it is the first child, so pop_front removes just that node.
		if(isWindow)
			DrawWindowGround(ground, name, height, close);
		else if(kind == ViewKind::SIDE_BUTTON) {
			ground.lines = {"Image: side-button", "size: 64"};
			ground.Child("picture").lines = {"Image: " + guessSprite(name, "gift"), "size: 50"};
		}
		else if(kind == ViewKind::PANEL && height > 0)
			ground.lines = {
				ContainsAny(name, {"cell", "item", "row"}) ? "Image: row" : "Image: card", "size: " + AsList({600, height + 24})};
		else
			anchor.children.pop_front();

		if(Text player = PlaceholderClips::PlayerLine(needs); !player.empty())
			root.lines.push_back(player);
	}

	void DrawEffect(const Text &picture, PlaceholderNode &root)
	{
		root.lines = {"size: 0",
			"ParticleSystem: { sprite: " + picture +
				", burst: 14, duration: 0.1, life: [0.5, 0.9], speed: [90, 260], particleSize: [30, 6] }"};
	}
}

Text PlaceholderLayout::MakeTemplate(const PlaceholderInfo &info, const SpriteGuess &guessSprite)
{
	const PlaceholderNeeds needs(info);
	PlaceholderNode root{.name = info.name};
	// The skeleton's case below replaces this line with its own; the scene and the view keep it.
	if(needs.main)
		root.lines.push_back(ClassLine(*needs.main));

	// An effect with a main class isn't a mere burst: it goes on to the skeleton or the view, so
	// that its fields and clips exist.
	if(info.kind == PlaceholderInfo::SCENE)
		DrawScene(needs, root);
	else if(info.kind == PlaceholderInfo::EFFECT && !needs.main)
		DrawEffect(guessSprite(info.name, "bubble"), root);
	else if(needs.main && needs.main->IsA(ClassOf<Skeleton>()))
		root.lines = {"size: 180", PlaceholderClips::SkeletonLine(info, guessSprite(info.name, "star"))};
	else
		DrawView(needs, guessSprite, root);

	Text out = "# Made from the description of its component, until somebody draws it.\n" + Quoted(info.name) + ":\n";
	root.Write(out, "  ");
	return out;
}
}
