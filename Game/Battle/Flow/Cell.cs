using System.Diagnostics.CodeAnalysis;

namespace Game.Battle;

/// <summary>One place of the battlefield, holding at most one unit.</summary>
public sealed class Cell(Battlefield? battlefield, BattleSide side, BattlePos position, Action? unitChanged = null)
{
    public Battlefield? Battlefield => battlefield;
    public BattleSide Side => side;
    public BattlePos Position => position;
    public Unit? Unit { get; private set; }

    [MemberNotNullWhen(false, nameof(Unit))]
    public bool IsEmpty => Unit == null;

    /// <summary>Holds a unit that is not dead.</summary>
    [MemberNotNullWhen(true, nameof(Unit))]
    public bool IsLiving => Unit is { IsDead: false };

    public bool IsFront => position != BattlePos.Back;

    /// <summary>False for the cell of a form that waits behind the one on the board.</summary>
    public bool IsPrimary => battlefield == null || battlefield.GetCell(side, position) == this;

    public void SetUnit(Unit unit)
    {
        if (Unit != null)
            throw new ArgumentException("Cell not empty");

        if (unit.Cell != null)
            throw new ArgumentException("Unit already on cell");

        unit.SetCell(this);
        Unit = unit;
        unitChanged?.Invoke();
    }

    public void RemoveUnit()
    {
        if (Unit == null)
            return;

        if (Unit.Cell != this)
            throw new ArgumentException("Unit on another cell");

        Unit.SetCell(null);
        Unit = null;
        unitChanged?.Invoke();
    }

    public override string ToString() => $"{side}.{position}";
}
