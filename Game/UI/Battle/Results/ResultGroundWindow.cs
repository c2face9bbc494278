namespace Game.UI;

/// <summary>
/// The blurred battle on which a result and its statistics stand. It is a window of its own because one page has faded out
/// before the next fades in, and the battle must not show between them.
/// </summary>
[StaysOnBack]
public sealed class ResultGroundWindow : Window
{
    private static bool IsNeeded => WindowStack.Instance?.Stack.Exists(page =>
        page.WindowType.IsSubclassOf(typeof(DebriefingWindow)) || page.WindowType == typeof(BattleStatisticsWindow)) == true;

    public static void Open()
    {
        ResultGroundWindow ground = UICore.Instance.GetWindow<ResultGroundWindow>();
        if (ground.CWindowState == WindowState.HideAnimation)
            ground.Hide(WindowMode.NotAnimated);
        ground.Show();
    }

    protected override void OnShow() => Listen(() => OnAnyWindowHide += LeaveWithLastPage, () => OnAnyWindowHide -= LeaveWithLastPage);

    private void LeaveWithLastPage(Window hidden)
    {
        if (!IsNeeded)
            Hide();
    }
}
