namespace Game.Economy;

/// <content>Which rewards the player has taken.</content>
public sealed partial class BattlepassState
{
    public bool IsClaimed(int level) => ClaimedLevels?.ElementAtOrDefault(level - 1) == true;

    public bool IsPremiumClaimed(int level) => ClaimedPremiumLevels?.ElementAtOrDefault(level - 1) == true;

    public void ClaimReward(int level)
    {
        AddNewLevelToClaimedLevels(level);
        ClaimedLevels![level - 1] = true;
    }

    /// <summary>Does nothing for a level that was never reached.</summary>
    public void ClaimPremiumReward(int level)
    {
        if (level <= ClaimedPremiumLevels?.Count)
            ClaimedPremiumLevels[level - 1] = true;
    }

    /// <summary>Makes both lists reach the level.</summary>
    public void AddNewLevelToClaimedLevels(int level)
    {
        ClaimedLevels ??= [];
        ClaimedPremiumLevels ??= [];
        while (ClaimedLevels.Count < level)
        {
            ClaimedLevels.Add(false);
            ClaimedPremiumLevels.Add(false);
        }
    }

    /// <summary>
    /// Everything that waits to be claimed. Whoever pays it marks the levels with <see cref="ClaimReward"/> and
    /// <see cref="ClaimPremiumReward"/>.
    /// </summary>
    public List<SecureItemPack> GetUnclaimedRewards(BattlepassSeason? season, out List<int> freeLevelNumbers,
        out List<int> paidLevelNumbers)
    {
        (List<int> free, List<int> paid) = (freeLevelNumbers, paidLevelNumbers) = ([], []);
        List<SecureItemPack> rewards = [];
        if (season == null)
            return rewards;

        int last = Math.Min(Level, season.Levels.Count);
        for (int number = Math.Max(ClaimedLevel, 0) + 1; number <= last; number++)
            Collect(season.Levels[number - 1], number);
        List<BattlepassLevel> paragons = ParagonLevels;
        for (int beyond = 0; beyond < paragons.Count; beyond++)
            Collect(paragons[beyond], season.Levels.Count + beyond + 1);
        return rewards;

        void Collect(BattlepassLevel level, int number)
        {
            if (!IsClaimed(number) && !level.FreeReward.IsEmpty)
            {
                rewards.Add(level.FreeReward);
                free.Add(number);
            }

            if (HasPremium && !IsPremiumClaimed(number) && !level.PremiumReward.IsEmpty)
            {
                rewards.Add(level.PremiumReward);
                paid.Add(number);
            }
        }
    }

    /// <summary>Claims every level up to this one, and pays them.</summary>
    public void ClaimRewards(BattlepassLevel claimedLevel)
    {
        if (Data.CurrentSeason is not { } season)
            return;

        int before = ClaimedLevel;
        int number = season.Levels.IndexOf(claimedLevel) + 1;
        if (number >= Level || number <= before)
            return;

        ClaimedLevel = number;
        IEnumerable<BattlepassLevel> claimed = season.Levels.Take(number).Skip(before);
        Player.Inventory.AddRange(claimed.SelectMany(
            level => HasPremium ? new[] { level.FreeReward, level.PremiumReward } : [level.FreeReward]));
    }

    /// <summary>Opens the premium track, and pays it for the levels that are claimed already.</summary>
    public void UnlockPremium()
    {
        HasPremium = true;
        if (Data.CurrentSeason is { } season)
            Player.Inventory.AddRange(season.Levels.Take(Math.Min(Level, ClaimedLevel)).Select(level => level.PremiumReward));
    }

    /// <summary>
    /// What the tasks of a season that is over pay, if they were done in it and not claimed. They lead on in it, too, but nobody is told:
    /// whoever heard of a new level would ask for the season, which is just being settled.
    /// </summary>
    private List<SecureItemPack> ClaimTasks(BattlepassSeason season)
    {
        List<SecureItemPack> rewards = [];
        foreach (QuestState done in Player.Quests.Quests.Where(quest => quest.State == QuestStates.State.Completed))
        {
            if (!TryGetSteps(season, done.QuestId, out int steps))
                continue;

            done.State = QuestStates.State.Claimed;
            Experience = Saturating.Add(Experience, steps);
            List<SecureItemPack>? reward = QuestRewards.GetValueOrDefault(done.QuestId) ?? done.Data?.Reward;
            rewards.AddRange(reward?.ConvertAll(pack => pack.Clone()) ?? []);
        }

        if (season.LevelExp > 0)
        {
            Level += Experience / season.LevelExp;
            Experience %= season.LevelExp;
            AddNewLevelToClaimedLevels(Level);
        }

        return rewards;
    }

    private bool TryGetSteps(BattlepassSeason season, int questId, out int steps)
    {
        if (QuestSteps.TryGetValue(questId, out steps))
            return true;

        // A record from before these were noted.
        BaseQuest? quest = season.FindQuest(questId);
        steps = quest == null ? 0 : season.GetSteps(quest);
        return quest != null;
    }

    /// <summary>The rewards of reached levels that were not claimed. From now on they count as claimed.</summary>
    private List<SecureItemPack> GetUnclaimedRewards(BattlepassSeason season)
    {
        List<SecureItemPack> rewards = ClaimTasks(season);
        int regular = season.Levels.Count;
        List<BattlepassLevel> paragons = season.ParagonLevels;
        for (int i = 0; i < Math.Min(Level, ClaimedLevels?.Count ?? 0); i++)
        {
            if (i >= regular && paragons.Count == 0)
                break;

            BattlepassLevel level = i < regular ? season.Levels[i] : paragons[(i - regular) % paragons.Count];
            Take(ClaimedLevels!, i, level.FreeReward);
            if (HasPremium)
                Take(ClaimedPremiumLevels ?? [], i, level.PremiumReward);
        }

        return rewards;

        void Take(List<bool> claimed, int i, SecureItemPack reward)
        {
            if (i >= claimed.Count || claimed[i] || reward.IsEmpty)
                return;

            claimed[i] = true;
            rewards.Add(reward.Clone());
        }
    }
}
