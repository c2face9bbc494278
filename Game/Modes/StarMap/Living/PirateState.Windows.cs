namespace Game.Modes;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class PirateState
{
    private static void OfferStamina() => UIHelper.ShowStaminaOffer(notEnough: true);
}
