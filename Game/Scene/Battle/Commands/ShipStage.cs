/*
 * Shows a single ship on a stage and plays battle events on it by key. Show parses the design,
 * opens the battle scene and clones the stage, which launches the ship when it starts. OnFrame
 * then passes keys to the ship or its view, and R replaces the ship by a new one of the same
 * design.
 */
namespace Game.Scene;

/// <summary>One ship under the orbit camera, with keys for all that can happen to it in a battle.</summary>
public sealed class ShipStage : Component
{
    private const string HELP = "C charge    Space cast    S stun    D dodge    H hit    B boost    K kill    R new ship";

    private IUnitInstance m_design = null!;
    private Ship? m_ship;
    private bool m_isStunned;

    /// <summary><c>--ship NAME</c>, a name as behind <c>--battle</c>.</summary>
    [DevSwitch("ship")]
    public static IEnumerator Show(string[] names)
    {
        // Without a name "*" is parsed; of the result only the first attacker's first ship is
        // used.
        IUnitInstance design = BattleSetup.Parse(names.FirstOrDefault() ?? "*").Aggressors[0].Units[0].Instance;
        yield return BattleScene.Open();
        // The design is set after Clone returns, so the first launch is left to OnStart.
        EngineObject.Clone(Assets.Find<SceneObject>("ship_stage")!).Get<ShipStage>()!.m_design = design;
    }

    protected override void OnStart() => Launch();

    protected override void OnEnable() => Dev.overlay += ShowHelp;

    protected override void OnDisable() => Dev.overlay -= ShowHelp;

    protected override void OnFrame()
    {
        if (Input.Down(Key.R))
            Launch();

        // Stands after the R key, so a new ship can be launched even when the old view is gone or
        // disabled.
        if (m_ship?.View is not { enabled: true } view)
            return;

        if (Input.Down(Key.C))
            view.OnCursorAbilityPreparation(0);
        else if (Input.Down(Key.Space))
            view.PrepareAbilityCast(null, 0);
        else if (Input.Down(Key.S))
            view.Behaviour.SetStun(m_isStunned = !m_isStunned);
        else if (Input.Down(Key.D))
            m_ship.DodgeCheat();
        else if (Input.Down(Key.H))
            Hit(view);
        else if (Input.Down(Key.B))
            view.SetBoostsActive(!view.BoostsActive);
        else if (Input.Down(Key.K))
            view.OnDeath();
    }

    protected override void OnDestroy() => m_ship?.Dispose();

    private static void ShowHelp() => Dev.Text(HELP);

    private static void Hit(ShipView view)
    {
        view.OnHit(view);
        view.Behaviour.ReactToMeleeDamage();
    }

    private void Launch()
    {
        m_ship?.Dispose();
        m_ship = new Ship(m_design);
        // The new ship isn't stunned, so the next S must stun it rather than release it.
        m_isStunned = false;
        BattleObjects.Instance.Launch(m_ship, transform, BattleSettings.Instance.Animations.DefaultController);
        m_ship.HpBar?.SetActive(false);
    }
}
