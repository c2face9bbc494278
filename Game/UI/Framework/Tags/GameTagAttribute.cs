namespace Game.UI;

/// <summary>Gives the control in a field or property its tag; on a list, one tag for each element.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true, Inherited = false)]
public sealed class GameTagAttribute : Attribute
{
    private readonly Enum[] m_tags;

    public GameTagAttribute(Tag_UIForm tag, params Tag_UIForm[] tags) => m_tags = [tag, .. tags.Cast<Enum>()];

    public GameTagAttribute(Tag_UIWidget tag, params Tag_UIWidget[] tags) => m_tags = [tag, .. tags.Cast<Enum>()];

    public int Count => m_tags.Length;

    public TTag Get<TTag>(int index = 0) where TTag : struct, Enum => (TTag)Enum.ToObject(typeof(TTag), m_tags[index]);
}
