/*
 * Plays a season to its end and checks that open rewards and the place on the board each arrive in
 * exactly one letter. The test earns levels and a quest bonus, claims the first level, posts a top
 * score and then restarts past the end. The cases vary how late the player returns and whether the
 * first answer about the board is lost.
 */
using Server;

namespace Tests;

/// <summary>The end of a season, from the last level to the letter, with the real calendar and server.</summary>
public sealed class SeasonEndTests : GameTest
{
    [TestCase(60, false)]
    [TestCase(60, true, TestName = "the first answer about the board is lost")]
    [TestCase(250 * 86400, false, TestName = "the configuration has forgotten the season by then")]
    public void OpenRewardsAndThePlaceComeByMailOnce(int secondsLater, bool isAnswerLost)
    {
        BattlepassSeason season = GeneralData.Current.Battlepass.CurrentSeason!;
        QuestState task = Me.Quests.Quests.First(quest => quest.Data is BattlepassWeeklyQuest);
        task.State = QuestStates.State.Completed;
        var bonus = new SecureItemPack(CurrencyStorage.GetResourceId(CurrencyType.Silver), 5);
        Me.Battlepass.QuestRewards[task.QuestId] = [bonus];
        Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.LevelExp * 3 - season.MarathonQuestExp));
        Me.Battlepass.ClaimReward(1);
        var board = new Board(LeaderboardType.BattlePass, (uint)season.Id);
        // The player's score must have reached the server before a higher one is posted under the
        // same id.
        Until(() => State.Scores.Read(board).Exists(line => line.Id == PlayerSession.ClientId));

        // Other travellers have come further by the end, and only the best are paid.
        var best = new LeaderboardScore { Type = board.Type, Identifier = board.Identifier, Score = LeaderboardScore.HIGHEST };
        State.Scores.Post(PlayerSession.ClientId, [best], State.Now);

        // Level 1 has been claimed, so levels 2 and 3 remain; their free rewards are merged with
        // the 5 silver of the quest.
        IEnumerable<SecureItemPack> unclaimed = season.Levels.Skip(1).Take(2).Select(level => level.FreeReward);
        List<SecureItemPack> open = ItemHelper.Merge([bonus, .. unclaimed.Where(reward => !reward.IsEmpty)]);
        if (isAnswerLost)
            Server.Control("lose GetLeaderboards");
        Restart((int)season.TimeLeft.TotalSeconds + secondsLater);
        // Two more starts, an hour apart, leave time to ask again after a lost answer and would
        // reveal a letter sent twice.
        Restart(3600);
        Restart(3600);

        Assert.That(GeneralData.Current.Battlepass.CurrentSeason!.Id, Is.Not.EqualTo(season.Id), "the next one follows at once");
        Assert.That(Me.Mail.OfType<BattlePassRewardMessage>().Select(Show), Is.EqualTo((string[])[string.Join(' ', open)]));
        BattlePassLeaderboardRewardMessage place = Me.Mail.OfType<BattlePassLeaderboardRewardMessage>().Single();
        int rank = Me.Battlepass.SeasonStatus.GetOrCreateStatus(season.Id).PlayerRankInLeaderboard;
        // The stored rank counts from zero and the letter from one.
        Assert.That((place.BattlepassId, place.LeaderboardPlace), Is.EqualTo((season.Id, rank + 1)));

        static string Show(RewardMessageBase mail) => string.Join(' ', mail.Reward!);
    }
}
