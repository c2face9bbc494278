/*
 * Links an episode's map to the next or the previous one, as m_moveForward says. UpdateState
 * settles whether the portal is active and whether the ship's pointer should lead to it, and
 * EmulateClick starts the journey by setting EpisodeMap's static fields and then calling its
 * teleport. The target is looked up from the current episode at each use, never stored.
 */
namespace Game.Worlds;

public enum PortalNodeState { Active = 0, Inactive = 1 }

/// <summary>The way to a neighbouring episode.</summary>
public sealed class PortalNode : NodeBase<PortalNodeUI, PortalNodeState>
{
    [Serialize] private bool m_moveForward = true;

    public bool MoveForward => m_moveForward;
    public bool IsActive { get; private set; }
    public override bool IsClickable => State == PortalNodeState.Active;

    /// <summary>
    /// Names the current episode's last main mission, at index MainMissionCount - 1, as the one
    /// still to be won.
    /// </summary>
    public override string? Refusal => IsActive || Episode is not { } episode ? null
        : TextStorage.GetText("MissionNode_Locked", episode.GetMainMission(episode.MainMissionCount - 1)?.Name);

    private static EpisodeStorage Episodes => EpisodeStorage.Instance;
    private static EpisodeData? Episode => EpisodeMap.Instance is { } map ? EpisodeData.Get(map.EpisodeId) : null;
    private EpisodeData? Target => m_moveForward ? Episodes.GetNext(Episode) : Episodes.GetPrev(Episode);

    public override void UpdateState()
    {
        // The way back only needs a previous episode; the way forward also needs the next one
        // unlocked on Normal.
        IsActive = Target is { } target && (!m_moveForward || PlayerData.Current.IsEpisodeUnlocked(target, MissionDifficulty.Normal));
        State = IsActive ? PortalNodeState.Active : PortalNodeState.Inactive;
        // Has to come after IsActive is set, because LeadsToNextMission reads it.
        Pointer = LeadsToNextMission();
        UpdateUIState();
    }

    public override void OnClick()
    {
        if (UICore.IsOverUI())
            return;

        EventManager.SendNewPlayerAction("portal_node_click");
        EmulateClick();
    }

    /// <summary>The click itself, also when no pointer did it.</summary>
    public void EmulateClick()
    {
        if (!IsActive || Target is not { } target)
            return;

        // The episode lock is separate from the player's progress: a forward portal can be active
        // and still end here with the lock's message. The way back skips this test.
        if (m_moveForward && !Campaign.IsEpisodeLockDisabled(target))
        {
            UIHelper.OnEpisodeLockIsActive(target);
            return;
        }

        EpisodeMap.EpisodeToLoad = target;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        // The portal at the far side is the opposite kind: going forward passes false, so the ship
        // arrives at the target's portal that leads back. The load target and transition are set
        // before this call.
        EpisodeMap.TeleportToPortal(target, forwardPortal: !m_moveForward, onComplete: null);
    }

    /// <summary>The next episode opens when this one is won, so whatever is left to win lies beyond the portal.</summary>
    private bool LeadsToNextMission() => m_moveForward && IsActive && Campaign.IsEpisodeLockDisabled(Target)
        && Episodes.OrderedItems[^1] is { } last
        && !PlayerData.Current.IsMissionComplete(last.GetMainMission(last.MainMissionCount - 1), MissionDifficulty.Normal);
}

/// <summary>Shows whether the portal is open.</summary>
public sealed class PortalNodeUI : NodeUIBase<PortalNodeState>
{
    [Serialize] private List<SceneObject> m_active = [], m_inactive = [];

    protected override void Init()
    {
        SetObjectsByState(PortalNodeState.Active, m_active);
        SetObjectsByState(PortalNodeState.Inactive, m_inactive);
    }
}
