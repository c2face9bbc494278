namespace Game.UI;

// Whoever grants something that may hold a ship lets the grant be observed. Each new ship is then presented.
public sealed partial class ShipCollectedWindow
{
    private static readonly List<WindowTask> s_pendingTasks = [];

    private static bool s_autoRun = true;
    private static HeroCollection? s_observed;

    static ShipCollectedWindow() => AccountScope.OnEnd(static () =>
    {
        StopObservingShipCollection();
        TestSceneMode = false;
        s_autoRun = true;
    });

    /// <summary>The presentations queued since observing started.</summary>
    public static int s_collectedCount { get; private set; }

    /// <summary>Whether a ship is shown, or one stands in line.</summary>
    public static bool IsPresenting =>
        TaskManager.Instance.Running.OfType<WindowTask>().Any(task => task.WindowType == typeof(ShipCollectedWindow));

    /// <summary>Grants something that may hold ships, and ends the watch for them also when that fails.</summary>
    /// <returns>How many ships are going to be presented; at 0 the caller shows the reward itself.</returns>
    public static int ObserveShipCollection(Action grant)
    {
        StartObservingShipCollection(autoRun: true);
        int presented;
        try
        {
            grant();
        }
        finally
        {
            presented = StopObservingShipCollection();
        }

        return presented;
    }

    /// <summary>For a watch that outlasts one call, or whose ships the caller presents himself.</summary>
    /// <param name="autoRun">False keeps the presentations for <see cref="GetPendingTasks"/>.</param>
    /// <remarks>A start within another drops what that one has kept.</remarks>
    public static void StartObservingShipCollection(bool autoRun)
    {
        StopObservingShipCollection();
        s_autoRun = autoRun;
        if (PlayerData.WorkingCopy?.HeroCollection is not { } ships)
            return;

        s_observed = ships;
        ships.OnHeroAdded += OnShipCollected;
        ships.OnBlueprintsForHeroAdded += OnShipBlueprintsAdded;
        ships.OnSkinPartsAdded += OnSkinPartsAdded;
        ships.OnHeroFromTicketAdded += OnShipTicketCollected;
    }

    /// <summary>How many ships are going to be presented; at 0 the caller shows the reward itself.</summary>
    public static int StopObservingShipCollection()
    {
        // A resynchronisation may have replaced the record meanwhile.
        if (s_observed is { } ships)
        {
            ships.OnHeroAdded -= OnShipCollected;
            ships.OnBlueprintsForHeroAdded -= OnShipBlueprintsAdded;
            ships.OnSkinPartsAdded -= OnSkinPartsAdded;
            ships.OnHeroFromTicketAdded -= OnShipTicketCollected;
        }

        s_observed = null;
        s_pendingTasks.Clear();
        int count = s_collectedCount;
        s_collectedCount = 0;
        return count;
    }

    /// <summary>The kept presentations, for the caller to run. Ask before stopping.</summary>
    public static List<WindowTask> GetPendingTasks() => [.. s_pendingTasks];

    public static void AddPendingTask(HeroInstance ship, ItemPack? blueprints)
    {
        s_collectedCount++;
        Add(CreateTask(ship, AnimationType.Animator, isInFleet: false, blueprints));
    }

    /// <summary>Presents a ship that has just been built. The task ends when the window has closed.</summary>
    public static TaskBase PresentBuilt(HeroInstance ship) => CreateTask(ship, AnimationType.Animator, isInFleet: false).Run();

    /// <summary>Shows a ship at rest.</summary>
    /// <param name="isInFleet">Adds the button that tells where to get it.</param>
    public static void ShowShipPreview(HeroInstance? heroInstance, bool isInFleet)
    {
        if (heroInstance is not null)
            CreateTask(heroInstance, AnimationType.AlphaTween, isInFleet).Run();
    }

    /// <summary>Shows a ship at once, as a large tooltip.</summary>
    public static void ShowShipAsTooltip(HeroInstance? heroInstance)
    {
        if (heroInstance is not null)
            CreateTask(heroInstance, AnimationType.None, isInFleet: false).Run();
    }

    private static void OnShipCollected(HeroInstance ship) => AddPendingTask(ship, blueprints: null);

    private static void OnShipBlueprintsAdded(HeroData data, ItemPack blueprints)
    {
        if (HeroInstance.Create(data.Id, 1) is { } ship)
            AddPendingTask(ship, blueprints);
    }

    private static void OnShipTicketCollected(HeroTicketData ticket, ItemPack blueprints)
    {
        if (HeroInstance.Create(ticket) is { } ship)
            AddPendingTask(ship, blueprints);
    }

    private static void OnSkinPartsAdded(ItemPack parts) =>
        Add(ShipToBlueprintsMessageWindow.CreateTask(parts, "ShipToBlueprintsMessage_SkinToParts"));

    private static bool HasMorePresentations() =>
        TaskManager.Instance.Running.OfType<WindowTask>().Any(task => task.WindowType == typeof(ShipCollectedWindow) && !task.HasShown);

    private static void Add(WindowTask task)
    {
        if (s_autoRun)
            task.Run();
        else
            s_pendingTasks.Add(task);
    }

    private static WindowTask CreateTask(HeroInstance ship, AnimationType animation, bool isInFleet, ItemPack? blueprints = null) =>
        new WindowTask<ShipCollectedWindow>(window =>
        {
            window.m_animationType = animation;
            window.HeroInstance = ship;
            window.Blueprints = blueprints;
            window.IsInFleet = isInFleet;
        });

    /// <summary>Tells of a reward that may have brought a ship as well. She is unveiled first, and not behind this.</summary>
    public class LaterTask<T>(Action<T> fill) : WindowTask<T>(fill) where T : Window
    {
        protected override IEnumerator Routine()
        {
            while (IsPresenting)
                yield return null;
            yield return base.Routine();
        }
    }
}
