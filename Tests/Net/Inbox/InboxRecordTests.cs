/*
 * Writes samples of records, quests and conditions with Rududa, reads them back, and compares
 * types and bytes. UnusualValues supplies the samples and reports the kinds it lacks; that report
 * must be empty, or a new kind would go untested. Comparing bytes covers what Rududa writes, but
 * can't reveal a member that it leaves out.
 */
namespace Tests;

/// <summary>
/// A record that one side can't read is posted again for ever, or lost; one that the save can't hold is paid never or twice.
/// </summary>
public sealed class InboxRecordTests : PlayerTest
{
    [Test]
    public void EveryKindSurvivesTheWayFromTheServerIntoTheSave()
    {
        Assert.That(UnusualValues.MissingKinds<EventDataBase>(), Is.Empty);
        List<EventDataBase> sent = UnusualValues.AllKinds<EventDataBase>();
        foreach ((int i, EventDataBase record) in sent.Index())
        {
            // Numbers must be set before the bytes are taken, and they make a mix-up of records
            // visible.
            record.Id = $"{i}";
            record.InboxId = i;
        }
        byte[][] bytes = [.. sent.Select(Rududa.Serialize)];

        EventsPack received = Rududa.Deserialize<EventsPack>(Rududa.Serialize(new EventsPack { PrivateEvents = sent }))!;
        Me.EventBuffer = received.PrivateEvents;
        // The restart adds the second way: after the server's pack, the records also go through
        // the save.
        Restart();

        Assert.That(Me.EventBuffer.Select(record => record.GetType()), Is.EqualTo(sent.Select(record => record.GetType())));
        foreach ((int i, EventDataBase record) in Me.EventBuffer.Index())
            Assert.That(Rududa.Serialize(record), Is.EqualTo(bytes[i]), record.GetType().Name);
    }

    [Test]
    public void EveryQuestAndConditionSurvivesTheWayFromTheServer()
    {
        Assert.That(UnusualValues.MissingKinds<BaseCondition>().Concat(UnusualValues.MissingKinds<BaseQuest>()), Is.Empty);
        // Conditions travel inside quests, so Ask wraps each sample in a plain Quest.
        List<BaseQuest> sent = [.. UnusualValues.AllKinds<BaseQuest>(), .. UnusualValues.AllKinds<BaseCondition>().Select(Ask)];
        byte[] bytes = Rududa.Serialize(new GeneralData { Quests = new QuestsData { DailyList = sent } });

        List<BaseQuest> received = Rududa.Deserialize<GeneralData>(bytes)!.Quests.DailyList;

        Assert.That(received.Select(Kinds), Is.EqualTo(sent.Select(Kinds)));
        foreach ((BaseQuest quest, BaseQuest original) in received.Zip(sent))
            Assert.That(Rududa.Serialize(quest), Is.EqualTo(Rududa.Serialize(original)), Kinds(quest));

        static BaseQuest Ask(BaseCondition condition) => new Quest { Condition = condition };

        // A condition that was lost on the way is null and makes this throw.
        static string Kinds(BaseQuest quest) => $"{quest.GetType().Name} {quest.Condition!.GetType().Name}";
    }
}
