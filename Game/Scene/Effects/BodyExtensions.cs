namespace Game.Scene;

/// <summary>Short ways from the rules' objects to their bodies in the scene.</summary>
public static class BodyExtensions
{
    extension(Unit? unit)
    {
        /// <summary>The view of a ship that has one.</summary>
        public ShipView? Body => (unit as Ship)?.View.Alive();

        /// <summary>The view of a ship that has one and lives.</summary>
        public ShipView? LiveBody => unit is { IsDead: false } ? unit.Body : null;
    }

    extension(ShipView view)
    {
        /// <summary>The part that rolls and dodges, while the view's own transform keeps its place in the row.</summary>
        public Transform Model => view.Behaviour.transform;
    }

    extension(Cell cell)
    {
        /// <summary>Where the cell's ship belongs; null for a wall's cell and without a scene.</summary>
        public Transform? Anchor => (cell.Battlefield?.View as BattlefieldView).Alive()?.Get(cell.Side, cell.Position);

        /// <summary>The cell that now stands in for this one on the board, if a living form has taken its place; else itself.</summary>
        public Cell Current =>
            !cell.IsPrimary && cell.Battlefield!.GetCell(cell.Side, cell.Position) is { IsLiving: true } primary ? primary : cell;
    }
}
