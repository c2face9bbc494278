namespace Game.UI;

/// <summary>
/// Saves the stack before a where-to-get-it shortcut leads away, so that the player comes back to the page that sent them.
/// </summary>
public sealed class ShortcutWindowStackSave : Component
{
    private ShortcutMenuWindow? m_shortcutWindow;

    protected override void OnStart() => StartRoutine(Subscribe());

    protected override void OnDestroy() => m_shortcutWindow?.OnShortcutSelect -= Save;

    private static void Save(UIHelper.ShipSearchShortcut shortcut)
    {
        if (shortcut.WindowStackSaveRequired && GameCore.Instance is { } core)
            WindowStack.SaveWindowStack(core.GameState, withIgnore: true);
    }

    private IEnumerator Subscribe()
    {
        while (!UICore.IsLoaded)
            yield return null;

        m_shortcutWindow = UICore.Instance.GetWindow<ShortcutMenuWindow>();
        m_shortcutWindow.OnShortcutSelect += Save;
        if (GameCore.Instance is { } core)
            WindowStack.LoadWindowStack(core.GameState);
    }
}
