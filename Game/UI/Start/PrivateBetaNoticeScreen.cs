namespace Game.UI;

/// <summary>Says that purchases cost nothing in the private beta.</summary>
public sealed class PrivateBetaNoticeScreen : StartScreen
{
    [Serialize] private UIButton2 okButton = null!, closeButton = null!;

    protected override void OnWake()
    {
        Closes(okButton);
        ClosesOnBack(closeButton);
    }
}
