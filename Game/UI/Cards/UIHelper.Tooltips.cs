/*
 * Opens the windows that explain ships, destroyers and abilities in battle, and turns ability
 * formulas into numbers and text. The ship, destroyer and wave methods share s_tooltipTask: they
 * ask IsTooltipOpen first, then wrap their windows in WhileTimeStands, which stops time, runs them
 * in turn and lifts its pause. The two ability tooltips go straight to the modal queue, with
 * neither that check nor a pause. The description methods meet in one overload that takes the
 * evaluator as a delegate, so both kinds of ship share the formatting.
 */
namespace Game.UI;

// Tooltips in battle, and the texts of abilities.
public static partial class UIHelper
{
    /// <summary>
    /// Keeps the last task that the ship, destroyer or wave methods started. It isn't cleared when
    /// that task ends, so only IsTooltipOpen tells whether it still counts.
    /// </summary>
    private static TaskBase? s_tooltipTask;

    /// <summary>One that has left the queue unfinished, with its battle, stands in nobody's way.</summary>
    private static bool IsTooltipOpen =>
        s_tooltipTask is { State: TaskState.Active } || ModalWindowManager.Instance.HasTask(task => task == s_tooltipTask);

    /// <summary>Time stands while it is open. Meanwhile no other one opens.</summary>
    public static void ShowShipTooltip(Unit ship)
    {
        if (IsTooltipOpen)
            return;

        s_tooltipTask = new DelegateTask(WhileTimeStands(new WindowTask<ShipTooltipWindow>(tooltip => tooltip.ShipInBattle = ship)));
        // Queued, the tooltip may wait before it becomes active. The queue lookup in IsTooltipOpen
        // covers that time.
        ModalWindowManager.Instance.AddModalTask(s_tooltipTask, ModalWindowManager.s_everywherePredicate);
    }

    /// <inheritdoc cref="ShowShipTooltip"/>
    public static void ShowDestroyerTooltip(Unit destroyer)
    {
        if (!IsTooltipOpen)
            s_tooltipTask =
                DelegateTask.Run(WhileTimeStands(new WindowTask<DestroyerTooltipWindow>(tooltip => tooltip.DestroyerShip = destroyer)));
    }

    /// <summary>
    /// Lets the player pick the destroyer's upgrades for a wave, one window after the other. Time stands until the last has closed.
    /// </summary>
    public static void SelectDestroyerWaveUpgrades(Unit destroyer, int waveIndex)
    {
        DestroyerStorage.Constants constants = DestroyerStorage.Const;
        // With a WaveCount of 3, indices 0 to 2 pass and 3 is only logged. A valid wave without an
        // entry in Waves gets an empty list: no window opens, and the pause ends at once.
        if (waveIndex < 0 || waveIndex >= constants.WaveCount)
            KzLog.Error("Invalid wave index!");
        else if (!IsTooltipOpen)
            s_tooltipTask = DelegateTask.Run(
                WhileTimeStands(WindowsOfWave(destroyer, waveIndex, constants.Waves.ElementAtOrDefault(waveIndex)?.upgrades ?? [])));
    }

    public static void ShowDestroyerAbilityTooltip(Unit destroyer, AbilityBase ability, Transform stickTo) =>
        ModalWindowManager.Instance.AddModalTask<DestroyerAbilityTooltip>(tooltip =>
        {
            tooltip.Destroyer = destroyer;
            tooltip.Ability = ability;
            tooltip.StickTo = stickTo;
        },
            ModalWindowManager.s_everywherePredicate);

    public static void ShowDestroyerAbilityModifiersTooltip(Unit destroyer, AbilityBase ability, Transform stickTo) =>
        ModalWindowManager.Instance.AddModalTask<DestroyerAbilityModifiersTooltip>(tooltip =>
        {
            tooltip.Destroyer = destroyer;
            tooltip.Ability = ability;
            tooltip.StickTo = stickTo;
        },
            ModalWindowManager.s_everywherePredicate);

    /// <summary>Shows windows, one after the other, over a battle that waits for them.</summary>
    public static IEnumerator WhileTimeStands(params IEnumerable<WindowTask> windows)
    {
        // As part of an iterator, this runs at the first step and not at the call, so merely
        // creating the task leaves time running.
        TimeScaleManager.StopTime(0);
        try
        {
            // Pulls the sequence lazily: WindowsOfWave builds a window's task only when the loop
            // comes round to it.
            foreach (WindowTask window in windows)
                yield return window.Run();
        }
        finally
        {
            // Only its own: what else holds the battle back goes on.
            TimeScaleManager.EndNewestPause();
        }
    }

    /// <summary>The first number of the ability's description, which is what it deals or heals.</summary>
    public static float EvaluateAbility(Unit ship, AbilityBase? ability) =>
        ability?.IData?.Expressions is [var first, ..] ? AbilityProcessor.GetResult(first.Expression, ship, ability) : 0;

    /// <inheritdoc cref="EvaluateAbility(Unit, AbilityBase?)"/>
    public static float EvaluateAbility(IUnitInstance ship, AbilityBase? ability) =>
        ability?.IData?.Expressions is [var first, ..] ? AbilityProcessor.GetResult(first.Expression, ship, ability) : 0;

    public static string EvaluateAbilityDesc(Unit ship, AbilityBase ability) =>
        EvaluateAbilityDesc(ability, formula => AbilityProcessor.GetResult(formula, ship, ability));

    public static string EvaluateAbilityDesc(IUnitInstance ship, AbilityBase ability) =>
        EvaluateAbilityDesc(ability, formula => AbilityProcessor.GetResult(formula, ship, ability));

    public static string EvaluateAbilityDesc(AbilityBase ability, Func<string, float> getResult)
    {
        if (ability.IData is not { } data)
            return "";

        // The hangar text needs both the absence of an arena and content of its own. Failing
        // either, the general description is taken.
        string text = BattleCore.ArenaMain is null && data.HangarDesc != "" ? data.HangarDesc : data.Desc;
        try
        {
            return Figures.Fill(text, [.. data.Expressions.Select(Written)]);
        }
        catch (FormatException error)
        {
            // A text whose placeholders don't fit the numbers is shown unfilled, so one bad
            // description doesn't break the window that asked for it.
            KzLog.Error($"EvaluateAbilityDesc failed with {error.Message}, {error.StackTrace}");
            return text;
        }

        // Numbers not marked as float are rounded up: 12.1 becomes 13, and -1.5 becomes -1.
        object Written(AbilityExpression number) => number.IsFloat
            ? Figures.Exact(getResult(number.Expression), 3)
            : (int)MathF.Ceiling(getResult(number.Expression));
    }

    private static IEnumerable<WindowTask> WindowsOfWave(
        Unit destroyer, int waveIndex, IReadOnlyList<DestroyerStorage.Constants.WaveUpgradeType> upgrades)
    {
        foreach (DestroyerStorage.Constants.WaveUpgradeType upgrade in upgrades)
        {
            // The modifier window needs only the destroyer, while the other defined types share
            // one window that is told type and wave. An undefined value is skipped, and the rest
            // still follow.
            if (upgrade == DestroyerStorage.Constants.WaveUpgradeType.Modifier)
                yield return new WindowTask<DestroyerAbilityModifierSelectWindow>(window => window.Destroyer = destroyer);
            else if (Enum.IsDefined(upgrade))
                yield return new WindowTask<DestroyerAbilitySelectWindow>(window =>
                {
                    window.Destroyer = destroyer;
                    window.UpgradeType = upgrade;
                    window.WaveIndex = waveIndex;
                });
        }
    }
}
