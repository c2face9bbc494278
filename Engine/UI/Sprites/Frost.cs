namespace Engine;

/// <summary>Frosted glass over the whole screen: all that is drawn before it shows blurred, in the widget's colour.</summary>
public sealed class Frost : Widget
{
    internal override Texture? shownTexture => Blur.picture;

    /// <summary>For a loading screen: otherwise the first pop-up stands still for two frames.</summary>
    public static void Prepare() => Blur.Prepare();

    protected override void OnFill(Geometry into) => into.Quad(localRect, new Rect(0, 0, 1, 1), finalColor);
}
