namespace Game.UI;

/// <summary>A plain button for one difficulty of a challenge.</summary>
public sealed class ChallengeMissionWidget : UIButton2
{
    public ChallengeProgress? ChallengeProgress { get; set; }
    public ChallengeDifficulty Difficulty { get; set; }

    public void UpdateContent()
    {
        SetLabelText(Difficulty.ToString());
        isEnabled = ChallengeProgress is { } progress && Challenge.Instance.IsUnlocked(progress.Id, Difficulty);
    }
}
