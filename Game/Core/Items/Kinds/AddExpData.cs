/*
 * Holds the experience an item gives and the colours of its effect, with its texts looked up by id
 * in the text tables.
 */
namespace Game.Core;

/// <summary>An item that gives a ship experience when the player uses it.</summary>
public sealed class AddExpData : ItemData
{
    [Member(1)] public int Value { get; set; }

    /// <summary>
    /// Opaque orange by default; unlike Value, the colours carry no Member number.
    /// </summary>
    public Color32 EffectColor { get; set; } = new(255, 170, 94, 255);
    public Color32 EffectTextColor { get; set; } = new(255, 255, 255, 255);
    public Color32 EffectTextShadowColor { get; set; } = new(255, 255, 255, 255);

    public override string Name => TextStorage.Items_AddExp.Item(Id).Name;
    public override string Desc => TextStorage.Items_AddExp.Item(Id).Desc;

    public static new AddExpData? Get(int id) => AddExpStorage.Instance.Get(id);

    public static new bool Exist(int id) => AddExpStorage.Instance.Contains(id);
}
