#include "velmora/tasks/async.h"

#include <gtest/gtest.h>

#include <functional>
#include <optional>
#include <thread>

#include "velmora/errors.h"
#include "velmora/inject.h"
#include "velmora/logger.h"
#include "velmora/tasks/async_guard.h"
#include "velmora/tasks/async_race.h"

using namespace Velmora;

namespace {

std::string calls;
std::string Take() { return std::exchange(calls, ""); }

/// Notes its end, also when it moved in between.
struct Trace {
    explicit Trace(std::string name) : name(std::move(name)) {}
    Trace(Trace&& other) noexcept : name(std::exchange(other.name, "")) {}
    ~Trace() {
        if (!name.empty()) calls += "~" + name;
    }
    std::string name;
};

Async<std::string> Greet(Async<std::string> name, std::string greeting) {
    const Trace trace("greeting ");
    std::string text = greeting + " " + co_await name;
    if (text.ends_with("nobody")) throw FormatError("No name");
    co_return text;
}

Async<> Note(Async<std::string> text) {
    try {
        calls += co_await text + ". ";
    } catch (const std::exception& e) {
        calls += std::string(e.what()) + "! ";
    }
}

Async<std::unique_ptr<int>> Box(int n) { co_return std::make_unique<int>(n); }
Async<std::shared_ptr<int>> Share(Async<> wait) {
    co_await wait;
    co_return std::make_shared<int>(7);
}
Async<> CountOwners(Async<> wait, long& owners) { owners = (co_await Share(wait)).use_count(); }
Async<> Add(Async<std::unique_ptr<int>> a, Async<std::unique_ptr<int>> b, int& sum) { sum = *co_await a + *co_await b; }

struct Shop : AsyncOwner {
    explicit Shop(std::string name) : name(std::move(name)) {}

    Async<std::string> Sell(Async<std::string> item) {
        const Trace trace("sale ");
        co_return name + " sells " + co_await item;
    }
    Async<> Loop(Async<> next, std::function<void()> action) {
        const Trace trace("loop ");
        co_await next;
        action();
        calls += "acted ";
        co_await Async<>();
        calls += name;
    }

    std::string name;
};

struct ErrorLog : IQXLogger {
    void Log(std::string_view) override {}
    void LogError(std::string_view message) override { calls += message; }
};

TEST(Async, TheMainThreadIsTheOneThatRunsTheFrames) {
    std::thread([] {
        const AsyncSource<std::string> reply;
        Note(reply.task());
        reply.Complete("Reply");
        ResumeAsync();
    }).join();
    ResumeAsync();  // this thread's again
    EXPECT_EQ(Take(), "Reply. ");
}

}  // namespace

TEST(Async, GivesItsResultOrErrorToAllWhoAwaitIt) {
    const AsyncSource<std::string> name;
    const auto greeting = Greet(name.task(), std::string("Good evening to whoever you are,"));
    Note(greeting);
    Note(greeting);
    EXPECT_EQ(Take(), "");
    EXPECT_TRUE(name.Complete("Kay"));
    EXPECT_EQ(Take(), "~greeting Good evening to whoever you are, Kay. Good evening to whoever you are, Kay. ");
    EXPECT_FALSE(name.Complete("Tess"));
    Note(greeting);
    EXPECT_EQ(Take(), "Good evening to whoever you are, Kay. ");

    const auto failed = Greet(std::string("nobody"), "Hi");  // before its first wait
    Note(failed);
    Note(failed);
    EXPECT_EQ(Take(), "~greeting No name! No name! ");
    const AsyncSource<std::string> lost;
    Note(Greet(lost.task(), "Hi"));
    lost.Fail(std::make_exception_ptr(ParseError("Lost")));
    EXPECT_EQ(Take(), "~greeting Lost! ");
}

TEST(Async, EndsWithItsOwner) {
    const AsyncSource<std::string> item;
    const AsyncSource<> next;
    {
        Shop shop("Tess");
        Note(shop.Sell(item.task()));
        Note(shop.Sell(std::string("a bat")));
        EXPECT_EQ(Take(), "~sale Tess sells a bat. ");
        shop.Loop(next.task(), [] {});
    }
    EXPECT_EQ(Take(), "~loop ~sale ");
    item.Complete("a car");
    next.Complete();
    EXPECT_EQ(Take(), "");
    ResumeAsync();
    EXPECT_EQ(Take(), "Operation was cancelled! ");
}

TEST(Async, RunsUpToItsNextWaitWhenItEndsItsOwner) {
    const AsyncSource<> next;
    std::optional<Shop> shop("Tess");
    shop->Loop(next.task(), [&] { shop.reset(); });
    shop->Loop(next.task(), [] {});
    next.Complete();
    EXPECT_EQ(Take(), "~loop acted ~loop ");

    shop.emplace("Tess");
    shop->Loop(Async<>(), [&] { shop.reset(); });  // still inside the call that starts it
    EXPECT_EQ(Take(), "acted ~loop ");
}

TEST(Async, IsCancelledWhenItsSourceIsLost) {
    {
        const AsyncSource<std::string> source;
        const auto copy = std::make_unique<AsyncSource<std::string>>(source);
        Note(source.task());
    }
    EXPECT_EQ(Take(), "");
    ResumeAsync();
    EXPECT_EQ(Take(), "Operation was cancelled! ");
}

TEST(Async, GoesOnOnTheMainThread) {
    const AsyncSource<std::string> later(AsyncResume::Later), reply, lost;
    Note(later.task());
    later.Complete("Later");
    EXPECT_EQ(Take(), "");

    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i) threads.emplace_back([=] { reply.Complete("Reply"); });
    Note(reply.task());
    for (auto& thread : threads) thread.join();
    EXPECT_EQ(Take(), "");
    ResumeAsync();
    EXPECT_EQ(Take(), "Later. Reply. ");
}

TEST(Async, MovesAResultThatNobodyElseCanAwait) {
    const AsyncSource<> wait;
    long owners = 0;
    CountOwners(wait.task(), owners);
    wait.Complete();
    EXPECT_EQ(owners, 1);

    int sum = 0;
    Add(Box(2), Box(3), sum);
    EXPECT_EQ(sum, 5);
}

TEST(Async, RacesAgainstALimit) {
    const AsyncSource<std::string> quick, slow;
    const AsyncSource<> limit;
    Note(Race(quick.task(), limit.task()));
    Note(Race(slow.task(), limit.task()));
    quick.Fail(std::make_exception_ptr(ParseError("Broken")));
    EXPECT_EQ(Take(), "Broken! ");
    limit.Complete();
    EXPECT_EQ(Take(), ". ");
    slow.Complete("too late");
    EXPECT_EQ(Take(), "");

    const AsyncSource<> login;
    const Async<> race = Race(login.task(), AsyncSource<>().task());
    login.Complete();
    EXPECT_TRUE(race.isCompleted());
}

TEST(Async, LogsTheErrorThatNobodyReceived) {
    ErrorLog log;
    QXInject::StaticContainer().Bind<IQXLogger>(log);
    Greet(std::string("nobody"), "Hi");
    EXPECT_EQ(Take(), "~greeting Velmora::FormatError: No name");
    AsyncSource<>().Cancel();
    std::thread([] { AsyncSource<>().Fail(std::make_exception_ptr(ParseError("Broken"))); }).join();
    ResumeAsync();
    EXPECT_EQ(Take(), "Velmora::ParseError: Broken");
    QXInject::StaticContainer().Clear();
}

TEST(AsyncGuard, RunsOneOperationAtATime) {
    QXAsyncGuard guard;
    const auto changed = guard.changedSignal().Bind([&] { calls += guard.isProcessing() ? "on " : "off "; });
    const AsyncSource<> reply;
    const auto request = [&] {
        calls += "request ";
        return reply.task();
    };
    const Async<> first = guard.Run(request);
    guard.Run(request);
    EXPECT_EQ(Take(), "on request ");
    reply.Cancel();
    EXPECT_EQ(Take(), "off ");
    EXPECT_TRUE(first.isCompleted());
}
