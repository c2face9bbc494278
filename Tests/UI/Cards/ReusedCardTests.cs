/*
 * Looks for traces that earlier content leaves on a card. Reflection finds the cards in each
 * window type and their one-argument Set methods; FindLeftovers then fills a fresh copy and a
 * much-used copy with the same thing and compares the text descriptions that Look makes of them.
 * Faults are gathered over all windows and asserted once at the end, so one run names each faulty
 * card and method.
 */
using System.Reflection;

namespace Tests;

/// <summary>Lists and pages fill the same cards again and again, with a rich thing now and a poor one next.</summary>
public sealed class ReusedCardTests : UITest
{
    /// <summary>Fills every card that shows one item or one ship, in each of its templates, with things of all kinds in turn.</summary>
    [Test]
    public void ACardLooksLikeANewOneWhateverItShowedBefore()
    {
        BeginWithEveryShip();
        object[] things = [.. OneItemOfEachKind(), .. Ships()];
        // An empty window serves as parent for the copies, so the templates in the real windows
        // stay unfilled.
        Window sheet = Show("");
        HashSet<string> known = [];
        List<string> faults = [];
        foreach (Type type in UICore.WindowTypes)
        {
            // Inactive cards are included because templates are often switched off; windows are
            // forms too and are left out.
            foreach (Form card in UI.GetWindow(type).All<Form>(inactive: true).Where(card => card is not Window))
            {
                foreach (MethodInfo fill in card.GetType().GetMethods().Where(method => TakesOneOf(things, method)))
                {
                    // The same card type, method and set of widget names may turn up in several
                    // windows. Add returns false for such a repeat, which saves the costly
                    // comparison of each pair of things.
                    if (known.Add(
                        $"{card.GetType()} {fill} {string.Join(' ', card.All<Widget>(inactive: true).Select(part => part.name))}"))
                        faults.AddRange(FindLeftovers(sheet, card, fill, things)
                            .Select(fault => $"{type.Name}.{card.name}.{fill.Name}: {fault}"));
                }
            }
        }

        // Without this floor the test would also pass when the search matched no card at all.
        Assert.That(known, Has.Count.GreaterThan(40));
        Assert.That(faults, Is.Empty);
    }

    /// <summary>
    /// Tries each id in the known range, drops those that give no ItemData, and keeps the first
    /// item for each mix of class, blueprint flag, skin part flag and equipment rank. Each goes
    /// into a pack of two.
    /// </summary>
    private static IEnumerable<object> OneItemOfEachKind() => Enumerable.Range(0, ItemStorage.KnownTypes.Count * ItemStorage.KIND_STRIDE)
        .Select(ItemStorage.Instance.Get).OfType<ItemData>()
        .DistinctBy(item => (item.GetType(), item.IsBlueprint, item.IsSkinPart, (item as EquipmentData)?.Rank))
        .Select(item => new SecureItemPack(item.Id, 2));

    private static IEnumerable<object> Ships()
    {
        // One ship gets another skin index, so that a skin left behind by it can show on the next
        // ship.
        HeroInstance skinned = SampleFleets.Ship(0);
        skinned.SkinIndex = 1;
        return [skinned, SampleFleets.Ship(1), HeroInstance.Create(SampleFleets.Ship(2).Id, 1)!];
    }

    /// <summary>
    /// Accepts a method with exactly one parameter that is neither primitive nor plain object and
    /// that fits at least one of the things; property setters are excluded.
    /// </summary>
    private static bool TakesOneOf(object[] things, MethodInfo method) =>
        method.Name.StartsWith("Set", StringComparison.Ordinal) && !method.IsSpecialName
        && method.GetParameters() is [{ ParameterType: { IsPrimitive: false } kind }] && kind != typeof(object)
        && things.Any(kind.IsInstanceOfType);

    /// <summary>The first difference to a new card, which tells the cause; the rest would follow from it.</summary>
    private static IEnumerable<string> FindLeftovers(Window sheet, Form template, MethodInfo fill, object[] things)
    {
        // This copy lives through all pairs and so carries the marks of everything shown before.
        Form reused = Copy();
        object[] suitable = [.. things.Where(fill.GetParameters()[0].ParameterType.IsInstanceOfType)];
        foreach (object thing in suitable)
        {
            Form card = Copy();
            fill.Invoke(card, [thing]);
            // The look is stored as strings before the copy is destroyed, so it can be compared
            // with the reused card for each predecessor.
            string[] wanted = Look(card);
            EngineObject.DestroyNow(card.obj);
            foreach (object before in suitable)
            {
                fill.Invoke(reused, [before]);
                fill.Invoke(reused, [thing]);
                // Except runs both ways to catch a part that is left over as well as one that is
                // missing. It compares sets, so order and repeated lines do not count.
                if (Look(reused).Except(wanted).Concat(wanted.Except(Look(reused))).FirstOrDefault() is { } difference)
                {
                    yield return difference;
                    EngineObject.DestroyNow(reused.obj);
                    yield break;
                }
            }
        }

        EngineObject.DestroyNow(reused.obj);

        // A template may be inactive, and a clone would be too; it is switched on because Look
        // reads active, visible parts.
        Form Copy()
        {
            Form copy = EngineObject.Clone(template, sheet.transform);
            copy.obj.SetActive(true);
            sheet.TraverseTree();
            return copy;
        }
    }

    /// <summary>
    /// A filled sprite with amount 0 and a label without text give an empty string, so a difference
    /// in their colour or picture is no fault. The filled case must stand before the general sprite
    /// case to take effect.
    /// </summary>
    private static string[] Look(Form card) =>
    [
        .. card.All<Widget>().Where(part => part.isVisible).Select(part => part switch
        {
            Label { text.Length: > 0 } label => $"{part.name} says \"{label.text}\" in {label.fontSize}, {part.color}",
            Sprite { kind: SpriteKind.Filled, fillAmount: 0 } => "",
            Sprite sprite => $"{part.name} shows {sprite.spriteName} to {sprite.fillAmount}, {part.color}",
            UITexture picture => $"{part.name} shows {picture.textureName}, {part.color}",
            _ => "",
        }),
    ];
}
