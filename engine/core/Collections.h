// Containers built on List and Map. They, too, are shared by their holders and check every access.
#pragma once

#include "Map.h"

namespace Engine {
// Each item once, in the order of insertion.
template <class T> class Set {
public:
	Set() = default;
	Set(std::nullptr_t) : items(nullptr) {}

	Set(std::initializer_list<T> all)
	{
		for(const T &item : all)
			Add(item);
	}

	// Returns whether the item is new.
	bool Add(const T &item)
	{
		const bool isNew = !items.Has(item);
		items.Set(item, true);
		return isNew;
	}

	bool Has(const T &item) const { return items.Has(item); }
	bool Remove(const T &item) { return items.Remove(item); }
	void Clear() { items.Clear(); }
	int Size() const { return items.Size(); }
	explicit operator bool() const { return bool(items); }
	auto begin() const { return items.Keys().begin(); }
	std::nullptr_t end() const { return nullptr; }

private:
	Map<T, bool> items;
};

// First in, first out.
template <class T> class Queue {
public:
	void Push(T item) { items.Add(std::move(item)); }
	const T &First() const { return items.At(0); }

	T Pop()
	{
		T item = First();
		items.RemoveAt(0);
		return item;
	}

	void Clear() { items.Clear(); }
	int Size() const { return items.Size(); }

private:
	List<T> items;
};

// Last in, first out.
template <class T> class Stack {
public:
	void Push(T item) { items.Add(std::move(item)); }
	const T &Top() const { return items.At(Size() - 1); }

	T Pop()
	{
		T item = Top();
		items.RemoveAt(Size() - 1);
		return item;
	}

	void Clear() { items.Clear(); }
	int Size() const { return items.Size(); }

private:
	List<T> items;
};

// An array of fixed size.
template <class T> class Array {
	struct Body : Shared {
		explicit Body(int size) : items(size_t(std::max(size, 0))) {}
		std::vector<T> items;
	};

public:
	Array(std::nullptr_t = nullptr) {}
	explicit Array(int size) : body(New<Body>(size)) {}
	Array(std::initializer_list<T> items) : Array(int(items.size())) { std::ranges::copy(items, body->items.begin()); }

	T &At(int i) const
	{
		if(i < 0 || i >= Size())
			ThrowOutside(i, Size());
		return body->items[size_t(i)];
	}

	int Size() const { return int(body->items.size()); }
	explicit operator bool() const { return bool(body); }
	bool operator==(const Array &other) const { return body == other.body; }
	auto begin() const { return body->items.begin(); }
	auto end() const { return body->items.end(); }

private:
	Obj<Body> body;
};
}
