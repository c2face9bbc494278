namespace Game.UI;

/// <summary>Shows the user agreement or the privacy policy.</summary>
public sealed class PolicyScreen : StartScreen
{
    [Serialize] private ScrollView scrollRect = null!;
    [Serialize] private UILabel textLabel = null!;
    [Serialize] private UIButton2 closeButton = null!;

    public void SetText(string text) => textLabel.text = text;

    public override void SetState(bool visible)
    {
        base.SetState(visible);
        if (visible)
            scrollRect.ResetPosition();
    }

    protected override void OnWake() => Closes(closeButton);
}
