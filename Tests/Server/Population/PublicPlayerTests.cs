/*
 * Checks the copy of a player's record that the server shows to others, with regard to strength
 * and to names. Clients commit whole records, and the tests read from State.Population what has
 * become of them. For names, the player who had one first keeps it, and later ones that look the
 * same get a number behind theirs, while their own record stays as they sent it. Some tests write
 * rows of public_players directly and restart the server, which must then make the copies again
 * from the stored records.
 */
using System.Net;
using System.Numerics;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>What others get of a player's record, with the ships that the game is shipped with.</summary>
public sealed class PublicPlayerTests : ServerTest
{
    private const string COMMIT = "DataSyncService/CommitPlayerData";

    /// <summary>
    /// Compared one by one, because two ships of equal power could still differ in single values.
    /// </summary>
    private static readonly UnitParam[] s_params =
    [
        UnitParam.AutoAttack, UnitParam.ActiveAttack, UnitParam.PassiveAttack, UnitParam.MaxHealth, UnitParam.MaxShield,
        UnitParam.CritChance, UnitParam.CritDamage, UnitParam.DodgeChance, UnitParam.DamageResist,
    ];

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void NoClaimMakesAShipBetterThanTheBestHonestOne()
    {
        // Brings the champion's ships to the most that the game allows, for comparison. Levels and
        // ranks go through the properties here, whereas the second round below writes the fields
        // themselves.
        PlayerData player = Champion.Begin();
        foreach (HeroInstance ship in player.HeroCollection.Heroes)
        {
            Records.Fill(ship, new { DestroyerUpgradeLevel = GameParamsStorage.Destroyer.DestroyerShipsUpgradeData.MaxLevel });
            foreach (ModuleBase module in ship.Modules)
            {
                module.Level = int.MaxValue;
                module.Rank = int.MaxValue;
                module.SetEquipedItemsCount(ModuleBase.SLOT_COUNT);
            }
        }

        using BareClient honest = Commit("honest", player), forger = Player("forger");
        RealPlayer best = State.Population.FindReal(honest.ClientId)!;
        // The limits must not cost an honest player anything: his power on the server equals what
        // the game itself computes.
        Assert.That(best.Power, Is.EqualTo(player.HeroCollection.GetDefaultPower()), "an honest player keeps all that he has");

        // The same player object is now spoiled for the second client. That is possible only
        // because the honest record has already been serialized and sent.
        foreach (HeroInstance ship in player.HeroCollection.Heroes)
        {
            ship.ExtraUpgradeLevel = 1_000_000;
            ship.PowerScaleInfo = new ScaleInfo { HealthCoefficient = 1000, AutoAbilityPowerCoefficient = 1000 };
            ship.RankUpgradeCount = int.MaxValue;
            Records.Fill(ship, new { DestroyerUpgradeLevel = int.MaxValue, m_level = int.MaxValue, m_maxLevel = int.MaxValue });
            foreach (ModuleBase module in ship.Modules)
                Records.Fill(module, new { m_level = int.MaxValue, m_rank = int.MaxValue, m_items = Enumerable.Repeat(1, 1000).ToArray() });
        }

        // Each ship and officer is now listed twice. Counted twice, they would raise the number of
        // ships and the strength.
        player.HeroCollection.Heroes.AddRange([.. player.HeroCollection.Heroes]);
        player.Crew.Members.ForEach(officer => officer.Level = int.MaxValue);
        player.Crew.Members.AddRange([.. player.Crew.Members]);
        Assert.That(forger.Call(COMMIT, Rududa.Serialize(player)).As<bool>());

        RealPlayer shown = State.Population.FindReal(forger.ClientId)!;
        // Not merely below a limit but equal to the best honest player, so that claims are cut to
        // just what can be reached.
        Assert.That((shown.Power, shown.Known.FleetPower, shown.Known.ShipCount),
            Is.EqualTo((best.Power, best.Known.FleetPower, best.Known.ShipCount)));
        // Even the weakest boss must outlast the greatest single blow that the judge grants this
        // record.
        Assert.That(State.Get<BattleJudge>().MostDamage(forger.ClientId),
            Is.LessThan(State.Content.General.Clans.Bosses.Min(boss => boss.DefaultHealth)), "no blow fells a clan's boss alone");
        foreach ((HeroInstance claimed, HeroInstance real) in shown.Deck.HeroesAsList.Zip(best.Deck.HeroesAsList))
        {
            foreach (UnitParam param in s_params)
                Assert.That(claimed.GetParam(param), Is.EqualTo(real.GetParam(param)), $"{claimed.Name}: {param}");
        }
    }

    /// <summary>
    /// The first text is what the second player commits, the second what others see. Letters that
    /// aren't seen, tags and Cyrillic letters drawn like Latin ones don't make a name different,
    /// though only some of them are removed: U+200B goes, U+3164 stays. In the case of two pieces
    /// the tag becomes whole only once U+200B is gone, so one pass that looks for tags first would
    /// leave it. An added letter or an umlaut does make another name.
    /// </summary>
    [TestCase("Ada", "Ada 2")]
    [TestCase("ada", "ada 2")]
    [TestCase("A\u200Bda\u3164", "Ada\u3164 2", TestName = "with letters that nobody sees")]
    [TestCase("\u0410d\u0430", "\u0410d\u0430 2", TestName = "with letters of another alphabet that look the same")]
    [TestCase("Ada[/sen]", "Ada 2", TestName = "with a tag that no game shows")]
    [TestCase("A[/s\u200Ben]da", "Ada 2", TestName = "with such a tag, made of two pieces")]
    [TestCase("Ada\U00012000", "Ada\U00012000 2", TestName = "with a letter that no game shows")]
    [TestCase("Adam", "Adam")]
    [TestCase("\u00C4da", "\u00C4da")]
    public void ANameThatLooksLikeAnothersHasANumberBehindIt(string second, string shown)
    {
        using BareClient ada = Named("A", "Ada"), other = Named("B", second);

        Assert.That(State.Population.NameOf(other.ClientId), Is.EqualTo(shown));
        Assert.That(other.Call("DataSyncService/GetPlayerData").As<PlayerSummary>().Name, Is.EqualTo(second), "his own record");
        // The first owner commits his name again while a similar one exists, and must not get a
        // number himself.
        Assert.That(ada.Call(COMMIT, Rududa.Serialize(new PlayerSummary { Name = "Ada", Revision = 1 })).As<bool>());
        Assert.That(State.Population.NameOf(ada.ClientId), Is.EqualTo("Ada"));

        string simulated = State.Population.NameOf(Population.FIRST_ID)!;
        // Names of mail senders, of a simulated player and of the server's side are taken from the
        // start, in whatever case they are written.
        foreach (string taken in State.Content.ServerMail.GetSenders().Distinct().Concat([simulated, "admin", "Server", "EMBERWAKE"]))
        {
            using BareClient third = Named("C" + taken, taken);
            Assert.That(State.Population.NameOf(third.ClientId), Does.Match(@" \d$"), taken);
        }
    }

    [Test]
    public void TheNumberIsSeenBehindTheLongestNameToo()
    {
        // The name already fills the permitted length, so a number simply added behind it would be
        // cut off again by the validation below, and all three would look the same.
        string longest = new('w', State.Publisher.LongestName);
        using BareClient first = Named("A", longest), second = Named("B", longest), third = Named("C", longest);

        Assert.That(new[] { first, second, third }.Select(player => Names.GetInputTextValidated(
            State.Population.NameOf(player.ClientId), State.Publisher.LongestName)), Is.Unique.And.All.StartsWith("www"));
    }

    [Test]
    public void ANameThatAnOlderServerLetPassIsMendedAtTheNextStart()
    {
        using BareClient vic = Named("A", "Vic"), forger = Named("B", "Vic[/sen]");
        // Puts a copy into the table that the current rules wouldn't make, with its tag still in
        // the name and limits set to 0, which marks it as made under other rules.
        State.Database.Execute("UPDATE public_players SET limits = 0, name_sign = 'VIC[/SEN]', player = $2 WHERE client_id = $1",
            forger.ClientId, Rududa.Serialize(new PublicPlayer { Name = "Vic[/sen]" }));
        StopServer();
        StartServer();
        GameContent.Load();
        Control("clock +60");

        // The name is cleaned and then collides with the one that already exists, so it gets the
        // number and the other stays.
        Assert.That((State.Population.NameOf(vic.ClientId), State.Population.NameOf(forger.ClientId)), Is.EqualTo(("Vic", "Vic 2")));
    }

    [Test]
    public void ANameStaysWithItsPlayerWhileTheServerStarts()
    {
        // This player owns the name before the restart; that ownership has to hold against
        // somebody who commits it while the server is still starting.
        Named("A", "Vic").Dispose();
        ServerOptions options = State.Options;
        StopServer();
        var tables = new TaskCompletionSource();
        using var log = new LogFile(Path.Combine(App.savePath, "start.log"));
        // The server gets a task for its tables that isn't finished yet, so the commits below
        // arrive before they are loaded. It uses the same data folder, which is why the usual
        // server was stopped first.
        using (var starting = new GameServer(new ServerSite(DataFolder, IPAddress.Loopback), options with { Tables = tables.Task }, log))
        {
            using BareClient vic = Save("A", "Vic", revision: 1), thief = Save("thief", "Vic", revision: 0);
            using BareClient first = Save("first", "Zed", revision: 0), second = Save("second", "Zed", revision: 0);
            // Only now can the start be completed, with all four records already committed.
            tables.SetResult();

            // Asked in another order than committed, so that a name given to whoever is looked up
            // first would show: "second" is asked before "first" and must still be "Zed 2".
            Assert.That(new[] { second, thief, first, vic }.Select(player => starting.State.Population.NameOf(player.ClientId)),
                Is.EqualTo(new[] { "Zed 2", "Vic 2", "Zed", "Vic" }));

            // The revision is 1 for the player who has committed before and 0 for those who commit
            // for the first time.
            BareClient Save(string installation, string name, int revision)
            {
                BareClient player = new BareClient($"{starting.Site.Http.Address}").LogIn(installation);
                Assert.That(player.Call(COMMIT, Rududa.Serialize(new PlayerSummary { Name = name, Revision = revision })).As<bool>());
                return player;
            }
        }

        StartServer();
    }

    /// <summary>
    /// Goes through all UTF-16 units, including halves of surrogate pairs that are no valid text
    /// alone. The sign must be made without an exception and must keep the letter that follows.
    /// </summary>
    [Test]
    public void EveryLetterMayStandInAName()
    {
        for (int letter = 0; letter <= char.MaxValue; letter++)
            Assert.That(() => PublicText.SignOf($"{(char)letter}A"), Does.EndWith("A"), $"U+{letter:X4}");
    }

    [Test]
    public void LettersThatAreDrawnAlikeMakeNoOtherName()
    {
        FontFace font = Font.regular.face;
        // Groups the letters by the outline that the game's font gives them. Left out are halves
        // of surrogate pairs, letters the font lacks and those that Clean removes, since none of
        // them is drawn in a name.
        List<IGrouping<string, char>> drawings =
        [
            .. Enumerable.Range(0, char.MaxValue).Select(letter => (char)letter)
                .Where(letter => !char.IsSurrogate(letter) && font.Has(letter) && PublicText.Clean($"{letter}", 1).Length > 0)
                .GroupBy(Draw),
        ];
        // Makes sure that the font was really read; with no groups the next check would pass.
        Assert.That(drawings, Has.Count.GreaterThan(500));
        // Letters in one group look the same on the screen, so they must lead to the same sign.
        // The message lists each group that has more than one.
        Assert.That(drawings.Where(letters => letters.Select(letter => PublicText.SignOf($"A{letter}A")).Distinct().Count() > 1)
            .Select(letters => string.Concat(letters)), Is.Empty);

        // The edges of the outline, written one after another, serve as the key, so letters count
        // as alike only if all their edges agree.
        string Draw(char letter)
        {
            List<Edge> edges = [];
            OutlineReader.Read(font.file, font.GlyphOf(letter), Matrix3x2.Identity, edges);
            return string.Join(' ', edges);
        }
    }

    [Test]
    public void OtherLimitsMakeAllCopiesAnew()
    {
        using BareClient player = Commit("A", Champion.Begin());
        float power = State.Population.PowerOf(player.ClientId);
        // Overwrites the copies of all players, not just this one. The old power can come back
        // only if the copy is made again from the stored record.
        State.Database.Execute("UPDATE public_players SET limits = 0, player = $1", Rududa.Serialize(new PublicPlayer { Power = 7 }));
        StopServer();
        StartServer();
        GameContent.Load();
        Control("clock +60");

        Assert.That(State.Population.PowerOf(player.ClientId), Is.EqualTo(power));
    }

    /// <summary>
    /// Commits a record that has little more than a name, and leaves the returned client to the
    /// caller to dispose, as Commit does.
    /// </summary>
    private BareClient Named(string installation, string name)
    {
        BareClient client = Player(installation);
        Assert.That(client.Call(COMMIT, Rududa.Serialize(new PlayerSummary { Name = name })).Code, Is.EqualTo(OK));
        return client;
    }

    private BareClient Commit(string installation, PlayerData record)
    {
        BareClient client = Player(installation);
        Assert.That(client.Call(COMMIT, Rududa.Serialize(record)).As<bool>());
        return client;
    }
}
