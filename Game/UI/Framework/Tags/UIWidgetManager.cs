/*
 * Keeps widgets by tag once Init has collected them from a window; the other methods look them up
 * through Find, so an unknown tag changes nothing, and Focus logs it.
 */
namespace Game.UI;

/// <summary>Reaches plain widgets by their tags, as <see cref="UIFormManager"/> reaches controls.</summary>
public sealed class UIWidgetManager
{
    private readonly Dictionary<Tag_UIWidget, Widget?> m_widgets = [];

    public bool Init<T>(Predicate<Tag_UIWidget>? tagFilter) where T : Window
    {
        // Null collects nothing here, while UIFormManager takes it to admit every tag.
        if (tagFilter is null)
            return false;

        // Add throws on a tag already held, so each tag may be collected once. Null widgets are
        // stored as well, and Find returns null for them.
        foreach ((Tag_UIWidget tag, Widget? widget) in GameTags.Get<Tag_UIWidget, Widget>(UICore.Instance.GetWindow<T>(), tagFilter))
            m_widgets.Add(tag, widget);
        return true;
    }

    public void Show(Tag_UIWidget tag) => Find(tag)?.enabled = true;

    public void Hide(Tag_UIWidget tag) => Find(tag)?.enabled = false;

    public void SetEnabled(Tag_UIWidget tag, bool enabled) => Find(tag)?.Get<Collider>()?.enabled = enabled;

    public void Focus(Tag_UIWidget tag, FocusEffectType effectType, float scale) =>
        Focus(tag, Vector3.zero, effectType, hideOnAnyClick: false, blackout: true, scale);

    public void Focus(Tag_UIWidget tag, Vector3 offset, FocusEffectType effectType, bool hideOnAnyClick, bool blackout, float scale)
    {
        if (Find(tag) is { } widget)
            FocusWindow.Open().SetUIWidget(widget, effectType, offset)?.Configure(scale, hideOnAnyClick, blackout);
        else
            KzLog.Warning($"uiWidget == null. {tag}");
    }

    private Widget? Find(Tag_UIWidget tag) => m_widgets.GetValueOrDefault(tag).Alive();
}
