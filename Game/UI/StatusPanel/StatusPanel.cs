// Shell: all of its content; it stays hidden.
namespace Game.UI;

/// <summary>The currencies and the back button over every page.</summary>
[StaysOnBack]
public sealed partial class StatusPanel : Window
{
    /// <summary>The back button bears a badge until it is pressed.</summary>
    public bool HoldBackNotif { get; set; }

    /// <summary>Brings everything up to date. Pages call it when they have changed what the panel shows.</summary>
    public void UpdateContent() { }

    public void UpdateNotifications() { }

    public void CloseDropoutMenu() { }

    /// <summary>Lets an amount fly from a widget into its slot, whose number rises when it arrives.</summary>
    /// <param name="delay">Seconds of the flight.</param>
    public void PlayGoldFx(Form item, int value, float delay) { }

    /// <inheritdoc cref="PlayGoldFx"/>
    public void PlaySilverFx(Form item, int value, float delay) { }

    /// <inheritdoc cref="PlayGoldFx"/>
    public void PlayStaminaFx(Form item, int value, float delay) { }
}
