namespace Game.Scene;

/// <summary>Dresses a ship's shell for as long as it exists, unless another effect has taken the shell over meanwhile.</summary>
public sealed class FxShipShell : Component
{
    [Serialize] private Material? m_material;
    [Serialize] private string m_addAnimation = "";
    [Serialize] private string m_removeAnimation = "";

    /// <summary>Waits until the shell is free, and comes back whenever it is.</summary>
    [Serialize] private bool m_persistent;

    /// <summary>Replaces the material's colour, so that one material serves a whole kit.</summary>
    [Serialize] private Color m_color = Color.clear;

    private ShipShell? m_shell;
    private int? m_materialId;

    public void Action(ShipView? ship)
    {
        m_shell = ship.Alive()?.Behaviour.Shell;
        if (m_persistent)
            m_shell.Alive()?.Expect(m_material);
        else
            Dress();
    }

    protected override void OnFrame()
    {
        if (m_persistent && m_shell && !m_shell.IsActive)
            Dress();
    }

    protected override void OnDestroy()
    {
        if (!m_shell || m_shell.MaterialId != m_materialId)
            return;

        if (m_removeAnimation == "")
            m_shell.IsActive = false;
        else
            m_shell.PlayAnimation(m_removeAnimation);
    }

    private void Dress()
    {
        if (!m_shell || !m_shell.SetMaterial(m_material))
            return;

        m_materialId = m_shell.MaterialId;
        if (m_color != Color.clear)
            m_shell.Renderer.material!.color = m_color;
        m_shell.PlayAnimation(m_addAnimation);
    }
}
