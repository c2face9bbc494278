namespace Game.UI;

/// <summary>A message whose button leads somewhere, so it can also be left by a tap beside it.</summary>
public sealed class CallToActionMessageWindow : MessageWindow
{
    public static void Queue(string text, string buttonText, Action onClick) =>
        ModalWindowManager.Instance.AddModalTask<CallToActionMessageWindow>(
            window => (window.Text, window.ButtonText, window.OnClick) = (text, buttonText, onClick));

    protected override void OnInit()
    {
        base.OnInit();
        OnBackgroundClick(Close);
    }

    [Sample]
    private static void Typical(CallToActionMessageWindow window) =>
        (window.Text, window.ButtonText) = ("Purchases are made on our web page, which opens in your browser.", "Open the page");
}
