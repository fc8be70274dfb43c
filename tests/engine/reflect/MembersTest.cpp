/*
 * Registers a small component for reflection and then reads, writes and calls its members by name.
 * Values travel as variants and are converted to the member's type, so a wrong type shows up as a
 * CastError at run time. Instance members need a living object, static ones just the name of the
 * class.
 */
#include "engine/scene/Component.h"

using namespace std;

namespace {
class Gauge : public Component {
public:
	float GetLevel() const { return level; }
	// The clamp shows that a write by name goes through the setter: 3 is read back as 1.
	void SetLevel(float to) { level = clamp(to, 0.f, 1.f); }
	int Half(int n) { return n / 2; }
	static int64_t Sum(int a, int b) { return int64_t(a) + b; }

	static inline int ticks = 0;
	static constexpr int LIMIT = 7;
	float level = 0.5f;
};
}

REFLECT(Gauge, Component)
{
	PROPERTY(level, GetLevel, SetLevel);
	METHODS(Half);
	// Two methods of one name and as many arguments cannot be told apart.
	AddMethod("Ambiguous", Taking<int>(&Gauge::Half));
	AddMethod("Ambiguous", &Gauge::Half);
	STATICS(ticks, LIMIT, Sum);
}

TEST(Members, AreReadWrittenAndCalledByName)
{
	Ref<Node> node = NewNode("gauge");
	Ref<Gauge> gauge = node->Add<Gauge>();
	SetMember(gauge, "level", 3);
	EXPECT_EQ(GetMember(gauge, "level").As<float>(), 1);
	// An unknown member reads as none and a write to it is ignored, while an unknown method
	// throws.
	EXPECT_TRUE(GetMember(gauge, "colour").IsNone());
	SetMember(gauge, "colour", 3);
	EXPECT_THROW(SetMember(gauge, "level", "high"), CastError);

	EXPECT_EQ(CallMethod(gauge, "Half", {Variant(9)}).As<int>(), 4);
	EXPECT_THROW(CallMethod(gauge, "Ambiguous", {Variant(9)}), KeyError);
	EXPECT_THROW(CallMethod(gauge, "Third", {}), KeyError);

	Text name = Class::Of(*gauge).Name();
	EXPECT_EQ(GetStatic(name, "LIMIT").As<int>(), 7);
	EXPECT_THROW(SetStatic(name, "LIMIT", 8), CastError);
	EXPECT_EQ(CallStatic(name, "Sum", {Variant(2), Variant(3)}).As<int>(), 5);
	SetStatic(name, "ticks", 4);
	EXPECT_EQ(Gauge::ticks, 4);

	// The reference outlives the node, and using it must throw instead of touching freed memory.
	DestroyNow(node);
	EXPECT_THROW(GetMember(gauge, "level"), DestroyedError);
}
