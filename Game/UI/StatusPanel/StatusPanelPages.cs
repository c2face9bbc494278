namespace Game.UI;

/// <summary>A page that hides the status panel's currencies.</summary>
public interface IStatusPanelHideBehaviour
{
    bool HideStatusPanel { get; }
}

/// <summary>A page that hides the status panel's back button or its menu; with both, the player's profile goes too.</summary>
public interface IStatusPanelButtonsHideBehaviour
{
    bool HidePanelBackButton { get; }

    bool HidePanelDropoutButton { get; }
}

/// <summary>A page that offers the direct way home to the lobby.</summary>
public interface IStatusPanelBaseButtonVisibilityBehaviour
{
    bool IsBaseButtonVisible { get; }
}

/// <summary>A page that keeps the status panel's figures as they are, while it presents what changes them.</summary>
public interface IStatusPanelUpdateSkip
{
    bool ShouldSkipUpdates { get; }
}

/// <summary>A page that shows a currency of its own in place of the raid tickets.</summary>
public interface IStatusPanelCustomCurrency
{
    CurrencyType CurrencyType { get; }

    /// <summary>An item whose icon stands in when the currency has none; -1 without one.</summary>
    int CustomItemId { get; }

    /// <summary>How the amount is written; -1 for the usual way.</summary>
    int DisplayPresetId { get; }

    bool ClickAvailable { get; }

    bool IsVisible { get; }

    void ClickAction();
}

/// <summary>A page that shows a currency of its own in place of the silver.</summary>
public interface IStatusPanelCustomCurrency2
{
    /// <inheritdoc cref="IStatusPanelCustomCurrency.CurrencyType"/>
    CurrencyType CurrencyType { get; }

    /// <inheritdoc cref="IStatusPanelCustomCurrency.CustomItemId"/>
    int CustomItemId { get; }

    /// <inheritdoc cref="IStatusPanelCustomCurrency.DisplayPresetId"/>
    int DisplayPresetId { get; }

    bool ClickAvailable { get; }

    bool IsVisible { get; }

    void ClickActionSecondCurrency();
}

/// <summary>A page that wants the lobby's backdrop behind it in these game states.</summary>
public interface IShowBackground
{
    IReadOnlyList<GameState> StatesToSetBackground { get; }
}

/// <summary>Where pages get the lobby's backdrop.</summary>
public static class AllowedBackgroundGameStates
{
    public static readonly IReadOnlyList<GameState> defaultAllowedStates = [GameState.Campaign_EpisodeMap];

    public static bool CheckIfStateAllowed(IShowBackground showBackground) =>
        GameCore.Instance is { } core && showBackground.StatesToSetBackground.Contains(core.GameState);
}
