namespace Game.UI;

/// <summary>Shows the user agreement or the privacy policy.</summary>
public sealed class PolicyScreen : StartScreen
{
    [Serialize] private ScrollView scrollRect = null!;
    [Serialize] private UILabel textLabel = null!, m_titleLabel = null!;
    [Serialize] private UIButton2 closeButton = null!;

    /// <param name="text">Its first paragraph is the heading.</param>
    public void SetText(string text)
    {
        string[] parts = text.Split("\n\n", 2);
        m_titleLabel.text = parts[0];
        textLabel.text = parts[^1];
    }

    public override void SetState(bool visible)
    {
        base.SetState(visible);
        if (visible)
            scrollRect.ResetPosition();
    }

    protected override void OnWake() => ClosesOnBack(closeButton);
}
