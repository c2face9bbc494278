namespace Game.UI;

/// <summary>Reports clicks on the links of a <see cref="CanvasText"/>, also those a little above or below one.</summary>
public sealed class TextHyperlinksProcessor : Component
{
    [Serialize] public CanvasText? text;

    /// <summary>Pixels.</summary>
    [Serialize] public float additionalHeightOffset = 20;

    public Action<string>? OnHyperlinkClicked { get; set; }

    /// <summary>A word outside the links was clicked. Where nobody listens, that click is meant for a link above or below it.</summary>
    public Action? OnWordClicked { get; set; }

    public void OnPointerClick(Vector2 pixel)
    {
        string? link = text?.LinkAt(pixel);
        if (link is null && OnWordClicked is not null && text?.HasTextAt(pixel) == true)
        {
            OnWordClicked();
            return;
        }

        for (int away = 1; link is null && away < additionalHeightOffset; away++)
            link = text?.LinkAt(pixel + Vector2.down * away) ?? text?.LinkAt(pixel + Vector2.up * away);
        if (link is not null)
            OnHyperlinkClicked?.Invoke(link);
    }

    protected override void OnWake()
    {
        text ??= Get<CanvasText>();
        GetOrAdd<BoxCollider>();
        Get<Widget>()?.fitCollider = true;
    }

    private void OnClick() => OnPointerClick(Input.pointer);
}
