/*
 * Builds a list by putting rows at multiples of one row's size and hiding those outside the
 * viewport. Copy and Load hand each new row to SetItem, which places it and lets SetLength resize
 * the content. SetLength sets a flag, and the next OnLayout uses it to bring the scroll position
 * back into range and to cull. Scrolling culls too, through OnScrollChanged.
 */
#include "UIScrollView.h"

#include "client/View.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
void UIScrollRect::OnStart() { onScroll.AddOnce({this, &UIScrollRect::OnScrollChanged}); }

void UIScrollRect::OnScrollChanged(Vec2)
{
	// The listener goes first, so rows that it adds are culled in the same call.
	if(listener)
		listener();
	Cull();
}

void UIScrollRect::Cull()
{
	if(!scrollView || !content)
		return;

	if(itemSize == Vec2() && scrollView->original)
		itemSize = scrollView->original->WholeSize();

	const Rect visible = VisiblePart();
	const float begin = horizontal ? visible.left : visible.top;
	const float end = horizontal ? visible.right : visible.bottom;
	const float rowLength = horizontal ? itemSize.x : itemSize.y;

	// Row i covers i to i + 1 row lengths. With rows of 100 and a view from 250 to 600, rows 2 to
	// 5 are active. An empty place, such as that of the pattern, is skipped.
	for(int i = 0; i < scrollView->itemCount(); ++i) {
		if(Ref<Node> item = scrollView->GetItem(i))
			item->SetActive((float(i) * rowLength < end) && (float(i + 1) * rowLength > begin));
	}
}

Ref<Node> UIScrollView::Copy(int index)
{
	if(!original)
		return nullptr;
	if(index == 0) {
		original->SetActive(true);
		// With copies in the list, SetItem has already set a length that includes them.
		if(items.size() <= 1)
			SetLength(horizontal ? original->OffsetMax().x : -original->OffsetMin().y);
		return original;
	}
	Ref<Node> row = Instantiate(original, node);
	row->SetActive(true);
	SetItem(index, row);
	return row;
}

Ref<Node> UIScrollView::Load(const Text &bundleName, const Text &templateName, int index)
{
	Ref<Node> row = Asset::LoadPrefab(node, bundleName, templateName);
	// The child count includes the new row, so the first one in an empty node gets index 0.
	if(row)
		SetItem(index < 0 ? node->ChildCount() - 1 : index, row);
	return row;
}

void UIScrollView::Clear(bool clearAll)
{
	const int keptRows = clearAll ? 0 : 1;
	// Rows leave the list at once: Copy counts the children in this same frame.
	while(node->ChildCount() > keptRows) {
		// Going from the end leaves the pattern, child 0, for last. AttachTo is what lowers the
		// child count and so ends the loop.
		Ref<Node> row = node->Child(node->ChildCount() - 1);
		row->SetActive(false);
		row->AttachTo(node->Parent());
		Destroy(row);
	}

	items.resize(min(items.size(), size_t(keptRows)));
	if(clearAll)
		original = nullptr;
	else if(original)
		original->SetActive(false);
	SetLength(0);
}

void UIScrollView::AnimListX(float distance, int showCount)
{
	constexpr float SLIDE_SECONDS = 0.2f;
	constexpr float SECONDS_BETWEEN_ROWS = 0.1f;
	// showCount is the last index that slides: 3 moves rows 0 to 3. All are shifted at once, and
	// row 3 waits 0.3 seconds before it moves back.
	for(int i = 0; i < node->ChildCount() && (showCount < 0 || i <= showCount); ++i) {
		Ref<Node> row = node->Child(i);
		row->localPos.x += distance;
		Tween::MoveX(row, 0, SLIDE_SECONDS)->Delay(float(i) * SECONDS_BETWEEN_ROWS);
	}
}

void UIScrollView::ListenScroll(const Callback<void()> &callback)
{
	if(scrollRect)
		scrollRect->ListenScroll(callback);
}

void UIScrollView::OnCreate()
{
	if(!original && node->ChildCount())
		original = node->Child(0);
}

// Scrolls back when the list has become shorter than the scroll position.
void UIScrollView::OnLayout()
{
	if(!exchange(hasNewLength, false))
		return;
	Ref<ScrollView> area = node->FindAbove<ScrollView>();
	if(!area)
		return;
	const Vec2 position = area->Position();
	area->SetPosition({clamp(position.x, 0.f, 1.f), clamp(position.y, 0.f, 1.f)});
	if(scrollRect)
		scrollRect->Cull();
}

void UIScrollView::OnDestroy()
{
	for(Ref<Node> child : node->Children())
		Tween::Kill(child);
}

void UIScrollView::SetItem(int index, Ref<Node> item)
{
	constexpr int MAX_ROWS = 10'000;
	// Checked before the resize, where a negative index would turn into a huge size.
	if(index < 0 || index >= MAX_ROWS)
		throw RangeError("expected a row of a list, got " + to_string(index));
	if(itemCount() <= index)
		items.resize(size_t(index) + 1);
	items[index] = item;

	Vec2 min = item->OffsetMin();
	Vec2 max = item->OffsetMax();
	Vec2 size = item->size;
	// Expects the item to have the offsets of row 0. For a height of 100 and a top of 0, row 2
	// lies from -300 to -200, and the length becomes 300.
	if(horizontal)
		item->SetOffsets({min.x + size.x * float(index), min.y}, {min.x + size.x * float(index + 1), max.y});
	else
		item->SetOffsets({min.x, max.y - size.y * float(index + 1)}, {max.x, max.y - size.y * float(index)});
	if(index >= node->ChildCount() - 1)
		SetLength(horizontal ? min.x + size.x * float(index + 1) : size.y * float(index + 1) - max.y);
}

// Keeps the scroll position, so that a list does not jump when it is filled anew.
void UIScrollView::SetLength(float length)
{
	// SetOffsets moves the node as well, so its position is put back afterwards.
	const Vec3 position = node->localPos;
	if(horizontal)
		node->SetOffsets({0, 0}, {length, 0});
	else
		node->SetOffsets({0, -length}, {0, 0});
	node->localPos = position;
	hasNewLength = true;
}

REFLECT(UIScrollRect, ScrollView)
{
	FIELDS(scrollView, itemSize);
	METHODS(UpdateSize);
}

REFLECT(UIScrollView, Component)
{
	FIELDS(horizontal, scrollRect);
	METHODS(Copy, Load, Clear, AnimListX, GetItem);
	PROPERTY(itemCount, itemCount);
}
}
