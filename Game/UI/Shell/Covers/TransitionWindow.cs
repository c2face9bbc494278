namespace Game.UI;

/// <summary>Holds the loading screen up while the game state changes.</summary>
[StaysOnBack]
public sealed class TransitionWindow : Window
{
    public override UILocation AttachedLocation => UILocation.Transition;

    protected override void OnShow()
    {
        LoadScreen.Instance.Show(LoadScreen.Type.Game_01);
        LoadScreen.Instance.IsHeld = true;
    }

    protected override void OnHide()
    {
        LoadScreen.Instance.IsHeld = false;
        LoadScreen.Instance.Hide();
    }
}
