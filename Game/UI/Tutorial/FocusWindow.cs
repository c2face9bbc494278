// Shell: the spotlights; it shows nothing.
namespace Game.UI;

/// <summary>Holds the spotlights of the tutorial.</summary>
[StaysOnBack]
public sealed class FocusWindow : Window
{
    public static FocusWindow Open()
    {
        UICore.Instance.ShowWindow<FocusWindow>();
        return UICore.Instance.GetWindow<FocusWindow>();
    }

    public FocusEffect? SetUIForm(Form form, FocusEffectType effectType, Vector3 offset) => null;

    public FocusEffect? SetUIWidget(Widget widget, FocusEffectType effectType, Vector3 offset) => null;

    public bool Hiding { get; set; }

    public void EmulateButtonClick() { }
}
