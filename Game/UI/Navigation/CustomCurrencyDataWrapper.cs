namespace Game.UI;

/// <summary>What one of the status panel's two extra slots shows, wherever it comes from.</summary>
public sealed record CustomCurrencyDataWrapper(CurrencyType CurrencyType, int CustomItemId, int DisplayPresetId, bool ClickAvailable,
    Action? ClickAction)
{
    public CustomCurrencyDataWrapper(IStatusPanelCustomCurrency source)
        : this(source.CurrencyType, source.CustomItemId, source.DisplayPresetId, source.ClickAvailable, source.ClickAction)
    {
    }

    public CustomCurrencyDataWrapper(IStatusPanelCustomCurrency2 source)
        : this(source.CurrencyType, source.CustomItemId, source.DisplayPresetId, source.ClickAvailable, source.ClickActionSecondCurrency)
    {
    }
}
