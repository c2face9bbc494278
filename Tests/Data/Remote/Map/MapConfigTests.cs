/*
 * Pins down how map configs answer from their data: which mine an episode has, when a pirate
 * appears, which gameplay is active, and what stands in for a missing or unreadable field. The
 * tests build a config in code and ask one lookup or computed property. The loot test sends a
 * config through JSON and back instead, then feeds the reader malformed sources.
 */
namespace Tests;

public sealed class MapConfigTests : PlayerTest
{
    /// <summary>
    /// The mines get the ids 11 to 14 in list order. Episode 3 occurs twice and the first, 13,
    /// wins; 5 falls back to the mine numbered 0, which is 12. Asking for -1 also gives 12,
    /// although mine 11 carries that number.
    /// </summary>
    [TestCase(3, ExpectedResult = 13)]
    [TestCase(5, ExpectedResult = 12, TestName = "an episode without its own mine has the common one")]
    [TestCase(-1, ExpectedResult = 12)]
    public int? TheMineOfAnEpisode(int episode)
    {
        int[] episodes = [-1, 0, 3, 3];
        var mines = new MinesData { Configs = [.. episodes.Select((number, i) => new Mine { Id = 11 + i, EpisodeNumber = number })] };
        return mines.GetConfigByEpisodeNumber(episode)?.Id;
    }

    [Test]
    public void AppearancesFollowTheServersDate()
    {
        // 86399 is the last second of a day. StartDay keeps the date of the timestamp, while
        // StartDayTime puts its time of day on the test clock's date.
        var pirate = new SpaceEntityConfig { SpawnTime = 24 * 3600 - 1 };
        Assert.That(pirate.StartDay, Is.EqualTo(DateTime.UnixEpoch));
        Assert.That(pirate.StartDayTime, Is.EqualTo(new DateTime(2026, 1, 5, 23, 59, 59)));
    }

    [TestCase(1, ExpectedResult = 3, TestName = "the active gameplay is a place in the list, not an id")]
    [TestCase(2, ExpectedResult = 0, TestName = "outside the list the default is played")]
    [TestCase(-1, ExpectedResult = 0)]
    public int TheActiveGameplay(int active) =>
        new SpaceAdventureConfig { GameplayConfigs = [new() { Id = 7 }, new() { Id = 3 }], ActiveGameplayConfigId = active }
            .CurrentGameplayConfig.Id;

    [TestCase(1, ExpectedResult = "00FF00")]
    [TestCase(3, ExpectedResult = "FF0000", TestName = "a skin without its own colour has the first")]
    public string HighlightOfAShip(int skin) =>
        PlexiText.EncodeColor(new SpaceAdventureConfig.AdventureShip { HighlightColor = "#FF0000, #00FF00" }.GetHighlightColorValue(skin));

    [Test]
    public void AnUnreadableColliderHasItsOwnFallback()
    {
        // A health of 0 means that the parameter is not set, so TryGetIntParam answers false.
        var ship = new SpaceAdventureConfig.AdventureShip { ShipColliderOffsetV2 = "(left, right)", ShipParamMaxHealth = 0 };
        Assert.That(ship.ShipColliderOffsetV2Value, Is.EqualTo(new Vector2(0.1f, 0.75f)));
        Assert.That(ship.TryGetIntParam(SpaceAdventureConfig.AdventureShip.ShipParams.Health, out _), Is.False);
    }

    [Test]
    public void SpaceLootSurvivesItsText()
    {
        SpaceLootConfig sample = SpaceLootConfig.DefaultConfig;
        SpaceLootConfig read = SpaceLootConfig.CreateFromJSON(SpaceLootConfig.SerializeToString(sample))!;

        Assert.That(read.Sources[0].Levels[2].Rewards.Select(reward => reward.ItemData!.ToString()),
            Is.EqualTo(new[] { "34741 x 3", "38313 x 2", "34800 x 1" }));
        Assert.That(read.Sources[0].Modifiers[1].RewardType, Is.EqualTo(SpaceLootRewardType.BonusVipLevel));
        // One null or mistyped entry at any of these depths rejects the whole config, not just
        // that entry.
        foreach (string faulty in new[]
        {
            "3", "null", "[{\"Levels\": null}]", "[null]", "[{\"Modifiers\": [null]}]", "[{\"Levels\": [null]}]",
            "[{\"Levels\": [{\"Rewards\": [null]}]}]",
        })
            Assert.That(SpaceLootConfig.CreateFromJSON($"{{\"Sources\": {faulty}}}"), Is.Null, faulty);
    }
}
