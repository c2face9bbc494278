/*
 * Gives the drawing tags their content after WidgetElement has read the attributes that all
 * widgets share. The classes override only Configure, and the widget they get is the one that
 * WidgetElement.Create added. A sprite name is looked up in the atlases, while a label takes its
 * layout and effect first and its text last.
 */
namespace Engine;

/// <summary><c>sprite</c>. Naming a <c>fill</c> makes it a filled one.</summary>
internal sealed class SpriteElement() : WidgetElement<Sprite>("sprite")
{
    protected override void Configure(TemplateNode node, Sprite sprite)
    {
        if (node.Has("fill"))
            sprite.kind = SpriteKind.Filled;
        // A missing or empty name leaves the sprite's atlas and name untouched.
        if (node.Take("sprite") is not { Length: > 0 } name)
            return;

        // With its atlas set, code can choose another sprite of it by the short name.
        if (Atlas.Locate(name) is var (atlas, data))
        {
            sprite.atlas = atlas;
            sprite.spriteName = data.name;
            return;
        }
        // An unknown name is stored as written, and reported only while the template is being
        // checked.
        sprite.spriteName = name;
        if (node.checking)
            node.Error($"there is no sprite \"{name}\"{ContentReport.Suggest(name, Atlas.WholeNames())}", "sprite");
    }
}

/// <summary><c>picture</c>.</summary>
internal sealed class PictureElement() : WidgetElement<Picture>("picture")
{
    protected override void Configure(TemplateNode node, Picture picture) => picture.mainTexture = node.Take<Texture?>("texture", null);
}

/// <summary><c>frost</c>.</summary>
internal sealed class FrostElement() : WidgetElement<Frost>("frost")
{
    /// <summary>
    /// Overwrites the extents just read from the shared attributes, so w, h or size have no effect
    /// on a frost.
    /// </summary>
    protected override void Configure(TemplateNode node, Frost frost) =>
        (frost.horizontalExtent, frost.verticalExtent) = (Extent.Stretch(), Extent.Stretch());
}

/// <summary><c>label</c>.</summary>
internal sealed class LabelElement() : WidgetElement<Label>("label")
{
    public const int USUAL_SIZE = 24;

    protected override void Configure(TemplateNode node, Label label)
    {
        // Here size is the font size; WidgetElement skips it as an extent for labels.
        label.fontSize = node.Take("size", USUAL_SIZE);
        label.alignment = node.Take("align", TextAlign.Left);
        label.maxLines = node.Take("lines", 0);
        label.spacingX = node.Take("spacing", 0f);
        label.capitals = node.Take("caps", false);
        label.pivot = node.Take("valign", Align.Center) switch { Align.Top => Pivot.Top, Align.Bottom => Pivot.Bottom, _ => Pivot.Center };
        // An outline wins over a shadow: with outline 2 the distance is (2, 2) and shadow is not
        // even read.
        if (node.Take("outline", 0f) is > 0 and var thickness)
        {
            label.effect = TextEffect.Outline;
            label.effectDistance = Vector2.one * thickness;
        }
        else if (node.Take("shadow", out Vector2 distance))
        {
            label.effect = TextEffect.Shadow;
            label.effectDistance = distance;
        }
        if (node.Take("text") is { } text)
            label.WriteText(text);
    }
}
