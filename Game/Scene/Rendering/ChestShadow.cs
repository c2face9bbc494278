namespace Game.Scene;

/// <summary>A blob of shadow that stays under a chest and widens as the chest rises.</summary>
public sealed class ChestShadow : Component
{
    [Serialize] private Transform chestTransform = null!;

    /// <summary>Growth for each unit of height.</summary>
    [Serialize] private float scaleMultiplayer = 0.2f;

    private float m_startHeight;
    private Vector3 m_startScale;
    private Vector3 m_startAngles;

    protected override void OnStart()
    {
        m_startHeight = chestTransform.position.y;
        m_startScale = transform.localScale;
        m_startAngles = transform.localEulerAngles;
    }

    protected override void OnFrame()
    {
        Vector3 chest = chestTransform.position;
        float growth = MathF.Abs(m_startHeight - chest.y) * scaleMultiplayer;
        transform.position = chest.WithY(transform.position.y);
        transform.localEulerAngles = m_startAngles.WithZ(-chestTransform.eulerAngles.y);
        transform.localScale = m_startScale + new Vector3(growth, growth, 0);
    }
}
