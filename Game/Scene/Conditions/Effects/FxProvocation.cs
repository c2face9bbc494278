/*
 * Plays the opening and closing animations of a provocation mark, each followed by a delayed
 * action. Attach picks the template by side, while Show and Hide both go through Play, which
 * starts After to wait and then shake the view or switch the object off.
 */
namespace Game.Scene;

/// <summary>The mark of a ship at which all guns must point.</summary>
public sealed class FxProvocation : Component
{
    [Serialize] private Animator? m_animator;
    [Serialize] private string m_showAnimation = "";
    [Serialize] private string m_hideAnimation = "";
    [Serialize] private float m_hideDuration = 0.5f;
    [Serialize] private ShakeConfig m_shakeConfig = new();
    [Serialize] private float m_shakeDelay = 0.1f;

    /// <param name="shipView">The marked ship.</param>
    /// <param name="enemy">Whether the other side has marked it.</param>
    public static FxProvocation? Attach(ShipView? shipView, bool enemy)
    {
        BattleSettings settings = BattleSettings.Instance;
        return shipView && settings.Provocation ? Fx.Attach(enemy ? settings.Provocation : settings.ProvocationAlly, shipView.Model) : null;
    }

    public void Show()
    {
        obj.SetActive(true);
        Play(m_showAnimation, m_shakeDelay, () => Fx.Shake(m_shakeConfig));
    }

    public void Hide(Action? onComplete = null) => Play(m_hideAnimation, m_hideDuration, () =>
    {
        onComplete?.Invoke();
        obj.SetActive(false);
    });

    private static IEnumerator After(float seconds, Action then)
    {
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
        then();
    }

    private void Play(string state, float seconds, Action then)
    {
        // On an inactive object nothing is started, so the onComplete given to Hide is not called
        // either.
        if (!obj.active)
            return;

        // Drops the action still waiting from the last call; otherwise a Show soon after a Hide
        // would be switched off when the old delay ran out.
        StopRoutines();
        Fx.PlayNow(m_animator, state);
        StartRoutine(After(seconds, then));
    }
}
