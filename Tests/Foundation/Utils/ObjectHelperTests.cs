/*
 * Checks the scene helpers: a slot that creates and destroys an instance of its template, a copied
 * placement, sprites made from textures, and access to members by name. The slot test follows its
 * holder through activation and deactivation. Its moments and offset are set through
 * ReflectionHelper, so that helper has to work for the slot test to mean anything.
 */
namespace Tests;

public sealed class ObjectHelperTests : EngineTest
{
    [Test]
    public void ASlotFillsAndEmptiesItselfAtItsMoments()
    {
        var holder = new SceneObject("holder");
        // Inactive during setup, so that enabling comes after the template and the moments have
        // been set.
        holder.SetActive(false);
        DynamicSceneObject slot = holder.Add<DynamicSceneObject>();
        slot.Template = new SceneObject("card").Add<Card>();
        ReflectionHelper.SetField(slot, "m_instantiate", DynamicSceneObject.InstantiateType.OnEnabled);
        ReflectionHelper.SetField(slot, "m_destroy", DynamicSceneObject.DestroyType.OnDisabled);
        ReflectionHelper.SetField(slot, "m_position", Vector3.up);

        holder.SetActive(true);
        // Enabling has already filled the slot; a second request must not add another child, as
        // the count of 1 shows.
        slot.CreateInstance();
        Card? first = slot.GetCachedComponent<Card>();
        Assert.That((holder.transform.childCount, first!.transform.localPosition), Is.EqualTo((1, Vector3.up)));
        Assert.That(slot.GetCachedComponent<Unloadable>(), Is.Null);

        holder.SetActive(false);
        holder.SetActive(true);
        // The new card is available right after enabling, without waiting for a frame.
        Assert.That(slot.GetCachedComponent<Card>(), Is.Not.Null.And.Not.SameAs(first));
        // Lets the removal of the first card finish before children are counted.
        Frames();
        Assert.That((holder.transform.childCount, first.exists), Is.EqualTo((1, false)));
    }

    [Test]
    public void APlacementIsCopiedInWorldSpace()
    {
        Transform parent = new SceneObject("parent").transform;
        parent.position = Vector3.up;
        Transform source = new SceneObject("source", parent).transform;
        source.localPosition = Vector3.right;
        source.localScale = Vector3.one * 2;
        Transform target = new SceneObject("target").transform;

        var data = new TransformData();
        data.Get(source);
        data.Set(target);
        // The parent's (0, 1, 0) plus the local (1, 0, 0) gives (1, 1, 0); a copy of the local
        // position would lose the 1 in y.
        Assert.That((target.position, target.localScale), Is.EqualTo((new Vector3(1, 1, 0), Vector3.one * 2)));
    }

    [Test]
    public void ASpriteOfATextureIsAsLargeInTheWorldAsItsPixels() =>
        Assert.That(new Texture(256, 128).ToSprite()!.bounds, Is.EqualTo(new Rect(0, 0, 2.56f, 1.28f)));

    [Test]
    public void ReflectionReachesPrivateMembersOfBaseClasses()
    {
        GoldCard card = new SceneObject("card").Add<GoldCard>();
        // The type argument is handed on to the generic method, which is private, static and
        // declared in the base class; "Int32" in the result proves that it arrived.
        Assert.That(ReflectionHelper.CallMethod<int>(card, "Describe", 5), Is.EqualTo("Int32 5"));
        Assert.Throws<MissingMemberException>(() => ReflectionHelper.GetField(card, "nothing"));
    }

    private class Card : Component
    {
        private static string Describe<T>(T value) => $"{typeof(T).Name} {value}";
    }

    private sealed class GoldCard : Card;
}
