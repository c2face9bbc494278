namespace Game.Modes;

/// <summary>What the player record keeps of all that appears on the star maps, and the one door to a battle with it.</summary>
public sealed class SpaceEntityStates : IRestartingSection
{
    private bool m_battleIsStarted;
    private SpaceEntityState? m_stateInBattle;

    public static SpaceEntityStates Instance => PlayerData.Current.SpaceEntities;

    /// <summary>One entry for each that the player has come across.</summary>
    [Member(1), Key("list")] public List<SpaceEntityState> List { get; set; } = [];

    /// <summary>What the battle that is offered pays.</summary>
    public BattleReward? CurrentReward { get; set; }

    /// <summary>Takes over the battles with pirates.</summary>
    public static void Init()
    {
        BattleCore.Modes[BattleType.Space] = new BattleMode(new PirateLook());
        BattleCore.Modes[BattleType.Inferno] = new BattleMode(new InfernoLook());
    }

    public void OnRestart()
    {
        m_battleIsStarted = false;
        m_stateInBattle = null;
        CurrentReward = null;
    }

    public static bool StartBattle(int id) => Instance.Start(id);

    /// <summary>Null before the player has come across it.</summary>
    public SpaceEntityState? Get(int id) => List.Find(state => state?.Id == id);

    public void ProcessBattleResult(BattleResult result)
    {
        if (!m_battleIsStarted)
            return;

        SpaceEntityState? state = m_stateInBattle;
        m_battleIsStarted = false;
        m_stateInBattle = null;
        state?.ProcessBattleResult(result);
    }

    private bool Start(int id)
    {
        if (m_battleIsStarted || m_stateInBattle != null)
            return false;

        m_stateInBattle = Get(id);
        m_battleIsStarted = m_stateInBattle?.StartBattle() == true;
        if (!m_battleIsStarted)
            m_stateInBattle = null;
        return m_battleIsStarted;
    }

    private sealed class BattleMode(BattleLook look) : IBattleMode
    {
        public BattleLook Look => look;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpPirate";

        public BattleReward? GetReward(BattleResult result) => Instance.CurrentReward;

        public void ProcessResult(BattleResult result) => Instance.ProcessBattleResult(result);

        public void OnLeft() => Instance.OnRestart();
    }
}
