namespace Game.UI;

/// <summary>What is said or lit only to inform. It covers the page, but the player need not put it away before he goes on.</summary>
internal static class Hint
{
    /// <summary>
    /// The tap that has ended the hint also presses the button that can be seen at that place. Who taps on words can't mean what they hide.
    /// </summary>
    public static void PassTapOn()
    {
        if (UICore.Instance.GetWindow<StoryWindow>().IsPanelUnderPointer)
            return;

        List<Collider> hits = [];
        UiCamera.HitsUnderTouch(hits);
        SceneObject? below = hits.Find(static hit => hit.InParents<Window>() is not (StoryWindow or FocusWindow))?.obj;
        if (below?.Get<UIButtonBase>() is not null)
            UiCamera.PassClickOn(below);
    }
}
