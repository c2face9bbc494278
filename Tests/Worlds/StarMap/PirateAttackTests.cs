/*
 * Checks the decisions of PirateAttackAiBehaviour without windows, sound or a player. The set-up
 * installs four entities that differ in what they can offer, and Staged overrides the behaviour's
 * outward calls so that each adds a word to Seen. A story doesn't close by itself: TellStory keeps
 * its callback in CloseStory and the test calls it, which lets something happen in between.
 */
using static Tests.Records;

namespace Tests;

public sealed class PirateAttackTests : EngineTest
{
    private const int TALKER = 1001, SILENT = 1002, UNARMED = 1003, TRANSPORT = 1004;

    [SetUp]
    public void InstallPirates()
    {
        static SpaceEntityData Entity<T>(int id, object fields) where T : new() =>
            Make<SpaceEntityData>(new { m_id = id, m_specificData = Make<T>(fields) });

        new SpaceEntityStorage().Install(
            Entity<PirateData>(TALKER, new { m_prefabId = new[] { 7 }, m_battleDialogs = new[] { 105 } }),
            Entity<PirateData>(SILENT, new { m_prefabId = new[] { 7, 8 } }),
            Entity<PirateData>(UNARMED, new { }),
            Entity<TransportData>(TRANSPORT, new { }));
    }

    [TestCase(false, ExpectedResult = "stop, story 105, Map_Pirate, offer 7")]
    [TestCase(true, ExpectedResult = "stop, story 105, Map_Pirate", TestName = "a pirate that has gone offers nothing")]
    public string TheOfferFollowsTheStory(bool leaves)
    {
        var pirate = new Staged(TALKER);
        pirate.Attack();
        // The ship is destroyed while the story is still open, so the callback has to notice that
        // it's gone.
        if (leaves)
            EngineObject.DestroyNow(pirate.PirateShip);
        pirate.CloseStory!();
        return string.Join(", ", pirate.Seen);
    }

    [Test]
    public void ASilentPirateOffersAnyOfItsBattlesAtOnce()
    {
        var pirate = new Staged(SILENT);
        // The battle is picked anew at each attack, so it's repeated until both 7 and 8 can be
        // expected; Distinct then drops the repeats.
        for (int i = 0; i < 60; i++)
            pirate.Attack();
        Assert.That(pirate.Seen.Distinct(), Is.EquivalentTo(new[] { "stop", "offer 7", "offer 8", "Map_Pirate" }));
    }

    /// <summary>
    /// A window on top is a normal reason to wait and logs nothing. A pirate without battles, an
    /// entity that is no pirate and an unknown id are faults in the data and log one error each.
    /// </summary>
    [TestCase(TALKER, typeof(DeckWindow), 0)]
    [TestCase(TALKER, typeof(VIPStore), 0)]
    [TestCase(TALKER, typeof(CampaignProgressRewardsWindow), 0)]
    [TestCase(UNARMED, null, 1)]
    [TestCase(TRANSPORT, null, 1)]
    [TestCase(9999, null, 1)]
    public void NothingHappensAndNothingSounds(int id, Type? top, int errors)
    {
        var pirate = new Staged(id, top);
        pirate.Attack();
        Assert.That(pirate.Seen, Is.Empty);
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(errors));
    }

    private sealed class Staged : PirateAttackAiBehaviour
    {
        public Staged(int id, Type? top = null)
        {
            Id = id;
            TopWindow = top;
            PirateShip = new SceneObject("pirate").Add<PirateShip>();
        }

        public List<string> Seen { get; } = [];
        /// <summary>
        /// Null until a story has been told, so it may be called only after an attack by a pirate
        /// with dialogs.
        /// </summary>
        public Action? CloseStory { get; private set; }

        protected override bool HasWindows => true;
        protected override Type? TopWindow { get; }
        protected override bool IsInLesson => false;

        protected override void StopPlayer() => Seen.Add("stop");

        protected override void OfferBattle(int prefabId) => Seen.Add($"offer {prefabId}");

        protected override void PlaySound(SoundType sound) => Seen.Add($"{sound}");

        protected override void TellStory(int dialogId, Action then)
        {
            Seen.Add($"story {dialogId}");
            CloseStory = then;
        }
    }
}
