/*
 * Reports which of two sign-in services the player chose, runs the callback set for it and hides.
 * OnAfterHide drops both callbacks, so they have to be set anew for each showing.
 */
namespace Game.UI;

/// <summary>Asks with which of two services to sign in, where a device has both.</summary>
[StaysOnBack]
public sealed class ChannelServiceChooseWindow : Window
{
    [Serialize] private UIButton2 m_buttonGoogle = null!, m_buttonHuawei = null!;

    public Action? OnGoogleClick { get; set; }
    public Action? OnHuaweiClick { get; set; }

    public override UILocation AttachedLocation => UILocation.Dialog;

    protected override void OnInit()
    {
        // The callback is read at the click, so it may be set after OnInit.
        m_buttonGoogle.OnAction = () => Choose("huawei_service_window_google_selected", OnGoogleClick);
        m_buttonHuawei.OnAction = () => Choose("huawei_service_window_huawei_selected", OnHuaweiClick);
    }

    protected override void OnFill() { }

    protected override void OnAfterHide()
    {
        OnGoogleClick = null;
        OnHuaweiClick = null;
    }

    private void Choose(string action, Action? callback)
    {
        EventManager.SendNewPlayerAction(action);
        Guard(callback);
        Hide();
    }
}
