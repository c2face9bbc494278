namespace Game.UI;

/// <summary>
/// Which logbooks bring a ship to its next levels without waste: the large ones first, as far as the ship may go. Once a level can be
/// reached, only what that takes, and one small logbook more where it doesn't come out even.
/// </summary>
public static class ExperiencePlan
{
    /// <param name="experience">All that the ship has.</param>
    /// <param name="limit">All that it may have.</param>
    /// <param name="kinds">The largest first.</param>
    /// <param name="levelOf">The level that a ship with so much experience has.</param>
    /// <param name="startOf">The experience with which a level begins.</param>
    /// <returns>How many of each kind, by its id.</returns>
    public static Dictionary<int,
        int> Make(int experience, int limit, IReadOnlyList<Kind> kinds, Func<int, int> levelOf, Func<int, int> startOf)
    {
        int[] used = Fill(kinds, limit - experience);
        int reached = levelOf(experience + Sum(kinds, used));
        if (reached != levelOf(experience))
        {
            limit = startOf(reached);
            used = Fill(kinds, limit - experience);
        }

        if (experience + Sum(kinds, used) < limit)
        {
            int smallest = Enumerable.Range(0, kinds.Count).LastOrDefault(index => kinds[index].Held > used[index], -1);
            if (smallest >= 0)
                used[smallest]++;
        }

        return kinds.Zip(used).Where(pair => pair.Second > 0).ToDictionary(pair => pair.First.Id, pair => pair.Second);
    }

    private static int[] Fill(IReadOnlyList<Kind> kinds, int missing)
    {
        int[] used = new int[kinds.Count];
        for (int i = 0; i < kinds.Count && missing > 0; i++)
        {
            used[i] = kinds[i].Value > 0 ? Math.Min(missing / kinds[i].Value, kinds[i].Held) : 0;
            missing -= used[i] * kinds[i].Value;
        }

        return used;
    }

    private static int Sum(IReadOnlyList<Kind> kinds, int[] used) => kinds.Zip(used).Sum(pair => pair.First.Value * pair.Second);

    /// <summary>The logbooks of one kind.</summary>
    /// <param name="Value">The experience that one gives.</param>
    public readonly record struct Kind(int Id, int Value, int Held);
}
