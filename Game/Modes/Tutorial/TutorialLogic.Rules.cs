using static Game.Modes.TutorialType;

namespace Game.Modes;

// Which lesson comes next: by what has been taught, the missions won, the player's level and the place.
public sealed partial class TutorialLogic
{
    /// <summary>The lessons that must be completed before; in the order in which the activation pass looks at them.</summary>
    private static readonly (TutorialType Type, TutorialType[] Dependencies)[] s_dependenciesByType =
    [
        (SecondMission, [FirstMission]), (Fleet, [ThirdMission]), (ThirdMission, [SecondMission]), (DragAbility, [Fleet]),
        (DragAbility2, [FirstChest]), (FirstChest, [Fleet]), (FourthShip, [FirstChest]), (TutorialType.Quest, [FourthShip, ArenaMode]),
            (Tips, [TutorialType.Quest]),
        (Raid, [Tips]), (AddExp, [Raid]), (HardMission, []), (ArenaMode, []), (GrandArenaMode, []), (ChallengeMode, []), (CrusadeMode, []),
        (ShipGraveyardMode, []), (TitanBattleMode, []), (ClansMode, []), (FlappyMode, []), (DestroyerMode, []),
    ];

    private static readonly TutorialType[] s_startInMission =
        [FirstMission, SecondMission, Fleet, DragAbility, DragAbility2, FirstChest, FourthShip, TutorialType.Quest, Tips, Raid,
            AddExp, ThirdMission];

    private static readonly TutorialType[] s_startInLobby = [FirstChest, FlappyMode_Finish];
    private static readonly TutorialType[] s_gameModeInMission = [HardMission, FlappyMode];

    private static readonly TutorialType[] s_gameModeInLobby =
    [
        ArenaMode, GrandArenaMode, ChallengeMode, CrusadeMode, ClansMode, TitanBattleMode, ShipGraveyardMode, FlappyMode, DestroyerMode,
    ];

    /// <summary>They wait until no pop-up is open or in line, but for the one that the player has asked for.</summary>
    private static readonly TutorialType[] s_secondary =
    [
        ChallengeMode, CrusadeMode, ClansMode, ArenaMode, GrandArenaMode, ShipGraveyardMode, FlappyMode, TitanBattleMode, DestroyerMode,
    ];

    /// <summary>In ascending order, which is the order in which start passes look at them.</summary>
    public static IReadOnlyList<TutorialType> Types { get; } = Enum.GetValues<TutorialType>();

    private TutorialType m_asked;

    /// <summary>The mode's lesson that the player has asked for. While it leads him through the port, no other speaks there.</summary>
    internal TutorialType Asked => IsOn(GameState.Lobby) && IsStarted(m_asked) ? m_asked : None;

    private static MissionData? FirstMainMission => EpisodeStorage.Instance.OrderedItems.FirstOrDefault()?.GetMainMission(0);

    /// <summary>The episode's map has opened.</summary>
    public void OnCampaignLoaded()
    {
        if (!IsStarted(FirstMission) && !IsCompleted(FirstMission) && FirstMainMission is { } first && PlayerData.WorkingCopy is { } player)
        {
            if (!player.IsMissionComplete(first, MissionDifficulty.Normal))
                Activate(FirstMission);
            else
                GetProgress(FirstMission)?.MarkCompleted();
        }

        CheckActivation();
        ActivateTutorials();
    }

    /// <summary>The lobby has opened.</summary>
    public void OnLobbyLoaded()
    {
        if (!IsStarted(FlappyMode_Finish) && !IsCompleted(FlappyMode_Finish) && PlayerData.WorkingCopy?.FlappyHighScore > 0)
            Activate(FlappyMode_Finish);

        CheckActivation();
        if (!StartFirst(s_startInLobby) && !Array.Exists(s_startInLobby, IsStarted) && !StartFirst([m_asked]))
            StartFirst(s_gameModeInLobby);
        UpdateFeatures();
    }

    /// <summary>The player wants to go to the mode that this lesson opens: it comes before all others that are due in the lobby.</summary>
    public void AskFor(TutorialType type) => m_asked = type;

    /// <summary>Activates every lesson for which the player is ready.</summary>
    public void CheckActivation()
    {
        foreach ((TutorialType type, TutorialType[] dependencies) in s_dependenciesByType)
        {
            if (!IsCompleted(type) && !IsStarted(type) && !IsActivated(type)
                && Array.TrueForAll(dependencies, before => IsReady(type, before)) &&
                (type == m_asked || !IsSecondaryTutorial(type) || !IsPopUpWaiting) && FitsPlace(type))
                Activate(type);
        }
    }

    /// <summary>Starts one lesson on the map.</summary>
    public void ActivateTutorials()
    {
        // That of the hard missions leads over the map as the others do: side by side, each would take the player away from what the other
        // has just shown.
        if (!IsStarted(HardMission) && !StartFirst(s_startInMission) && !Array.Exists(s_startInMission, IsStarted))
            StartFirst(s_gameModeInMission);
        UpdateFeatures();
    }

    /// <summary>The campaign was advanced without being played: what its first missions teach is passed over.</summary>
    public void OnRestartWithProgress()
    {
        if (EpisodeStorage.Instance.OrderedItems.FirstOrDefault() is not { } episode)
            return;

        for (int i = 0; i < episode.MainMissionCount; i++)
        {
            if (!PlayerData.Current.IsMissionComplete(episode.GetMainMission(i), MissionDifficulty.Normal))
                continue;

            TutorialType[] taught = i switch
            {
                0 => [FirstMission],
                1 => [SecondMission],
                2 => [Fleet, ThirdMission, DragAbility],
                3 => [FirstChest, DragAbility2],
                4 => [FourthShip],
                6 => [TutorialType.Quest],
                7 => [Tips],
                8 => [Raid],
                _ => [],
            };
            Array.ForEach(taught, Complete);
        }
    }

    private static bool IsOn(GameState state) => GameCore.Instance?.GameState == state;

    private static void UpdateFeatures()
    {
        foreach (GameFeatures.Type feature in GameFeatures.Types)
            GameFeatures.Update(feature);
    }

    private bool IsReady(TutorialType type, TutorialType before)
    {
        if (IsEnabled(before) && !IsCompleted(before))
            return false;

        return PlayerData.WorkingCopy is not { } player || MissionData.Get(TutorialData.Get(type)?.UnlockMissionId ?? -1) is not { } mission
            || player.IsMissionComplete(mission, MissionDifficulty.Normal);
    }

    /// <summary>
    /// The lesson of a game mode belongs to the place where the mode is opened, and to the player's level. Others fit anywhere.
    /// </summary>
    private bool FitsPlace(TutorialType type)
    {
        if (!s_gameModeInLobby.Contains(type) && !s_gameModeInMission.Contains(type))
            return true;

        PlayerParams levels = GameParamsStorage.Player;
        int level = PlayerData.WorkingCopy?.Level ?? 0;
        return GameCore.Instance?.GameState switch
        {
            GameState.Lobby => type switch
            {
                ChallengeMode => level >= levels.ChallengesPlayerLevel,
                CrusadeMode => level >= levels.CrusadePlayerLevel,
                ClansMode => level >= levels.ClanPlayerLevel,
                ArenaMode => level >= levels.ArenaPlayerLevel && !IsStarted(TutorialType.Quest),
                GrandArenaMode => level >= levels.GrandArenaPlayerLevel,
                ShipGraveyardMode => level >= levels.ShipGraveyardPlayerLevel,
                FlappyMode => level >= levels.FlappyPlayerLevel,
                TitanBattleMode => level >= levels.TitanPlayerLevel,
                DestroyerMode => level >= levels.DestroyerPlayerLevel,
                _ => false,
            },
            GameState.Campaign_EpisodeMap => type switch
            {
                FlappyMode => level >= levels.FlappyPlayerLevel,
                HardMission => MissionData.Get(levels.MissionIdForUnlockHardMode) is { } gate &&
                    PlayerData.WorkingCopy?.IsMissionComplete(gate, MissionDifficulty.Normal) == true,
                _ => false,
            },
            _ => false,
        };
    }

    /// <summary>Starts the first of these that is waiting, if any.</summary>
    private bool StartFirst(TutorialType[] among)
    {
        foreach (TutorialType type in Types)
        {
            if (among.Contains(type) && IsActivated(type) && !IsStarted(type))
            {
                Start(type);
                return true;
            }
        }

        return false;
    }
}
