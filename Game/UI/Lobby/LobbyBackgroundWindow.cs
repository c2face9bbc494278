namespace Game.UI;

/// <summary>
/// The backdrop behind the pages. In the lobby it is a stage on which the player's fleet cruises, which goes on while pages come and go;
/// anywhere else, and for the modes with a mood of their own, it is a picture. A page can bring that of its own place, which they light.
/// </summary>
[StaysOnBack]
public sealed class LobbyBackgroundWindow : Window
{
    /// <summary>The place of pages whose cards would hide the ships of the stage.</summary>
    public const string OPEN_SPACE = "backdrops/normal";

    [Serialize] private LobbyStage m_stagePrefab = null!;
    [Serialize] private SceneObject m_background = null!, m_hardBackground = null!, m_veteranBackground = null!;
    [Serialize] private SceneObject m_bossBackground = null!, m_clanBossBackground = null!, m_clanWarBackground = null!;
    [Serialize] private UITexture m_place = null!;

    /// <summary>What lies over a place in each mode from <see cref="Mode.Hard"/> to <see cref="Mode.Boss"/>.</summary>
    [Serialize] private List<SceneObject> m_placeLights = [];

    private LobbyStage? m_stage;
    private string? m_placePicture;
    private bool m_isWantedAgain;

    public enum Mode { Normal = 0, Hard = 1, Veteran = 2, Boss = 3, ClanBoss = 4, ClanWar = 5 }

    public Mode CurrentMode { get; private set; }

    private static LobbyBackgroundWindow Instance => UICore.Instance.GetWindow<LobbyBackgroundWindow>();

    private static GameState State => GameCore.Instance?.GameState ?? GameState.None;

    public static Mode ModeOf(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Hard => Mode.Hard,
        MissionDifficulty.Veteran => Mode.Veteran,
        _ => Mode.Normal,
    };

    public static string? PlaceOf(EpisodeData? episode) => episode is null ? null : $"backdrops/episode-{episode.GetNumber()}";

    /// <summary>True when it had to appear for this, so that the page may come in with it.</summary>
    /// <param name="place">The picture of where the page plays; without one the mode shows its own.</param>
    public static bool TryAndShow(Mode mode, string? place = null)
    {
        LobbyBackgroundWindow window = Instance;
        window.m_placePicture = place;
        if (window.IsActive())
        {
            window.SetMode(mode);
            return false;
        }

        // Until it has faded away it can't appear.
        window.CurrentMode = mode;
        window.m_isWantedAgain = !window.IsIdle();
        window.Show();
        return true;
    }

    /// <summary>True when it began to go.</summary>
    public static bool TryAndHide()
    {
        LobbyBackgroundWindow window = Instance;
        window.m_isWantedAgain = false;
        if (window.IsIdle())
            return false;

        window.Hide();
        return true;
    }

    public void SetMode(Mode mode)
    {
        CurrentMode = mode;
        bool isPlace = m_placePicture is not null;
        bool isStage = mode == Mode.Normal && State == GameState.Lobby && !isPlace;
        (SceneObject Picture, Mode Mode)[] pictures =
        [
            (m_background, Mode.Normal), (m_hardBackground, Mode.Hard), (m_veteranBackground, Mode.Veteran),
            (m_bossBackground, Mode.Boss), (m_clanBossBackground, Mode.ClanBoss), (m_clanWarBackground, Mode.ClanWar),
        ];
        foreach ((SceneObject picture, Mode shownFor) in pictures)
            picture.SetActive(shownFor == mode && !isStage && !isPlace);
        m_place.obj.SetActive(isPlace);
        if (isPlace)
            m_place.textureName = m_placePicture;
        foreach ((int index, SceneObject light) in m_placeLights.Index())
            light.SetActive(isPlace && mode == Mode.Hard + index);
        ShowStage(isStage);
    }

    protected override void OnShow()
    {
        // Over the map it lies in front of the map's own panels.
        m_zLayer = State == GameState.Campaign_EpisodeMap ? 2 : -1;

        // Its pictures cover everything; the stage is seen through the camera.
        m_disableMainCamera = State != GameState.Lobby;
        SetMode(CurrentMode);
    }

    protected override void OnFill()
    {
    }

    protected override void OnHide()
    {
        CurrentMode = Mode.Normal;
        m_placePicture = null;
    }

    protected override void OnAfterHide()
    {
        ShowStage(false);
        if (m_isWantedAgain)
            App.Post(ShowAgain);
    }

    protected override void OnDestroy() => Destroy(m_stage.Alive()?.obj);

    private void ShowAgain()
    {
        if (m_isWantedAgain)
            Show(WindowMode.NotAnimated);
        m_isWantedAgain = false;
    }

    /// <summary>The stage brings a camera and a light of its own, so it is there only while it is seen.</summary>
    private void ShowStage(bool isShown)
    {
        if (isShown)
        {
            m_stage = m_stage.Alive() ?? Clone(m_stagePrefab);
            m_stage.obj.keep = true;
            m_stage.Show();
        }

        m_stage.Alive()?.obj.SetActive(isShown);
    }
}
