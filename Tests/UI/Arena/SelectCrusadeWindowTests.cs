namespace Tests;

public sealed class SelectCrusadeWindowTests : UITest
{
    /// <summary>Other events name the crusade for what they drop there. Behind the door, their victories would count nowhere.</summary>
    [TestCase(EventType.Crusade, ExpectedResult = "open")]
    [TestCase(EventType.ItemsDrop, ExpectedResult = "")]
    public string OnlyTheEventThatBringsAModeOpensItsDoor(EventType type)
    {
        PlayerStart.Begin();
        List<GameplayEvent> schedule = GeneralData.Current.GameplayEventsData.Events;
        schedule.Clear();
        SampleModes.RunCrusadeEvent();
        schedule[0].Type = type;

        WindowStack.Create().Push<SelectCrusadeWindow>();
        Settle();
        var door = (UIButton2)ScriptPath.Find("SelectCrusadeWindow.m_eventCrusade")!;
        return !door.obj.active ? "" : door.isEnabled ? "open" : "announced";
    }
}
