using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

/// <summary>What the player record keeps of the challenges, and their battles. Only a victory costs stamina and a try.</summary>
public sealed partial class Challenge : IRestartingSection
{
    public static readonly IReadOnlyList<ChallengeDifficulty> Difficults = Enum.GetValues<ChallengeDifficulty>();

    // Taken at the start, like the reward: the configuration may change in mid-battle.
    private int m_staminaCost;

    public enum Mode { Null = 0, Challenge = 1, ShipGraveyard = 2 }

    public static Challenge Instance => PlayerData.Current.Challenge;
    public static ChallengeStorage Storage => GeneralData.Current.ChallengeStorage;

    /// <summary>The mode of the challenge whose battle is running.</summary>
    public static Mode CurrentMode => GetMode(PlayerData.WorkingCopy?.Challenge.ActiveChallenge);

    /// <summary>One entry for each challenge that was ever looked at.</summary>
    [Member(1), Key("progress")] public List<ChallengeProgress> Progress { get; set; } = [];

    public ChallengeData? ActiveChallenge { get; private set; }
    public ChallengeDifficulty ActiveDifficulty { get; private set; }
    public int LastChallengeId { get; private set; }

    /// <summary>Rolled at the start, paid for a victory.</summary>
    public BattleReward? CurrentReward { get; private set; }

    /// <summary>Null for an attacker that is no hero ship.</summary>
    public List<HeroInstance?> PlayerUnitsBeforeBattle { get; private set; } = [];

    public int LevelBeforeBattle { get; private set; }
    public int ExpBeforeBattle { get; private set; }

    private static PlayerData Me => PlayerData.Current;

    /// <summary>Takes over the battles of challenges.</summary>
    public static void Init() => BattleCore.Modes[BattleType.Challenge] = new BattleMode();

    public void OnRestart() => CancelChallenge();

    public static Mode GetMode(ChallengeData? challenge) => challenge?.Mode switch
    {
        ChallengeData.EMode.ChallengeSmallSlot or ChallengeData.EMode.ChallengeBigSlot => Mode.Challenge,
        ChallengeData.EMode.ShipGraveyard => Mode.ShipGraveyard,
        _ => Mode.Null,
    };

    public static BattleReward? GetReward(ChallengeDescription? description, bool raid) => GetReward(description, out _, out _, raid);

    /// <summary>
    /// Rolls one victory's reward: the first trophies of the bundle, one for each slot. A raid gives ships no experience.
    /// </summary>
    public static BattleReward? GetReward(
        ChallengeDescription? description, out List<SecureItemPack> mainReward, out List<SecureItemPack> bonusReward, bool raid)
    {
        mainReward = [];
        bonusReward = [];
        if (description == null)
        {
            KzLog.Error("Description is null");
            return null;
        }

        ItemBundleData trophies = description.TrophyRewardBundle.Clone();
        trophies.DropType = ItemDropType.Chance;
        trophies.Limit = TrophiesState.AvailableSlotCount;
        trophies.Items.ForEach(drop => drop.Chance = 100);

        var reward = new BattleReward();
        reward.AddExperience(raid ? 0 : description.ExpReward);
        reward.AddPlayerExperience(description.PlayerExpReward);
        reward.AddItems(mainReward = trophies.RollDrop(stackSameItems: false));
        if (raid)
            reward.AddItems(bonusReward = description.RaidRewardBundle.RollDrop(randomOrder: true));
        return reward;
    }

    public static void ProcessReward(BattleReward? reward, ChallengeData challenge)
    {
        if (reward == null)
            KzLog.Error("reward is null");
        else
            reward.Pay(Me, Me.HeroCollection.GetHeroesForChallengeDeck(challenge.Id));
    }

    /// <summary>Makes the entry on first use; null for an id that neither the record nor the configuration knows.</summary>
    public ChallengeProgress? GetProgress(int id)
    {
        ChallengeProgress? progress = Progress.Find(entry => entry.Id == id);
        if (progress == null && (progress = ChallengeProgress.Create(id)) != null)
            Progress.Add(progress);
        return progress;
    }

    public bool IsUnlocked(int id, ChallengeDifficulty difficulty) =>
        GetProgress(id)?.Data is { } challenge && challenge.GetBaseEnemy().Count > 0 &&
        Me.Level >= challenge.GetDescription(difficulty)?.RequiredLevel;

    /// <summary>Enters the battle with the challenge's own deck; the caller then changes the game state.</summary>
    public bool StartChallenge(ChallengeData? challenge, ChallengeDifficulty difficulty)
    {
        if (!SetChallengeParameters(challenge, difficulty))
            return false;

        Player aggressor = BattleCore.CreateChallengeAgressor(challenge.Id);
        List<Player> defenders = UnitHelper.CreatePlayers(challenge.GetEnemy(difficulty));
        ChallengeDescription description = challenge.GetDescription(difficulty)!;
        aggressor.Precharge(description.StartPlayerCharge / 100f);
        defenders.ForEach(side => side.Precharge(description.StartEnemyCharge / 100f));
        if (!BattleCore.Enter(
                aggressor, defenders, BattleType.Challenge, enemyProfileInfo: new PveEnemyProfileInfo(), challengeMode: GetMode(challenge)))
        {
            CancelChallenge();
            return false;
        }

        SavePlayerUnitsBeforeBattle(aggressor);
        LevelBeforeBattle = Me.Level;
        ExpBeforeBattle = Me.Experience;
        return ActiveChallenge != null;
    }

    /// <summary>Checks that the challenge may be fought, makes it the active one and rolls its reward.</summary>
    public bool SetChallengeParameters([NotNullWhen(true)] ChallengeData? challenge, ChallengeDifficulty difficulty)
    {
        if (ActiveChallenge != null)
            return Refuse("Another challenge is already started");
        if (challenge == null)
            return Refuse("Challenge is null");
        if (!IsUnlocked(challenge.Id, difficulty))
            return Refuse("Mission must be unlocked before it can be started");
        if (GetProgress(challenge.Id)!.Retries < 1)
            return Refuse("Run out ot retries for this chalenge");
        if (Me.Inventory.GetResource(CurrencyType.Stamina) < Storage.StaminaCost)
            return Refuse("Player doesn't have enough stamina to start mission");

        CurrentReward = GetReward(challenge.GetDescription(difficulty), raid: false);
        ActiveChallenge = challenge;
        ActiveDifficulty = difficulty;
        LastChallengeId = challenge.Id;
        m_staminaCost = Storage.StaminaCost;
        return true;
    }

    public void SavePlayerUnitsBeforeBattle(Player side) =>
        PlayerUnitsBeforeBattle = [.. side.Units.Select(unit => (unit.Instance as HeroInstance)?.Clone())];

    public bool SetChallengeComplete(int stars)
    {
        if (ActiveChallenge is not { } challenge)
            return Refuse("ActiveChallenge is null");

        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        GameEventManager.SendEvent(new ChallengeCompletedEvent(challenge, ActiveDifficulty));
        ProcessReward(CurrentReward, challenge);
        GetProgress(challenge.Id)?.OnDifficultComplete(ActiveDifficulty, stars);
        Me.Inventory.ReduceResource(CurrencyType.Stamina, m_staminaCost);
        CancelChallenge();
        return true;
    }

    public bool SetChallengeFailed()
    {
        CancelChallenge();
        return true;
    }

    public void CancelChallenge()
    {
        ActiveChallenge = null;
        CurrentReward = null;
    }

    private static bool Refuse(string reason)
    {
        KzLog.Error(reason);
        return false;
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ChallengeLook();

        public void OnInstanceCreated(BattleInstance battle)
        {
            if (Instance.ActiveChallenge is not { } challenge)
                return;

            battle.Modifiers[(int)BattleSide.Agressor] = challenge.Modifiers;
            battle.Modifiers[(int)BattleSide.Defender] = challenge.EnemyModifiers;
            Array.Fill(
                battle.ExpressionParamsModes,
                CurrentMode == Mode.ShipGraveyard ? ExpressionParams.Mode.ShipGraveyard : ExpressionParams.Mode.Challenge);
        }

        public BattleReward? GetReward(BattleResult result) => Instance.CurrentReward;

        public void ProcessResult(BattleResult result)
        {
            // Defeat and quit only end the challenge, and so must a victory in which something goes wrong.
            try
            {
                if (result.EndType == BattleEndType.Victory)
                    Instance.SetChallengeComplete(result.Stars);
            }
            finally
            {
                Instance.CancelChallenge();
            }
        }

        public void OnLeft() => Instance.CancelChallenge();
    }
}
