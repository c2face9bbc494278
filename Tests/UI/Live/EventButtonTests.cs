/*
 * Visits the calendar's events in order of their next start, presses one button of each type on an
 * event's page, and collects those that leave the player where he was. Clock and general data are
 * first moved to an hour after the event's start. Open then rebuilds the lobby and the page before
 * each press, since the last press may have led away from it.
 */
namespace Tests;

/// <summary>Every event of the calendar on its own day, and where the buttons of its page lead.</summary>
public sealed class EventButtonTests : UITest
{
    private static NewGameplayEventsWindow Page => UI.GetWindow<NewGameplayEventsWindow>();

    private static string Place => $"{GameCore.Instance!.GameState}: {OpenWindows}";

    [Test]
    public void EveryButtonOfEveryEventLeadsSomewhere()
    {
        var content = RemoteContent.Load();
        TimeManager.SetTime(START_TIME);
        BeginWithEveryShip();
        MissionCommands.Reach(MissionData.Get(2001)!, MissionDifficulty.Normal);
        PlayerData.Current.Level = PlayerData.Current.MaxLevel;

        List<string> dead = [];
        foreach ((int id, int start) in content.Calendar.Events.Where(entry => entry.Event > 0).Select(GetNext).OrderBy(next => next.Start))
        {
            TimeManager.SetTime(start + 3600);
            GeneralData.Current = content.ReadAgain().Date(start + 3600).General;
            if (!NewGameplayEventsWindow.GetListed(EventActivity.Any).Exists(e => e.ServerId == id))
                continue;

            HashSet<Type> pressed = [];
            // Add is false for a type that was already pressed, so Find gives the first button of
            // a new type, and the loop ends when there is none.
            while (Open(id).Find(button => button is not XmasEventActionOpenChest && pressed.Add(button.GetType())) is { } button)
            {
                string name = $"{button.GameplayEvent!.Name.GetStringForCurrentLanguage()}: {button.GetType().Name}", before = Place;
                button.ButtonTriggerEvent();
                // A press may start a change of game state, which must be over before the new
                // place is read.
                Until(() => GameStateTransitionTask.Started == 0);
                Settle();
                TestContext.Out.WriteLine($"{name} → {Place}");
                if (Place == before)
                    dead.Add(name);
            }
        }

        Assert.That(dead, Is.Empty);
    }

    private static (int Id, int Start) GetNext(CalendarEvent entry)
    {
        // If number 4 is the latest occurrence at START_TIME, number 5 is taken.
        Occurrence next = entry.Get(entry.GetLatest(START_TIME).Number + 1);
        return (entry.GetId(next), next.Start);
    }

    /// <summary>The buttons that the player sees on the event's page.</summary>
    private static List<EventButtonBase> Open(int eventId)
    {
        ModalWindowManager.OnRestart();
        PopupLogic.MarkNewsAsSeen(PlayerData.Current);
        Enter(GameState.Lobby);
        Modals.RemoveAllTasks();
        WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = new NewGameplayEventsWindow.Context
                { EventId = eventId };
            window.EventActivityType = EventActivity.Any;
        });
        Settle();
        Assert.That(Page.CurrentContext!.EventId, Is.EqualTo(eventId));
        return Page.All<EventButtonBase>();
    }
}
