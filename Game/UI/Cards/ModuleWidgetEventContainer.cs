namespace Game.UI;

/// <summary>A module on the card of an event chest's ship: a picture, and a button that explains it.</summary>
public sealed class ModuleWidgetEventContainer : ModuleWidgetBase
{
    [Serialize] private UIButton2 m_abilityButton = null!;

    public override void SetContent(IUnitInstance ship, ModuleType moduleType)
    {
        Ship = ship;
        ModuleType = moduleType;
        SetIcon();
        SetFrame();
    }

    protected override void OnInit() => m_abilityButton.OnAction = OnClick;
}
