#include <gtest/gtest.h>
#include "velmora/errors.h"
#include "velmora/helpers/dict_getters.h"
#include "velmora/helpers/text_case.h"

namespace Velmora {
namespace {

TEST(DictGetters, ValuesAreConverted) {
    const Dict node = {{"none", nullptr}, {"yes", true},      {"five", 5},      {"minus", -1},    {"half", 2.5},        {"odd", 3.5},
                       {"cents", 0.29},   {"big", 1LL << 40}, {"text", "+42 "}, {"word", "tRUE"}, {"list", List{1, 2}}, {"huge", 1e30}};
    EXPECT_EQ(GetIntOrDefault(node, "half"), 2);
    EXPECT_EQ(GetIntOrDefault(node, "odd"), 4);
    EXPECT_EQ(GetIntOrDefault(node, "minus"), -1);
    EXPECT_EQ(GetUIntOrDefault(node, "text"), 42u);
    EXPECT_EQ(GetByteOrDefault(node, "yes"), 1);
    EXPECT_EQ(GetUShortOrDefault(node, "none", 7), 7);
    EXPECT_EQ(GetUShortOrDefault(node, "absent", 7), 7);
    EXPECT_EQ(GetLong(node, "big"), 1LL << 40);
    EXPECT_EQ(GetLong(node, "none"), std::nullopt);
    EXPECT_EQ(GetFixedOrDefault(node, "cents"), Fixed::FromRaw(29));
    EXPECT_EQ(GetFixedOrDefault(node, "five"), Fixed(5));
    EXPECT_EQ(GetFixedOrDefault(node, "absent", Fixed::One), Fixed::One);
    EXPECT_EQ(GetFloatOrDefault(node, "half"), 2.5f);
    EXPECT_TRUE(GetBoolOrDefault(node, "word"));
    EXPECT_TRUE(GetBoolOrDefault(node, "cents"));
    EXPECT_EQ(GetStringOrDefault(node, "five"), "5");
    EXPECT_EQ(GetStringOrDefault(node, "half"), "2.5");
    EXPECT_EQ(GetStringOrDefault(node, "absent", "x"), "x");

    EXPECT_THROW(GetUIntOrDefault(node, "minus"), OverflowError);
    EXPECT_THROW(GetIntOrDefault(node, "big"), OverflowError);
    EXPECT_THROW(GetLong(node, "huge"), OverflowError);
    EXPECT_THROW(GetIntOrDefault(node, "word"), FormatError);
    EXPECT_THROW(GetBoolOrDefault(node, "text"), FormatError);
    EXPECT_THROW(GetIntOrDefault(node, "list"), InvalidCastError);
}

TEST(DictGetters, DatesAndGuids) {
    const Dict node = {{"day", 86400000}, {"never", INT64_MAX}, {"id", "yyyyyyyyyyyyyyyyyyyyyyyyyy"}, {"empty", ""}, {"bad", "yy"}};
    EXPECT_EQ(GetDateTimeOrDefault(node, "day").ms, 86400000);
    EXPECT_EQ(GetDateTimeOrDefault(node, "absent").ms, DateTime::NoDateMs);
    EXPECT_THROW(GetDateTime(node, "never"), OutOfRangeError);
    for (const char* key : {"id", "empty", "day", "absent"}) EXPECT_EQ(GetGuidOrDefault(node, key), Guid());
    EXPECT_THROW(GetGuidOrDefault(node, "bad"), ArgumentError);
}

TEST(DictGetters, NodesAndLists) {
    const Dict node = {{"node", Dict{{"a", 1}}},
                       {"list", List{1, "2", nullptr, 0.29}},
                       {"one", 1},
                       {"json", R"({"a":1})"},
                       {"array", "[1]"},
                       {"junk", "{"}};
    EXPECT_EQ(GetNodeOrDefault(node, "node"), (Dict{{"a", 1}}));
    EXPECT_TRUE(GetNodeOrDefault(node, "one").empty());
    EXPECT_EQ(GetNodeOrNull(node, "list"), nullptr);
    EXPECT_EQ(GetNodeListOrNull(node, "node"), nullptr);
    EXPECT_EQ(GetUIntList(node, "list"), (std::vector<uint32_t>{1, 2, 0, 0}));
    EXPECT_TRUE(GetUIntList(node, "one").empty());
    EXPECT_EQ(GetStringList(node, "list"), (std::vector<std::string>{"1", "2", "", "0.29"}));
    EXPECT_EQ(GetFixedList(Dict{{"list", List{0.29, 1234567.89}}}, "list"), (std::vector<Fixed>{0.29, 1234567.87}));

    EXPECT_EQ(GetJsonOrDefault(node, "json"), (Dict{{"a", 1}}));
    for (const char* key : {"junk", "node", "absent"}) EXPECT_TRUE(GetJsonOrDefault(node, key).empty());
    EXPECT_THROW(GetJsonOrDefault(node, "array"), InvalidCastError);
}

TEST(TextCase, WordsGetTheirCapitals) {
    for (auto [text, capital] :
         {std::pair{"hELLO", "Hello"}, {"NPC", "NPC"}, {"en", "En"}, {"don't stop, 2day", "Don't Stop, 2Day"}, {"", ""}})
        EXPECT_EQ(ToCapital(text), capital);
    for (auto [text, camel] : {std::pair{"room_id", "RoomId"}, {"move_to__field_", "MoveToField"}}) EXPECT_EQ(ToCamel(text), camel);
}

}  // namespace
}  // namespace Velmora
