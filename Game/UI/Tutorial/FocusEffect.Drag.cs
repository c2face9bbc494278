namespace Game.UI;

// A hand shows again and again how the target is dragged onto something else.
public sealed partial class FocusEffect
{
    private const string DRAG_DOWN = "drag_down", DRAG_UP = "drag_up";
    private const int OVER_ALL_WINDOWS = 1000;

    /// <summary>At most one hand rests at a time.</summary>
    private static readonly int s_pauseId = KzTween.GetRandomId();

    /// <summary>The hand; only some lights have one.</summary>
    [Serialize] private SceneObject? m_dragEffect;
    [Serialize] private float m_dragTime = 1.5f;
    [Serialize] private float m_dragDownTime = 0.3f, m_dragUpTime = 0.3f;

    private SceneObject? m_dragTarget;
    private bool m_dragPlaying;

    /// <summary>What the target has to be dragged onto, while the light shows that.</summary>
    internal SceneObject? DragTarget => m_dragTarget.Alive();

    /// <summary>Where the hand leads; null ends the show after the present round.</summary>
    public void SetDragTarget(SceneObject? target) => m_dragTarget = target;

    private void ShowDragWhenDue()
    {
        // The hand also passes over the words beside it. Whenever a window opens or closes, all are put in order anew.
        m_dragEffect?.Get<Panel>()?.formDepth = OVER_ALL_WINDOWS;
        if (m_dragPlaying || m_dragEffect is null || !m_dragTarget)
            return;

        m_dragPlaying = true;
        PutHandBack();
        Pose(DRAG_DOWN);
        Vector3 end =
            WorldToScreenPoint(m_dragTarget!.transform.position, m_dragTarget.layer) with { z = m_dragEffect.transform.localPosition.z };
        KzTween.MoveTo(m_dragEffect.transform, end, m_dragTime, m_dragDownTime, ignoreTimeScale: true, Space.Local, onComplete: Lift);
    }

    private void Lift()
    {
        // It also comes here when it is stopped.
        if (!live || !m_dragPlaying || m_animator is null)
        {
            m_dragPlaying = false;
            return;
        }

        Pose(DRAG_UP);
        KzTween.Custom(s_pauseId, m_dragUpTime, onComplete: () => m_dragPlaying = false);
    }

    private void StopDrag()
    {
        if (m_dragEffect is null)
            return;

        m_dragPlaying = false;
        KzTween.StopAll(m_dragEffect.transform);
        KzTween.Stop(s_pauseId);
        PutHandBack();
    }

    private void PutHandBack() => m_dragEffect!.transform.localPosition = m_effect.transform.localPosition;

    private void Pose(string state)
    {
        m_animator?.Play(state);
        m_animator?.Advance(0);
    }
}
