/*
 * Switches between a login object and an achievements object by whether the observed social data
 * calls the network attached, with one button for both. UpdateContent draws that state, and
 * OnClick reads it again to start the matching coroutine. Once attached, Attach waits for the
 * observer's last request and redraws.
 */
namespace Game.UI;

/// <summary>Attaches the account of the device's games network, and opens its achievements once there is one.</summary>
public sealed class GooglePlayWidget : Form
{
    [Serialize] private SceneObject m_login = null!, m_achievements = null!;
    [Serialize] private UIButton2 m_button = null!;

    private static SocialType Network => SocialPluginBase.GetSocialTypeByCurrentPlatform();

    public void UpdateContent()
    {
        // Null while there is no data, which equals neither true nor false, so both objects stay
        // hidden.
        bool? isAttached = SocialDataObserverTask.Data?.IsNetworkAttached;
        m_login.SetActive(isAttached == false);
        m_achievements.SetActive(isAttached == true);
        m_button.isEnabled =
            isAttached != true || SocialPluginBase.GetPluginBySocialType(Network, isAutoLogin: true) is { HasAchievementsUI: true };
    }

    public void OnClick()
    {
        if (SocialDataObserverTask.Data is { } data)
            DelegateTask.Run(data.IsNetworkAttached ? OpenAchievements() : Attach());
    }

    protected override void OnInit() => m_button.OnAction = OnClick;

    private static IEnumerator OpenAchievements()
    {
        ISocialPlugin? plugin = SocialPluginBase.GetPluginBySocialType(Network, isAutoLogin: true);
        if (plugin is { IsSessionValid: false })
            yield return new SocialNetworkLoginTask(Network, isAutoLogin: false, onSuccess: null);
        // Looked at again because the login above may have failed. A null plugin matches neither
        // test, so nothing opens.
        if (plugin is { IsSessionValid: true })
            plugin.ShowAchievementsUI();
    }

    private IEnumerator Attach()
    {
        var connect = new ConnectSystemNetworkTask();
        yield return new SpinnerTask(connect);
        if (!connect.IsSuccess)
            yield break;

        yield return new SpinnerTask(SocialDataObserverTask.LastRequest);
        if (exists)
            UpdateContent();
    }
}
