namespace Game.UI;

/// <summary>The cards of a store's page: a large one that stands apart, and a grid in which the others share the room.</summary>
internal static class Shelf
{
    /// <summary>Shows as many cards as there are goods, the large one first.</summary>
    /// <param name="cards">Those of the grid are copied when more are needed.
    /// The large one rests behind them while it isn't wanted.</param>
    /// <param name="least">What a card of the grid needs. Where its rows leave room, they grow up to <paramref name="highest"/>.</param>
    public static void Show<TCard>(List<TCard> cards, TCard large, bool hasLarge, int count, Table grid, Vector2 least, float highest)
        where TCard : Component
    {
        int inGrid = Math.Max(count - (hasLarge ? 1 : 0), 0);
        cards.Remove(large);
        UIHelper.InitWidgets(cards, inGrid);
        cards.Insert(hasLarge ? 0 : cards.Count, large);
        UIHelper.InitWidgets(cards, count, rename: true);

        ScrollView view = grid.InParents<ScrollView>()!;
        Vector4 padding = view.Get<Widget>()!.padding;
        Vector2 room = view.panel.localRect.size + grid.gap - new Vector2(0, padding.y + padding.w);
        int fitting = Math.Max((int)(room.x / (least.x + grid.gap.x)), 1), rows = Math.Max((inGrid + fitting - 1) / fitting, 1);

        // On a wide screen few goods fit into one row, which would leave more than a quarter of the shelf bare.
        if (rows == 1 && inGrid > 3 && (highest + grid.gap.y) * 4 < room.y * 3)
            rows = 2;
        grid.columns = Math.Max((inGrid + rows - 1) / rows, 1);
        grid.cell = new Vector2(0, Math.Clamp(MathF.Floor(room.y / rows - grid.gap.y), least.y, highest));
    }
}
