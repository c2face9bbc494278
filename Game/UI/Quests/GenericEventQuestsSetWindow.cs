namespace Game.UI;

/// <summary>The trials of a live event, counted in a currency of its own.</summary>
public sealed class GenericEventQuestsSetWindow : QuestsSetWindow
{
    public Context? CurrentContext { get; private set; }

    public override bool IsVisible => false;

    public void SetupContext(Context context)
    {
        CurrentContext = context;
        QuestSetId = context.QuestSetSettings?.questSetIndex ?? -1;
        if (context.QuestSetSettings is { } settings)
            UIHelper.TrySetSprite(m_resourceIcon, CurrencyData.Get(settings.currencyId)?.Icon);
    }

    public override int CountExp()
    {
        if (CurrentContext is { QuestSetSettings: not null } context)
            return EventQuestSetProgressStorage.Instance?.GetValueFor(context.EventId) ?? 0;

        KzLog.Error("CurrentContext is null");
        return 0;
    }

    [Sample]
    private static void Typical(GenericEventQuestsSetWindow window)
    {
        // Any set will do: those of the calendar's events are served only while they run.
        SampleQuests.Prepare();
        int set = GeneralData.Current.Quests.QuestsSets.FirstOrDefault()?.Id ?? QuestsSet.InvalidId;
        window.SetupContext(new Context(new GameplayEvent()) { QuestSetSettings = new QuestSetSettings
            { questSetIndex = set, currencyId = CurrencyStorage.Const.SilverId } });
    }

    /// <summary>Which event's trials they are.</summary>
    public sealed class Context(GameplayEvent e)
    {
        public int EventId { get; set; } = e.ServerId;
        public QuestSetSettings? QuestSetSettings { get; set; } = e.QuestSetSettings;
    }
}
