namespace Tests;

/// <summary>Base of quest tests: a condition counts the items that leave the inventory, or fails, as the test wants.</summary>
public abstract class QuestTest : PlayerTest
{
    protected const int DAY = 86400;

    /// <summary>How much each quest of <see cref="List"/> wants spent.</summary>
    protected const int TARGET = 5;

    protected static QuestStates States => Me.Quests;
    protected static QuestsData Config => GeneralData.Current.Quests;

    protected static QuestState Record(int id) => States.Quests.Single(quest => quest.QuestId == id);

    protected static void Spend(int count) => GameEventManager.SendEvent(new ItemRemovedEvent(TestItems.GOLD, count));

    /// <summary>Puts what the test has written into the configuration in force.</summary>
    protected static void Publish()
    {
        GeneralData.Current.Revision++;
        States.UpdateQuests();
    }

    /// <summary>They get the ids 1, 2 and so on.</summary>
    protected static void List(List<BaseQuest> list, params BaseQuest[] quests)
    {
        foreach ((int index, BaseQuest quest) in quests.Index())
        {
            quest.Id = index + 1;
            quest.Condition = new Spending();
            quest.TargetCount = TARGET;
            quest.Reward = [new(TestItems.SILVER, 10)];
            list.Add(quest);
        }

        if (DataSync.IsInit)
            Publish();
    }

    protected static QuestChain Chain(int id, params int[] steps) => new()
    {
        Id = id,
        Condition = new Spending(),
        Reward1Id = -1,
        Reward2Id = -1,
        Goals = [.. steps.Select((count, index) => new QuestGoal { Id = index + 1, Count = count, Reward = [new(TestItems.SILVER, 10)] })],
    };

    protected sealed class Spending : BaseCondition
    {
        public bool Fails { get; init; }
        public override string DefaultIcon => "";

        public override long CheckCondition(GameEventBase? e) =>
            Fails ? throw new InvalidOperationException("a broken condition") : (e as ItemRemovedEvent)?.Count ?? 0;
    }
}
