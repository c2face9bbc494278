/*
 * Shows a button's states without deciding what a click does. Whether it is enabled is stored in
 * its collider alone; setting isEnabled switches that, then the tint and the glow's widget. Waking
 * adds the collider and sizes the glow, enabling puts flash and animations at their ends, and
 * OnPress plays them from there.
 */
namespace Game.UI;

/// <summary>
/// A look without an action of its own: tints its target when disabled and may flash a glow. Its clicks go to an event listener.
/// </summary>
public class UIButton : Form, IEnableable
{
    public static readonly Event EVT_BTN_PRESS_PLAY = new("btn_press_play"), EVT_BTN_PRESS_SAMPLE = new("btn_press_sample");
    public static readonly Event EVT_BTN_CLICK_PLAY = new("btn_click_play"), EVT_BTN_CLICK_SAMPLE = new("btn_click_sample");

    private const float TINT_SECONDS = 0.15f;

    private static readonly Event[] s_events = [EVT_BTN_CLICK_PLAY, EVT_BTN_CLICK_SAMPLE, EVT_BTN_PRESS_PLAY, EVT_BTN_PRESS_SAMPLE];

    [Serialize] public SceneObject? tweenTarget;

    /// <summary>Its <see cref="ClipPlayer"/> holds the flash.</summary>
    [Serialize] public Widget? glowTex;

    [Serialize] public bool glowAutoPosAndScale = true;
    [Serialize] public Vector3 glowScale = Vector3.one;
    [Serialize] public Glow glowType;
    [Serialize] public Color disabledColor = new(0.5f, 0.5f, 0.5f);

    public enum Glow { SampleOnPressPlayOnClick = 0, PlayOnPress = 1 }

    [Serialize] public Color defaultColor { get; set; } = Color.white;

    public bool isEnabled
    {
        get => Get<Collider>() is { enabled: true };
        set
        {
            // Without a collider the button reads as disabled and can't be enabled. OnAwake adds
            // one.
            if (Get<Collider>() is not { } collider)
                return;

            collider.enabled = value;
            UpdateColor(value, immediate: false);
            Flash?.Get<Widget>()?.enabled = value;
        }
    }

    /// <summary>
    /// Null also for a player without a clip, which lets PoseFlash use the clip unchecked.
    /// </summary>
    private ClipPlayer? Flash => glowTex?.Get<ClipPlayer>() is { clip: not null } player ? player : null;

    public void UpdateColor(bool shouldBeEnabled, bool immediate) =>
        TweenColor.Begin(tweenTarget ?? obj, immediate ? 0 : TINT_SECONDS, shouldBeEnabled ? defaultColor : disabledColor);

    protected override void OnAwake()
    {
        GetOrAdd<BoxCollider>();
        Get<Widget>()?.fitCollider = true;
        Flash?.playOnWake = false;
        if (Flash is null || !glowAutoPosAndScale || (tweenTarget ?? obj).Get<Widget>() is not { } target)
            return;

        // The size carries the scale, so the transform's own must be 1 or it would count twice: a
        // target 200 wide with a glowScale.x of 1.2 gives 240.
        glowTex!.transform.localScale = Vector3.one;
        (glowTex.width, glowTex.height) = (Mathf.RoundToInt(target.width * glowScale.x), Mathf.RoundToInt(target.height * glowScale.y));
    }

    protected override void OnEnabled()
    {
        UpdateColor(isEnabled, immediate: true);
        PoseFlash(atEnd: true);
        foreach (Event evt in s_events)
            SampleAnimation(evt, SampleMethod.LastFrame);
    }

    /// <summary>
    /// Leaves the target in its normal colour even if the button is disabled; OnEnabled tints it
    /// again by the collider.
    /// </summary>
    protected override void OnDisabled() => UpdateColor(shouldBeEnabled: true, immediate: true);

    protected override void OnInitEvents() => Array.ForEach(s_events, evt => RegisterEvent(evt));

    private void OnPress(bool pressed)
    {
        if (isEnabled && pressed)
            PoseFlash(atEnd: false);
        // PlayOnPress flashes when pressed is true, the other type when it is false, from the
        // first frame that the press has posed.
        if (isEnabled && pressed == (glowType == Glow.PlayOnPress))
            Flash?.Play();

        // Unlike the flash, these also run while the button is disabled.
        PlayAnimation(pressed ? EVT_BTN_PRESS_PLAY : EVT_BTN_CLICK_PLAY);
        SampleAnimation(pressed ? EVT_BTN_PRESS_SAMPLE : EVT_BTN_CLICK_SAMPLE, SampleMethod.FirstFrame);
    }

    private void PoseFlash(bool atEnd)
    {
        if (Flash is not { } player)
            return;

        player.Stop();
        player.time = atEnd ? player.clip!.length : 0;
        player.Sample();
    }
}
