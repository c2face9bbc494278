namespace Game.UI;

/// <summary>Says for which age the game is meant, and why.</summary>
public sealed class RatingScreen : StartScreen
{
    [Serialize] private UIButton2 closeButton = null!;

    protected override void OnWake() => ClosesOnBack(closeButton);
}
