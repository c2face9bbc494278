/*
 * Draws a beam of strips from the origin to the anchor of the target's cell, and keeps a collider
 * at the far end. Action stores the caster and both ends and runs both updates once; after that
 * OnFrame spans the strips and OnFixedStep moves the collider, each asking GetEndPoint afresh.
 * CanDamage combines the target's state with ShipsInRange. DestroyEffect is the one way out: it
 * sets m_destroying, which halts both updates, power changes and damage while the closing
 * animation and sound fade run.
 */
namespace Game.Scene;

/// <summary>A lasting ray to the place of a ship in its row. It grows in three steps with its power; only its condition ends it.</summary>
public sealed class FxVoidRay : FxZone
{
    [Serialize] private List<CurveToMesh> m_meshes = [];
    [Serialize] private List<Animator> m_animators = [];
    [Serialize] private string m_animSmallName = "";
    [Serialize] private string m_animNormalName = "";
    [Serialize] private string m_animBigName = "";
    [Serialize] private string m_animOutName = "";
    [Serialize] private float m_animOutLenght = 1;
    [Serialize] private float m_animCrossFadeTime = 0.25f;
    [Serialize] private AudioSourceEx? m_beginAudioSource;
    [Serialize] private AudioSourceEx? m_loopAudioSource;
    [Serialize] private float m_soundFadeTime = 0.25f;

    private Unit? m_instigator;
    private bool m_destroying;

    public enum State { Small = 0, Normal = 1, Big = 2 }

    public Transform? Origin { get; private set; }
    public ShipView? Target { get; private set; }
    public State Size { get; private set; }

    /// <summary>Whether its end touches the living target.</summary>
    public bool CanDamage => !m_destroying && Target && Target.Ship is { IsDead: false } && ShipsInRange.Contains(Target);

    /// <summary>
    /// Each bound belongs to the larger size: 0.33 is Small, 0.5 is Normal, and exactly 2 / 3f is
    /// Big. Values outside 0 to 1 need no clamping, as they fall to Small or Big.
    /// </summary>
    public static State PowerToState(float power) => power < 1 / 3f ? State.Small : power < 2 / 3f ? State.Normal : State.Big;

    public void Action(Unit instigator, Transform origin, ShipView target)
    {
        m_instigator = instigator;
        Origin = origin;
        Target = target;
        Collider.Alive()?.enabled = true;
        // The roll has to come before OnFrame: Span may build an empty strip at once, and a strip
        // does not rebuild for a change of rotation alone. It is subtracted from the current roll,
        // so it adds up over calls.
        if (instigator.Side == BattleSide.Defender)
            m_meshes.ForEach(mesh => mesh.LocalRotation -= new Vector3(0, 0, 90));
        // Both updates run now, so that strips and collider are in place without waiting for the
        // next frame or fixed step.
        OnFrame();
        OnFixedStep();
    }

    public void SetPower01(float value)
    {
        // Acts only on a change of size, so a steady power does not restart the cross-fade. Size
        // begins as Small, so a first value below a third starts no animation here;
        // SetAnimationState plays one regardless.
        if (!m_destroying && PowerToState(value) != Size)
            SetAnimationState(PowerToState(value));
    }

    public void SetAnimationState(State state)
    {
        Size = state;
        CrossFade(state == State.Big ? m_animBigName : state == State.Normal ? m_animNormalName : m_animSmallName);
    }

    /// <summary>Null once the target has left the board.</summary>
    public Vector3? GetEndPoint() =>
        Target.Alive()?.Ship?.Cell?.Anchor is { } anchor ? anchor.position + anchor.forward * Target!.RowShift : null;

    public void DestroyEffect()
    {
        if (m_destroying || !exists)
            return;

        // Set before the rest, so that repeated calls return above and the fade and the delayed
        // removal are started once.
        m_destroying = true;
        Collider.Alive()?.enabled = false;
        ShipsInRange.Clear();
        CrossFade(m_animOutName);
        FadeOut(m_beginAudioSource);
        FadeOut(m_loopAudioSource);
        // With animators the object stays for the length of the closing animation; without them
        // there is nothing to wait for.
        Destroy(obj, m_animators.Count > 0 ? m_animOutLenght : 0);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        Get<LifeTime>()?.IsDestroyAllowed = () => false;
    }

    protected override void OnFrame()
    {
        if (m_instigator == null || m_destroying)
            return;

        // A dead target does not end the ray, only a missing one does. When the target is there
        // but has no cell on the board, GetEndPoint gives null and the strips keep their last
        // place.
        if (!Origin || !Target || m_instigator.IsDead)
        {
            DestroyEffect();
        }
        else if (GetEndPoint() is { } end)
        {
            foreach (CurveToMesh mesh in m_meshes)
                mesh.Span(Origin.position, end);
        }
    }

    protected override void OnFixedStep()
    {
        if (m_destroying || !Origin || GetEndPoint() is not { } end || Collider is not { } collider)
            return;

        // The collider sits at the end, not along the beam, and faces away from the origin.
        // Without an end point it stays where it was.
        collider.transform.position = end;
        collider.transform.forward = end - Origin.position;
    }

    private void CrossFade(string state) => m_animators.ForEach(animator => animator.CrossFade(state, m_animCrossFadeTime));

    // The source's own volume: that of the component is the level of the whole game.
    private void FadeOut(AudioSourceEx? sound)
    {
        if (sound)
            KzTween.ValueTo(sound.Source, nameof(AudioSource.volume), 0, m_soundFadeTime);
    }
}
