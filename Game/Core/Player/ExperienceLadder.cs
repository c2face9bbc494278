namespace Game.Core;

/// <summary>How experience turns into levels, for ships, the player and the VIP level alike.</summary>
public static class ExperienceLadder
{
    /// <summary>Experience counts from 0 within each level. At the highest level it is held at what the next would need.</summary>
    /// <param name="getExpForLevel">The experience needed to reach a level from the one below.</param>
    public static (int Level, int Experience) Climb(int level, int experience, int gain, int maxLevel, Func<int, int> getExpForLevel)
    {
        long total = (long)experience + gain;
        while (total > 0 && getExpForLevel(level + 1) is var needed && total >= needed)
        {
            if (level >= maxLevel)
                return (level, needed);

            total -= needed;
            level++;
        }

        return (level, (int)total);
    }
}
