/*
 * Opens the ship window by itself in a test scene: OnStart runs Routine, which raises the test
 * flag, waits for the UI to load, clears the screen and then shows the chosen ship.
 */
namespace Game.Foundation;

/// <summary>A test scene's director: shows how a newly collected ship is presented.</summary>
public sealed class ShipCollectedFxTest : Component
{
    private const int DEFAULT_SHIP_ID = 15658;

    [Serialize] private int m_shipId = DEFAULT_SHIP_ID;

    public int ShipId
    {
        get => m_shipId;
        set => m_shipId = value;
    }

    public IEnumerator Routine()
    {
        UICore.ShipCollectedFxTest = true;
        yield return new LoadUITask();

        UICore.Instance.HideAllWindows();
        ShipCollectedWindow.TestSceneMode = true;
        LoadScreen.Instance?.Hide();
        // An id without hero data falls back to the default ship.
        yield return new WindowTask<ShipCollectedWindow>(window =>
            window.HeroInstance = HeroInstance.Create(HeroData.Exist(m_shipId) ? m_shipId : DEFAULT_SHIP_ID, 1));
    }

    protected override void OnStart() => DelegateTask.Run(Routine());
}
