// Lists whose rows are copies of one row in the template. Where the server sends the number of rows, a LongList is cheaper: it creates
// only the visible rows.
//
//     list->Clear(false);
//     for(int i = 0; i < tasks.Size(); ++i)
//         list->Copy(i)->Get<TaskRow>()->Show(tasks.At(i));
#pragma once

#include "engine/ui/ScrollView.h"

namespace Rivu {
class UIScrollView;

// A scroll area that hides the rows outside the viewport.
class UIScrollRect : public ScrollView {
public:
	void OnStart() override;
	void ListenScroll(const Callback<void()> &callback) { listener = callback; }
	// Scripts call this after a change of the area's size, which Cull measures by itself.
	void UpdateSize() {}
	void OnDestroy() override { listener = nullptr; }
	void OnScrollChanged(Vec2);
	void Cull();

	Ref<UIScrollView> scrollView;
	// The size of one row; by default that of the pattern.
	Vec2 itemSize;

private:
	Callback<void()> listener;
};

// Belongs to the content of a scroll area, whose first child is both the pattern and the first row.
class UIScrollView : public Component {
public:
	// Row 0 is the pattern itself, all others are new copies. Null without a pattern.
	Ref<Node> Copy(int index);
	// Adds a template as a row; -1 appends it.
	Ref<Node> Load(const Text &bundleName, const Text &templateName, int index);
	void Clear(bool clearAll);
	// Slides the first rows in from that distance, one after the other; -1 slides all.
	void AnimListX(float distance, int showCount);
	void ListenScroll(const Callback<void()> &callback);

	// One more than the last index of a copy. The pattern is no item: a list of one row has none, and GetItem(0) is null.
	int itemCount() const { return int(items.size()); }
	Ref<Node> GetItem(int index) const { return index >= 0 && index < itemCount() ? items[index] : nullptr; }

	void OnCreate() override;
	void OnLayout() override;
	void OnDestroy() override;

	bool horizontal = false;
	Ref<UIScrollRect> scrollRect;
	Ref<Node> original;

private:
	void SetItem(int index, Ref<Node> item);
	void SetLength(float length);

	// The copies by their index. The first place stays empty, as row 0 is the pattern.
	std::vector<Ref<Node>> items;
	bool hasNewLength = false;
};
}
