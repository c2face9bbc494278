/*
 * Prepares a seeded player before each test and gives derived classes the steps they share. Open
 * pushes a window task on a new stack and waits until the window is active, while Stage parses two
 * fleets, enters a battle and waits for its first round. Part, TextAt and IsShown then look up
 * parts of the windows by path.
 */
namespace Tests;

/// <summary>Base of tests of the windows around a battle: a new player, and ways to open samples and real battles.</summary>
public abstract class BattleWindowTest : UITest
{
    protected static PlayerData Me => PlayerData.Current;
    protected static HeroCollection Ships => Me.HeroCollection;
    /// <summary>
    /// This is read anew at each use, so after a restart it gives the new battle; keep a local copy
    /// to compare with the old one.
    /// </summary>
    protected static BattleInstance Fight => BattleCore.BattleInstance!;

    [SetUp]
    public void StartPlayer()
    {
        SeededRandom.SeedAll(1);
        BeginWithEveryShip();
    }

    /// <summary>Pushes a sample on the stack, as "DeckWindow:Crusade".</summary>
    protected static Window Open(string sample) => Open(WindowGallery.TaskFor(sample));

    protected static T Open<T>(Action<T> onShow) where T : Window => (T)Open(new WindowTask<T>(onShow));

    /// <summary>
    /// The wanted type is tried first. Failing that, it is looked up on the object that the path
    /// leads to.
    /// </summary>
    protected static T Part<T>(string path) where T : class => Dev.Find(path) switch
    {
        T part => part,
        Component component => component.Get<T>()!,
        var other => ((SceneObject)other!).Get<T>()!,
    };

    protected static string TextAt(string path) => TextEngine.Strip(Part<Label>(path).text);

    /// <summary>
    /// A null from Dev.Find matches neither pattern and counts as not shown.
    /// </summary>
    protected static bool IsShown(string path) => Dev.Find(path) is Component { obj.active: true } or SceneObject { active: true };

    protected static bool IsOpen<T>() where T : Window => UI.ActiveWindows.Any(window => window is T);

    protected static Vector2 PixelOf(UIButton2 button) => UiCamera.ToPixel(button.obj, button.boxCollider.bounds.center);

    /// <summary>The key of the message or question on the screen.</summary>
    protected static string? Told() => UI.ActiveWindows.OfType<MessageWindow>().FirstOrDefault()?.MessageKey
        ?? UI.ActiveWindows.OfType<DialogWindow>().FirstOrDefault()?.MessageKey;

    /// <summary>A running battle in the real scene, in which nobody does anything unasked.</summary>
    protected static void Stage(string own, string enemies, BattleType type = BattleType.Custom)
    {
        var teams = BattleSetup.Parse(own, enemies);
        // These switches are set before the battle is entered, so nobody fires in its first
        // moments.
        ArenaMain.AutoAttackEnabled = false;
        ArenaMain.DefenderAiEnabled = false;
        ArenaMain.PassiveAttackEnabled = false;
        LocalSettings.Instance.GetSettings(type).FastBattle = true;
        LocalSettings.Instance.GetSettings(type).AutoBattle = false;
        BattleCore.Enter(teams.Aggressors, teams.Defenders, type);
        EnterBattle();
        // Speed belongs to the running ArenaMain, so it can be set back to normal only after
        // entering.
        BattleCore.ArenaMain!.FastBattleEnabled = false;
    }

    protected static void EnterBattle()
    {
        Enter(GameState.Battle);
        WaitForRound();
    }

    /// <summary>
    /// While there is no battle yet the comparison is false and the wait goes on. The HUD must be
    /// active too, as tests click it straight away.
    /// </summary>
    protected static void WaitForRound() =>
        Until(() => BattleCore.BattleInstance?.Round.State == RoundState.Run && UI.GetWindow<BattleHud>().IsActive());

    private static Window Open(WindowTask task)
    {
        WindowStack.Create().Push(task);
        Until(task.Window.IsActive);
        return task.Window;
    }
}
