namespace Game.Modes;

public static partial class GameFeatures
{
    /// <summary>Locks or opens the feature's controls, until its next <see cref="Update"/>.</summary>
    public static void SetEnabled(Type type, bool isEnabled)
    {
        if (UICore.UIFormManager is not { } forms)
            return;

        foreach (Tag_UIForm control in ControlsOf(type))
            forms.SetEnabled(control, isEnabled, colliderOnly: false);
    }
}
