namespace Game.Battle;

/// <summary>Walks a chain of hits round the four positions of a side.</summary>
public static class ClockWiseTargetFinder
{
    private static readonly BattlePos[] s_order = [BattlePos.Left, BattlePos.Back, BattlePos.Right, BattlePos.Front];

    public static IEnumerable<Cell> GetAvailableTargets(IEnumerable<Cell> cells, BattleSide targetSide) =>
        cells.Where(cell => cell.Side == targetSide && cell.IsLiving);

    /// <summary>The next living ship on the same side; the previous one again when it is alone; null when nobody is left.</summary>
    public static Cell? GetNextClockWiseTarget(IEnumerable<Cell> cells, Cell previousTarget)
    {
        int first = Array.IndexOf(s_order, previousTarget.Position) + 1;
        return GetAvailableTargets(cells, previousTarget.Side)
            .MinBy(cell => (Array.IndexOf(s_order, cell.Position) - first + s_order.Length) % s_order.Length);
    }
}
