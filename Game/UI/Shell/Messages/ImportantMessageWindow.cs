namespace Game.UI;

/// <summary>A message about a serious condition. It shows over the loading screen.</summary>
public sealed class ImportantMessageWindow : MessageWindow
{
    protected override void OnShow()
    {
        base.OnShow();
        EventManager.SendGameWarning(MessageKey ?? "");
    }

    [Sample]
    private static void Typical(ImportantMessageWindow window) => window.MessageKey = "CheckThermalStatusTask_OverheatMessage";
}
