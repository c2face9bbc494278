namespace Game.UI;

/// <summary>One layer of a picture with depth: the nearer it is meant to be, the larger its factor.</summary>
public sealed class ParallaxLayer : Component
{
    [Serialize] private float m_parallaxCoeff = 1, m_popScaleCoeff = 0.25f;

    public void SetParallaxValue(Vector2 offset) => transform.localPosition = offset * m_parallaxCoeff;

    public void SetPoppingScale(float value) => transform.localScale = Vector3.one * (m_popScaleCoeff * value + 1);

    protected override void OnEnable() => InParents<ParallaxWidget>()?.AddLayer(this);
}
