/*
 * Gives a mission's reward again without a battle, for one round or several. Raid asks CanRaid
 * first, then lets RaidOnce roll and record each round, and only after the last one pays the sum
 * and charges the price. CanRaid and Raid both take count and cost from GetRaidPrice. The snapshot
 * of the ships is shared with real battles, so a raid is refused while a mission is active.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

// Raids repeat a mastered mission without a battle.
public static partial class Campaign
{
    /// <summary>
    /// True as well when there is no player or no tutorial record to ask.
    /// </summary>
    public static bool IsRaidAvailable() => PlayerData.WorkingCopy?.Tutorial is not { } tutorial ||
        (tutorial.IsCompleted(TutorialType.FirstMission) && tutorial.IsCompleted(TutorialType.SecondMission));

    /// <summary>Above <see cref="MissionDifficulty.Normal"/>, a multiple raid uses all the tries that are left today.</summary>
    public static int GetRaidCount(MissionData mission, MissionDifficulty difficulty, RaidType raidType) =>
        raidType == RaidType.SingleRaid || difficulty == MissionDifficulty.Normal
            ? (int)raidType
            : Math.Max(GetStats(mission, difficulty).Retries, 1);

    /// <summary>
    /// The two Normal arms come first, so the underscore below them stands for the higher
    /// difficulties: a single raid on Hard needs EliteRaid1_UnlockVipLevel.
    /// </summary>
    public static int GetVipLevelForRaid(MissionDifficulty difficulty, RaidType raidType) => (difficulty, raidType) switch
    {
        (MissionDifficulty.Normal, RaidType.SingleRaid) => 0,
        (MissionDifficulty.Normal, _) => Config.NormalRaid10_UnlockVipLevel,
        (_, RaidType.SingleRaid) => Config.EliteRaid1_UnlockVipLevel,
        _ => Config.EliteRaidMax_UnlockVipLevel,
    };

    /// <summary>A window switches off the checks for which it would rather offer a purchase.</summary>
    public static bool CanRaid(
        [NotNullWhen(true)] MissionData? mission,
        MissionDifficulty difficulty,
        RaidType raidType,
        bool checkVip = true,
        bool checkStamina = true,
        bool checkRetries = true,
        bool checkTickets = true,
        bool checkMaxStars = true)
    {
        if (ActiveMission != null)
            return Refuse("Another mission is already started");
        if (mission == null)
            return Refuse("mission is null");
        // Has to precede the price, which reads the description's stamina cost without a null
        // test.
        if (FindDescription(mission, difficulty) == null)
            return Refuse("Description is null");

        RaidPrice price = GetRaidPrice(mission, difficulty, raidType);
        MissionStats.MissionStatsData stats = GetStats(mission, difficulty);
        return Me.IsMissionUnlocked(mission, difficulty) &&
            (!checkVip || Me.VIPLevel >= GetVipLevelForRaid(difficulty, raidType)) &&
            stats.Stars >= RaidPrice.GetRequiredStars(checkMaxStars) &&
            (!checkRetries || stats.Retries >= price.Rounds) &&
            price.CanPay(checkStamina, checkTickets);
    }

    /// <summary>Null, with nothing changed, when the raid is refused.</summary>
    public static RaidResult? Raid(MissionData? mission, MissionDifficulty difficulty, RaidType raidType)
    {
        // Every optional check is on here, so a window that left some out to offer a purchase does
        // not carry that into the raid itself.
        if (!CanRaid(mission, difficulty, raidType))
            return null;

        using GameEventManager.GuardScope guard = GameEventManager.Guard();

        // As before a battle, this fills an empty deck.
        BattleCore.CreateAgressor(HeroDeckType.Campaign);
        // Clones the ships before they are paid, but after the deck has been filled, or the
        // snapshot could be empty.
        SavePlayerUnitsBeforeBattle(HeroDeckType.Campaign);

        RaidPrice price = GetRaidPrice(mission, difficulty, raidType);
        var result = new RaidResult();
        var total = new BattleReward();
        for (int round = 0; round < price.Rounds; round++)
        {
            result.List.Add(RaidOnce(mission, difficulty, round));
            total.AddReward(result.List[round].TotalReward);
        }

        // Built before payment, as it is told that the items are not in the inventory yet, and
        // sent only once the raid is paid and charged.
        var report =
            EventBuilder.CreateRaidFinished(mission, difficulty, raidType, price.Packs, total.Items, itemsAlreadyAddedToInventory: false);
        ProcessReward(total);
        price.Charge();
        EventManager.Instance.Send(report.GetEvent());
        return result;
    }

    private static RaidResultEntry RaidOnce(MissionData mission, MissionDifficulty difficulty, int round)
    {
        const int STARS = MissionStats.s_maxStars;
        BattleReward reward = GetReward(mission, difficulty, out List<SecureItemPack> defaultReward, out List<SecureItemPack> mainReward,
            out List<SecureItemPack> bonusReward, raid: true)!;

        // The lesson's raid is given, and shows as little experience as it brings.
        if (Me.Tutorial.IsStarted(TutorialType.Raid))
            reward.PlayerExperience = 0;

        Me.OnMissionComplete(mission, difficulty, STARS);
        // The same stars before and after: a raid earns no new ones.
        GameEventManager.SendEvent(new MissionCompletedEvent(mission, difficulty, isRaid: true, STARS, STARS));
        return new RaidResultEntry(round, reward, defaultReward, mainReward, bonusReward);
    }

    /// <summary>
    /// Above Normal, a multiple raid with 3 tries left is priced for 3, and with none left for 1.
    /// Raid calls this before it records any round, since the count is read from the tries left.
    /// </summary>
    private static RaidPrice GetRaidPrice(MissionData mission, MissionDifficulty difficulty, RaidType raidType) =>
        new(GetRaidCount(mission, difficulty, raidType), mission.GetDescription(difficulty).StaminaCost);
}
