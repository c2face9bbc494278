/*
 * Builds, without sending, the events for a finished raid and a collected reward. Both public raid
 * overloads end in the private one, which writes the common values and calls back for the part
 * that names the battle. The inventory must still hold the price when the values are read, while a
 * flag tells whether the gains are in it already.
 */
namespace Game.Services;

// Events of raids and rewards, which their callers send once everything has been paid.
public sealed partial class EventBuilder
{
    public static EventBuilder CreateRaidFinished(
        MissionData? mission, MissionDifficulty difficulty, RaidType raidType, IEnumerable<IItemPack>? toRemove,
        IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) =>
        CreateRaidFinished(raidType, toRemove, toAdd, itemsAlreadyAddedToInventory, report =>
        {
            // SetMission answers whether it could describe the mission. A false counts the same as
            // no mission at all, so the event names some battle either way.
            if (mission == null || !report.SetMission(mission, difficulty))
                report.SetUnknownBattle("campaign_unknown");
        });

    /// <summary>
    /// Trials are numbered from one: a difficulty with the value 0 is reported as 1.
    /// </summary>
    public static EventBuilder CreateRaidFinished(
        ChallengeData? challenge, ChallengeDifficulty difficulty, RaidType raidType, IEnumerable<IItemPack>? toRemove,
        IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) =>
        CreateRaidFinished(raidType, toRemove, toAdd, itemsAlreadyAddedToInventory, report => _ = challenge == null
            ? report.SetUnknownBattle("trial_unknown")
            : report.SetType("trial").SetNumber((int)difficulty + 1));

    public static EventBuilder CreateRewardCollected(
        RewardMessageBase.Type rewardType, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) =>
        EventManager.Build($"{rewardType}RewardCollected", report =>
            report.SetPlayerLevel().SetResourceChanged(GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory)));

    private static EventBuilder CreateRaidFinished(
        RaidType raidType, IEnumerable<IItemPack>? toRemove, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory,
        Action<EventBuilder> setBattle) =>
        EventManager.Build("RaidFinished", report =>
        {
            report.SetPlayerLevel().SetValue("raid_type", EventManager.ToLowerCaseWithUnderscores($"{raidType}"));
            setBattle(report);
            // Price and gains share one list, price first. A negative delta marks what was paid, a
            // positive one what was gained.
            report.SetResourceChanged([.. GetResourcesForReduce(toRemove), .. GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory)]);
        });
}
