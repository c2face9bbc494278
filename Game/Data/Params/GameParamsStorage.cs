namespace Game.Data;

/// <summary>The tuning values that belong to no single record: progression, unlock levels, upgrade tables, formula constants.</summary>
[StoragePath(PATH)]
public sealed class GameParamsStorage : Asset
{
    /// <summary>Where the byte image for a server goes, below the folder given to the builder's export.</summary>
    public const string BinarySavePath = "Deploy/Server/data/game_params.bin";
    private const string PATH = "data/game_params";

    private static readonly Logger s_log = LogManager.GetLogger(typeof(GameParamsStorage));
    private static GameParamsStorage? s_instance;

    [Serialize, Member(2)] private PlayerParams m_player = new();
    [Serialize, Member(4)] private ShipsParams m_ships = new();
    [Serialize, Member(5)] private ExpressionParams m_expressionParams = new();
    [Serialize, Member(6)] private DestroyerParams m_destroyer = new();
    private List<IGameParams> m_gameParams = [];

    public static GameParamsStorage Instance
    {
        get
        {
            if (s_instance == null)
                DataLoader.LoadAsset(BundleType.GameData, PATH + ".asset");
            return s_instance != null ? s_instance : throw new InvalidOperationException($"'{PATH}' is not loaded");
        }
    }

    public static PlayerParams Player => Instance.m_player;
    public static ShipsParams Ships => Instance.m_ships;
    public static ExpressionParams ExpressionParams => Instance.m_expressionParams;
    public static DestroyerParams Destroyer => Instance.m_destroyer;

    /// <summary>The four groups by name.</summary>
    public IReadOnlyList<IGameParams> Items => m_gameParams;

    public static void LoadFromBytes(byte[] bytes) => Rududa.Deserialize<GameParamsStorage>(bytes)?.OnEnable();

    /// <summary>Puts these parameters in force without a bundle. Destroying them brings the packed ones back.</summary>
    public void Install()
    {
        DestroyNow(s_instance == this ? null : s_instance);
        s_instance = null;
        OnEnable();
    }

    protected override void OnEnable()
    {
        if (s_instance != null)
            s_log.Warn(nameof(GameParamsStorage) + " already exist");

        m_gameParams = [m_destroyer, m_expressionParams, m_player, m_ships];
        s_instance = this;
        DesignData.Changed();
    }
}

/// <summary>One group of the game parameters.</summary>
public interface IGameParams
{
    string Name { get; }
}
