// Shell: the bar.
namespace Game.UI;

/// <summary>The bar over a ship.</summary>
public sealed class UI_HpBar : Component
{
    public bool HasShield { get; set; }
    public bool ShieldIsHealth { get; set; }
    public bool IsEnemy { get; set; }
    public int Level { get; set; }

    public void SetRoleIcon(HeroRole? role) { }

    public void SetHpValue(float value) { }

    public void SetShieldValue(float value) { }

    public void SetChargeValue(float value) { }
}
