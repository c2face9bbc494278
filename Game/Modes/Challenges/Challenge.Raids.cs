/*
 * Grants a challenge's trophies on the spot and never makes the challenge active, so the reward
 * held for a battle stays untouched. Raid first asks CanRaid with all its checks on, then rolls
 * and pays the reward, records the stars and the spent try, and charges the price last. It does
 * overwrite PlayerUnitsBeforeBattle, which battles use too.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

// Raids repeat a mastered difficulty without a battle, one round at a time: a multiple raid is never allowed.
public sealed partial class Challenge
{
    public static int GetVipLevelForRaid(RaidType raidType) =>
        raidType == RaidType.SingleRaid ? Storage.Raid1_UnlockVipLevel : Storage.RaidMax_UnlockVipLevel;

    /// <summary>
    /// For a multiple raid, the tries left but at least 1: 3 tries give 3, while 0 tries or no
    /// entry give 1.
    /// </summary>
    public int GetRaidCount(ChallengeData challenge, RaidType raidType) =>
        raidType == RaidType.SingleRaid ? 1 : Math.Max(GetProgress(challenge.Id)?.Retries ?? 0, 1);

    /// <summary>A window switches off the checks for which it would rather offer a purchase.</summary>
    public bool CanRaid(
        [NotNullWhen(true)] ChallengeData? challenge,
        ChallengeDifficulty difficulty,
        RaidType raidType,
        bool checkVip = true,
        bool checkStamina = true,
        bool checkRetries = true,
        bool checkTickets = true,
        bool checkMaxStars = true)
    {
        if (raidType == RaidType.MultiRaid)
            return false;
        if (ActiveChallenge != null)
            return Refuse("Another chalenge is already started");
        if (challenge == null)
            return Refuse("challenge is null");
        if (!IsUnlocked(challenge.Id, difficulty) || (checkVip && Me.VIPLevel < GetVipLevelForRaid(raidType)))
            return false;

        // Not null here: IsUnlocked has just found this entry, or made it.
        ChallengeProgress progress = GetProgress(challenge.Id)!;
        return progress.GetStarsByDifficulty(difficulty) >= RaidPrice.GetRequiredStars(checkMaxStars) &&
            (!checkRetries || progress.Retries >= 1) &&
            new RaidPrice(1, Storage.StaminaCost).CanPay(checkStamina, checkTickets);
    }

    /// <summary>Null, with nothing changed, when the raid is refused.</summary>
    public RaidResult? Raid(ChallengeData? challenge, ChallengeDifficulty difficulty, RaidType raidType)
    {
        if (!CanRaid(challenge, difficulty, raidType))
            return null;

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        SavePlayerUnitsBeforeBattle(BattleCore.CreateChallengeAgressor(challenge.Id));
        // Null only without a description, and IsUnlocked has ruled that out: comparing the level
        // with a missing RequiredLevel gives false.
        BattleReward reward = GetReward(
            challenge.GetDescription(difficulty), out List<SecureItemPack> mainReward, out List<SecureItemPack> bonusReward, raid: true)!;
        ProcessReward(reward, challenge);
        // Takes one try and keeps the better star count. With no try left it would do nothing,
        // hence the check in CanRaid.
        GetProgress(challenge.Id)!.OnDifficultComplete(difficulty, BattleResult.MaxStars);
        GameEventManager.SendEvent(new ChallengeCompletedEvent(challenge, difficulty));

        var price = new RaidPrice(1, Storage.StaminaCost);
        // Built after the payout but before the charge, as its last argument tells.
        var report =
            EventBuilder.CreateRaidFinished(challenge, difficulty, raidType, price.Packs, reward.Items, itemsAlreadyAddedToInventory: true);
        price.Charge();
        EventManager.Instance.Send(report.GetEvent());
        return new RaidResult { List = { new RaidResultEntry(0, reward, [], mainReward, bonusReward) } };
    }
}
