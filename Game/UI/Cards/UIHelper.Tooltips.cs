// Shell: the destroyer's own tooltips, and the choice of its upgrades.
using System.Globalization;

namespace Game.UI;

// Tooltips in battle, and the texts of abilities.
public static partial class UIHelper
{
    private static TaskBase? s_tooltipTask;

    /// <summary>Time stands while it is open.</summary>
    public static void ShowShipTooltip(Unit unit)
    {
        if (!ModalWindowManager.Instance.HasTask(task => task == s_tooltipTask))
        {
            s_tooltipTask = new DelegateTask(WhileTimeStands(new WindowTask<ShipTooltipWindow>(tooltip => tooltip.ShipInBattle = unit)));
            ModalWindowManager.Instance.AddModalTask(s_tooltipTask, ModalWindowManager.s_everywherePredicate);
        }
    }

    public static void ShowDestroyerTooltip(Unit unit) => ShowShipTooltip(unit);

    /// <summary>Shows a window over a battle that waits for it.</summary>
    public static IEnumerator WhileTimeStands(WindowTask window)
    {
        TimeScaleManager.StopTime(0);
        try
        {
            yield return window.Run();
        }
        finally
        {
            TimeScaleManager.EnsureTimeRestore();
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

        string text = BattleCore.ArenaMain is null && data.HangarDesc != "" ? data.HangarDesc : data.Desc;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, [.. data.Expressions.Select(Written)]);
        }
        catch (FormatException error)
        {
            KzLog.Error($"EvaluateAbilityDesc failed with {error.Message}, {error.StackTrace}");
            return text;
        }

        object Written(AbilityExpression number) => number.IsFloat
            ? getResult(number.Expression).ToString("0.000", CultureInfo.InvariantCulture)
            : (int)MathF.Ceiling(getResult(number.Expression));
    }
}
