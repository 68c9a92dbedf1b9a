/*
 * Checks scripts from syntax tree to result, and syntax trees on their own. Run writes a tree to
 * bytes, reads it back through the registry and evaluates it, so one case covers the writer, the
 * reader and the running node. The fixture shares a queue of random samples, a resolver that
 * offers them and a log script that counts its calls. Tests that go through InvokeScript directly
 * have to fill the queue themselves. The ScriptSyntax tests need no registry and compare bytes,
 * plain values and error text.
 */
#include <gtest/gtest.h>
#include <algorithm>
#include "velmora/scripts/registry.h"
#include "velmora/scripts/syntax.h"
#include "velmora/test_ports.h"

using namespace Velmora;
using namespace Velmora::Script;

/// Of the sanitizers' runtime; missing in other builds.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t), void (*)(const volatile void*))
    __attribute__((weak));

namespace {

// It stands outside the test because the allocation hooks are plain function pointers, and a
// lambda that captures cannot become one.
size_t largestAllocation = 0;

struct ScriptTest : testing::Test {
    Registry registry;
    TestRandom random;
    Resolver resolver;
    std::vector<Result> log;
    ScriptTest() {
        resolver.Register<IQXRandom>(random);
        // Yields how often it has run, this time included: 1 on an empty log, then 2. The result
        // thus shows that it ran as well as when.
        registry.AddFunc("log", [this](const Context&) { return log.emplace_back(Fixed(int(log.size()) + 1)); });
    }
    /// Every run draws all of its samples and no more.
    Result Run(const Syntax::Node& tree, std::initializer_list<int32_t> samples = {}) {
        SkarnWriteStream bytes;
        tree->Write(bytes);
        SkarnReadStream in(bytes.span());
        const NodePtr node = registry.ReadNode(in);
        // Catches a reader that takes fewer bytes than the writer made.
        EXPECT_EQ(in.Left(), 0u);
        random.next = samples;
        const Result result = node->Eval({resolver, {}, {}});
        EXPECT_TRUE(random.next.empty());
        return result;
    }
};

using namespace Syntax;

TEST_F(ScriptTest, NodesYieldWhatTheyPromise) {
    const Node call = Invoke("log");
    // Float(1.239, -3) has to come back as 1.24, so the last digit is rounded. A count of 2.7 is
    // cut to two rounds, and -1 gives none. A choice whose weights are all zero yields 0 and runs
    // neither script.
    const struct {
        Node tree;
        double result;
        size_t calls;
    } cases[] = {
        {Void(), 0, 0},
        {Int(-7), -7, 0},
        {Float(1.239, -3), 1.24, 0},
        {Serial({}), 0, 0},
        {Serial({call, Int(2)}), 2, 1},
        {Condition(Float(0.5, -1), call, Int(5)), 1, 1},
        {Condition(Void(), call, Int(5)), 5, 0},
        {Repeat(Float(2.7, -1), call), 0, 2},
        {Repeat(Int(-1), call), 0, 0},
        {Choose({Int(0), Void()}, {call, call}), 0, 0},
    };
    for (const auto& [tree, result, calls] : cases) {
        // The log script's result depends on the log's size: with the entry of the case before it,
        // the first condition would yield 2 instead of 1.
        log.clear();
        EXPECT_EQ(Run(tree), Fixed(result));
        EXPECT_EQ(log.size(), calls) << "for the result " << result;
    }
}

TEST_F(ScriptTest, WhileAsksBeforeEachRound) {
    // The condition yields 3, 2, 1 and then 0, so it is asked four times for three rounds.
    int left = 3;
    registry.AddFunc("countdown", [&](const Context&) { return Fixed(left--); });
    Run(While(Invoke("countdown"), Invoke("log")));
    EXPECT_EQ(log.size(), 3u);
}

TEST_F(ScriptTest, DrawsAreOneSampleEach) {
    // The bounds are cut to 1 and 3, both included, which leaves three values. Sample 3 has the
    // remainder 0 and gives 1; sample 5 has the remainder 2 and gives 3.
    const Node range = Range(Float(1.9, -1), Float(3.9, -1));
    EXPECT_EQ(Run(range, {3}), Fixed(1));
    EXPECT_EQ(Run(range, {5}), Fixed(3));
    // Only one result is possible, yet the sample has to be drawn, or Run finds it left in the
    // queue.
    EXPECT_EQ(Run(Range(Int(3), Int(3)), {99}), Fixed(3));

    // 25.5 percent is 2550 hundredths of a percent: sample 2549 lies below that and succeeds, 2550
    // does not.
    EXPECT_TRUE(IsTrue(Run(Chance(Float(25.5, -1)), {2549})));
    EXPECT_FALSE(IsTrue(Run(Chance(Float(25.5, -1)), {2550})));
    EXPECT_FALSE(IsTrue(Run(Chance(Int(0)), {0})));

    const Node choose = Choose({Int(1), Int(3)}, {Int(10), Int(20)});
    // Weights 1 and 3 count as 100 and 300, 400 together. Remainders 0 to 100 pick the first
    // script and 101 to 399 the second; 400 wraps around to 0.
    for (const auto& [sample, result] : {std::pair(0, 10), {100, 10}, {101, 20}, {399, 20}, {400, 10}})
        EXPECT_EQ(Run(choose, {sample}), Fixed(result)) << sample;
    EXPECT_EQ(Run(Choose({Int(0), Int(5)}, {Int(10), Int(20)}), {500}), Fixed(10)) << "the residue 0 is the first one's";
}

TEST_F(ScriptTest, AWeightMayRunTheSameChoice) {
    bool isInside = false;
    registry.AddFunc("weight", [&](const Context& context) {
        // Ends the recursion: the choice that runs within the weight gets 9 here and does not
        // start a third one.
        if (isInside) return Fixed(9);
        isInside = true;
        registry.InvokeScript("choice", context);
        isInside = false;
        return Fixed(1);
    });
    registry.Load(WriteFile({{"choice", Choose({Int(3), Invoke("weight")}, {Int(10), Int(20)})}}));
    // In each run the inner choice draws first, since the outer one is still collecting its
    // weights. So the inner choices take the zeros and the outer ones 350 and 399. The outer
    // weights are 3 and 1, and both samples lie above 300, which means the second script.
    random.next = {0, 350, 0, 399};
    registry.InvokeScript("choice", {resolver, {}, {}});
    EXPECT_EQ(registry.InvokeScript("choice", {resolver, {}, {}}), Fixed(20));
}

TEST_F(ScriptTest, ScriptsCallOneAnotherWithinALimit) {
    // Names are looked up when a call runs, not while loading: "early" may call a script that
    // stands after it, and "lost" loads although its target does not exist.
    registry.Load(WriteFile({{"early", Serial({Invoke("late"), Int(1)})},
                             {"late", Invoke("log")},
                             {"endless", Invoke("endless")},
                             {"lost", Invoke("nowhere")}}));
    const Context context{resolver, {}, {}};
    EXPECT_EQ(registry.InvokeScript("early", context), Fixed(1));
    EXPECT_EQ(log.size(), 1u);
    EXPECT_EQ(registry.TryInvokeScript("nowhere", context), std::nullopt);
    EXPECT_THROW(registry.InvokeScript("endless", context), InvalidOperationError);
    try {
        registry.InvokeScript("lost", context);
        FAIL();
    } catch (const KeyNotFoundError& error) {
        EXPECT_STREQ(error.what(), "No script with name nowhere");
    }
}

TEST_F(ScriptTest, ContextFindsTargetsAndServices) {
    // A Ref keeps only the address, so these variables have to outlive the context and the uses of
    // the resolver's target.
    int owner = 1, guest = 2;
    std::string other = "other";
    resolver.RegisterTarget(Target(7), guest);
    const Context context{resolver, owner, other};
    EXPECT_EQ(context.GetTarget(Target::Owner).As<int>(), &owner);
    EXPECT_EQ(context.GetTarget(Target::Other).As<std::string>(), &other);
    EXPECT_EQ(context.GetTarget(Target::Other).As<int>(), nullptr);
    EXPECT_EQ(context.GetTarget(Target(7)).As<int>(), &guest);
    EXPECT_FALSE(context.GetTarget(Target(8)));
    try {
        context.Get<Registry>();
        FAIL();
    } catch (const KeyNotFoundError& error) {
        EXPECT_STREQ(error.what(), "Cannor resolve Registry");
    }
}

TEST_F(ScriptTest, HostileFilesEndInAnError) {
    const auto nested = [](size_t depth) {
        // One script named "a": each pair 5, 1 is a Serial with one child, and the closing 0 is a
        // Void. Depth 3 gives 5, 1, 5, 1, 0, which is two lists and the Void, three nodes in all.
        std::vector<uint8_t> bytes{1, 1, 'a'};
        for (; depth > 1; --depth) bytes.insert(bytes.end(), {5, 1});
        bytes.push_back(0);
        return bytes;
    };
    Registry().Load(nested(Registry::MaxDepth));
    EXPECT_THROW(Registry().Load(nested(Registry::MaxDepth + 1)), ParseError);
    EXPECT_THROW(Registry().Load(nested(100'000)), ParseError);

    // The first claims 4,294,967,295 children but holds one. The second claims two pairs, which
    // takes four nodes, and has three.
    const std::vector<uint8_t> hugeSerial{1, 1, 'a', 5, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 0}, hugeChoose{1, 1, 'a', 23, 2, 0, 0, 0};
    EXPECT_THROW(Registry().Load(hugeSerial), OutOfRangeError);
    EXPECT_THROW(Registry().Load(hugeChoose), OutOfRangeError);

    std::vector<uint8_t> claims{1, 1, 'a', 5, 0x80, 0x89, 0x7A, 5, 0x80, 0x89, 0x7A, 99};  // two lists of two million nodes
    // The zeros make the data longer than the two million nodes claimed, so comparing the count
    // with the bytes left would not refuse it. The error has to come from the unknown code 99 in
    // the inner list.
    claims.resize(2'100'000);
    // Installed after the claims buffer is made, whose own 2,100,000 bytes would break the limit
    // below. Room reserved for two million node pointers would break it as well.
    if (__sanitizer_install_malloc_and_free_hooks)
        __sanitizer_install_malloc_and_free_hooks(
            [](const volatile void*, size_t size) { largestAllocation = std::max(largestAllocation, size); }, [](const volatile void*) {});
    EXPECT_THROW(Registry().Load(claims), KeyNotFoundError);
    EXPECT_LT(largestAllocation, 100'000u);

    // Two scripts named "a": the first is Int 5, the second a Void, which is read in full before
    // its name is refused.
    const std::vector<uint8_t> twice{2, 1, 'a', 1, 5, 1, 'a', 0}, unknown{1, 1, 'a', 99};
    EXPECT_THROW(registry.Load(twice), DuplicateKeyError);
    EXPECT_EQ(registry.InvokeScript("a", {resolver, {}, {}}), Fixed(5)) << "what stood before the error stays";
    EXPECT_THROW(Registry().Load(unknown), KeyNotFoundError);
}

TEST(ScriptSyntax, SimplifiesWithoutChangingWhatHappens) {
    const Node a = Invoke("a"), b = Invoke("b");
    const struct {
        Node tree;
        Node simple;
    } cases[] = {
        {Serial({Int(0), Int(5)}), Int(5)},
        {Serial({Float(0, 0), Void()}), Void()},
        {Condition(Int(0), a, Serial({b})), b},
        {While(Int(0), a), Void()},
        {Repeat(Int(1), Serial({a})), a},
        {Range(Int(3), Int(3)), Int(3)},
        {Range(Int(0), Int(0)), Void()},
        {Range(Int(0), Int(3)), Range(Void(), Int(3))},
        {Chance(Int(0)), Chance(Void())},  // it still draws
        {Chance(Void()), Void()},
        {Choose({Int(0), Int(0)}, {a, b}), Void()},
        {Choose({Int(0), Int(2)}, {a, Serial({b})}), b},
    };
    // Nodes are shared pointers and compare by identity, so two separate Int(5) would differ.
    // Their bytes show whether the trees are alike.
    const auto bytes = [](const Node& node) {
        SkarnWriteStream stream;
        node->Write(stream);
        return stream.ToArray();
    };
    for (const auto& [tree, simple] : cases) EXPECT_EQ(bytes(tree->Optimize()), bytes(simple));
}

TEST(ScriptSyntax, ShowsItselfAsAPlainValue) {
    // Halves round to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. The void "then" part
    // has no entry in the expected dictionary.
    const Node tree = Serial({Condition(Int(1), Void(), Invoke("a")), Choose({Int(2)}, {Float(2.5, 0)}), Float(3.5, 0)});
    const Value expected = List{Dict{{"type", "condition"}, {"cond", 1}, {"else", "a"}},
                                Dict{{"type", "choose"}, {"weights", List{Dict{{"weight", 2}, {"script", 2.0}}}}}, 4.0};
    EXPECT_EQ(tree->Serialize(), expected);
    EXPECT_THROW(
        {
            try {
                Choose({Int(1), Int(1)}, {Void(), Void(), Void()});
            } catch (const ArgumentError& error) {
                EXPECT_STREQ(error.what(), "Weights count 2 does not equal scripts count 3");
                // Passed on so that the EXPECT_THROW around it sees the error too.
                throw;
            }
        },
        ArgumentError);
}

}  // namespace
