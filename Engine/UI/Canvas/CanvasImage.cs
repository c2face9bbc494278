namespace Engine;

/// <summary>A sprite that is chosen by asset instead of by name.</summary>
public class CanvasImage : Sprite
{
    public SpriteAsset? sprite
    {
        get => field is not null && ReferenceEquals(field.atlas, atlas) && field.sprite == spriteName ? field : null;
        set
        {
            field = value;
            atlas = value?.atlas;
            spriteName = value?.sprite ?? "";
        }
    }
}
