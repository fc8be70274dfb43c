// Lists whose rows are copies of one that the template has. Where a server says how many there are, a
// LongList costs less: it has no more rows than can be seen.
//
//     list->Clear(false);
//     for(int i = 0; i < tasks.Size(); ++i)
//         list->Copy(i)->Get<TaskRow>()->Show(tasks.At(i));
#pragma once

#include "ScrollView.h"

namespace Rivu {
class UIScrollView;

// A scroll area that hides the rows which are out of sight.
class UIScrollRect : public ScrollView {
public:
	void OnStart() override;
	void ListenScroll(const Callback<void()> &cb) { listener = cb; }
	void UpdateSize() { size = node->Size(); }
	void OnDestroy() override { listener = nullptr; }
	void OnScrollChanged(Vec2);
	void Cull();

	Ref<UIScrollView> scrollView;
	// Of one row; that of the list's first one, unless it is told.
	Vec2 itemSize;
	Vec2 size;

private:
	Callback<void()> listener;
};

// On the content of a scroll area; its first child is the pattern of all rows, and the first row.
class UIScrollView : public Component {
public:
	// The row in that place, none when there is no pattern.
	Ref<Node> Copy(int index);
	// A template as a row; -1 is behind the last one.
	Ref<Node> Load(const Text &bundleName, const Text &templateName, int index);
	void Clear(bool clearAll);
	// Lets the first rows slide in from that far away, one after the other; -1 stands for all.
	void AnimListX(float dist, int showCount);
	void ListenScroll(const Callback<void()> &cb);

	int itemCount() const { return int(items.size()); }
	Ref<Node> GetItem(int index) const { return index >= 0 && index < itemCount() ? items[size_t(index)] : nullptr; }

	void OnCreate() override;
	void OnLayout() override;
	void OnDestroy() override;

	bool horizontal = false;
	Ref<UIScrollRect> scrollRect;
	Ref<Node> original;

private:
	void SetItem(int index, Ref<Node> item);
	void Stretch(float length);

	// The pattern itself is not among them.
	std::vector<Ref<Node>> items;
	bool isNew = false;
};
}
