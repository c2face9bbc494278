namespace Game.UI;

/// <summary>The way of a ship or a player from one level and experience to another.</summary>
/// <param name="ExpForLevel">What it takes to reach a level from the one below.</param>
public sealed record ExperienceGain(int LevelBefore, int ExpBefore, int LevelAfter, int ExpAfter, Func<int, int> ExpForLevel)
{
    public static readonly Form.Event UpgradeEvent = Form.Event.Get("Ship_Upgrade");
    public static readonly Form.Event LevelUpEvent = Form.Event.Get("Ship_LevelUp");

    private const float FLASH_SECONDS = 0.5f;
    private const float LEVEL_UP_SECONDS = 0.25f;

    public long Amount =>
        Enumerable.Range(LevelBefore + 1, Math.Max(0, LevelAfter - LevelBefore)).Sum(level => (long)ExpForLevel(level))
            - ExpBefore + ExpAfter;

    public float ShareBefore => Figures.Share(ExpBefore, ExpForLevel(LevelBefore + 1));
    public float ShareAfter => Figures.Share(ExpAfter, ExpForLevel(LevelAfter + 1));

    public static ExperienceGain Of(HeroInstance before, HeroInstance after) =>
        new(before.Level, before.Experience, after.Level, after.Experience, HeroStorage.Const.GetExpForLevel);

    /// <summary>Moves a bar's value up to its end, by a whole bar in the given time.</summary>
    public static IEnumerator Fill(float from, float to, float secondsPerBar, Action<float> show)
    {
        for (float value = from; value < to; value += Time.unscaledDelta / secondsPerBar)
        {
            show(value);
            yield return null;
        }

        show(to);
    }

    /// <summary>Fills the bar once for each level gained and then up to where it stands now, with a flash on the card each time.</summary>
    /// <param name="show">Takes the level and the bar's value.</param>
    /// <param name="pace">A factor on the pause after a level.</param>
    public IEnumerator Play(Form card, Action<int, float> show, float delay, float secondsPerBar, float pace = 1, Action? onLevelUp = null)
    {
        float share = ShareBefore;
        show(LevelBefore, share);
        yield return Wait.RealSeconds(delay);
        card.PlayAnimation(UpgradeEvent, true, true);
        yield return Wait.RealSeconds(FLASH_SECONDS);
        for (int level = LevelBefore; level < LevelAfter; level++, share = 0)
        {
            int shown = level;
            yield return Fill(share, 1, secondsPerBar, value => show(shown, value));
            onLevelUp?.Invoke();
            card.PlayAnimation(LevelUpEvent, true, true);
            yield return Wait.RealSeconds(LEVEL_UP_SECONDS * pace);
        }

        yield return Fill(share, ShareAfter, secondsPerBar, value => show(LevelAfter, value));
    }
}
