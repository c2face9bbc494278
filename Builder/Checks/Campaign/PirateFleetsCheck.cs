namespace Builder;

/// <summary>Each fixed fleet of the star maps has a difficulty that says how strong its ships are.</summary>
public sealed class PirateFleetsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (SpaceEnemiesData fleet in SpaceEnemiesStorage.Instance.Items)
        {
            if (fleet.DifficultyModifier < 1 || fleet.DifficultyModifier > PirateState.HighestDifficulty)
                build.Error(fleet, $"difficultyModifier {fleet.DifficultyModifier} must lie between 1 and {PirateState.HighestDifficulty}");
        }
    }
}
