/*
 * Adds a countdown to the daily reset and a rules button to the window of a quest set.
 * UpdateContent ties two handlers to the same timer source: each tick rewrites the label, and
 * completion runs UpdateContent again, so that the set and the countdown are drawn anew.
 */
namespace Game.UI;

/// <summary>Trials that begin anew each day, and when. They count steps of the Journey.</summary>
public sealed class EventQuestsSetWindow : QuestsSetWindow
{
    private const Source RESET_SOURCE = Source.DailyLogicGMT0;

    [Serialize] private UILabel m_resetTimer = null!;
    [Serialize] private UIButton2 m_eventRulesButton = null!;

    public override void UpdateContent()
    {
        base.UpdateContent();
        TimerHandlersManager timers = TimerManager.Handlers;
        Listen(() => timers.AppendTickHandler(RESET_SOURCE, OnTick), () => timers.RemoveTickHandler(RESET_SOURCE, OnTick));
        Listen(() => timers.AppendCompletedHandlerToFront(RESET_SOURCE, OnReset),
            () => timers.RemoveCompletedHandler(RESET_SOURCE, OnReset));
        // Called once by hand, so that the label is filled before the first tick arrives; the
        // timer's id is the name of the source.
        OnTick(RESET_SOURCE.ToString());
    }

    protected override void OnInit()
    {
        base.OnInit();
        BindRules(m_eventRulesButton, () => HintStorage.Const.EventQuestSetRules);
    }

    [Sample]
    private static void Daily(EventQuestsSetWindow window)
    {
        SampleQuests.Prepare();
        window.QuestSetId = GeneralData.Current.Battlepass.CurrentSeason?.QuestsSetId ?? -1;
    }

    private void OnTick(string id) => m_resetTimer.text = TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(id));

    private void OnReset(CompletedTimerData data) => UpdateContent();
}
