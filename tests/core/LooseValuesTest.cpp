/*
 * Checks lenient reading of loosely typed data: JSON getters, value conversion, and member access
 * by name or dotted path. The JSON getters tell an absent key, which yields the default, from an
 * unusable value, which throws. Conversion hands back the raw value when it doesn't fit, while the
 * getting form throws. Member access relies on the names a type registers in its Describe
 * function.
 */
#include "core/values/EnumExtension.h"
#include "core/values/JsonExtensions.h"
#include "core/values/ObjectExtension.h"
#include "engine/base/Json.h"
#include "support/Testing.h"

namespace {

using namespace Zelkin;
using engine::Value;
using testing::StrEq;
using testing::ThrowsMessage;

TEST(JsonGetters, AMissingKeyIsNoErrorButAWrongValueIs) {
    using namespace JsonExtensions;
    auto json = engine::ParseJson(R"({"n":1, "text":" 7 ", "half":2.5, "big":3000000000, "null":null, "yes":true,
                                      "no":"fALSE", "rows":[{"n":2}], "mixed":[{}, 1]})")
                    .AsDict();
    EXPECT_EQ(GetInt(json, "text"), 7);
    EXPECT_EQ(GetInt(json, "missing", 4), 4);
    // A fraction, a number above the int limit of 2147483647, null and a boolean are refused
    // rather than rounded, cut or counted as 0 or 1.
    for (const char* key : {"half", "big", "null", "yes"}) EXPECT_THROW(GetInt(json, key), engine::FormatError) << key;
    EXPECT_TRUE(GetBool(json, "yes"));
    EXPECT_FALSE(GetBool(json, "no", true));
    EXPECT_THROW(GetBool(json, "n"), engine::FormatError);
    EXPECT_EQ(GetString(json, "yes"), "True");
    EXPECT_THROW(GetString(json, "null"), engine::FormatError);
    EXPECT_EQ(GetInt(GetDictionaryList(json, "rows").at(0), "n"), 2);
    EXPECT_TRUE(GetDictionaryList(json, "missing").empty());
    EXPECT_THROW(GetDictionaryList(json, "mixed"), engine::FormatError);
}

TEST(LooseConversion, ConvertsWhatFitsAndLeavesTheRest) {
    using namespace ReflectionUtil;
    // A value that can't become an int comes back unchanged, as with "x", "2.5" and 1e10. Halves
    // go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
    const std::pair<Value, Value> toInt[] = {{nullptr, 0}, {"12", 12},     {"x", "x"},   {2.5, 2},      {3.5f, 4},
                                             {true, 1},    {"2.5", "2.5"}, {1e10, 1e10}, {1e300, 1e300}};
    for (const auto& [raw, converted] : toInt) EXPECT_EQ(ConvertValue<int>(raw), converted) << raw.AsText();
    EXPECT_TRUE(GetValue<bool>(-3));
    EXPECT_EQ(GetValue<float>("1.5"), 1.5f);
    EXPECT_EQ(GetValue<std::string>(12), "12");
    // Big integers become suffix text, not plain digits: 1,234,567 is rounded to 1,235 thousands.
    EXPECT_EQ(GetValue<std::string>(BigInteger(1234567)), "1,235M");
    EXPECT_FALSE(TryConvertValue<std::uint8_t>(256));
    EXPECT_THAT([] { GetValue<int>("x"); },
                ThrowsMessage<InvalidCastException>(StrEq("Can't cast value 'x' to type 'int'")));
}

struct Trailer {
    // Registers load and next as fields but label as an operation, which decides whether the field
    // or the property lookup finds them.
    static void Describe(auto& d) {
        d.Field("load", &Trailer::load);
        d.Field("next", &Trailer::next);
        d.Operation("label", &Trailer::label);
    }
    std::string label() const { return std::to_string(load) + " t"; }

    int load = 0;
    std::shared_ptr<Trailer> next;
};

TEST(MemberAccess, ItsErrorsCanKeepTheirCause) {
    const PropertyOrFieldNotFoundException error("no 'speed'", std::make_exception_ptr(std::range_error("")));
    EXPECT_STREQ(error.what(), "no 'speed'");
    EXPECT_THROW(std::rethrow_exception(error.innerException), std::range_error);
}

TEST(MemberAccess, FindsFieldsAndPropertiesAlongAPath) {
    using namespace ObjectExtension;
    const Trailer first{1, std::make_shared<Trailer>(Trailer{2})};
    EXPECT_EQ(GetField<int>(first, "load"), 1);
    EXPECT_EQ(GetField<Value>(first, "load"), 1);
    // The path follows the pointer in next and then calls label on the second trailer, whose load
    // is 2.
    EXPECT_EQ(GetNestedObject<std::string>(first, "next.label"), "2 t");
    EXPECT_THROW(GetField<std::string>(first, "label"), FieldNotFoundException);
    EXPECT_THROW(GetProperty<int>(first, "load"), PropertyNotFoundException);
    // Reading a field doesn't convert numbers: an int is refused as a float, though the generic
    // Value above accepts it.
    EXPECT_THROW(GetField<float>(first, "load"), InvalidCastException);
    EXPECT_THROW(GetNestedObject<int>(first, "next.next.load"), engine::MissingObject);
    EXPECT_THAT([&] { GetNestedObject<int>(first, "next.x"); },
                ThrowsMessage<PropertyOrFieldNotFoundException>(
                    StrEq("Couldn't find a filed nor a property with the name of 'x' inside of the object 'Trailer'")));
}

enum class Flags { none, first, second };

TEST(EnumExtension, AFlagIsSetOnce) {
    const Flags both = EnumExtension::SetFlag(Flags::first, Flags::second);
    // The values are 1 and 2, so both flags make 3. Setting the second again must leave 3, which
    // plain addition would not.
    EXPECT_EQ(static_cast<int>(both), 3);
    EXPECT_EQ(EnumExtension::SetFlag(both, Flags::second), both);
}

NAMED_ENUM(Lamp, red, green, blue = 4);

TEST(EnumWrapper, AMemberBeyondTheCountHasNoSlot) {
    EnumWrapper<Lamp, int> table;
    table[Lamp::green] = 3;
    EXPECT_EQ(table[Lamp::red], 0);
    EXPECT_EQ(table[Lamp::green], 3);
    // Three members give slots 0 to 2. Green is 1 and fits, but blue has the value 4.
    EXPECT_THROW(table[Lamp::blue], std::out_of_range);
}

}  // namespace
