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

    /// <summary>
    /// Whether a ship flies with a fleet, or could: nobody makes way for her, so a full fleet is an answer of its own. One that the player
    /// doesn't have isn't missed.
    /// </summary>
    private sealed class IsInDeck : Question
    {
        [Serialize] private int heroId = HeroCollection.INVALID_ID;
        [Serialize] private HeroDeckType deck = HeroDeckType.Campaign;
        [Serialize] private string? onTrue, onFalse, onFull;

        protected override string? Answer()
        {
            HeroDeck? fleet = Me?.HeroCollection.GetDeck(deck);
            if (fleet?.Contains(heroId) == true || Me?.HeroCollection.Contains(heroId) == false)
                return onTrue;
            return fleet?.IsFull == true ? onFull : onFalse;
        }
    }

    /// <summary>Whether a ship's active module has come so far, or can't now: its level never passes the ship's.</summary>
    private sealed class CheckModule : Question
    {
        [Serialize] private int heroId = HeroCollection.INVALID_ID, rank = 1, level = 1;

        /// <summary>The part in that slot, counted from 0, will do instead.</summary>
        [Serialize] private int part = -1;
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer()
        {
            if (Me?.HeroCollection.TryGet(heroId)?.GetModule(ModuleType.Active) is not { } module)
                return onTrue;
            if (part >= 0)
                return module.IsItemEquiped(part) ? onTrue : onFalse;
            return module.Rank >= rank && (module.Level >= level || module.IsMaxLevel) ? onTrue : onFalse;
        }
    }

    /// <summary>Whether the player has ever opened such a chest.</summary>
    private sealed class CheckContainer : Question
    {
        [Serialize] private ContainerPosition position;
        [Serialize] private string? onOpened, onClosed;

        protected override string? Answer() =>
            Containers.Instance.HasOpened(position) ? onOpened : onClosed;
    }

    /// <summary>Whether the player has used one of these since the stage first asked.</summary>
    private sealed class IsItemUsed : Question
    {
        private const string MOST = "most of the item";

        [Serialize] private int itemId = ItemStorage.INVALID_ID;
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer()
        {
            int held = Me?.Inventory.GetCount(itemId) ?? 0;
            bool isUsed = held < machine.Get<int>(MOST);
            machine.Set(MOST, Math.Max(held, machine.Get<int>(MOST)));
            return isUsed ? onTrue : onFalse;
        }
    }

    /// <summary>
    /// Looks for a ship that can learn all that a logbook tells, and leaves her id in the script's variable "ship". The strongest will do
    /// if the one that is named can't.
    /// </summary>
    private sealed class FindPupil : Question
    {
        private const string SHIP = "ship";

        [Serialize] private int itemId = ItemStorage.INVALID_ID, heroId = HeroCollection.INVALID_ID;

        /// <summary>The first tells that the page of the logbooks is open, and she is already chosen there.</summary>
        [Serialize] private string? onChosen, onFound, onNone;

        protected override string? Answer()
        {
            int lesson = AddExpData.Get(itemId)?.Value ?? 0;
            HeroInstance? chosen = UICore.IsLoaded && UICore.Instance.GetWindow<AddExpWindow>() is { live: true } page ? page.Ship : null;
            HeroInstance? pupil = Me?.HeroCollection.Heroes.Where(ship => ship.MissingExperience >= lesson)
                .OrderByDescending(ship => ship.Id == chosen?.Id).ThenByDescending(ship => ship.Id == heroId)
                .ThenByDescending(ship => ship.Power).FirstOrDefault();
            if (pupil is null)
                return onNone;

            machine.Set(SHIP, pupil.Id);
            return pupil.Id == chosen?.Id ? onChosen : onFound;
        }
    }

    private sealed class IsOpen : Question
    {
        [Serialize] private string window = "";
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer() =>
            UICore.IsLoaded && UICore.FindWindowType(window) is { } type && UICore.Instance.GetWindow(type).live ? onTrue : onFalse;

        public override string? Check() => TypeCatalog.Find(window, typeof(Window)) is null ? $"there is no window \"{window}\"" : null;
    }

    private sealed class IsUIForm : Question
    {
        [Serialize] private Tag_UIForm form;
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer() => UICore.UIFormManager?.GetForm(form) is { live: true } ? onTrue : onFalse;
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

    /// <summary>Whether the first episode has a mission that can be flown on Hard.</summary>
    private sealed class IsHardMissionOpen : Question
    {
        [Serialize] private string? onTrue, onFalse;

        protected override string? Answer()
        {
            MissionData? hard = null;
            if (EpisodeStorage.Instance.OrderedItems.FirstOrDefault() is { } first)
                Me?.TryAndGetRecommendedMissions(first, out _, out hard, out _, out _);
            return hard is null ? onFalse : onTrue;
        }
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

    /// <summary>Whether one of them is done, and waits for the player to take its reward.</summary>
    private sealed class IsNewPlayerQuestDone : Question
    {
        [Serialize] private string? onTrue, onFalse;

        /// <summary>Between two of these quests their button only counts down to the next, and nothing can be claimed.</summary>
        protected override string? Answer() => UIHelper.GetNewPlayersQuestTimer() != -1
            && QuestStates.Instance?.Quests.Exists(quest => quest is { Data: NewPlayerQuest, State: QuestStates.State.Completed }) == true
            ? onTrue : onFalse;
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
