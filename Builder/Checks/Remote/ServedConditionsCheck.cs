/*
 * Tries out at build time the expressions that the remote configuration carries. Run walks the
 * records of the sections with ServedRecords.Walk and passes conditions to Check, which reports
 * them under the owning table record. Info lines are run through the Evaluator, language by
 * language. The space loot is read from its JSON at the end, because the walk meets it only as a
 * string and can't see the conditions inside.
 */
using System.Reflection;

namespace Builder;

/// <summary>The game can evaluate every condition that the server hands out, and the info lines of goods in every language.</summary>
public sealed class ServedConditionsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        // Sections can share a record; without Distinct its faults would be reported once for each
        // of them.
        foreach ((object section, object record, object owner) in
            from section in build.Remote.Sections.Select(section => section.Record).Distinct()
            from found in ServedRecords.Walk(build, section)
            select (section, found.Record, found.Owner))
        {
            if (record is Expression expression)
                Check(build, owner, expression.Value);
            // A property with this attribute must be a string, or the cast throws. Null is treated
            // like an empty condition.
            foreach (PropertyInfo condition in ServedRecords.PropertiesOf(record.GetType())
                .Where(property => property.IsDefined(typeof(ConditionAttribute))))
                Check(build, owner, (string?)condition.GetValue(record) ?? "");
            if (record is IAPStoreRegularSlot slot)
                CheckInfoLines(build, slot);
        }

        CheckSpaceLoot(build);
    }

    private static void Check(ContentBuild build, object owner, string condition)
    {
        // An empty condition means that there is none, so it passes.
        if (condition.Length > 0 && Expression.FindFault(condition) is { } fault)
            build.Error(owner, $"the condition \"{condition}\" can't be evaluated: {fault}");
    }

    /// <summary>One that can't be read would empty all lines of its slot without a word.</summary>
    private static void CheckInfoLines(ContentBuild build, IAPStoreRegularSlot slot)
    {
        // The text of each language is an expression of its own, so one translation can fail while
        // the others work.
        foreach ((Language language, string line) in new[] { slot.InfoString1, slot.InfoString2,
            slot.InfoString3 }.SelectMany(text => text.localizedStrings))
        {
            try
            {
                // Evaluation shares a context, which is cleared so that an earlier line can't
                // influence this one.
                Evaluator.ClearContext();
                // The line is evaluated and not just parsed, so faults that show only in
                // evaluation are found too. Exceptions other than RpnException leave the check.
                Evaluator.RpnEval(Parser.ParseExpression(new MathParser(), line));
            }
            catch (RpnException error)
            {
                build.Error(slot, $"an info line of slot {slot.SlotId} is no expression in {language}: {error.Message}");
            }
        }
    }

    /// <summary>It travels as text within the settings of a login.</summary>
    private static void CheckSpaceLoot(ContentBuild build)
    {
        ClientConfig client = build.Remote.Client;
        // The pattern fails for an unreadable text, for missing Sources and for an empty list
        // alike. Only the first source is bound, and the checks below look at that one alone.
        if (SpaceLootConfig.CreateFromJSON(client.SpaceLootConfigJSON) is not { Sources: [var source, ..] })
        {
            build.Error(client, "the space loot can't be read, or has no source");
            return;
        }

        Check(build, client, source.AvailableCondition);
        source.Modifiers.ForEach(modifier => Check(build, client, modifier.ActivationCondition));
        foreach (SpaceLootConfig.LootSource.Level level in source.Levels)
        {
            Check(build, client, level.ReachCondition);
            foreach (SpaceLootConfig.Reward reward in level.Rewards)
            {
                if (reward.TransactionTimeInSeconds <= 0)
                    build.Error(client, "a reward of the space loot needs a TransactionTimeInSeconds above 0");
                // One of the two is enough: a reward with a known bundle needs no item, and the
                // other way round.
                if (reward.ItemData?.ItemData == null && reward.BundleData == null)
                    build.Error(client,
                        $"the space loot names item {reward.ItemDataId} or bundle {reward.BundleDataId}, which doesn't exist");
            }
        }
    }
}
