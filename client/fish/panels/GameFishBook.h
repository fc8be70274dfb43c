#pragma once

#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class UIToggleGroupFnt;

// The fish of the room, one tab per page. The first page has two versions: one for the last room, one for all others.
class GameFishBook : public WindowBase {
public:
	enum Page { COMMON, BONUS };

	// Opens the book on that page, among the views of a table.
	static void OpenAt(Ref<Node> parent, Page page);
	void OnStart() override;

	Ref<UIToggleGroupFnt> group;
	// The pages, one for each tab.
	SharedList<Ref<Node>> elements;
	Ref<Node> frameTran;

private:
	void SelectTab(int index);
	void OnSelectTab(int index, bool isOn);
	// Makes the frame lower where the language is not English.
	void InitFrame();

	// The page that the book opens on.
	Page firstPage = COMMON;
};

// A page of fish, which swim in their cells as they do at the table.
class GameFishBookPage : public Component {
public:
	void OnStart() override;

	Ref<LongList> list;
	SharedList<int> kinds;

private:
	void ShowFish(int i, Ref<Node> row);
	void LetSwim(int kind, Ref<Node> water);
};
}
