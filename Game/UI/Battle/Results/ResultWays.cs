namespace Game.UI;

/// <summary>
/// Beside the entrance of what can be pressed on a result, or on a new level. Such a page comes up by itself, under a finger that still
/// means the battle or the map, and a result's buttons lie where the abilities were: so they come in when it has been seen for a while.
/// Until then the window takes no input, since an animation of its tree plays.
/// </summary>
public sealed class ResultWays : Component
{
    protected override void OnEnable() => StartRoutine(ComeInLate());

    private IEnumerator ComeInLate()
    {
        yield return null;
        UIWindowAnimation entrance = Get<UIWindowAnimation>()!;
        if (!entrance.isPlaying(Form.Event.Show))
            yield break;

        // The first picture of the page takes longest, on a slow machine longer than the whole entrance, and nobody has seen it before.
        yield return null;
        entrance.onEvent(Form.Event.Show);
        yield return Wait.While(() => entrance.isPlaying(Form.Event.Show));

        // Nor has a finger meant them that went down before. One on a pop-up in front of the page is left alone.
        if (UiCamera.touch is { } touch && touch.pressed.Alive()?.InParents<Window>()?.Depth <= InParents<Window>()!.Depth)
            touch.click = ClickMode.None;
    }
}
