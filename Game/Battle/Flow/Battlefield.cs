namespace Game.Battle;

public delegate void UnitReplacedEventHandler(Unit newUnit, Unit? oldUnit);

/// <summary>
/// The board: four cells a side, the defender's first. Behind each cell stands a ring of forms,
/// of which one at a time is the primary cell. Lists are snapshots, made anew when a cell changes.
/// </summary>
public sealed class Battlefield : IDisposable
{
    public const int Width = 4;
    public const int Height = 2;
    public const int CellCount = Width * Height;

    private readonly Cell[] m_cells = new Cell[CellCount];
    private readonly RingList<Cell>[] m_rings = new RingList<Cell>[CellCount];
    private readonly Snapshot<Cell>[] m_cellsBySide = new Snapshot<Cell>[Height];
    private readonly Snapshot<Unit>[] m_unitsBySide = new Snapshot<Unit>[Height];
    private Snapshot<Cell> m_allCells = [];
    private Snapshot<Unit> m_allUnits = [];

    public Battlefield()
    {
        for (int i = 0; i < CellCount; i++)
        {
            m_cells[i] = new Cell(this, i < Width ? BattleSide.Defender : BattleSide.Agressor, (BattlePos)(i % Width), RebuildLists);
            m_rings[i] = new RingList<Cell>();
        }

        FillRingList();
        RebuildLists();
        View = BattleHost.Current.CreateView(this);
    }

    public event UnitReplacedEventHandler? UnitReplaced;

    public IBattlefieldView View { get; }

    public static int PositionToArrayIndex(BattleSide side, BattlePos position)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)position, (uint)Width, nameof(position));
        return (int)position + (side == BattleSide.Agressor ? Width : 0);
    }

    public static BattlefieldRow GetDefaultRow(BattlePos position) => position switch
    {
        BattlePos.Front => BattlefieldRow.Front,
        BattlePos.Left or BattlePos.Right => BattlefieldRow.Middle,
        BattlePos.Back => BattlefieldRow.Back,
        _ => throw BattleErrors.UnknownCase(position),
    };

    public Cell GetCell(BattleSide side, BattlePos position) => m_cells[PositionToArrayIndex(side, position)];

    public RingList<Cell> GetCellRingList(BattleSide side, BattlePos position) => m_rings[PositionToArrayIndex(side, position)];

    public bool InRingList(Cell cell) => GetCellRingList(cell.Side, cell.Position).Contains(cell);

    public Snapshot<Cell> GetAllCells() => m_allCells;

    public Snapshot<Cell> GetAllCells(BattleSide side) => m_cellsBySide[(int)side];

    /// <summary>The units on the board in cell order, dead ones included.</summary>
    public Snapshot<Unit> GetAllUnits() => m_allUnits;

    /// <inheritdoc cref="GetAllUnits()"/>
    public Snapshot<Unit> GetAllUnits(BattleSide side) => m_unitsBySide[(int)side];

    public IReadOnlyList<Unit> GetAliveUnits() => [.. m_allUnits.Where(unit => !unit.IsDead)];

    public IReadOnlyList<Unit> GetAliveUnits(BattleSide side) => [.. GetAllUnits(side).Where(unit => !unit.IsDead)];

    public IReadOnlyList<Unit> GetActiveUnits(BattleSide side) => [.. GetAllUnits(side).Where(unit => unit.IsActive)];

    /// <summary>Like <see cref="GetActiveUnits"/>, into the caller's list.</summary>
    public void FillActiveUnits(BattleSide side, List<Unit> units)
    {
        units.Clear();
        foreach (Unit unit in GetAllUnits(side))
        {
            if (unit.IsActive)
                units.Add(unit);
        }
    }

    /// <summary>The mean position of a side's ships, wrecks included. Auras reach from here.</summary>
    public Vector3 GetDeckCenter(BattleSide side)
    {
        Snapshot<Unit> units = GetAllUnits(side);
        Vector3 sum = Vector3.zero;
        foreach (Unit unit in units)
            sum += unit.GetWorldPosition();

        return units.Count == 0 ? sum : sum * (1f / units.Count);
    }

    /// <summary>Puts a unit on the board; false when the view cannot show it.</summary>
    public bool AddUnit(Unit unit, BattlePos position)
    {
        if ((uint)position >= Width)
            throw new ArgumentException("1");

        if (unit.IsDead)
            throw new ArgumentException($"4, id: {unit.Data.Id}");

        Cell cell = GetCell(unit.Side, position);
        if (!cell.IsEmpty)
            throw new ArgumentException("5");

        cell.SetUnit(unit);
        return Show(unit, null);
    }

    /// <summary>Puts a unit into the ring of a position, right behind the form that is on the board.</summary>
    public bool AddUnitForm(Unit? unit, BattlePos position)
    {
        if (unit == null || unit.IsDead || GetCell(unit.Side, position).IsEmpty)
            return false;

        RingList<Cell> ring = GetCellRingList(unit.Side, position);
        if (unit.Cell != null && ring.Contains(unit.Cell))
            throw new ArgumentException($"Unit form '{unit.Name}', id: {unit.Data.Id}, already added");

        var cell = new Cell(this, unit.Side, position, RebuildLists);
        ring.Insert(cell);
        cell.SetUnit(unit);
        return true;
    }

    public void RemoveUnit(BattleSide side, BattlePos position) => GetCell(side, position).RemoveUnit();

    /// <summary>Leaves each ring only the cell that is on the board. The forms behind it are forgotten, not disposed.</summary>
    public void FillRingList()
    {
        for (int i = 0; i < CellCount; i++)
        {
            m_rings[i].Clear();
            m_rings[i].Add(m_cells[i]);
        }
    }

    /// <summary>Switches to the next living form, or with <paramref name="reset"/> to a fresh unit of the very next one.</summary>
    public bool SetNextUnit(BattleSide side, BattlePos position, bool reset) =>
        SwitchForm(side, position, GetCellRingList(side, position).Index, 1, reset);

    public bool SetPrevUnit(BattleSide side, BattlePos position, bool reset) =>
        SwitchForm(side, position, GetCellRingList(side, position).Index, -1, reset);

    public bool SetFirstUnit(BattleSide side, BattlePos position, bool reset) =>
        GetCellRingList(side, position).Index == 0 || SwitchForm(side, position, -1, 1, reset);

    /// <summary>Switches only the board; <see cref="SetNextUnit"/> also tells the team and shows the ship.</summary>
    public bool SetFromRingList(BattleSide side, BattlePos position, bool next, bool reset) =>
        TurnRing(side, position, GetCellRingList(side, position).Index, next ? 1 : -1, reset) != null;

    /// <summary>Puts a new unit in the place of the one at a position, which is disposed.</summary>
    public void ReplaceUnit(IUnitInstance? newUnitInstance, Player? player, BattlePos position, Action? onComplete = null)
    {
        if (newUnitInstance == null || player == null)
            return;

        Unit? oldUnit = player.GetUnitAt(position);
        player.RemoveUnit(position);
        Unit newUnit = player.AddUnit(newUnitInstance, position);

        if (oldUnit == null)
        {
            AddUnit(newUnit, position);
            UnitReplaced?.Invoke(newUnit, null);
        }
        else
        {
            DisappearAndDispose(GetCell(player.Side, position), () =>
            {
                if (AddUnitForm(newUnit, position) && SetNextUnit(player.Side, position, false))
                    UnitReplaced?.Invoke(newUnit, oldUnit);
            });
        }

        onComplete?.Invoke();
    }

    /// <summary>Disposes the unit that stood on a cell before <paramref name="afterCellsDispose"/> put another there.</summary>
    public void DisappearAndDispose(Cell cell, Action? afterCellsDispose, Action? afterUnitsDispose = null)
    {
        Unit? unit = cell.Unit;
        afterCellsDispose?.Invoke();
        unit?.Dispose();
        afterUnitsDispose?.Invoke();
    }

    public void OnRoundBegin()
    {
        foreach (RingList<Cell> ring in m_rings)
        {
            foreach (Cell cell in ring)
                cell.Unit?.ResetPassiveCharges();
        }
    }

    /// <summary>Moves only the picture of a ship: cells and positions stay.</summary>
    public void ShiftShipToRow(Cell cell, BattlefieldRow row, float delay)
    {
        if (cell.IsLiving)
            View.ShiftShipToRow(cell, row, delay);
    }

    /// <summary>Disposes all units and forms of a side and leaves its cells ready for the next team.</summary>
    public void Clear(BattleSide side)
    {
        foreach (Cell primary in GetAllCells(side))
        {
            RingList<Cell> ring = GetCellRingList(side, primary.Position);
            foreach (Cell cell in ring)
            {
                cell.Unit?.Dispose();
                cell.RemoveUnit();
            }

            ring.Clear();
            ring.Add(primary);
        }
    }

    public void Dispose()
    {
        Clear(BattleSide.Defender);
        Clear(BattleSide.Agressor);
        View.Dispose();
    }

    private static Cell? FindForm(RingList<Cell> ring, int from, int direction, bool reset)
    {
        for (int step = 1; step <= ring.Count; step++)
        {
            Cell cell = ring[(from + step * direction + ring.Count) % ring.Count];
            if (cell == ring.Current)
                break;

            if (cell.IsLiving || (reset && !cell.IsEmpty))
                return cell;
        }

        return null;
    }

    private static void Renew(Cell cell, Player player)
    {
        Unit oldUnit = cell.Unit!;
        Unit newUnit = BattleHost.Current.CreateUnit(oldUnit.Instance);
        newUnit.SetPlayer(player);
        oldUnit.Dispose();
        cell.RemoveUnit();
        cell.SetUnit(newUnit);
    }

    private bool SwitchForm(BattleSide side, BattlePos position, int from, int direction, bool reset)
    {
        // The new ship takes over where the old one flies, which nobody knows any more once it is gone.
        ShipPose? pose = GetCell(side, position).Unit is { } oldUnit ? View.GetPose(oldUnit) : null;
        if (TurnRing(side, position, from, direction, reset) is not { Player: { } player } unit)
            return false;

        player.RemoveUnit(position);
        player.AddUnit(unit, position);
        return Show(unit, pose);
    }

    /// <summary>Makes another form of a position the one on the board; null when there is none to switch to.</summary>
    private Unit? TurnRing(BattleSide side, BattlePos position, int from, int direction, bool reset)
    {
        int index = PositionToArrayIndex(side, position);
        RingList<Cell> ring = m_rings[index];
        if (FindForm(ring, from, direction, reset) is not { Unit.Player: { } player } target)
            return null;

        if (reset)
            Renew(target, player);

        m_cells[index].Unit?.Dispose();
        while (ring.Current != target)
            ring.Next();

        m_cells[index] = target;
        RebuildLists();
        return target.Unit;
    }

    private bool Show(Unit unit, ShipPose? pose)
    {
        if (!View.PlaceUnit(unit, pose))
            return false;

        unit.PostKilled += CloseRanks;
        return true;
    }

    private void RebuildLists()
    {
        m_allCells = new(m_cells);
        m_allUnits = new(m_cells.Select(cell => cell.Unit).OfType<Unit>());
        foreach (BattleSide side in (ReadOnlySpan<BattleSide>)[BattleSide.Agressor, BattleSide.Defender])
        {
            Snapshot<Cell> cells = m_cellsBySide[(int)side] = new(m_cells.Where(cell => cell.Side == side));
            m_unitsBySide[(int)side] = new(cells.Select(cell => cell.Unit).OfType<Unit>());
        }

        foreach (Unit unit in m_allUnits)
            unit.Auras.UpdateAllSources();
    }

    /// <summary>Moves the survivors forward when a death has emptied a row and nobody stands in front.</summary>
    private void CloseRanks(Unit killed, DamageOut damage)
    {
        if (killed.Cell is not { Side: var side, Position: var position })
            return;

        // A wreck may come back as a phantom and needs its place.
        IReadOnlyList<Unit> living = GetAliveUnits(side);
        if (living.Append(killed).Any(unit => unit.HasTag(UnitTags.Type.PhantomSpawner)))
            return;

        bool IsOccupied(BattlefieldRow row) => living.Any(unit => GetDefaultRow(unit.Cell!.Position) == row);

        if (IsOccupied(GetDefaultRow(position)) || IsOccupied(BattlefieldRow.Front))
            return;

        if (IsOccupied(BattlefieldRow.Middle))
        {
            ShiftShipToRow(GetCell(side, BattlePos.Left), BattlefieldRow.Front, 0);
            ShiftShipToRow(GetCell(side, BattlePos.Right), BattlefieldRow.Front, 0);
            ShiftShipToRow(GetCell(side, BattlePos.Back), BattlefieldRow.Middle, View.SecondShiftDelay);
        }
        else
        {
            ShiftShipToRow(GetCell(side, BattlePos.Back), BattlefieldRow.Front, 0);
        }
    }
}
