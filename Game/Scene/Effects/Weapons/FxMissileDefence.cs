/*
 * Keeps a list of the hostile missiles inside a ship's trigger and blows them up after a short
 * lock time. Attach creates the defence and gives it its owner, whose side decides what counts as
 * hostile. The trigger events fill and empty the list; OnLateFrame takes missiles from its front,
 * and Intercept shows a ray and then explodes the missile.
 */
namespace Game.Scene;

/// <summary>Sits on a ship and shoots down the hostile missiles that come into its range.</summary>
public sealed class FxMissileDefence : ColliderOwner
{
    private readonly List<FxMissile> m_missilesInRange = [];

    [Serialize] private FxLink? rayPrefab;
    [Serialize] private float m_defenceCooldowm = 0.1f;
    [Serialize] private float m_targetLockTime = 0.05f;
    [Serialize] private bool m_unlimitedShotsPerFrame;
    [Serialize] private bool m_explodedMissilesDamage = true;

    private Ship? m_owner;
    private float m_defenceTimer;

    public static FxMissileDefence? Attach(ShipView? ship)
    {
        BattleSettings settings = BattleSettings.Instance;
        if (!ship || ship.Ship is not { } owner || !settings.MissileDefence)
            return null;

        FxMissileDefence? defence = Fx.Attach(
            owner.HasTag(UnitTags.Type.Kite) ? settings.KiteMissileDefence : settings.MissileDefence, ship.Model);
        defence?.m_owner = owner;
        return defence;
    }

    public void Show() => obj.SetActive(true);

    public void Hide() => obj.SetActive(false);

    /// <summary>
    /// Missiles noted before hiding must not be shot at when the defence is shown again.
    /// </summary>
    protected override void OnDisabled() => m_missilesInRange.Clear();

    protected override void OnTriggerEnter(TriggerEventData data)
    {
        if (data.GetFirst<FxMissile>() is { IngorePRO: false } missile && missile.Instigator?.Side != m_owner?.Side)
            m_missilesInRange.Add(missile);
    }

    protected override void OnTriggerExit(TriggerEventData data)
    {
        if (data.GetFirst<FxMissile>() is { } missile)
            m_missilesInRange.Remove(missile);
    }

    /// <summary>
    /// Without unlimited shots, three missiles in range are shot at in three successive frames, and
    /// the timer returns to 0 in the fourth, when the list is empty.
    /// </summary>
    protected override void OnLateFrame()
    {
        m_defenceTimer += Time.delta;
        if (m_defenceTimer <= m_defenceCooldowm)
            return;

        // The cooldown begins only when nothing is left to shoot at.
        while (m_missilesInRange.Count > 0)
        {
            FxMissile missile = m_missilesInRange[0];
            // Taken out before the shot, so that the next frame does not pick it again. A missile
            // already destroyed is skipped and does not cost the frame its shot.
            m_missilesInRange.RemoveAt(0);
            if (!missile)
                continue;

            StartRoutine(Intercept(missile));
            if (!m_unlimitedShotsPerFrame)
                return;
        }

        m_defenceTimer = 0;
    }

    private IEnumerator Intercept(FxMissile missile)
    {
        FxLink? ray = Fx.Spawn(rayPrefab);
        ray?.Action(m_owner!, transform, missile.transform);
        Fx.Remove(ray, m_targetLockTime);
        yield return Wait.Seconds(m_targetLockTime);
        // The missile may have gone during the lock time. With the flag off, its blast reports
        // nobody.
        missile.Alive()?.Explode(true, m_explodedMissilesDamage);
    }
}
