namespace Game.Scene;

/// <summary>
/// A battle in the real scene in which nobody does anything unless told to: for looking at effects, checking them and testing
/// them.
/// </summary>
public sealed class FiringRange : Component
{
    private const string SCENE = InitializeGameStateTask.SceneName_Battle_Campaign_01;
    private const float ENDLESS = 1e6f;

    // The most seasoned targets outlast whatever a young caster throws.
    private const int TARGET_LEVEL = 100;

    public BattleInstance Battle { get; private set; } = null!;

    /// <summary>All that was reported since the list was last cleared.</summary>
    public List<HitReport> Hits { get; } = [];

    /// <summary>The runs that have made their effects, likewise.</summary>
    public List<UseActionSequence> Runs { get; } = [];

    public bool IsReady => Battle.Round.State == RoundState.Run;

    /// <summary>A caster in front of three friends, against a full side. The others are frigates, which never drift.</summary>
    public static FiringRange Open(int casterId)
    {
        string target = $"{HeroStorage.Instance.Items.First(hero => hero.Class == UnitClass.Frigate).Id}@{TARGET_LEVEL}";
        return Open(BattleSetup.Parse($"{casterId},{target},{target},{target}", $"{target},{target},{target},{target}"));
    }

    public static FiringRange Open(BattleSetup teams)
    {
        if (!BattleScene.Instance)
        {
            BundleManager.Instance.Open(BundleManager.GetSceneBundleType(SCENE));
            Scenes.OpenNow(SCENE);
        }

        ArenaMain.SetUpCamera();
        Time.AlignSteps();
        FiringRange range = new SceneObject(nameof(FiringRange)).Add<FiringRange>();
        range.Battle = BattleInstance.Create(teams.Aggressors, teams.Defenders, BattleType.Custom, ENDLESS, -1)!;
        range.Battle.Start();
        range.Battle.Round.SetEnabled(RoundFeatures.AllEnabled, false);
        return range;
    }

    public Ship GetShip(BattleSide side, BattlePos position) => (Ship)Battle.Battlefield.GetCell(side, position).Unit!;

    /// <summary>Clears the scene of its ships and their effects.</summary>
    public void Close()
    {
        DestroyNow(obj);
        DestroyNow(SceneFolder.GetForBattleEffects().obj);
    }

    protected override void OnWake()
    {
        UseActionSequenceView.Reported += Hits.Add;
        UseActionSequenceView.Firing += Runs.Add;
    }

    protected override void OnLateFrame() => Battle.Update(Time.delta, 0);

    protected override void OnDestroy()
    {
        UseActionSequenceView.Reported -= Hits.Add;
        UseActionSequenceView.Firing -= Runs.Add;
        Battle.Dispose();
    }
}
