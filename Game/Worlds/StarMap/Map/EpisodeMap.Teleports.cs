namespace Game.Worlds;

// Where the ship is when the map opens. A place that was asked for outlives the change of the scene.
public sealed partial class EpisodeMap
{
    private static MissionData? m_teleportMission;
    private static Action? s_flyOn;
    private static bool m_teleportToBackPortal, m_teleportToForwardPortal, m_teleportToMine;

    private EpisodeState? m_episodeState;

    public static void TeleportToMission(MissionData? mission, Action? onComplete)
    {
        if (mission?.Episode is not { } episode)
            return;

        ForgetTeleports();
        m_teleportMission = mission;
        Teleport(episode, onComplete);
    }

    public static void TeleportToPortal(EpisodeData? episode, bool forwardPortal, Action? onComplete)
    {
        if (episode == null)
            return;

        ForgetTeleports();
        m_teleportToForwardPortal = forwardPortal;
        m_teleportToBackPortal = !forwardPortal;
        Teleport(episode, onComplete);
    }

    public static void TeleportToMine(EpisodeData? episode)
    {
        if (episode == null)
            return;

        ForgetTeleports();
        m_teleportToMine = true;
        Teleport(episode, onComplete: null);
    }

    /// <summary>
    /// Told of each change of state. A flight that a pirate has stopped goes on after the battle with him, unless the player comes back by
    /// another way.
    /// </summary>
    public static void KeepCourse(GameState old, GameState next)
    {
        switch (old, next)
        {
            case (GameState.Campaign_EpisodeMap, GameState.Battle or GameState.Hangar)
                when WindowStack.Instance?.Contains(typeof(PirateDialogWindow)) == true:
                s_flyOn = Instance?.GetCourse();
                break;
            case (GameState.Hangar, GameState.Campaign_EpisodeMap) when s_flyOn != null:
                // The player has seen to a ship before the battle: the pirate's page opens again, and he still holds him up.
                s_flyOn += static () => Instance!.Ship!.Interrupt();
                break;
            case not (GameState.Battle, GameState.Campaign_EpisodeMap):
                s_flyOn = null;
                break;
        }
    }

    /// <summary>Puts the ship at the node that was asked for, if this map has it. If none was, a flight may go on.</summary>
    public void TeleportShip()
    {
        NodeBase? target = FindTarget();
        Action? flyOn = s_flyOn;
        ForgetTeleports();
        if (Ship.Alive() is not { } ship)
            return;

        if (target == null)
        {
            flyOn?.Invoke();
            return;
        }

        ship.Position = GetPosInPlane(target.CachedTransform.position);
        ship.ResetDestination();
        ship.Speed = 0;
        SaveShipPosition();
    }

    public void SaveShipPosition()
    {
        if (!ShipHolder || m_episodeState == null || PlayerData.WorkingCopy?.Episodes == null)
            return;

        m_episodeState.PlayerPosition = new ShipMapPosition(ShipHolder);
    }

    protected override void LoadShipPosition()
    {
        if (DataSync.IsInit && m_episodeId != -1)
            PlayerData.Current.Episodes.GetState(m_episodeId)?.PlayerPosition?.Apply(ShipHolder);
    }

    private static void Teleport(EpisodeData episode, Action? onComplete)
    {
        if (GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap && Instance is { } map && map.m_episodeId == episode.Id)
        {
            map.TeleportShip();
            onComplete?.Invoke();
            return;
        }

        UIHelper.UncoverStarMap();
        EpisodeToLoad = episode;
        TransitionType = TransitionTypes.None;
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap, onComplete);
    }

    private static void ForgetTeleports()
    {
        s_flyOn = null;
        m_teleportMission = null;
        m_teleportToBackPortal = false;
        m_teleportToForwardPortal = false;
        m_teleportToMine = false;
    }

    /// <summary>
    /// How the ship finds back to where it was bound for on a map that has opened anew, with other objects. From the hangar the player may
    /// have gone to another one.
    /// </summary>
    private Action? GetCourse()
    {
        if (Ship.Alive() is not { Interrupted: { } course } ship || course.Target.Alive()?.InParents<PirateShip>())
            return null;

        int episode = m_episodeId, index = ClickedIndex;
        Action? findNext = ship.OnLost;
        return () =>
        {
            if (Instance!.m_episodeId != episode)
                return;

            if (course.Target is not null)
                findNext?.Invoke();
            else if (index < 0)
                Instance.Ship!.SetDestination(course.Goal, turnInPlace: true);
            else if (Instance.Nodes.ElementAtOrDefault(index) is { IsClickable: true } node)
                Instance.SendTo(node, turnInPlace: true);
        };
    }

    private NodeBase? FindTarget()
    {
        if (m_teleportMission is { } mission)
            return GetFocusEffectObject(mission.Id);
        if (m_teleportToForwardPortal || m_teleportToBackPortal)
            return Nodes.OfType<PortalNode>().FirstOrDefault(static portal => portal.MoveForward == m_teleportToForwardPortal);
        return m_teleportToMine ? Nodes.OfType<MineNode>().FirstOrDefault() : null;
    }

    /// <summary>True when that has placed the ship already.</summary>
    private bool FollowTransition()
    {
        switch (TransitionType)
        {
            case TransitionTypes.PiratesTransition:
                SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(CounterType.Pirate, "");
                return false;
            case TransitionTypes.LootTransition:
                SpaceObjectTravelHandler.MoveToEpisodeAndTravelToTarget(CounterType.Loot, SpaceObjectTravelHandler.PICKUP);
                return false;
            case TransitionTypes.LastUnlockedMission when GetLastUnlockedMission() is { } mission:
                TeleportToMission(mission, () => Instance?.GetFocusEffectObject(mission.Id)?.EmulateClick());
                return true;
            default:
                return false;
        }
    }

    private MissionData? GetLastUnlockedMission()
    {
        MissionData? mission = EpisodeData.Get(m_episodeId) is { } episode ? episode.GetMainMission(episode.MainMissionCount - 1) : null;
        while (mission != null && !PlayerData.Current.IsMissionUnlocked(mission, MissionDifficulty.Normal))
            mission = MissionStorage.Instance.GetPrev(mission);
        return mission;
    }
}
