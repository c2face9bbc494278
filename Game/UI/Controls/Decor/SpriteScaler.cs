namespace Game.UI;

/// <summary>Keeps a sprite at the size of whichever picture it shows.</summary>
public sealed class SpriteScaler : Component
{
    [Serialize] private Sprite? m_sprite;

    public static void ScaleSprite(Sprite? sprite) => sprite.Alive()?.NaturalSize();

    protected override void OnFrame() => ScaleSprite(m_sprite ??= Get<Sprite>());
}
