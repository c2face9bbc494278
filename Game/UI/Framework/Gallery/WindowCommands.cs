namespace Game.UI;

/// <summary>What scripts can do with windows.</summary>
internal static class WindowCommands
{
    [DevCommand("push")]
    private static void Push(string[] names) => WindowStack.Create().Push(WindowGallery.TaskFor(names.FirstOrDefault() ?? ""));

    [DevCommand("pop")]
    private static void Pop(string[] count) => WindowStack.Create().Pop(count.Length == 0 ? 1 : int.Parse(count[0], null));

    /// <summary><c>modal NAME … [except-battle]</c></summary>
    [DevCommand("modal")]
    private static void Modal(string[] words)
    {
        const string EXCEPT_BATTLE = "except-battle";
        Predicate<GameState>? predicate = words.Contains(EXCEPT_BATTLE) ? ModalWindowManager.s_exceptBattlePredicate : null;
        foreach (string name in words.Where(word => word != EXCEPT_BATTLE))
            ModalWindowManager.Instance.AddModalTask(WindowGallery.TaskFor(name), predicate);
    }

    /// <summary>Closes whatever is open first, so that one script can take pictures of many windows.</summary>
    [DevCommand("open")]
    private static void OpenAlone(string[] names)
    {
        WindowStack.DestroyWindowStack();
        UICore.Instance.HideAllWindows();
        if (!WindowGallery.Open(names.FirstOrDefault() ?? ""))
            throw new ArgumentException("open takes the NAME or NAME:SAMPLE of a window");
    }

    [DevCommand("windows")]
    private static string List() => UICore.Instance.ActiveWindows.Count == 0
        ? "No window is open."
        : string.Join('\n', UICore.Instance.ActiveWindows.OrderBy(window => window.Depth).Select(window =>
            $"{window.Depth} layer {window.m_zLayer} {window.name} {window.CWindowState}" +
            $"{(window == UICore.Instance.TopWindow ? " top" : "")}"));

    /// <summary>Opens every sample of every window and leaves it by the back key; then names the slowest first openings.</summary>
    [DevCommand("windows tour")]
    private static IEnumerator Tour() => new WindowTour().Run();

    [DevCommand("pause")]
    private static void Pause(string[] state) => Time.scale = state switch
    {
        ["on"] => 0,
        ["off"] => 1,
        _ => throw new ArgumentException("pause takes \"on\" or \"off\""),
    };
}
