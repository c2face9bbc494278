/*
 * Checks the campaign data: mission order and numbering across episodes, mission trees and their
 * byte form, stars, and the rewards, cooldowns, armies and hints that go with them. Every test
 * starts from freshly installed test data, so it may add episodes or overwrite fields in the
 * shared storages. Records are built by field name and then read through their public members.
 * Tests that provoke errors take them from the log and check their number or text.
 */
using static Tests.Records;
using static Tests.TestData;

namespace Tests;

public sealed class CampaignTests : DataTest
{
    [Test]
    public void TheCommandShowsChainAndBranches()
    {
        string[] lines = CampaignCommands.Describe(["1"]).Split('\n');
        // Main missions fill indexes 1 to 10 of the output, after one line that doesn't start with
        // "main", so mission 3 is at lines[3]. The side missions follow from index 11.
        Assert.That(lines.Count(line => line.StartsWith("main")), Is.EqualTo(10));
        Assert.That((lines[3], lines[10]), Is.EqualTo(("main  3: 3569, global 3, after 1002", "main 10: 8496, global 10, after 1009")));
        Assert.That(lines[11..],
            Is.EqualTo(new[] { "side  1: 1501, after 3569", "side  2: 1502, after 1005", "side  3: 1503, after 1008" }));
    }

    /// <summary>
    /// Global numbers run on across episodes: 8496 is the tenth and last of the first, so 2001 is
    /// the eleventh. Side mission 1501 has no global number, and its predecessor is 3569, the
    /// mission it branches from. Null marks the end of the chain.
    /// </summary>
    [TestCase(1001, 1, null, 1002)]
    [TestCase(8496, 10, 1009, 2001)]
    [TestCase(2001, 11, 8496, 2002)]
    [TestCase(2002, 12, 2001, 2003)]
    [TestCase(2003, 13, 2002, null)]
    [TestCase(1501, -1, 3569, 2001, TestName = "a side mission leads to the next episode")]
    public void MissionsAreNumberedAndLinkedAcrossEpisodes(int id, int global, int? before, int? next)
    {
        MissionData mission = MissionData.Get(id)!;
        MissionStorage missions = MissionStorage.Instance;
        Assert.That((mission.GetGlobalMainNumber(), missions.GetPrev(mission)?.Id, missions.GetNextMain(mission)?.Id),
            Is.EqualTo((global, before, next)));
    }

    [Test]
    public void AnEpisodeBeyondTheActiveOnesIsNumberedButNotReached()
    {
        // With one active episode, the second still has its own number 2, but its missions lose
        // their global number and the first episode has no next one.
        Fill(EpisodeStorage.Const, new { m_activeEpisodesCount = 1 });
        EpisodeData stray = Episode(1009);
        Add(EpisodeStorage.Instance, stray);

        Assert.That((EpisodeData.Get(EPISODE_2)!.GetNumber(), stray.GetNumber()), Is.EqualTo((2, -1)));
        Assert.That(MissionData.Get(2002)!.GetGlobalMainNumber(), Is.EqualTo(-1));
        Assert.That(new[] { stray, EpisodeData.Get(EPISODE_1), null }.Select(EpisodeStorage.Instance.GetNext), Is.All.Null);
    }

    [Test]
    public void AMissionWithoutEpisodeIsNeitherMainNorSide()
    {
        // Mission 1001 belongs to episode 1 in the test data, but this record names an episode
        // that can't be found, and that decides. Asking for its side number throws instead of
        // giving -1.
        MissionData lost = Make<MissionData>(new { m_id = 1001, m_episodeId = 1234 });
        Assert.That((lost.IsMain, lost.IsSide, lost.GetGlobalMainNumber()), Is.EqualTo((false, false, -1)));
        Assert.Throws<ArgumentException>(() => EpisodeData.Get(EPISODE_1)!.GetSideNumber(lost));
    }

    [Test]
    public void TreesSurviveBothKindsOfBytesAndKeepOnlyTheFirstBranch()
    {
        // The first child continues the main line, 1, 2, 3, and further children open side
        // branches, 10 and 20 with 21 behind it. Node 99 is a second branch at the top and ends up
        // in neither list.
        EpisodeData episode = Episode(1, Node(1, Node(2, Node(3), Node(20, Node(21))), Node(10)), Node(99));
        EpisodeData received = Rududa.Deserialize<EpisodeData>(Rududa.Serialize(episode))!;
        // Must come before the root is replaced: it stores the tree as bytes, from which AfterRead
        // rebuilds it.
        episode.BeforeWrite();
        // With an empty root in place, missions found later can only come from the stored bytes.
        // AfterRead runs once more on the next line, and the lists must not grow by it.
        Fill(episode, new { m_root = new MissionTreeSimpleNode() }).AfterRead();
        episode.AfterRead();

        foreach (EpisodeData copy in new[] { episode, received })
            Assert.That(new[] { copy.MainMissions, copy.SideMissions }, Is.EqualTo(new[] { new[] { 1, 2, 3 }, [10, 20, 21] }));
    }

    [Test]
    public void ABrokenTreeLeavesNoMissionsAndNamesItsEpisode()
    {
        EpisodeData damaged = Fill(Episode(73, Node(1)), new { m_rududaedRoot = new byte[] { 255, 255, 255 } });
        damaged.AfterRead();
        // Three kinds of damage: unreadable bytes in 73, the same mission twice among siblings in
        // 71, and a mission below itself in 72.
        EpisodeData[] broken = [damaged, Episode(71, Node(1, Node(2), Node(5), Node(5))), Episode(72, Node(1, Node(2), Node(1)))];

        // None of the three counts can be negative, so a sum of zero means that main missions,
        // side missions and tree are all empty.
        Assert.That(broken.Select(episode => episode.MainMissionCount + episode.SideMissions.Count + episode.Root.Next.Count), Is.All.Zero);
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(3).And.All.Match("Episode 7[123] "));
    }

    [Test]
    public void StarsAreCountedByDifficultyAndSideMissionsOnce()
    {
        var player = new PlayerData();
        EpisodeData episode = EpisodeData.Get(EPISODE_1)!;
        (int Mission, MissionDifficulty Difficulty, int Stars)[] wins =
        [
            (1001, MissionDifficulty.Normal, 3), (1002, MissionDifficulty.Normal, 2), (1001, MissionDifficulty.Hard, 1),
            (1501, MissionDifficulty.Normal, 3), (1502, MissionDifficulty.Hard, 3), (2001, MissionDifficulty.Normal, 3),
        ];
        // Fills the statistics in place, so it works only if GetStats hands out the object that
        // the player keeps.
        foreach ((int mission, MissionDifficulty difficulty, int stars) in wins)
            Fill(player.GetMissionStats(mission).GetStats(difficulty), new { CompleteTimes = 1, Stars = stars });

        int total = episode.GetNumberOfStarsForMainMissions(player, out int normal, out int hard, out int veteran);
        // Main missions give 3 + 2 on Normal and 1 on Hard, 6 in all; 2001 is left out as part of
        // the next episode. The two side missions, each won with three stars, give just 1
        // together.
        Assert.That((total, normal, hard, veteran, episode.GetNumberOfStarsForSideMissions(player)), Is.EqualTo((6, 5, 1, 0, 1)));
    }

    [Test]
    public void TheRadarUnpacksABundleAndNothingElse()
    {
        Add(ItemBundleStorage.Instance, new ItemBundleData { Id = 51999, Items = [new() { ItemId = 11490 }] });
        var packed = new RadarRewardData { RewardId = 51999, RewardCount = 7 };
        var plain = new RadarRewardData();

        // Unpack returns another record with the item's id and the old count of 7. The packed one
        // keeps its id, so it can be unpacked again.
        Assert.That((packed.Unpack().RewardId, packed.Unpack().RewardCount, packed.RewardId), Is.EqualTo((11490, 7, 51999)));
        Assert.That(plain.Unpack(), Is.SameAs(plain));
    }

    /// <summary>
    /// Two hits pay one and a half times the count: 3 becomes 4.5 and is cut to 4. Three hits pay
    /// double. Four hits with a count of 1 are raised to 4, one for each hit, and no hits pay the
    /// plain count.
    /// </summary>
    [TestCase(0, 2, ExpectedResult = 2)]
    [TestCase(3, 2, ExpectedResult = 4)]
    [TestCase(2, 3, ExpectedResult = 4, TestName = "4.5 is truncated")]
    [TestCase(4, 1, ExpectedResult = 4, TestName = "never less than one for each hit")]
    public int TheRadarPays(int hits, int count) => new RadarRewardData { RewardCount = count }.GetCount(hits);

    [TestCase(ItemDropType.Weight, ExpectedResult = 1)]
    [TestCase(ItemDropType.Chance, ExpectedResult = -1)]
    public int EveryReadingSetsABundlesLimit(ItemDropType type)
    {
        var reward = new MissionRewardData { TrophyItems = new() { DropType = type } };
        // Reading TrophyItems sets the limit from the drop type, so the 9 written here is gone at
        // the next read: 1 for Weight, -1 for Chance.
        reward.TrophyItems.Limit = 9;
        return reward.TrophyItems.Limit;
    }

    [Test]
    public void LootCanDrawItsLongestCooldownAndAPirateCannot()
    {
        // With 300 draws over two or three values, missing one by chance is practically
        // impossible, so the distinct results show the true range.
        static int[] Drawn(Func<int> draw) => [.. Enumerable.Range(0, 300).Select(_ => draw()).Distinct().Order()];
        var bounds = new { m_cooldownMin = 5, m_cooldownMax = 7 };

        Assert.That(Drawn(() => Make<LootData>(bounds).RandomCooldown), Is.EqualTo(new[] { 5, 6, 7 }));
        Assert.That(Drawn(() => Make<PirateData>(bounds).RandomCooldown), Is.EqualTo(new[] { 5, 6 }));
        // Without a maximum above the minimum there is no range to draw from, and the minimum is
        // returned.
        Assert.That(Make<PirateData>(new { m_cooldownMin = 900 }).RandomCooldown, Is.EqualTo(900));
    }

    [Test]
    public void MissingModelsAndScenesAreReportedNotThrown()
    {
        Assert.That(Make<PirateData>(new { m_unitId = WINDLASS, m_editorDefenderHero = true }).UnitPrefab, Is.EqualTo("windlass"));
        Assert.That(Make<PirateData>(new { m_unitId = WINDLASS }).UnitPrefab, Is.Null);
        Assert.That(new EncounterData().RandomSceneConfig, Is.Null);
        // Two errors for three reads that could fail: the pirate without the editor flag and the
        // encounter without scenes. The pirate with the flag logs nothing.
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(2));
    }

    [Test]
    public void ASpaceEntityKeepsItsKindInBytes()
    {
        // The specific data is one of several kinds. If the bytes lost the kind, the cast below
        // would give null and the count would not be 4.
        SpaceEntityData entity = Make<SpaceEntityData>(new { m_specificData = Make<TransportData>(new { m_count = 4 }) });
        SpaceEntityData copy = Rududa.Deserialize<SpaceEntityData>(Rududa.Serialize(entity))!;
        Assert.That((copy.SpecificData as TransportData)?.Count, Is.EqualTo(4));
    }

    [Test]
    public void AnArmyIsKnownByTheBossOfItsLastWave()
    {
        ArmyData army = Make<ArmyData>(new { m_armies = new[] { Wave(BOSS), Wave(SNAG, -1, BOSS), Wave(SNAG) } });
        ArmyData rabble = Make<ArmyData>(new { m_armies = new[] { Wave(SNAG) } });

        // Wave 2 has no boss, so the search settles on wave 1. The boss is at place 2 there
        // because the empty place before it counts.
        Assert.That((army.GetBoss(out int wave, out int place)?.Id, wave, place, army.Icon), Is.EqualTo((BOSS, 1, 2, "selvage")));
        Assert.That((rabble.GetBoss(out wave, out place)?.Id, wave, place, rabble.Icon), Is.EqualTo(((int?)null, -1, -1, "")));
    }

    [Test]
    public void HintsAndDialogsTolerateGaps()
    {
        HintDeck deck = Make<HintDeck>(new { m_units = new[] { WINDLASS, -1, PLUMBLINE } });
        DialogDataEntry line = Make<DialogDataEntry>(new { m_dialogId = 105, m_index = 2 });

        // The -1 becomes a null entry instead of being dropped, so heroes keep their places in the
        // deck.
        Assert.That(deck.Units.Select(hero => hero?.Id), Is.EqualTo(new int?[] { WINDLASS, null, PLUMBLINE }));
        Assert.That((line.NameKey, line.TextKey, line.Text), Is.EqualTo(("dialog_105_name_2", "dialog_105_text_2", "")));
        Assert.That(HintStorage.Const.ArenaRules, Is.Null);
    }
}
