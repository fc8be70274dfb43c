/*
 * Checks the JSON helpers on missing and empty values. IsNull holds for a missing key and for an
 * empty list or object, but not for a literal null or an empty text.
 */
#include "client/spare/JObjectEx.h"

using namespace std;
using namespace Rivu;

TEST(JObjectEx, TellsWhatIsMissing)
{
	using namespace Ex::JObjectEx;
	Json found = Json::Parse(R"({"none": null, "text": "", "list": [], "object": {}, "number": 5})");
	EXPECT_TRUE(HasKey(found, "none"));
	EXPECT_FALSE(HasKey(found, "other"));
	for(auto [key, isNull] : {pair{"other", true}, {"none", false}, {"text", false}, {"list", true}, {"object", true}, {"number", false}})
		EXPECT_EQ(IsNull(found.At(key)), isNull) << key;
	EXPECT_THROW(AsJObject(found.At("list")), CastError);
	EXPECT_EQ(AsString(found.At("number")), "5");
}
