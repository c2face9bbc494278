/*
 * Turns a target rule into battlefield cells for one caster. The constructor narrows the board to
 * the cells of the chosen side and keeps two lists, all of those cells and the living ones among
 * them. Pick reads these lists and appends to the caller's list: it handles the rules for several
 * cells itself and sends the single-cell rules through PickOne, where null means that nothing is
 * added. On the enemy side a ship with Provocation overrides the default, random-ship, health and
 * ship-position rules, but not Far, First or the cell rules.
 */
namespace Game.Battle;

/// <summary>The target rules, for one caster looking at the cells of one <see cref="ActionSide"/>.</summary>
internal readonly struct TargetPicker
{
    /// <summary>
    /// Shared by all pickers and used only by Draw; RandomAll takes its indices from RandomStatic
    /// instead.
    /// </summary>
    private static readonly SeededRandom s_random = new("Targeting");

    // Whom a caster prefers, by its own position: its own lane, then the middle, then the other flank.
    private static readonly BattlePos[] s_fromLeft = [BattlePos.Left, BattlePos.Front, BattlePos.Back, BattlePos.Right];
    private static readonly BattlePos[] s_fromRight = [BattlePos.Right, BattlePos.Front, BattlePos.Back, BattlePos.Left];
    private static readonly BattlePos[] s_fromMiddle = [BattlePos.Front, BattlePos.Back, BattlePos.Left, BattlePos.Right];
    /// <summary>
    /// Used by Far: a caster on the left tries the right flank before the left one, while any other
    /// caster uses s_far and tries the left first.
    /// </summary>
    private static readonly BattlePos[] s_farFromLeft = [BattlePos.Back, BattlePos.Right, BattlePos.Left, BattlePos.Front];
    private static readonly BattlePos[] s_far = [BattlePos.Back, BattlePos.Left, BattlePos.Right, BattlePos.Front];
    private static readonly BattlePos[] s_frontToBack = [BattlePos.Front, BattlePos.Left, BattlePos.Right, BattlePos.Back];

    private readonly Unit m_caster;
    private readonly ActionSide m_side;
    private readonly AbilityType m_abilityType;
    private readonly HeroRole? m_priorityRole;
    private readonly List<Cell> m_cells = new(Battlefield.Width);
    private readonly List<Cell> m_living = new(Battlefield.Width);

    public TargetPicker(
        Unit caster, ActionSide side, IReadOnlyList<Cell> allCells, IReadOnlyList<Cell>? cursorTargets,
        AbilityType abilityType, HeroRole? priorityRole)
    {
        m_caster = caster;
        m_side = side;
        m_abilityType = abilityType;
        m_priorityRole = priorityRole;

        // Self yields nothing when the caster is dead or has no cell, and Cursor nothing without
        // targets, so the rules then work on empty lists. An unknown side throws here, before any
        // rule runs.
        IReadOnlyList<Cell> source = side switch
        {
            ActionSide.Ally or ActionSide.Enemy => allCells,
            ActionSide.Self => caster is { IsDead: false, Cell: { } own } ? [own] : [],
            ActionSide.Cursor => cursorTargets ?? [],
            _ => throw BattleErrors.UnknownCase(side),
        };

        // Both lists keep the order of the source. It decides between several provoking ships, as
        // GetProvoker takes the first and GetDefault the last.
        for (int i = 0; i < source.Count; i++)
        {
            if (!IsOnSide(source[i]))
                continue;

            m_cells.Add(source[i]);
            if (source[i].IsLiving)
                m_living.Add(source[i]);
        }
    }

    /// <summary>
    /// Casters at the front, at the back and without a cell share the middle order.
    /// </summary>
    private BattlePos[] LaneOrder => m_caster.Cell?.Position switch
    {
        BattlePos.Left => s_fromLeft,
        BattlePos.Right => s_fromRight,
        _ => s_fromMiddle,
    };

    /// <summary>Appends the cells that a rule picks.</summary>
    public void Pick(ActionTarget rule, ActionSpace space, IReadOnlyList<Cell>? predefined, List<Cell> targets)
    {
        // The cursor side accepts only All, which hands on the living cursor cells; any other rule
        // throws before targets is touched.
        if (m_side == ActionSide.Cursor && rule != ActionTarget.All)
            throw BattleErrors.UnknownCase(rule);

        switch (rule)
        {
            case ActionTarget.All:
                targets.AddRange(m_living);
                break;
            case ActionTarget.AllCells:
                targets.AddRange(m_cells);
                break;
            case ActionTarget.AllExceptCaster:
                targets.AddRange(GetOthers());
                break;
            case ActionTarget.RandomAll:
                foreach (int index in RandomStatic.GetRandomIndices(0, m_living.Count - 1))
                    targets.Add(m_living[index]);
                break;
            case ActionTarget.Predefined or ActionTarget.SmartPredefined:
                // These cells are checked for their side but not for IsLiving, so on the ally and
                // enemy sides a cell without a living ship passes. Null adds nothing.
                targets.AddRange(predefined?.Where(IsOnSide) ?? []);
                break;
            default:
                // For a defender in Side space left and right swap, so the Left rule looks at
                // BattlePos.Right; front and back stay as they are.
                if (PickOne(rule, mirrored: space == ActionSpace.Side && m_caster.Side == BattleSide.Defender) is { } cell)
                    targets.Add(cell);
                break;
        }
    }

    private static Cell? At(List<Cell> cells, BattlePos position)
    {
        foreach (Cell cell in cells)
        {
            if (cell.Position == position)
                return cell;
        }

        return null;
    }

    /// <summary>
    /// The position order decides, not the order of the cells: with Left, Front, Back, Right and
    /// ships only at Right and Back, the result is Back.
    /// </summary>
    private static Cell? First(List<Cell> cells, BattlePos[] order)
    {
        foreach (BattlePos position in order)
        {
            if (At(cells, position) is { } cell)
                return cell;
        }

        return null;
    }

    private static Cell? Draw(List<Cell> cells) => cells.Count == 0 ? null : cells[s_random.Next(cells.Count)];

    /// <summary>
    /// Dereferences the unit, so it may only be given cells that come from m_living.
    /// </summary>
    private static bool Provokes(Cell cell) => cell.Unit!.Conditions.Has(ConditionType.Provocation);

    /// <summary>Whole percent, halves to even: ships that look equally hurt tie.</summary>
    private static int GetHealthPercent(Cell cell) => (int)MathF.Round(cell.Unit!.Health * 100f / cell.Unit.MaxHealth);

    /// <summary>
    /// Applied to the constructor's source and again to predefined cells, which reach Pick without
    /// passing through the constructor.
    /// </summary>
    private bool IsOnSide(Cell cell) => m_side switch
    {
        ActionSide.Ally => cell.Side == m_caster.Side,
        ActionSide.Enemy => cell.Side != m_caster.Side,
        ActionSide.Self => cell == m_caster.Cell && !m_caster.IsDead,
        _ => true,
    };

    private Cell? PickOne(ActionTarget rule, bool mirrored)
    {
        (BattlePos left, BattlePos right) = mirrored ? (BattlePos.Right, BattlePos.Left) : (BattlePos.Left, BattlePos.Right);
        // The Cell rules and RandomCell read m_cells and can return a cell without a living ship;
        // the other rules read m_living.
        return rule switch
        {
            ActionTarget.Default => GetDefault(),
            ActionTarget.LeftFromCaster => GetNeighbour(left, right, crossesGap: !mirrored),
            ActionTarget.RightFromCaster => GetNeighbour(right, left, crossesGap: !mirrored),
            ActionTarget.Far => First(m_living, m_caster.Cell?.Position == BattlePos.Left ? s_farFromLeft : s_far),
            ActionTarget.First => First(m_living, s_frontToBack),
            ActionTarget.Random => GetProvoker() ?? Draw(m_living),
            ActionTarget.RandomCell => Draw(m_cells),
            ActionTarget.RandomExceptCaster => GetProvoker() ?? Draw(GetOthers()),
            ActionTarget.Left => GetShipAt(left),
            ActionTarget.Right => GetShipAt(right),
            ActionTarget.Front => GetShipAt(BattlePos.Front),
            ActionTarget.Back => GetShipAt(BattlePos.Back),
            ActionTarget.CellLeft => At(m_cells, left),
            ActionTarget.CellRight => At(m_cells, right),
            ActionTarget.CellFront => At(m_cells, BattlePos.Front),
            ActionTarget.CellBack => At(m_cells, BattlePos.Back),
            ActionTarget.MinHealth => GetProvoker() ?? GetByHealth(lowest: true),
            ActionTarget.MaxHealth => GetProvoker() ?? GetByHealth(lowest: false),
            _ => throw BattleErrors.UnknownCase(rule),
        };
    }

    private List<Cell> GetOthers()
    {
        // Copied to a local because a lambda in a struct cannot capture this. If the caster has no
        // cell, nothing is excluded.
        Cell? own = m_caster.Cell;
        return m_living.FindAll(cell => cell != own);
    }

    private Cell? GetProvoker() => m_side == ActionSide.Enemy ? m_living.Find(Provokes) : null;

    /// <summary>
    /// A missing ship does not leave the rule empty-handed: with only Left and Front alive, a
    /// caster on the left that asks for Back gets Left, unless a role preference decides otherwise.
    /// </summary>
    private Cell? GetShipAt(BattlePos position) => GetProvoker() ?? At(m_living, position) ?? GetDefault();

    private Cell? GetDefault()
    {
        if (m_side != ActionSide.Enemy)
            return GetPreferred(m_living);

        // Only automatic abilities overlook invisible ships, even provoking ones. If all enemies
        // are invisible, the list is empty and the result is null.
        List<Cell> seen =
            m_abilityType == AbilityType.Auto ? m_living.FindAll(cell => !cell.Unit!.Conditions.Has(ConditionType.Invisibility)) : m_living;
        return seen.FindLast(Provokes) ?? GetPreferred(seen);
    }

    /// <summary>By role, then by lane.</summary>
    private Cell? GetPreferred(List<Cell> candidates) =>
        (m_priorityRole == null ? null : First(WithRole(candidates, m_priorityRole), LaneOrder)) ?? First(candidates, LaneOrder);

    private static List<Cell> WithRole(List<Cell> cells, HeroRole role) => cells.FindAll(cell => cell.Unit!.Data.Role == role);

    /// <summary>
    /// The ship one step from the default target towards a flank. The middle lane is the front ship, or else the back one.
    /// </summary>
    private Cell? GetNeighbour(BattlePos towards, BattlePos awayFrom, bool crossesGap)
    {
        // No default target means no neighbour, and a default target already on the wanted flank
        // has nothing beyond it.
        if (GetDefault()?.Position is not { } start || start == towards)
            return null;

        if (start != awayFrom)
            return At(m_living, towards);

        // The default target is on the opposite flank here. Going left from Right tries Front,
        // then Back, and reaches Left only if both are missing and crossesGap is set.
        return At(m_living, BattlePos.Front) ?? At(m_living, BattlePos.Back) ?? (crossesGap ? At(m_living, towards) : null);
    }

    private Cell? GetByHealth(bool lowest)
    {
        // Min and Max throw on an empty list of numbers.
        if (m_living.Count == 0)
            return null;

        // Compares rounded percentages: 5 of 8 health is 62.5 and rounds to 62, so it ties with 62
        // of 100, and role and lane then decide.
        int wanted = lowest ? m_living.Min(GetHealthPercent) : m_living.Max(GetHealthPercent);
        return GetPreferred(m_living.FindAll(cell => GetHealthPercent(cell) == wanted));
    }
}
