namespace Game.Modes;

/// <summary>Questions: each raises one of two events as soon as it is entered.</summary>
internal static class CheckActions
{
    private static PlayerData? Me => DataSync.IsInit ? PlayerData.WorkingCopy : null;

    /// <summary>Raises the first event that an answer names.</summary>
    internal abstract class Question : StateAction
    {
        protected abstract string? Answer();

        public override void OnEnter() => Raise(Answer());
    }

    private sealed class CheckTutorialCompleted : Question
    {
        [Serialize] private TutorialType tutorialType;
        [Serialize] private string? onCompleted, onNotCompleted;

        protected override string? Answer() =>
            PlayerData.WorkingCopy?.Tutorial.IsCompleted(tutorialType) == true ? onCompleted : onNotCompleted;
    }

    private sealed class CheckHero : Question
    {
        [Serialize] private int heroId = HeroCollection.INVALID_ID;
        [Serialize] private string? onSuccess, onFail;

        protected override string? Answer()
        {
            bool exists = HeroData.Exist(heroId);
            KzLog.Info($"[Fsmkit] CheckHero.OnEnter(), hero {heroId} exists: {exists}");
            return exists && PlayerData.WorkingCopy?.HeroCollection?.Contains(heroId) == true ? onSuccess : onFail;
        }
    }

    private sealed class CheckMissionStars : Question
    {
        [Serialize] private MissionDifficulty difficulty = MissionDifficulty.Normal;
        [Serialize] private int missionId = -1;

        /// <summary>Exactly so many.</summary>
        [Serialize] private int starsCount = MissionStats.s_maxStars;
        [Serialize] private string? onSuccess, onFail;

        protected override string? Answer() =>
            MissionData.Get(missionId) is not null && Me?.MissionStatsById.GetValueOrDefault(missionId) is { } stats
            && stats.GetStats(difficulty).Stars == starsCount ? onSuccess : onFail;
    }

    private sealed class IsMissionComplete : Question
    {
        [Serialize] private MissionDifficulty difficulty = MissionDifficulty.Normal;
        [Serialize] private int missionId = -1;
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer() => Me?.IsMissionComplete(MissionData.Get(missionId), difficulty) == true ? onTrue : onFalse;
    }

    private sealed class IsGameState : Question
    {
        [Serialize] private GameState state;
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer() => GameCore.Instance?.GameState == state ? onTrue : onFalse;
    }

    /// <summary>Whether the first battles of the arena have been fought.</summary>
    private sealed class CheckArenaTutorial : Question
    {
        [Serialize] private string? onComplete, onContinue;

        protected override string? Answer()
        {
            bool hasFought = PlayerData.WorkingCopy?.ArenaState?.BattleNumber == 1
                || ArenaStateObserverTask.IsValidData && ArenaStateObserverTask.ArenaInfo is { } arena
                && arena.BattleNumber > arena.StreakLength;
            return hasFought ? onComplete : onContinue;
        }
    }

    private sealed class CheckABGroup : Question
    {
        [Serialize] private string? onAGroup, onBGroup;

        protected override string? Answer() => GameCore.Instance?.Session?.ABGroup == ABTestGroup.B ? onBGroup : onAGroup;
    }

    /// <summary>Whether a newcomer's quest can still be worked on.</summary>
    private sealed class CheckNewPlayerQuestAvailable : Question
    {
        [Serialize] private string? onSuccess, onFail;

        protected override string? Answer() => UIHelper.HasNewPlayersQuests() ? onSuccess : onFail;
    }

    private sealed class IsDefaultDeck : Question
    {
        private const int FIRST_SHIPS = 5;

        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer() =>
            Me?.HeroCollection is { Count: FIRST_SHIPS } ships && ships.GetDeck(HeroDeckType.Campaign) is { } deck
            && TutorialStorage.Instance.DefaultDeck.Units.Where(unit => HeroData.Exist(unit.Id)).All(unit => deck.Contains(unit.Id))
            ? onTrue : onFalse;
    }

    private sealed class IsNewBattleUI : Question
    {
        [Serialize] private string? onSuccess, onFail;

        protected override string? Answer() => PlayerData.WorkingCopy?.BattleHudUI.NewBattleHudUI == true ? onSuccess : onFail;
    }
}
