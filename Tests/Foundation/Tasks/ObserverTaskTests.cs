/*
 * Drives the poll of ObserverTask through a small observer, Tide, whose requests stay open until a
 * test answers them. Reset sets the clock and the static settings and then calls Start, which
 * sends the first request at once. Tests then answer, move time on and read Tide.Kept, which
 * records the cause and outcome of each answer that the poll accepted. A last test searches the
 * game's own code for observers that nothing starts.
 */
using Builder;
using Mono.Cecil;

namespace Tests;

public sealed class ObserverTaskTests : EngineTest
{
    /// <summary>
    /// The clock's starting value in seconds; expiry times are given relative to it, such as NOON +
    /// 60.
    /// </summary>
    private const int NOON = 1767614400;

    /// <summary>
    /// The settings must be in place before Start, because it sends a request straight away and the
    /// poll reads them from then on.
    /// </summary>
    [SetUp]
    public void Reset()
    {
        TimeManager.SetTime(NOON);
        Tide.Kept = "";
        Tide.Expiry = int.MaxValue;
        Tide.Wanted = true;
        Tide.News = false;
        Tide.Abandons = false;
        Tide.Start();
    }

    [Test]
    public void ARequestGoesOutWhenTheAnswerHasExpiredFailedOrIsForced()
    {
        Answer(RequestTaskResult.Failure);
        // The pause after a failure is five seconds: nothing goes out at 4.9, and the request is
        // there 0.2 seconds later.
        Seconds(4.9f);
        Assert.That(Tide.IsRequestActive, Is.False, "it waits after a failure");
        Seconds(0.2f);
        Tide.Expiry = NOON + 60;
        Answer();
        Seconds(50);
        Assert.That(Tide.IsRequestActive, Is.False, "the answer is still good");

        // One that has expired when it comes must not be asked for in every frame.
        Seconds(6);
        Answer();
        Seconds(4.9f);
        Assert.That(Tide.IsRequestActive, Is.False);
        Seconds(0.2f);
        Tide.Expiry = int.MaxValue;
        Answer();

        // The second call comes while the first forced request is running. It is not lost but
        // leads to a request of its own, hence two answers and two Forced entries.
        Tide.ForceUpdate();
        Frames(2);
        Tide.ForceUpdate();
        Answer();
        Answer();
        Tide.SetRefreshActive(true);
        Seconds(61);
        Answer();
        Assert.That(Tide.Kept, Is.EqualTo("Validation- Validation+ Validation+ Validation+ Forced+ Forced+ Refresh+ "));
    }

    /// <summary>Pages show the busy sign, and take no tap, while a request runs that somebody waits for.</summary>
    [Test]
    public void OnlyTheFirstRequestAndForcedOnesAreAwaited()
    {
        // Five requests are expected: the first and the forced one are awaited; the retry after
        // the failure, the one after an expired answer and the one after HearOfChange are not.
        List<bool> awaited = [];
        Tide.OnRequestStart += _ => awaited.Add(Tide.IsAwaited);
        // The first request of Reset went out before the listener was attached, so the poll is
        // started anew to hear one.
        Tide.Start();
        Frames(2);
        Answer();
        Tide.ForceUpdate();
        Frames(2);
        Answer(RequestTaskResult.Failure);
        Seconds(6);
        Tide.Expiry = NOON;
        Answer();
        Seconds(6);
        Tide.Expiry = int.MaxValue;
        Answer();
        Tide.HearOfChange();
        Frames(2);
        Assert.That(awaited, Is.EqualTo((bool[])[true, true, false, false, false]));
    }

    [Test]
    public void NewsGoesOutAtOnceButNotInEveryFrameWhileItStays()
    {
        Answer();
        // News stays true after the answer, as if the server had not cleared it; the next request
        // must then wait five seconds.
        Tide.News = true;
        Frames(2);
        Answer();
        Seconds(4.9f);
        Assert.That(Tide.IsRequestActive, Is.False, "the answer has left it");
        Seconds(0.2f);
        Assert.That(Tide.IsRequestActive);
    }

    /// <summary>It may hold for a year by the time that the server had.</summary>
    [Test]
    public void WhatWasAskedWhileTheClockRanAheadIsAskedAgain([Values] bool isAnsweredBefore)
    {
        if (isAnsweredBefore)
            Answer();
        // The clock goes back an hour after the request went out, either before or after its
        // answer. In both cases the answer is kept, a second request follows about five seconds
        // later, and then there is quiet.
        TimeManager.SetTime(NOON - 3600);
        if (!isAnsweredBefore)
            Answer();
        Seconds(5.1f);
        Answer();
        Seconds(10);
        Assert.That((Tide.Kept, Tide.IsRequestActive), Is.EqualTo(("Validation+ Validation+ ", false)));
    }

    [Test]
    public void AForcedRequestTakesThePlaceOfOneThatIsSlow()
    {
        // Without this permission a forced request would wait for the running one, as the first
        // test shows.
        Tide.Abandons = true;
        Ask slow = Tide.LastRequest!;
        Tide.ForceUpdate();
        Frames(3);
        Assert.That((slow.HasFinished, Tide.LastRequest != slow, Tide.IsRequestActive), Is.EqualTo((true, true, true)));

        // The replaced request already counts as finished, so this late answer must change
        // nothing.
        slow.FinishRequest(RequestTaskResult.Success);
        Frames(3);
        Assert.That(Tide.Kept, Is.Empty, "nobody waits for its answer any more");
        Answer();
        Assert.That(Tide.Kept, Is.EqualTo("Forced+ "));
    }

    [Test]
    public void NothingIsAskedBeforeItIsWantedOrKeptForAnotherAccount()
    {
        // Held in a variable because StopAll sets LastRequest to null, and the test still has to
        // answer the old request.
        Ask first = Tide.LastRequest!;
        AccountScope.StopAll();
        first.FinishRequest(RequestTaskResult.Success);
        Seconds(10);
        Assert.That((Tide.Kept, Tide.LastRequest), Is.EqualTo(("", (Ask?)null)), "the answer belongs to the player before");

        Tide.Wanted = false;
        Tide.Start();
        Seconds(10);
        Assert.That(Tide.IsRequestActive, Is.False);
        Tide.Wanted = true;
        Frames(2);
        Assert.That(Tide.IsRequestActive);
    }

    [Test]
    public void AListenersFaultEndsNeitherThePollNorTheOtherListeners()
    {
        int heard = 0;
        // The throwing listener is attached first, so the count rises only if the later one is
        // called all the same. Two answers give two calls and two logged errors.
        Tide.OnRequestComplete += _ => throw new InvalidOperationException("a window");
        Tide.OnRequestComplete += _ => heard++;
        Answer();
        Tide.ForceUpdate();
        Frames(2);
        Answer();
        Assert.That((heard, TakeLogged(LogKind.Error).Count), Is.EqualTo((2, 2)));
    }

    /// <summary>Without that its page would wait for an answer for ever.</summary>
    [Test, Category("Guard")]
    public void EachOfTheGameIsStarted()
    {
        // Finds concrete classes whose direct base is one of the two generic forms, then demands
        // for each an instruction somewhere in the game's code that refers to its Start method.
        Type[] forms = [typeof(ObserverTask<,>), typeof(ObserverTask<,,>)];
        IEnumerable<Type> observers = typeof(GameCore).Assembly.GetTypes().Where(type => !type.IsAbstract
            && type.BaseType is { IsConstructedGenericType: true } form && forms.Contains(form.GetGenericTypeDefinition()));
        Assert.That(observers.Where(observer => !CodeIndex.Of(nameof(Game)).UsesOf(observer)
            .Any(use => use.Code?.Operand is MethodReference { Name: nameof(Tide.Start) })), Is.Empty,
            "Nothing starts these. Add them to StartTasks in GameCore.InitStates");
    }

    /// <summary>
    /// Needs a running request. The frames afterwards give the poll time to notice the end, keep
    /// the answer and tell the listeners.
    /// </summary>
    private static void Answer(RequestTaskResult result = RequestTaskResult.Success)
    {
        Assert.That(Tide.IsRequestActive);
        Tide.LastRequest!.FinishRequest(result);
        Frames(3);
    }

    private sealed class Ask : SimpleRequestTask
    {
        public UpdateCause Cause { get; init; }

        /// <summary>
        /// Does nothing, so the request stays open until a test calls FinishRequest.
        /// </summary>
        protected override void Request()
        {
        }
    }

    /// <summary>
    /// The overrides read static properties, so a test can change a setting while the poll is
    /// running without having the instance at hand.
    /// </summary>
    private sealed class Tide : ObserverTask<Tide, Ask>
    {
        public static string Kept { get; set; } = "";
        public static int Expiry { get; set; }
        public static bool Wanted { get; set; }
        public static bool News { get; set; }
        public static bool Abandons { get; set; }

        protected override bool CanBeAbandoned => Abandons;
        protected override bool HasNews => News;
        protected override int ExpiryTime => Expiry;
        protected override bool IsWanted => Wanted;

        protected override Ask CreateRequest(UpdateCause cause) => new() { Cause = cause };

        /// <summary>
        /// Appends the cause with a plus or minus sign, for example "Forced+ ", so that one
        /// comparison covers order, cause and outcome.
        /// </summary>
        protected override void Keep(Ask request) => Kept += $"{request.Cause}{(request.IsSuccess ? '+' : '-')} ";
    }
}
