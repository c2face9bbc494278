/*
 * Fills a mission's plate and plays its opening. SetState must come before the UpdateContent that
 * takes a mission, because that method reads the stored state to decide whether an effect plays.
 * An active mission whose predecessor has just been completed gets the Unlock routine; other
 * active ones start their active effect directly. Campaign.LastCompletedMainMission is the shared
 * mark that allows the opening and is used up by it.
 */
namespace Game.Worlds;

/// <summary>A mission's plate: its number, name and stars, or a lock.</summary>
public sealed class MissionNodeUI : NodeUIBase<MissionNodeState>
{
    private const string UNLOCK = "window.show", ACTIVE = "window.custom1";
    /// <summary>
    /// In seconds, and waited twice: the lock stays for one pause before the unlock effect starts
    /// and for one more while it runs.
    /// </summary>
    private const float PAUSE = 1;

    private static readonly string[] s_starProperties = ["_Uv1", "_Uv2", "_Uv3"];

    [Serialize] private List<SceneObject> m_inOpenSector_Active = [], m_inOpenSector_Completed = [];
    [Serialize] private List<SceneObject> m_inOpenSector_Completed_AllStars = [], m_isOpenSector_Hard_Completed = [];
    [Serialize] private SceneObject m_lock = null!, m_numberParent = null!;
    [Serialize] private UILabel m_name = null!, m_number = null!;
    [Serialize] private SceneObject? m_boss;
    [Serialize] private MeshRenderer? m_starsRenderer;
    [Serialize] private UIEventHub? m_eventHub;

    private MissionNodeState m_state;

    public override void SetState(MissionNodeState state)
    {
        base.SetState(state);
        m_state = state;
    }

    /// <summary>For maps whose places are numbered stages.</summary>
    public void UpdateContent(int crusadeStage) => m_number.text = Figures.Grouped(crusadeStage + 1);

    public void UpdateContent(MissionData mission, bool isActiveMain)
    {
        // Both effects go back to their first frame at each update, so that a mission which is no
        // longer active does not keep the look of an earlier one.
        Rewind(UNLOCK);
        Rewind(ACTIVE);
        m_name.text = mission.Name;
        if (mission.IsMain)
            m_number.text = Figures.Grouped(mission.GetMainNumber());
        // A boss mission shows its own mark in place of the number; a plate without that object
        // just loses the number.
        m_boss.Alive()?.SetActive(mission.IsBossMission);
        m_number.obj.SetActive(!mission.IsBossMission);
        SetStars(mission);
        // MissionNode passes true only for an active mission, so there the state decides: active
        // side missions go on as well.
        if (!isActiveMain && m_state != MissionNodeState.InOpenSector_Active)
            return;

        if (Campaign.LastCompletedMainMission is { } last && last == MissionStorage.Instance.GetPrev(mission))
        {
            // The way opens once. Whoever comes back later finds it open.
            Campaign.LastCompletedMainMission = null;
            StartRoutine(Unlock());
        }
        else
        {
            m_eventHub.Alive()?.OnEvent(ACTIVE);
        }
    }

    protected override void Init()
    {
        m_eventHub = m_eventHub.Alive() ?? Get<UIEventHub>();
        SetObjectsByState(MissionNodeState.InLockedSector, m_inLockedSector);
        SetObjectsByState(MissionNodeState.InOpenSector_Locked, m_inOpenSector_Locked);
        SetObjectsByState(MissionNodeState.InOpenSector_Active, m_inOpenSector_Active);
        SetObjectsByState(MissionNodeState.InOpenSector_Completed, m_inOpenSector_Completed);
        SetObjectsByState(MissionNodeState.InOpenSector_Completed_AllStars, m_inOpenSector_Completed_AllStars);
        SetObjectsByState(MissionNodeState.InOpenSector_Hard_Completed, m_isOpenSector_Hard_Completed);
        m_eventHub.Alive()?.OnEvent(UNLOCK);
    }

    private void Rewind(string eventName) => m_eventHub.Alive()?.OnEventSample(eventName, UIEventHub.SampleMethod.FristFrame);

    /// <summary>Each star has the colour of the hardest difficulty on which it was won.</summary>
    private void SetStars(MissionData mission)
    {
        if (m_starsRenderer.Alive()?.material is not { } material)
            return;

        // Indexed by the position in MissionData.Difficulties; SetStars takes a later position for
        // a harder difficulty.
        int[] stars = [.. MissionData.Difficulties.Select(difficulty => PlayerData.Current.GetMissionStars(mission, difficulty))];
        for (int star = 0; star < s_starProperties.Length; star++)
        {
            // Finds the last difficulty with more stars than this index, or 0 if none has. The
            // value is twice the difficulty, plus one for a won star. With counts 3 and 1, star 0
            // gives 1 * 2 + 1 = 3 and stars 1 and 2 give 1. With 2 and 0, star 2 is won nowhere
            // and gives 0.
            int difficulty = Math.Max(Array.FindLastIndex(stars, count => star < count), 0);
            material.Set(s_starProperties[star], difficulty * 2 + (star < stars[difficulty] ? 1 : 0));
        }
    }

    private IEnumerator Unlock()
    {
        // The state is already active here, so the lock is put back by hand for the show and
        // exchanged for the number at its end.
        m_lock.SetActive(true);
        m_numberParent.SetActive(false);
        Rewind(UNLOCK);
        yield return Wait.Seconds(PAUSE);

        m_eventHub.Alive()?.OnEvent(UNLOCK);
        yield return Wait.Seconds(PAUSE);

        m_lock.SetActive(false);
        m_numberParent.SetActive(true);
        m_eventHub.Alive()?.OnEvent(ACTIVE);
    }
}
