namespace Game.Core;

// The speed of the game's clock.
public sealed partial class TimeManager
{
    private const float USUAL_STEP = 0.02f;

    public static float ScaleMultiplier { get; set; } = 1;

    /// <summary>Set while the game is paused; it undoes the pause.</summary>
    public static Action? DisablePause { get; internal set; }

    /// <summary>0 pauses. Fixed steps get shorter both ways: slow motion stays smooth, and fast shots stay exact.</summary>
    public static float TimeScale
    {
        get => Time.scale;
        set
        {
            float scale = ScaleMultiplier * value;
            if (scale == 0)
                EnablePause();
            else
                DisablePause?.Invoke();

            Time.scale = scale;
            Time.fixedDelta = scale > 1 ? USUAL_STEP / scale : USUAL_STEP * scale;
        }
    }

    /// <summary>Freezes what would go on in real time: the change of speed, and the ships that are charging.</summary>
    public static void EnablePause()
    {
        if (DisablePause != null)
            return;

        KzTween.Pause(TimeScaleManager.KzTweenId);
        List<Animator> unscaled = [.. ShipAnimators.Where(animator => animator.mode == UpdateMode.Unscaled)];
        unscaled.ForEach(animator => animator.mode = UpdateMode.Normal);

        DisablePause = () =>
        {
            DisablePause = null;
            KzTween.Resume(TimeScaleManager.KzTweenId);

            // A charge that was broken off meanwhile has chosen its own mode.
            foreach (Animator animator in unscaled.Where(
                animator => animator && animator.GetInt(ShipAnimatorStateMachine.CHARGE_STATE) != 0))
                animator.mode = UpdateMode.Unscaled;
        };
    }
}
