namespace Game.UI;

/// <summary>A message that a tap beside it closes, too: its button leads somewhere, or the player has something to do there.</summary>
public sealed class CallToActionMessageWindow : MessageWindow
{
    public static void Queue(string text, string buttonText, Action onClick) =>
        ModalWindowManager.Instance.AddModalTask<CallToActionMessageWindow>(window =>
        {
            window.Text = text;
            window.ButtonText = buttonText;
            window.OnClick = onClick;
        });

    protected override void OnInit()
    {
        base.OnInit();
        OnBackgroundClick(Close);
    }

    [Sample]
    private static void Typical(CallToActionMessageWindow window)
    {
        window.Text = "Purchases are made on our web page, which opens in your browser.";
        window.ButtonText = "Open the page";
    }
}
