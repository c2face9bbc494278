namespace Game.UI;

/// <summary>Switches the banners of modes that look different in a season.</summary>
public sealed class EventBanners : Component
{
    [Serialize] private SceneObject? m_regularTitanBanner, m_halloweenTitanBanner;

    protected override void OnEnable()
    {
        if (GameCore.Instance?.GameState != GameState.Lobby)
            return;

        m_regularTitanBanner?.SetActive(true);
        m_halloweenTitanBanner?.SetActive(false);
    }
}
