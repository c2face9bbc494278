// Shell: the lines of a protection module and of a passive ability that is still locked.
namespace Game.UI;

/// <summary>Explains one module of a ship, beside its card.</summary>
public sealed class AbilityTooltipWindow : TooltipWindowBase
{
    [Serialize] private ModuleWidgetBase m_module = null!;
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UILabel m_cooldown = null!;

    public IUnitInstance? Ship { get; set; }
    public ModuleType ModuleType { get; set; }

    protected override void OnFill()
    {
        if (Ship is not { } ship)
            return;

        float seconds = ModuleType == ModuleType.Auto ? 0 : ship.GetAbility(ModuleType, true)?.IData?.ChargeTime ?? 0;
        m_module.SetContent(ship, ModuleType);
        m_level.text = TextStorage.GetText("AbilityTooltipWindow_Level", ship.GetModule(ModuleType)?.Level ?? 1);
        m_cooldown.text = TextStorage.GetText("AbilityTooltipWindow_Cooldown", seconds);
        m_cooldown.obj.SetActive(seconds > 0);
    }

    [Sample]
    private static void Active(AbilityTooltipWindow window) => (window.Ship, window.ModuleType) = (SampleFleets.Ship(0), ModuleType.Active);
}
