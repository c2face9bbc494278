// Shell: the window itself; for now it only leads to the options and to the promo codes.
namespace Game.UI;

/// <summary>A player's name, fleet and records.</summary>
public sealed class PlayerProfileWindow : PlainWindow
{
    [Serialize] private UIButton2? m_optionsButton, m_promoCodeButton;

    public PlayerProfileWindow() => m_zLayer = 10;

    /// <summary>Whose profile.</summary>
    public int ClientId { get; set; }

    public Action? OnNameOrAvatarChanged { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        m_optionsButton?.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("profile_options");
            WindowStack.Create().Push<OptionsWindow>();
        };
        m_promoCodeButton?.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("profile_redeem_code");
            WindowStack.Create().Push<PromoCodeWindow>();
        };
    }
}
