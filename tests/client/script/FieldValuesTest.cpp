/*
 * Sets the fields of many component classes to extreme numbers and checks that the game still runs
 * on in reasonable time. For each pair of field and value a new scene is built, changed, run for
 * some frames and destroyed, so that one value cannot disturb the next. The fields come from the
 * class descriptions, so a new field of a listed class is tried without a change here.
 */
#include "tests/stage/StageFixture.h"

using namespace std;

namespace {
// The least, the greatest and the impossible values of a field; none for fields without numbers.
vector<Variant> ExtremeValues(const ValueKind &kind)
{
	constexpr float NOT_A_NUMBER = numeric_limits<float>::quiet_NaN();
	constexpr float ENDLESS = numeric_limits<float>::infinity();
	switch(kind.tag) {
		case ValueKind::INTEGER: return {INT_MIN, -1, 0, 1'000'000'000, INT_MAX};
		// 1e38 is still finite, as a float reaches about 3.4e38, but four times as much is
		// infinite. It gets past a check for infinity and overflows later.
		case ValueKind::REAL: return {-1.f, 0.f, 1e9f, 1e38f, ENDLESS, NOT_A_NUMBER};
		case ValueKind::VEC2: return {Vec2{-1, -1}, Vec2{}, Vec2{1e38f, -1e38f}, Vec2{ENDLESS, -ENDLESS}, Vec2{NOT_A_NUMBER, NOT_A_NUMBER}};
		case ValueKind::VEC3:
			return {Vec3{}, Vec3{1e38f, -1e38f, 1}, Vec3{ENDLESS, -ENDLESS, 1}, Vec3{NOT_A_NUMBER, NOT_A_NUMBER, NOT_A_NUMBER}};
		default: return {};
	}
}

struct TestedClass {
	const char *name;
	// A node that has such a component, and whatever it needs.
	const char *yaml;
};

// The name must be known to Class::ByName, or the test stops there. The yaml becomes part of a
// node of size 50.
constexpr TestedClass CLASSES[] = {
	{"Animator", "Animator: { a: { loop: true, alpha: { 0: 1, 0.01: 0 } } }"},
	{"Skeleton", "Skeleton: { start: a, clips: { a: { loop: true, alpha: { 0: 1, 0.01: 0 } } } }"},
	{"ParticleSystem", "ParticleSystem: { sprite: star, emissionRate: 10, life: [1, 2], particleSize: [10, 20] }"},
	{"Label", "Label: some words"},
	{"WorldLabel", "WorldLabel: some words"},
	{"Image", "Image: white"},
	{"SpriteRenderer", "SpriteRenderer: white"},
	{"Trail", "Trail: { sprite: white, width: 5, life: 1 }"},
	{"AudioSource", "AudioSource"},
	{"Grid", "Grid: { cellSize: [10, 10] }, /a: { size: 10 }"},
	{"Row", "Row, /a: { size: 10 }"},
	{"Column", "Column, /a: { size: 10 }"},
	{"SizeFitter", "SizeFitter, Label: words"},
	{"LayoutElement", "LayoutElement"},
	{"CanvasGroup", "CanvasGroup, Image: white"},
	{"Canvas", "Canvas, Image: white"},
	{"Slider", "Slider: { fill: a }, /a: { Image: white }"},
	{"InputField", "InputField: { label: a }, /a: { Label: b }"},
	{"Dissolve", "Dissolve, Image: white"},
	{"Shadow", "Shadow, Image: white"},
	{"LongList", "ScrollView: { content: list }, /list: { LongList, size: [50, 0], /row: { size: 10 } }"},
	{"Node", "Image: white"},
	{"Camera", "Camera"},
};
}

struct FieldValuesTest : StageFixture {
	// The component of that class, or the node itself.
	static Variant FindTarget(Ref<Node> node, const Class &type)
	{
		// The list sits in a child, where the search through the node's own components would miss
		// it. It is filled with ten rows first, so that there is something to lay out.
		if(Ref<LongList> list = node->FindFirst<LongList>()) {
			list->Fill(10, {list.Get(), [](int, Ref<Node>) {}});
			return list;
		}
		for(Ref<Component> component : node->GetAll<Component>()) {
			if(Class::Of(*component).IsA(type))
				return component;
		}
		// Reached for the entry "Node", which is no component.
		return node;
	}

	// Sets the field of a new node, and lets the game run on.
	void TryValue(const TestedClass &tested, const Text &field, const Variant &value)
	{
		const clock_t start = clock();
		scene = stage.Show("  /x: { size: 50, " + Text(tested.yaml) + " }\n");
		const Variant target = FindTarget(scene->Find("x"), *Class::ByName(tested.name));
		RunGuarded("value", [&] { SetMember(target, field, value); });
		// A frame is longer than the looped clips of 0.01 seconds above, so at normal speed they
		// wrap around within a single frame.
		for(int frame = 0; frame < 3; ++frame)
			App::RunFrame(0.016f);
		DestroyNow(scene);
		// clock() counts processor time, and building and destroying the scene are included.
		EXPECT_LT(clock() - start, CLOCKS_PER_SEC) << "this value takes more than a second";
	}
};

// Templates and scripts may set fields to any number.
TEST_F(FieldValuesTest, AnyNumberIsBorne)
{
	for(const TestedClass &tested : CLASSES) {
		const Class *type = Class::ByName(tested.name);
		ASSERT_TRUE(type) << tested.name;
		for(const Field *field : type->Fields()) {
			// Fields without numbers give an empty list and are passed over.
			for(const Variant &value : ExtremeValues(*field->kind)) {
				SCOPED_TRACE(type->Name() + "." + field->name + " = " + value.ToText());
				TryValue(tested, field->name, value);
			}
		}
	}
}
